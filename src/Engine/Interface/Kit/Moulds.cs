using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface.Kit;

/// <summary>The plates that many screens share.</summary>
public static class Moulds
{
    /// <summary>A white card on a panel or a dark ground.</summary>
    public static readonly Mould Card = new(Color.White, Color.Hex("#F3EEFF")) { LipColor = Palette.Haze, Radius = 48, Lip = 14, Drop = 8, Blur = 10, DropColor = Palette.Deep.WithAlpha(0.18f) };

    /// <summary>A card that can be pressed, or that stands on scenery.</summary>
    public static readonly Mould OutlinedCard = Card with { Outline = 4, OutlineColor = Palette.Lilac };

    /// <summary>A card that is chosen, or whose prize can be claimed.</summary>
    public static readonly Mould ChosenCard = new(Color.White, Color.Hex("#E6FBE0"))
    {
        LipColor = Color.Hex("#B5EBC4"), Radius = 48, Lip = 14, Outline = 9, OutlineColor = Palette.Green, Blur = 16, DropColor = Tone.Green.Top.WithAlpha(0.7f),
    };

    /// <summary>A card that is locked or used up.</summary>
    public static readonly Mould PaleCard = new(Color.Hex("#E9E2FB"), Color.Hex("#DDD3F7")) { LipColor = Color.Hex("#BDB0E6"), Radius = 48, Lip = 14 };

    /// <summary>The dark body of pills and timers.</summary>
    public static readonly Mould Pill = new(Palette.Deep, Palette.Plum) { Radius = 100, Rim = 5, Drop = 5, Blur = 6 };

    /// <summary>A dark hollow that holds a list or a row of choices.</summary>
    public static readonly Mould Well = new(Palette.Night, Palette.Deep) { Radius = 56 };

    /// <summary>The violet bar along the foot of the display, and the ground of tables.</summary>
    public static readonly Mould Bar = new(Color.Hex("#7560C4"), Color.Hex("#43317F"))
    {
        Radius = 68, Light = 8, LightColor = Color.Hex("#A996EC"), Outline = 5, OutlineColor = Palette.Deep,
    };

    /// <summary>The gold around a special prize; <see cref="VioletRays"/> lie inside.</summary>
    public static readonly Mould GoldFrame = new(Tone.Yellow) { Radius = 52, Lip = 16, IsGlossy = false, Drop = 8, Blur = 10 };

    public static readonly Mould VioletRays = new(Color.Hex("#8455EE"), Color.Hex("#6E41D8"))
    {
        Radius = 36, Rays = Color.White.WithAlpha(0.36f), Outline = 4, OutlineColor = Tone.Yellow.Outline,
    };

    /// <summary>A speech bubble or a tooltip.</summary>
    public static readonly Mould Bubble = new(Palette.Paper) { Radius = 48, LipColor = Palette.Haze, Lip = 12, Drop = 12, Blur = 24, DropColor = Palette.Deep.WithAlpha(0.4f) };
}
