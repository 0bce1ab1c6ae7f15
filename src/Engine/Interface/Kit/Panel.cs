namespace Oravine.Engine.Interface.Kit;

/// <summary>The sheet of a pop-up. A headline stands on its upper edge, the closing button on its corner.</summary>
public sealed class Panel : Plate
{
    private static readonly Mould Sheet = new(Palette.Paper)
    {
        Radius = 80, Rim = 16, RimColor = Palette.Violet, RimLip = 28, RimLipColor = Palette.Plum,
        Drop = 60, Blur = 80, DropColor = Palette.Deep.WithAlpha(0.35f),
    };

    public Panel(Text.Text title = default, Action? onClose = null) : base(Sheet, "Panel")
    {
        (Size, Tappable) = (new(960, 1080), true);
        if (title != default)
            Add(Headline = new(title) { Dock = Side.Top, Offset = new(0, 76) });
        if (onClose != null)
            Add(CloseButton = new(onClose) { Anchor = Side.TopRight, Offset = new Vector2(-50, 8) });
    }

    public Headline? Headline { get; }

    public CloseButton? CloseButton { get; }
}
