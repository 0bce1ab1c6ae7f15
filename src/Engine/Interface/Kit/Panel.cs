using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface.Kit;

/// <summary>
/// The sheet of a pop-up. Its rectangle is the cream bed, and the blue frame lies around that. A headline stands on
/// its upper edge, the closing button on its corner.
/// </summary>
public sealed class Panel : Plate
{
    /// <summary>The radius of the sheet's corners, for what fills them.</summary>
    public const float BedRadius = 60;

    private const float Frame = 25;

    private static readonly Mould Bed = new(Color.Hex("#FFEFCB"), Color.Hex("#FFE2AE")) { Radius = BedRadius, Outline = 5, OutlineColor = Tone.Blue.Lip };

    /// <summary>The blue frame, also for a page that stands as a column before the valley.</summary>
    public static readonly Mould Surround = new(Color.Hex("#62C2FF"), Color.Hex("#3FA6F7"))
    {
        Radius = BedRadius + Frame, Lip = Frame, LipColor = Tone.Blue.Lip, Light = 8, LightColor = Color.Hex("#BCE7FF"),
        Outline = 5, OutlineColor = Tone.Blue.Outline, Drop = 16, Blur = 24, DropColor = Palette.Night.WithAlpha(0.4f),
    };

    private readonly MouldPicture _surround = new();

    public Panel(Text.Text title = default, Action? onClose = null) : base(Bed, "Panel")
    {
        (Size, Tappable) = (new(965, 1080), true);
        if (title != default)
            Add(Headline = new(title) { Dock = Side.Top, Offset = new(0, 104) });
        if (onClose != null)
            Add(CloseButton = new(onClose) { Anchor = Side.TopRight, Offset = new(-6, -4) });
    }

    public Headline? Headline { get; }

    public CloseButton? CloseButton { get; }

    /// <summary>Lays scenery into the top of the bed, behind the headline.</summary>
    public SceneryHeader AddScenery(string art, float height)
    {
        var header = new SceneryHeader(art, height) { Radius = BedRadius };
        Add(header);
        header.SiblingIndex = 0;
        return header;
    }

    protected internal override void Draw(Painter painter)
    {
        var around = Rect.Grow(Frame);
        _surround.Draw(painter, Surround, around with { Y = around.Y - Frame, Height = around.Height + Frame });
        base.Draw(painter);
    }
}
