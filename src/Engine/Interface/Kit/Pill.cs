namespace Oravine.Engine.Interface.Kit;

/// <summary>Shows how much there is of something: coins, lives. With a plus when more can be had.</summary>
public sealed class Pill : Button
{
    private static readonly Mould Body = new(Palette.Plum) { LipColor = Palette.Deep, Radius = 40, Lip = 6, Drop = 6 };
    private static readonly Mould More = new(Palette.Green) { LipColor = Tone.Green.Lip, Radius = 20, Lip = 6 };

    private readonly MouldPicture _picture = new();

    public Pill(string icon, Text.Text text, Action? onAdd = null) : base(icon, onAdd)
    {
        Size = new(240, 80);
        Icon = new(icon, "Icon") { Anchor = Side.Left, Offset = new(28, 0), Size = new(96) };
        Label = new(text) { Inset = new(72, onAdd == null ? 24 : 44, 0, 6), Style = Lettering.OneLine(40) };
        Content = [Icon, Label];
        if (onAdd == null)
            (Tappable, PressedScale) = (false, 1);
        else
            Add(new Plate(More, "Plus") { Anchor = Side.Right, Size = new(60), Tappable = true, Content = [new Picture("icons/plus") { Size = new(36), Offset = new(0, 3) }] });
    }

    public Picture Icon { get; }

    public Label Label { get; }

    public Text.Text Text { get => Label.Text; set => Label.Text = value; }

    protected internal override void Draw(Graphics.Painter painter) => _picture.Draw(painter, Body, Rect);
}
