using Oravine.Engine.Graphics;
using Oravine.Engine.Motion;
using Oravine.Engine.Text;

namespace Oravine.Engine.Interface.Kit;

/// <summary>How far something has come, with the count written on it.</summary>
public sealed class ProgressBar : Element
{
    private const float Height = 88;
    private const float Edge = 12;

    private static readonly Mould Track = new(Palette.Deep) { Radius = 100 };
    private static readonly Mould Fill = new(Tone.Yellow) { Radius = 100, Lip = 11 };

    // Its outline keeps it apart from the fill, wherever that ends.
    private static readonly TextStyle Count = Lettering.OneLine(44, FontWeight.Black) with
    {
        Material = new() { Outline = 5, OutlineColor = Palette.Deep, Shadow = 3, ShadowColor = Palette.Deep },
    };

    private readonly MouldPicture _track = new();
    private readonly MouldPicture _fill = new();

    public ProgressBar(float value = 0, Text.Text text = default) : base("ProgressBar")
    {
        (Size, Value) = (new(800, Height), value);
        Label = new(text) { Inset = new(40, 40, 0, 6), Style = Count };
        Add(Label);
    }

    public Label Label { get; }

    public Text.Text Text { get => Label.Text; set => Label.Text = value; }

    /// <summary>From 0 to 1.</summary>
    public float Value { get; set => field = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1); }

    public Tween ProgressTo(float value, float seconds) => Tween.To(() => Value, value, seconds, now => Value = now).Of(this);

    protected internal override void Draw(Painter painter)
    {
        var area = Rect;
        _track.Draw(painter, Track, area);
        if (Value <= 0)
            return;
        // The least that is shown is a whole drop. A thin bar has a thin edge and lip.
        var scale = area.Height / Height;
        var inner = area.Grow(-Edge * scale);
        _fill.Draw(painter, scale == 1 ? Fill : Fill with { Lip = MathF.Round(Fill.Lip * scale) }, inner with { Width = inner.Height + (inner.Width - inner.Height) * Value });
    }
}
