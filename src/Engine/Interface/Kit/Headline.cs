namespace Oravine.Engine.Interface.Kit;

/// <summary>The plate that names a pop-up or a screen.</summary>
public sealed class Headline : Plate
{
    private readonly float _textSize;

    public Headline(Text.Text text, Tone? tone = null, float textSize = 92) : base(Make(tone ?? Tone.Red), "Headline")
    {
        _textSize = textSize;
        Size = new(740, 184);
        Label = new(text) { Inset = new(40, 40, 0, 16), Style = Lettering.On(tone ?? Tone.Red, textSize) };
        Add(Label);
    }

    public Label Label { get; }

    public Tone Tone { set => (Mould, Label.Style) = (Make(value), Lettering.On(value, _textSize)); }

    public Text.Text Text { get => Label.Text; set => Label.Text = value; }

    private static Mould Make(Tone tone) => new(tone) { Radius = 52, Lip = 16, Light = 6 };
}
