/*
 * Turns a pointer's place along a line into a value between Minimum and Maximum, and draws the
 * knob where that value lies. Each pointer event goes through Follow, which sets Value and raises
 * Changed; setting Value from code raises nothing. Draw and Follow share one measure: the knob is
 * as wide as the slider is high, so it travels the width minus the height.
 */
using Oravine.Engine.Graphics;
using Oravine.Engine.Input;

namespace Oravine.Engine.Interface.Kit;

/// <summary>A knob on a line, with which the player chooses a value.</summary>
public sealed class Slider : Element, IPointerDown, IBeginDrag, IDrag, IEndDrag
{
    private static readonly Mould Line = new(Tone.Off.Lip, Tone.Off.Top) { Radius = 20, Outline = 4, OutlineColor = Tone.Off.Outline };
    private static readonly Mould Filled = new(Tone.Green.Lip, Tone.Green.Top) { Radius = 20, Outline = 4, OutlineColor = Tone.Green.Outline };
    private static readonly Mould Knob = new(Color.White, Palette.Mist) { LipColor = Palette.Haze, Radius = 36, Lip = 7, Drop = 4, Blur = 4 };

    private readonly MouldPicture _line = new(), _filled = new(), _knob = new();

    public Slider(float value = 0, string name = "Slider") : base(name) => (Size, Value) = (new(480, 72), value);

    /// <summary>Raised when the player moved it.</summary>
    public event Action<float>? Changed;

    /// <summary>
    /// Assigning Value to itself after the limit clamps it anew. A value beyond the old limits is
    /// already cut by then, so set the range before the value.
    /// </summary>
    public float Minimum { get; set => (field, Value) = (value, Value); }

    public float Maximum { get; set => (field, Value) = (value, Value); } = 1;

    public bool WholeNumbers { get; set => (field, Value) = (value, Value); }

    public float Value
    {
        get;
        // The inner Max keeps Clamp from throwing while Minimum is above Maximum, as can happen
        // between setting the two.
        set => field = Math.Clamp(WholeNumbers ? MathF.Round(value) : value, Minimum, Math.Max(Minimum, Maximum));
    }

    /// <summary>
    /// An empty range gives 0 instead of a division by zero.
    /// </summary>
    private float Part => Maximum > Minimum ? (Value - Minimum) / (Maximum - Minimum) : 0;

    public void OnPointerDown(PointerEvent e) => Follow(e);

    public void OnBeginDrag(PointerEvent e) => Follow(e);

    public void OnDrag(PointerEvent e) => Follow(e);

    public void OnEndDrag(PointerEvent e) => Follow(e);

    protected internal override void Draw(Painter painter)
    {
        var area = Rect;
        var knob = area.Height;
        var line = new Rect(area.X, area.Center.Y - 20, area.Width, 40);
        _line.Draw(painter, Line, line);
        var at = (area.Width - knob) * Part;
        // The fill ends under the knob's middle but is never shorter than the line is high: at 480
        // by 72, half way gives 204 + 36 = 240, and the start gives 40 instead of 36.
        _filled.Draw(painter, Filled, line with { Width = MathF.Max(at + knob / 2, 40) });
        _knob.Draw(painter, Knob, new(area.X + at, area.Y, knob, knob));
    }

    private void Follow(PointerEvent e)
    {
        if (!IsInteractable)
            return;
        var (area, before) = (Rect, Value);
        // Half a knob is taken off so that the knob's middle comes under the pointer: 240 from the
        // left of a 480 by 72 slider gives 204 of 408, so half.
        var at = ToLocal(new(e.WorldPosition, WorldPosition.Z)).X - area.X - area.Height / 2;
        Value = Minimum + (Maximum - Minimum) * Math.Clamp(at / (area.Width - area.Height), 0, 1);
        // Compared after clamping and rounding, so a drag within one whole step raises nothing.
        if (Value != before)
            Changed?.Invoke(Value);
    }
}
