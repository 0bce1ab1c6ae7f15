/*
 * Gives scripts the engine's interface widgets as if they were components of an element. Most
 * wrappers take an owner and a target: the target is either the owner itself, when that already is
 * such a widget, or a hidden child that HostParts.Add placed in it. Find looks in this order,
 * while Add creates a new part without looking for one first. Properties act on the target, and
 * Add throws when the owner is not an element. HostCanvasGroup is the exception, since what it
 * controls belongs to every element.
 */
namespace Oravine.Game.Events.MiniGames.Scripted.Objects.Types;

/// <summary>How an element shows itself with all that is in it.</summary>
public sealed class HostCanvasGroup(Element target) : HostComponent(target, target), IHostComponent<HostCanvasGroup>
{
    /// <summary>
    /// Every element counts as having a group, so null only means that the object is not an
    /// element.
    /// </summary>
    static HostCanvasGroup? IHostComponent<HostCanvasGroup>.Find(SceneObject owner) => owner is Element element ? new(element) : null;

    /// <summary>
    /// Creates nothing: it wraps the element itself, so adding twice gives two equal wrappers.
    /// </summary>
    static HostCanvasGroup IHostComponent<HostCanvasGroup>.Add(SceneObject owner) => new(HostParts.RequireElement(owner));

    public float alpha { get => target.Alpha; set => target.Alpha = value; }

    public bool interactable { get => target.Interactable; set => target.Interactable = value; }

    public bool blocksRaycasts { get => target.CatchesTaps; set => target.CatchesTaps = value; }
}

/// <summary>
/// Owner is the object the script asked, and target may be a child of it. Equality in HostObject
/// looks at the target.
/// </summary>
public sealed class HostImage(SceneObject owner, Picture target) : HostComponent(owner, target), IHostComponent<HostImage>
{
    internal Picture Picture => target;

    static HostImage? IHostComponent<HostImage>.Find(SceneObject owner) => HostParts.Find<Picture>(owner) is { } picture ? new(owner, picture) : null;

    static HostImage IHostComponent<HostImage>.Add(SceneObject owner) => new(owner, HostParts.Add(owner, new Picture()));

    public HostSprite? sprite { get => target.Shown is { } shown ? new(shown) : null; set => target.Show(value?.Sprite); }

    public HostColor color { get => target.Color; set => target.Color = value; }

    /// <summary>
    /// Shows or hides the picture element. On a hidden part this leaves the owner alone; when the
    /// picture is the owner itself, it is the same flag as activeSelf of that object.
    /// </summary>
    public bool enabled { get => target.Active; set => target.Active = value; }

    public bool raycastTarget { get => target.Tappable; set => target.Tappable = value; }

    /// <summary>How much of it is seen.</summary>
    public float fillAmount
    {
        get => target.FillAmount;
        // Writing also switches the picture to the filled mode, without which the amount belongs
        // to another way of drawing. Writing 1 does not switch back.
        set => (target.Mode, target.FillAmount) = (PictureMode.Filled, value);
    }
}

public sealed class HostButton(SceneObject owner, Button target) : HostComponent(owner, target), IHostComponent<HostButton>
{
    internal Button Button => target;

    static HostButton? IHostComponent<HostButton>.Find(SceneObject owner) => HostParts.Find<Button>(owner) is { } button ? new(owner, button) : null;

    static HostButton IHostComponent<HostButton>.Add(SceneObject owner) => new(owner, HostParts.Add(owner, new Button()));

    public bool interactable { get => target.Interactable; set => target.Interactable = value; }

    /// <summary>
    /// Changes only whether taps are caught. Switching Active instead would, for a button that is
    /// the owner itself, turn off the whole object with all it contains.
    /// </summary>
    public bool enabled { get => target.CatchesTaps; set => target.CatchesTaps = value; }
}

public sealed class HostSlider(SceneObject owner, Slider target) : HostComponent(owner, target), IHostComponent<HostSlider>
{
    internal Slider Slider => target;

    static HostSlider? IHostComponent<HostSlider>.Find(SceneObject owner) => HostParts.Find<Slider>(owner) is { } slider ? new(owner, slider) : null;

    static HostSlider IHostComponent<HostSlider>.Add(SceneObject owner) => new(owner, HostParts.Add(owner, new Slider()));

    public float value { get => target.Value; set => target.Value = value; }

    public float minValue { get => target.Minimum; set => target.Minimum = value; }

    public float maxValue { get => target.Maximum; set => target.Maximum = value; }

    public bool interactable { get => target.Interactable; set => target.Interactable = value; }

    /// <summary>
    /// Works through taps, as in HostButton, so a disabled slider stays active and keeps its value.
    /// </summary>
    public bool enabled { get => target.CatchesTaps; set => target.CatchesTaps = value; }
}

public sealed class HostToggle(SceneObject owner, Switch target) : HostComponent(owner, target), IHostComponent<HostToggle>
{
    internal Switch Switch => target;

    static HostToggle? IHostComponent<HostToggle>.Find(SceneObject owner) => HostParts.Find<Switch>(owner) is { } toggle ? new(owner, toggle) : null;

    static HostToggle IHostComponent<HostToggle>.Add(SceneObject owner) => new(owner, HostParts.Add(owner, new Switch()));

    public bool isOn { get => target.IsOn; set => target.IsOn = value; }

    public bool interactable { get => target.Interactable; set => target.Interactable = value; }

    /// <summary>
    /// Separate from interactable: each has its own flag in the engine, and writing one leaves the
    /// other as it was.
    /// </summary>
    public bool enabled { get => target.CatchesTaps; set => target.CatchesTaps = value; }
}

public sealed class HostScrollView(SceneObject owner, ScrollArea target) : HostComponent(owner, target), IHostComponent<HostScrollView>
{
    internal ScrollArea Area => target;

    static HostScrollView? IHostComponent<HostScrollView>.Find(SceneObject owner) => HostParts.Find<ScrollArea>(owner) is { } area ? new(owner, area) : null;

    static HostScrollView IHostComponent<HostScrollView>.Add(SceneObject owner) => new(owner, HostParts.Add(owner, new ScrollArea()));

    /// <summary>What is scrolled.</summary>
    public HostRectTransform? content
    {
        get => target.Scrolled is { } scrolled ? new(scrolled) : null;
        set
        {
            // Null is ignored, so the present content stays.
            if (value == null)
                return;
            // The element is moved into the area itself, not into the owner, which may only be the
            // object around it.
            target.Add(value.Element);
            // Puts the content first among the area's children, before any that were there
            // already.
            value.Element.SiblingIndex = 0;
        }
    }

    /// <summary>The window onto it. Given another one, the area moves there and fills it.</summary>
    public HostRectTransform? viewport
    {
        // The area is its own window, so this is never null. After another element was assigned,
        // it still gives the area, which now lies inside that element.
        get => new(target);
        set
        {
            // The area can't become its own parent, so assigning what the getter returned does
            // nothing.
            if (value == null || value.Element == target)
                return;
            value.Element.Add(target);
            // Clears the insets that the area had in its former place, so that it fills the new
            // one, as HostParts.Add does for new parts.
            target.Inset = default;
        }
    }

    public bool horizontal { get => target.IsHorizontal; set => target.IsHorizontal = value; }

    public bool vertical { get => target.IsVertical; set => target.IsVertical = value; }

    /// <summary>
    /// Uses the area's own Enabled flag, unlike the buttons and sliders, which use CatchesTaps.
    /// </summary>
    public bool enabled { get => target.Enabled; set => target.Enabled = value; }

    public HostVector2 normalizedPosition { get => target.NormalizedPosition; set => target.NormalizedPosition = value; }
}

public sealed class HostLabel(SceneObject owner, Label target) : HostComponent(owner, target), IHostComponent<HostLabel>
{
    static HostLabel? IHostComponent<HostLabel>.Find(SceneObject owner) => HostParts.Find<Label>(owner) is { } label ? new(owner, label) : null;

    static HostLabel IHostComponent<HostLabel>.Add(SceneObject owner) => new(owner, HostParts.Add(owner, new Label()));

    /// <summary>
    /// Reads what is shown but writes the source text, so the two need not be equal.
    /// </summary>
    public string text { get => target.Shown; set => target.Text = value; }

    public HostFont? font
    {
        get => new(target.Style);
        // Takes over the font's style but keeps the label's size: a label of 24 given a font of 36
        // stays at 24. Null changes nothing.
        set => target.Style = value == null ? target.Style : value.Style with { Size = target.Style.Size };
    }

    /// <summary>
    /// Copies the style with only the size replaced, so font and fontSize can be set in either
    /// order with the same result.
    /// </summary>
    public float fontSize { get => target.Style.Size; set => target.Style = target.Style with { Size = value }; }

    public HostColor color { get => target.Color; set => target.Color = value; }

    public bool enabled { get => target.Active; set => target.Active = value; }

    public bool raycastTarget { get => target.Tappable; set => target.Tappable = value; }
}

/// <summary>
/// The engine writes "no limit" as int.MaxValue and scripts write it as 0. characterLimit
/// translates both ways, and a negative limit also means none: -5 is read back as 0.
/// </summary>
public sealed class HostInputField(SceneObject owner, InputField target) : HostComponent(owner, target), IHostComponent<HostInputField>
{
    internal InputField Field => target;

    static HostInputField? IHostComponent<HostInputField>.Find(SceneObject owner) => HostParts.Find<InputField>(owner) is { } field ? new(owner, field) : null;

    static HostInputField IHostComponent<HostInputField>.Add(SceneObject owner) => new(owner, HostParts.Add(owner, new InputField()));

    public string text { get => target.Text; set => target.Text = value; }

    public bool interactable { get => target.Interactable; set => target.Interactable = value; }

    public bool readOnly { get => target.IsReadOnly; set => target.IsReadOnly = value; }

    /// <summary>0 for none.</summary>
    public int characterLimit { get => target.Limit == int.MaxValue ? 0 : target.Limit; set => target.Limit = value <= 0 ? int.MaxValue : value; }
}
