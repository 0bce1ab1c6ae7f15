using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface.Kit;

/// <summary>The colours of a moulded part: its face from top to bottom, its lower lip, its outline and its top light.</summary>
public sealed record Tone(Color Top, Color Bottom, Color Lip, Color Outline, Color Light)
{
    /// <summary>Go, play, add.</summary>
    public static readonly Tone Green = new("#63E190", "#35C46A", "#209A4D", "#14663F", "#BEF5D2");

    /// <summary>Headlines, close, badges.</summary>
    public static readonly Tone Red = new("#FF818C", "#FF4D5E", "#D82F45", "#8F1D3F", "#FFCCD1");

    /// <summary>Coins and rewards.</summary>
    public static readonly Tone Yellow = new("#FFDD6B", "#FFC530", "#E39A12", "#9A5410", "#FFF6C8");

    /// <summary>Frames, and the way to more information.</summary>
    public static readonly Tone Blue = new("#7CCBFF", "#49B4FF", "#2683DC", "#1B4C9E", "#CDEDFF");

    /// <summary>Offers and streaks.</summary>
    public static readonly Tone Orange = new("#FFAC6B", "#FF8A3D", "#DE631C", "#8A3A12", "#FFDDC0");

    public static readonly Tone Pink = new("#FFB3D9", "#FF8AC4", "#E2589F", "#962A66", "#FFE0F0");

    /// <summary>Everything else.</summary>
    public static readonly Tone Violet = new("#B996FF", "#9A6BFF", "#7445DC", "#45288F", "#E2D4FF");

    /// <summary>Signs that are always there and should not call.</summary>
    public static readonly Tone Calm = new("#8F7ED2", "#6C59B5", "#4B3B86", "#3A2A5C", "#BFB2EE");

    /// <summary>What can't be used now.</summary>
    public static readonly Tone Off = new("#DAD1F2", "#C4B8E8", "#A597D6", "#7566B0", "#F1ECFD");

    private static readonly Tone[] Named = [Green, Red, Yellow, Blue, Orange, Pink, Violet, Calm, Off];

    private Tone(string top, string bottom, string lip, string outline, string light)
        : this(Color.Hex(top), Color.Hex(bottom), Color.Hex(lip), Color.Hex(outline), Color.Hex(light)) { }

    /// <summary>The tone whose face has this colour. Shades of other colours fall towards violet.</summary>
    public static Tone Of(Color color)
    {
        foreach (var tone in Named)
        {
            if (tone.Bottom == color)
                return tone;
        }

        return new(
            Color.Lerp(color, Color.White, 0.22f), color, Color.Lerp(color, Palette.Deep, 0.35f),
            Color.Lerp(color, Palette.Night, 0.7f), Color.Lerp(color, Color.White, 0.6f));
    }
}
