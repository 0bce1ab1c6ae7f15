using Oravine.Engine.Graphics;
using Oravine.Engine.Text;

namespace Oravine.Engine.Interface.Kit;

/// <summary>A small number or sign on the corner of something: so many are new, or are left. It grows with its text.</summary>
public sealed class Badge : Plate
{
    private const float Height = 48;
    private const float Padding = 14;

    public Badge(Text.Text text, Color? color = null) : base(Make(color ?? Palette.Red), "Badge")
    {
        (Size, MinSize) = (new(0, Height), new(Height, 0));
        Label = new(text) { Inset = new(Padding, Padding, 0, 5), Style = Letters(Color) };
        Icon = new(null, "Icon") { Size = new(36), Offset = new(0, 3), Active = false };
        Content = [Label, Icon];
    }

    public Label Label { get; }

    public Picture Icon { get; }

    public Text.Text Text { get => Label.Text; set => Label.Text = value; }

    public Color Color
    {
        get => Mould.Bottom;
        set
        {
            if (Color != value)
                (Mould, Label.Style) = (Make(value), Letters(value));
        }
    }

    /// <summary>A badge with a sign, such as a tick.</summary>
    public static Badge WithIcon(string icon, Color? color = null)
    {
        var badge = new Badge(default, color);
        (badge.Icon.Art, badge.Icon.Active) = (icon, true);
        return badge;
    }

    protected override bool FitsUnasked(Axis axis) => axis == Axis.Horizontal;

    protected override Extent MeasureContent(Axis axis) => new(Height, Label.Letters.PreferredWidth + 2 * Padding);

    private static Mould Make(Color color) => new(Tone.Of(color)) { Radius = Height / 2, Lip = 6, Light = 0, IsGlossy = false, Outline = 0, Rim = 5, Drop = 3 };

    // White letters on yellow can only be read with a dark edge.
    private static TextStyle Letters(Color color) => new()
    {
        Size = 33, Weight = FontWeight.Black, Wrap = false,
        Material = new() { Outline = 3, OutlineColor = color == Palette.Yellow ? Tone.Yellow.Outline : Tone.Of(color).Lip },
    };
}
