using Oravine.Engine.Graphics;
using Oravine.Engine.Input;
using Oravine.Engine.Motion;
using Oravine.Engine.Scenes;

namespace Oravine.Engine.Interface;

/// <summary>What the colours of a button and all inside it are multiplied with.</summary>
public sealed record ButtonColors(Color Normal, Color Pressed, Color Disabled)
{
    public static readonly ButtonColors Default = new(Color.White, Color.White, Color.White.WithAlpha(0.55f));
}

/// <summary>An element that can be pressed. It sinks by a tenth under the finger.</summary>
public class Button : Element, IPointerDown, IPointerUp, IPointerEnter, IPointerExit, IPointerClick
{
    private Tween? _sinking;
    private bool _isFingerHere;

    static Button() => Stage.Closed += () => (Pressed, Released) = (null, null);

    public Button(string name = "Button", Action? onClick = null) : base(name) => Clicked += onClick;

    /// <summary>Raised by a click while the button can be used.</summary>
    public event Action? Clicked;

    /// <summary>Raised by every click, also while the button can't be used.</summary>
    public event Action? ClickedAnyway;

    /// <summary>A finger was put on any button that can be used.</summary>
    public static event Action<Button>? Pressed;

    /// <summary>A finger was lifted from the button on which it had been put, and not to drag something.</summary>
    public static event Action<Button>? Released;

    public ButtonColors Colors { get; set; } = ButtonColors.Default;

    /// <summary>The scale under the finger, as a part of the scale at rest.</summary>
    public float PressedScale { get; set; } = 0.9f;

    /// <summary>The scale that the button comes back to.</summary>
    public Vector3 RestScale { get; set; } = Vector3.One;

    /// <summary>Whether a press may be answered with a sound.</summary>
    public bool IsHeard { get; set; } = true;

    /// <summary>Whether a press may be answered with a vibration.</summary>
    public bool IsFelt { get; set; } = true;

    public bool IsPressed { get; private set; }

    protected internal override Color Tint =>
        !IsInteractable ? Colors.Disabled : IsPressed ? Colors.Pressed : Colors.Normal;

    public virtual void OnPointerDown(PointerEvent e)
    {
        _isFingerHere = true;
        if (!IsInteractable)
            return;
        IsPressed = true;
        Sink(RestScale * PressedScale, 0.1f);
        Pressed?.Invoke(this);
    }

    public virtual void OnPointerUp(PointerEvent e)
    {
        Release();
        if (_isFingerHere && IsInteractable && !e.IsDragging)
            Released?.Invoke(this);
        _isFingerHere = false;
    }

    public virtual void OnPointerEnter(PointerEvent e) => _isFingerHere = true;

    public virtual void OnPointerExit(PointerEvent e)
    {
        Release();
        _isFingerHere = false;
    }

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (IsInteractable)
            Clicked?.Invoke();
        ClickedAnyway?.Invoke();
    }

    private void Release()
    {
        if (!IsPressed)
            return;
        IsPressed = false;
        Sink(RestScale, 0.2f);
    }

    private void Sink(Vector3 scale, float seconds)
    {
        _sinking?.Kill();
        _sinking = PressedScale == 1 ? null : this.ScaleTo(scale, seconds).Unscaled();
    }
}
