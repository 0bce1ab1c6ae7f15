using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface.Kit;

/// <summary>A small number or sign on the corner of something: so many are new, or are left. It grows with its text.</summary>
public sealed class Badge : Plate
{
    private const float Height = 48;
    private const float Padding = 14;

    public Badge(Text.Text text, Color? color = null) : base(Make(color ?? Palette.Red), "Badge")
    {
        (Size, MinSize) = (new(0, Height), new(Height, 0));
        Label = new(text) { Inset = new(Padding, Padding, 0, 0), Style = new() { Size = 36, Weight = Engine.Text.FontWeight.Black, Wrap = false } };
        Icon = new(null, "Icon") { Size = new(32), Active = false };
        Content = [Label, Icon];
    }

    public Label Label { get; }

    public Picture Icon { get; }

    public Text.Text Text { get => Label.Text; set => Label.Text = value; }

    public Color Color
    {
        get => Mould.Top;
        set
        {
            if (Mould.Top != value)
                Mould = Make(value);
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

    private static Mould Make(Color color) => new(color) { Radius = Height / 2, Rim = 6 };
}
