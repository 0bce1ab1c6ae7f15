using Oravine.Engine.Graphics;
using Oravine.Engine.Input;

namespace Oravine.Engine.Interface;

public partial class Element
{
    private bool? _tappable;

    /// <summary>How solid the element and all below it are, from 0 to 1.</summary>
    public float Alpha { get; set => field = Math.Clamp(value, 0f, 1f); } = 1f;

    /// <summary>Draws the element and all below it without colours.</summary>
    public bool IsGrey { get; set; }

    /// <summary>Whether buttons here and below may be used.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Whether anything here or below can be hit by a tap; if not, taps go to what lies behind.</summary>
    public bool CatchesTaps { get; set; } = true;

    /// <summary>Whether alpha, use and taps are taken without those of the parents.</summary>
    public bool IgnoresParentGroups { get; set; }

    /// <summary>
    /// Whether the element itself stops taps. Unless it is set, only those do that listen to the pointer.
    /// </summary>
    public bool Tappable
    {
        get => _tappable ?? Get<IPointerHandler>() != null;
        set => _tappable = value;
    }

    /// <summary>Multiplies the colours of the element and of all below it.</summary>
    protected internal virtual Color Tint => Color.White;

    /// <summary><see cref="Alpha"/> with that of the parents.</summary>
    public float InheritedAlpha => InheritedTint.A;

    /// <summary><see cref="Interactable"/> with that of the parents.</summary>
    public bool IsInteractable
    {
        get
        {
            for (var place = this; place != null; place = place.IgnoresParentGroups ? null : place.Parent as Element)
            {
                if (!place.Interactable)
                    return false;
            }

            return true;
        }
    }

    internal Color InheritedTint => TintOver(Parent is Element parent && !IgnoresParentGroups ? parent.InheritedTint : Color.White);

    /// <summary>Whether the settings from here up leave the children open to taps.</summary>
    internal bool LetsTapsBelow => CatchesTaps && (IgnoresParentGroups || Parent is not Element parent || parent.LetsTapsBelow);

    /// <summary>The colour for what is drawn here, from that of the parent.</summary>
    internal Color TintOver(Color parent) => ((IgnoresParentGroups ? Color.White : parent) * Tint).Fade(Alpha);
}
