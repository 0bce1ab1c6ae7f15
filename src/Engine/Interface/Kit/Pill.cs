using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface.Kit;

/// <summary>Shows how much there is of something: coins, lives, time, a price. With a plus when more can be had.</summary>
public sealed class Pill : Button
{
    private const float Height = 80;

    private static readonly Mould More = new(Tone.Green) { Radius = 26, Lip = 9, Light = 4 };

    private readonly MouldPicture _picture = new();
    private readonly float _beyond;

    /// <param name="height">Icon and letters grow with it.</param>
    public Pill(string icon, Text.Text text, Action? onAdd = null, float height = Height) : base(icon, onAdd)
    {
        var scale = height / Height;
        Size = new(260 * scale, height);
        Icon = new(icon, "Icon") { Anchor = Side.Left, Offset = new(18 * scale, 0), Size = new(115 * scale) };
        Label = new(text) { Inset = new(76 * scale, (onAdd == null ? 22 : 60) * scale, 0, 2), Style = Lettering.Heavy(MathF.Max(45 * scale, 36)) };
        Content = [Icon, Label];
        if (onAdd == null)
        {
            (Tappable, PressedScale) = (false, 1);
            return;
        }

        // What is drawn reaches round the plus, so that the rim closes.
        _beyond = 26 * scale;
        var plus = new Picture("icons/plus") { Size = new(50 * scale), Offset = new(0, 4) };
        Add(new Plate(More, "Plus") { Anchor = Side.Right, Offset = new(-26 * scale, 0), Size = new(height - 16), Tappable = true, Content = [plus] });
    }

    public Picture Icon { get; }

    public Label Label { get; }

    public Text.Text Text { get => Label.Text; set => Label.Text = value; }

    /// <summary>Its place in the world, with the icon and the plus at its ends.</summary>
    public Rect WholeWorldRect
    {
        get
        {
            var (area, icon) = (WorldRect, Icon.WorldRect);
            return Rect.Between(MathF.Min(area.Left, icon.Left), icon.Bottom, area.Right + _beyond * area.Height / Size.Y, icon.Top);
        }
    }

    /// <summary>The time that is left, beside a stopwatch.</summary>
    public static Pill Timer(Text.Text text = default) => new("icons/clock", text, height: 66) { Size = new(240, 66) };

    protected internal override void Draw(Painter painter)
    {
        var area = Rect;
        _picture.Draw(painter, Moulds.Pill, area with { Width = area.Width + _beyond });
    }
}
