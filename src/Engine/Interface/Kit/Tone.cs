using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface.Kit;

/// <summary>The colours of a moulded part: its face from top to bottom, its lower lip, and the shadow of its letters.</summary>
public sealed record Tone(Color Top, Color Bottom, Color Lip, Color TextShadow, Color Text)
{
    /// <summary>Go, play, add.</summary>
    public static readonly Tone Green = new("#5FE08C", "#35C46A", "#209A4D", "#187A3C");

    /// <summary>Headlines, close, badges.</summary>
    public static readonly Tone Red = new("#FF7C8B", "#FF4D5E", "#D82F45", "#A81C32");

    /// <summary>Coins and rewards.</summary>
    public static readonly Tone Yellow = new("#FFDD6B", "#FFC530", "#E39A12", "#A86400");

    /// <summary>Signs that are always there and should not call.</summary>
    public static readonly Tone Calm = new("#6C59B5", "#6C59B5", "#4B3B86", "#3A2A5C");

    /// <summary>Everything else.</summary>
    public static readonly Tone Violet = new("#9A83E8", "#7A64CC", "#4B3B86", "#3A2A5C");

    /// <summary>What can't be used now.</summary>
    public static readonly Tone Off = new("#E4DDF3", "#D8CFEC", "#BDB0DC", "#A99AD0");

    private Tone(string top, string bottom, string lip, string shadow)
        : this(Color.Hex(top), Color.Hex(bottom), Color.Hex(lip), Color.Hex(shadow), Color.White) { }
}
