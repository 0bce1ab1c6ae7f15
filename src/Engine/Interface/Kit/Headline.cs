using Oravine.Engine.Graphics;
using SkiaSharp;

namespace Oravine.Engine.Interface.Kit;

/// <summary>The ribbon that names a pop-up or a screen. Its tails reach beyond its rectangle by half its height.</summary>
public sealed class Headline : Plate
{
    // A tail is drawn for a ribbon of this height, and grows with it.
    private const float Height = 145;
    private const float TailWidth = 140;
    private const float TailHeight = 132;
    private const float TailReach = 82;
    private const float TailSag = 14;

    private static readonly WeakCache<(Tone Tone, int Pixels), Texture> Tails = new(kept: 8);

    private readonly float _textSize;
    private (Tone Tone, int Pixels) _tailKey;
    private Texture? _tail;

    public Headline(Text.Text text, Tone? tone = null, float textSize = 85) : base(Make(Tone.Red), "Headline")
    {
        _textSize = textSize;
        Size = new(600, Height);
        Add(Label = new(text) { Inset = new(36, 36, 0, 14) });
        Tone = tone ?? Tone.Red;
    }

    public Label Label { get; }

    public Tone Tone
    {
        get;
        set => (field, Mould, Label.Style) = (value, Make(value), Lettering.On(value, _textSize));
    }

    public Text.Text Text { get => Label.Text; set => Label.Text = value; }

    protected internal override void Draw(Painter painter)
    {
        var area = Rect;
        var scale = area.Height / Height;
        var key = (Tone, Pixels: Math.Max(1, (int)MathF.Round(TailHeight * scale * Display.Scale)));
        if (_tail == null || key != _tailKey)
            (_tailKey, _tail) = (key, Tails.Get(key, 0, static (key, _) => PaintTail(key.Tone, key.Pixels)));

        var right = new Rect(area.Right + (TailReach - TailWidth) * scale, area.Bottom - TailSag * scale, TailWidth * scale, TailHeight * scale);
        painter.Quad(_tail, right, Color.White);
        painter.Quad(_tail, right with { X = area.Left - TailReach * scale }, new(1, 0), new(0, 1), Color.White);
        base.Draw(painter);
    }

    private static Mould Make(Tone tone) => new(tone) { Radius = 48, Lip = 16, Drop = 6, Blur = 8 };

    private static Texture PaintTail(Tone tone, int height)
    {
        var width = (int)MathF.Ceiling(height * TailWidth / TailHeight);
        var pixels = Pixels.Draw(width, height, canvas =>
        {
            canvas.Scale(width / TailWidth, height / TailHeight);
            using var tail = MouldPainting.Polygon(new(5, 5), new(134, 5), new(102, 66), new(134, 127), new(5, 127));
            using var fold = MouldPainting.Polygon(new(5, 127), new(46, 127), new(64, 78), new(5, 78));
            using var outline = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 7, StrokeJoin = SKStrokeJoin.Round, Color = MouldPainting.ToSkia(tone.Outline) };
            MouldPainting.Fill(canvas, tail, tone.Bottom, tone.Lip);
            MouldPainting.Fill(canvas, fold, tone.Outline.WithAlpha(0.7f));
            canvas.DrawPath(tail, outline);
        });
        return Texture.TakeOver(width, height, pixels, "ribbon tail");
    }
}
