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

/// <summary>An element that can be pressed. It lifts a little under the mouse and sinks by a tenth under the finger.</summary>
public class Button : Element, IPointerDown, IPointerUp, IPointerEnter, IPointerExit, IPointerClick, IHoverable
{
    private const float HoverLift = 8;

    private Tween? _sinking, _lifting;
    private float _lift;
    private bool _isFingerHere;

    static Button() => Stage.Closed += () => (Pressed, Released, Answering) = (null, null, null);

    public Button(string name = "Button", Action? onClick = null) : base(name) => Clicked += onClick;

    /// <summary>Raised by a click while the button can be used.</summary>
    public event Action? Clicked;

    /// <summary>Raised by every click, also while the button can't be used.</summary>
    public event Action? ClickedAnyway;

    /// <summary>A finger was put on any button that can be used.</summary>
    public static event Action<Button>? Pressed;

    /// <summary>A finger was lifted from the button on which it had been put, and not to drag something.</summary>
    public static event Action<Button>? Released;

    /// <summary>The button whose click is being answered, for whoever must know that the player has asked for something.</summary>
    public static Button? Answering { get; private set; }

    public ButtonColors Colors { get; set; } = ButtonColors.Default;

    /// <summary>The scale under the finger, as a part of the scale at rest.</summary>
    public float PressedScale { get; set; } = 0.9f;

    /// <summary>The scale that the button comes back to.</summary>
    public Vector3 RestScale { get; set; } = Vector3.One;

    /// <summary>Whether a press may be answered with a sound.</summary>
    public bool IsHeard { get; set; } = true;

    /// <summary>Whether a press may be answered with a vibration.</summary>
    public bool IsFelt { get; set; } = true;

    /// <summary>Whether the mouse shows that it can be pressed. Off for a whole backdrop that takes clicks.</summary>
    public bool AnswersHover { get; set; } = true;

    /// <summary>
    /// Whether a click costs the player something. Such a button takes a press only once it has been <see cref="SeenFirst"/>, and
    /// none of a finger that has been tapping on something else there without a pause.
    /// </summary>
    public bool Spends
    {
        get;
        set
        {
            field = value;
            if (value)
                GetOrAdd<SeenFirst>().Enabled = true;
            else
                Get<SeenFirst>()?.Enabled = false;
        }
    }

    /// <summary>While it is set, a click raises only <see cref="ClickedAnyway"/>: whoever set it decides when to <see cref="Click"/>.</summary>
    public bool HoldsClicksBack { get; set; }

    /// <summary>Whether it looks the same while it takes no clicks. For those that pause again and again, a moment each time.</summary>
    public bool KeepsLook { get; set; }

    /// <summary>Whether it is drawn as one that can't be used.</summary>
    public bool LooksOff => !IsInteractable && !KeepsLook;

    public bool IsPressed { get; private set; }

    public bool InvitesClick => AnswersHover && IsInteractable;

    public override float Lift => _lift;

    protected internal override Color Tint =>
        LooksOff ? Colors.Disabled : IsPressed ? Colors.Pressed : Colors.Normal;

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
        if (IsInteractable && !HoldsClicksBack)
            Click();
        ClickedAnyway?.Invoke();
    }

    /// <summary>Does what a click does.</summary>
    public void Click() => Answer(() => Clicked?.Invoke());

    /// <summary>Does something in answer to a click that was held back.</summary>
    public void Answer(Action work)
    {
        var before = Answering;
        Answering = this;
        try
        {
            work();
        }
        finally
        {
            Answering = before;
        }
    }

    public void OnHover(bool isOver)
    {
        _lifting?.Kill();
        if (IsActive)
            _lifting = Tween.To(_lift, isOver ? HoverLift : 0, 0.12f, lift => _lift = lift).Unscaled().LinkTo(this);
        else
            _lift = 0;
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
