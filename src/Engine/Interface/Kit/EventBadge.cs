using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface.Kit;

/// <summary>The way to a feature from the lobby: its picture on rays in a golden ring, with its timer or name below.</summary>
public sealed class EventBadge : PictureButton
{
    private const float RingWidth = 13;

    private static readonly Mould Ring = new(Color.Hex("#FFF6C8"), Color.Hex("#F5A81C"))
    {
        Radius = 1000, Lip = 5, LipColor = Tone.Yellow.Lip, Outline = 5, OutlineColor = Tone.Yellow.Outline, Drop = 6, Blur = 8,
    };

    private static readonly Mould QuietRing = Ring with { Top = Palette.Paper, Bottom = Palette.Haze, LipColor = Tone.Off.Lip, OutlineColor = Tone.Calm.Outline };
    private static readonly Mould QuietDisc = new(Tone.Calm.Top, Tone.Calm.Bottom) { Radius = 1000, Rays = Color.White.WithAlpha(0.14f), Outline = 3, OutlineColor = Tone.Calm.Outline };

    private readonly MouldPicture _ring = new();
    private readonly MouldPicture _disc = new();
    private readonly Mould _rays;

    /// <param name="tone">The colour behind the picture.</param>
    public EventBadge(string icon, Action? onClick = null, Tone? tone = null) : base(icon, onClick)
    {
        tone ??= Tone.Violet;
        _rays = new(tone.Bottom, tone.Lip) { Radius = 1000, Rays = Color.White.WithAlpha(0.55f), Outline = 3, OutlineColor = Tone.Yellow.Outline };
        Size = new(162);
        (Icon.AnchorMin, Icon.AnchorMax, Icon.Offset) = (new(0.08f), new(0.92f), new(0, 8));
        CaptionStrip.Offset = new(0, -2);
    }

    /// <summary>Its ring is lilac instead of golden: there is nothing to open yet.</summary>
    public bool IsQuiet { get; set; }

    /// <summary>A small bar on the caption's upper edge, seen once something has been reached. The picture makes room for it.</summary>
    public ProgressBar AddBar(Tone tone)
    {
        var bar = new ProgressBar { Anchor = Side.Bottom, Offset = new(0, 43), Size = new(124, 24), Tone = tone, HidesWhenEmpty = true };
        (Icon.AnchorMin, Icon.AnchorMax, Icon.Offset) = (new(0.14f, 0.3f), new(0.86f, 1), default);
        Add(bar);
        return bar;
    }

    protected internal override void Draw(Painter painter)
    {
        _ring.Draw(painter, IsQuiet ? QuietRing : Ring, Rect);
        _disc.Draw(painter, IsQuiet ? QuietDisc : _rays, Rect.Grow(-RingWidth - _rays.Outline));
    }
}
