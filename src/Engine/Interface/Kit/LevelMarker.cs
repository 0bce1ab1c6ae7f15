using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface.Kit;

/// <summary>A level on the path: its picture in a frame on a pedestal, with its number. Its pivot is the pedestal's middle.</summary>
public sealed class LevelMarker : Button
{
    // It is laid out for this width, and every measure shrinks with it.
    private const float FullWidth = 370;

    private readonly float _scale;
    private readonly Plate _frame, _plate, _lock;
    private readonly Badge _tag = new("") { Anchor = Side.TopLeft, Offset = new(56, 0), EulerAngles = new(0, 0, 8), Active = false };

    public LevelMarker(float width = FullWidth, Action? onClick = null) : base("Level marker", onClick)
    {
        _scale = width / FullWidth;
        (Size, Pivot, Tappable) = (new(width, width * 1.06f), Side.Bottom, onClick != null);
        var mount = new Mould(Color.White) { Radius = 40 * _scale, Outline = 3, OutlineColor = Palette.Shade };
        Picture = new(name: "Picture") { Inset = new(8 * _scale) };
        _frame = new(mount, "Frame")
        {
            Inset = default, Content = [new Plate(mount, "Mount") { Inset = new(26 * _scale, 26 * _scale, 26 * _scale, 48 * _scale), Content = [Picture] }],
        };
        Number = new(name: "Number") { Inset = new(10 * _scale, 10 * _scale, 0, 10 * _scale) };
        _plate = new(mount, "Plate") { Anchor = Side.Bottom, Offset = new(0, 6), Content = [Number] };
        HasWords = false;
        _lock = Marks.Lock(54);
        _lock.Active = false;
        var pedestal = new Picture("valley/pedestal") { Anchor = Side.Bottom, Offset = new(0, -18 * _scale), Size = new(470 * _scale, 188 * _scale) };
        Content = [pedestal, _frame, _plate, _tag, _lock];
        Tone = Tone.Violet;
    }

    public Picture Picture { get; }

    public Label Number { get; }

    public Tone Tone
    {
        set
        {
            _frame.Mould = new(value) { Radius = 62 * _scale, Lip = 22 * _scale, IsGlossy = false };
            _plate.Mould = new(value) { Radius = 40 * _scale, Lip = 12 * _scale, Light = 4 };
            Number.Style = Lettering.On(value, 20 + 50 * _scale);
        }
    }

    /// <summary>In place of its number it has a name, which needs a wider plate.</summary>
    public bool HasWords { set => _plate.Size = new(value ? 340 * _scale : 163.4f * MathF.Sqrt(_scale), 100 * _scale + 14 * (1 - _scale)); }

    /// <summary>A word on the corner, such as "Hard"; nothing for most levels.</summary>
    public Text.Text Tag { set => (_tag.Text, _tag.Active) = (value, value != default); }

    /// <summary>A level that is still far away is pale and wears a lock.</summary>
    public bool IsLocked { set => (_lock.Active, Picture.Alpha) = (value, value ? 0.6f : 1); }
}
