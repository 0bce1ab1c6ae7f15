using Oravine.Engine.Graphics;
using Oravine.Engine.Motion;

namespace Oravine.Engine.Interface.Kit;

/// <summary>How far something has come: a striped fill in a dark track, with the count written on it.</summary>
public sealed class ProgressBar : Element
{
    private const float Height = 72;
    private const float Edge = 7;

    private static readonly Mould Track = Moulds.Well with { Radius = 100 };
    private static readonly Color Stripe = Color.White.WithAlpha(0.2f);

    private readonly MouldPicture _track = new();
    private readonly MouldPicture _fill = new();
    private (Tone Tone, float Scale, Mould Mould)? _made;

    public ProgressBar(float value = 0, Text.Text text = default) : base("ProgressBar")
    {
        (Size, Value) = (new(800, Height), value);
        Label = new(text) { Inset = new(40, 40, 0, 2), Style = Lettering.Edged(44) };
        Add(Label);
    }

    public Label Label { get; }

    public Text.Text Text { get => Label.Text; set => Label.Text = value; }

    public Tone Tone { get; set; } = Tone.Yellow;

    /// <summary>From 0 to 1.</summary>
    public float Value { get; set => field = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1); }

    /// <summary>Whether there is no track either before something has been reached.</summary>
    public bool HidesWhenEmpty { get; init; }

    public Tween ProgressTo(float value, float seconds) => Tween.To(() => Value, value, seconds, now => Value = now).Of(this);

    protected internal override void Draw(Painter painter)
    {
        if (HidesWhenEmpty && Value <= 0)
            return;
        var area = Rect;
        _track.Draw(painter, Track, area);
        if (Value <= 0)
            return;
        // The least that is shown is a whole drop. A thin bar has a thin edge and lip.
        var scale = area.Height / Height;
        if (_made is not { } made || made.Tone != Tone || made.Scale != scale)
            _made = made = (Tone, scale, new(Tone) { Radius = 100, Lip = 8 * scale, Light = 4 * scale, Outline = 0 });
        var inner = area.Grow(-Edge * scale);
        var filled = inner with { Width = inner.Height + (inner.Width - inner.Height) * Value };
        _fill.Draw(painter, made.Mould, filled);
        DrawStripes(painter, filled);
    }

    // Only between the round ends; the last stripe fades in as the fill makes room for it.
    private static void DrawStripes(Painter painter, Rect filled)
    {
        var (width, slant) = (filled.Height * 0.42f, filled.Height * 0.5f);
        if (width <= 0)
            return;
        var end = filled.Right - filled.Height / 2 - width - slant;
        for (var x = filled.Left + filled.Height / 2; x < end; x += 2.2f * width)
        {
            var color = Stripe.Fade(MathF.Min(1, (end - x) / 8));
            painter.Quad(null,
                new Vertex2D(new(x, filled.Bottom, 0), default, color), new Vertex2D(new(x + slant, filled.Top, 0), default, color),
                new Vertex2D(new(x + slant + width, filled.Top, 0), default, color), new Vertex2D(new(x + width, filled.Bottom, 0), default, color));
        }
    }
}
