using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface;

public partial class Element
{
    private bool? _tappable;

    /// <summary>How solid the element and all below it are, from 0 to 1.</summary>
    public float Alpha { get; set => field = Math.Clamp(value, 0f, 1f); } = 1f;

    /// <summary>Whether buttons here and below may be used.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Whether anything here or below can be hit by a tap; if not, taps go to what lies behind.</summary>
    public bool CatchesTaps { get; set; } = true;

    /// <summary>Whether the three settings above are taken without those of the parents.</summary>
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
    public float InheritedAlpha
    {
        get
        {
            var alpha = 1f;
            for (var place = this; place != null; place = place.IgnoresParentGroups ? null : place.Parent as Element)
                alpha *= place.Alpha;
            return alpha;
        }
    }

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
}
