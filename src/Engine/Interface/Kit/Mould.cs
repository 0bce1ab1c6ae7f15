using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface.Kit;

/// <summary>
/// How a part of the interface is moulded: a rounded face that is lighter at its upper edge and has a darker lip
/// below. Outline, rim and shadow lie outside of the part's rectangle.
/// </summary>
public sealed record Mould(Color Top, Color Bottom)
{
    public Mould(Color color) : this(color, color) { }

    /// <summary>Coloured plastic: outlined, lit from above and glossy.</summary>
    public Mould(Tone tone) : this(tone.Top, tone.Bottom) =>
        (LipColor, Outline, OutlineColor, Light, LightColor, IsGlossy) = (tone.Lip, 4, tone.Outline, 5, tone.Light, true);

    /// <summary>The radius of the corners; never more than half the part.</summary>
    public float Radius { get; init; }

    public float Lip { get; init; }

    public Color LipColor { get; init; }

    /// <summary>How thick the light on the upper edge is.</summary>
    public float Light { get; init; }

    public Color LightColor { get; init; } = Color.White.WithAlpha(0.55f);

    /// <summary>Whether a sheen lies on the upper part of the face, with a glint at its left.</summary>
    public bool IsGlossy { get; init; }

    /// <summary>The colour of rays from the middle of the face; none for a plain face.</summary>
    public Color? Rays { get; init; }

    public float Outline { get; init; }

    public Color OutlineColor { get; init; } = Palette.Deep;

    /// <summary>A band around the outline.</summary>
    public float Rim { get; init; }

    public Color RimColor { get; init; } = Color.White;

    /// <summary>How far down the shadow falls.</summary>
    public float Drop { get; init; }

    /// <summary>How soft the shadow is; 0 for a clear edge.</summary>
    public float Blur { get; init; }

    public Color DropColor { get; init; } = Palette.Shade;

    /// <summary>How far the picture reaches beyond the part.</summary>
    internal float Margin => Outline + Rim + Drop + Blur * 1.5f;
}
