using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface.Kit;

/// <summary>
/// How a part of the interface is moulded: a rounded face that is lighter at its upper edge and has a darker lip
/// below. Rim, lower rim and shadow lie outside of the part's rectangle.
/// </summary>
public sealed record Mould(Color Top, Color Bottom)
{
    public Mould(Color color) : this(color, color) { }

    public Mould(Tone tone) : this(tone.Top, tone.Bottom) => LipColor = tone.Lip;

    /// <summary>The radius of the corners; never more than half the part.</summary>
    public float Radius { get; init; }

    public float Lip { get; init; }

    public Color LipColor { get; init; }

    /// <summary>How thick the light on the upper edge is.</summary>
    public float Light { get; init; }

    public Color LightColor { get; init; } = Color.White.WithAlpha(0.55f);

    public float Rim { get; init; }

    public Color RimColor { get; init; } = Color.White;

    /// <summary>How far the rim's own lip reaches below it.</summary>
    public float RimLip { get; init; }

    public Color RimLipColor { get; init; }

    /// <summary>How far down the shadow falls.</summary>
    public float Drop { get; init; }

    /// <summary>How soft the shadow is; 0 for a clear edge.</summary>
    public float Blur { get; init; }

    public Color DropColor { get; init; } = Palette.Shade;

    /// <summary>How far the picture reaches beyond the part.</summary>
    internal float Margin => Rim + RimLip + Drop + Blur * 1.5f;
}
