using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface;

/// <summary>The colours that a button's picture is multiplied with.</summary>
public sealed record ButtonColors(Color Normal, Color Pressed, Color Disabled)
{
    public static readonly ButtonColors Default = new(Color.White, Color.White, Color.White.WithAlpha(0.5f));
}

/// <summary>An element that can be pressed.</summary>
public class Button(string name = "Button") : Element(name), IPointerDown, IPointerUp, IPointerClick
{
    /// <summary>Raised by a click while the button can be used.</summary>
    public event Action? Clicked;

    /// <summary>Raised by a click while the button can't be used.</summary>
    public event Action? PressedWhenDisabled;

    public ButtonColors Colors { get; set; } = ButtonColors.Default;

    public bool IsPressed { get; private set; }

    protected internal override Color Tint =>
        !IsInteractable ? Colors.Disabled : IsPressed ? Colors.Pressed : Colors.Normal;

    public virtual void OnPointerDown(PointerEvent e) => IsPressed = IsInteractable;

    public virtual void OnPointerUp(PointerEvent e) => IsPressed = false;

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (IsInteractable)
            Clicked?.Invoke();
        else
            PressedWhenDisabled?.Invoke();
    }
}
