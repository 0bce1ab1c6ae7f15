/*
 * Keeps two things apart: IsOn, which changes at once, and _place, which runs from 0 for off to 1
 * for on and trails behind in a tween. Draw looks at _place alone. A click flips IsOn and then
 * raises Changed, whereas setting IsOn from code moves the knob without raising it.
 */
using Oravine.Engine.Graphics;
using Oravine.Engine.Input;
using Oravine.Engine.Motion;

namespace Oravine.Engine.Interface.Kit;

/// <summary>Turns something on and off.</summary>
public sealed class Switch : Button
{
    private const float ShiftSeconds = 0.15f;

    private static readonly Mould On = new(Tone.Green.Lip, Tone.Green.Top) { Radius = 44, Outline = 4, OutlineColor = Tone.Green.Outline };
    private static readonly Mould Off = new(Tone.Off.Lip, Tone.Off.Top) { Radius = 44, Outline = 4, OutlineColor = Tone.Off.Outline };
    private static readonly Mould Knob = new(Color.White, Palette.Mist) { LipColor = Palette.Haze, Radius = 36, Lip = 7, Drop = 4, Blur = 4 };

    private readonly MouldPicture _track = new();
    private readonly MouldPicture _knob = new();
    private float _place;
    private Tween? _shifting;

    public Switch(bool isOn = false, Action<bool>? onChange = null) : base("Switch")
    {
        (Size, PressedScale, _place) = (new(168, 88), 1, isOn ? 1 : 0);
        // The knob's place is already at its end here, so the setter finds no distance to cover.
        IsOn = isOn;
        Changed += onChange;
    }

    /// <summary>Raised when the player moved it.</summary>
    public event Action<bool>? Changed;

    public bool IsOn
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            // An unfinished move has to stop first, or two tweens would write _place at once.
            _shifting?.Kill();
            var end = value ? 1 : 0;
            // Half way back takes half the time.
            if (IsActive)
                _shifting = Tween.To(() => _place, end, ShiftSeconds * MathF.Abs(end - _place), place => _place = place).Unscaled().Of(this);
            else
                _place = end;
        }
    }

    public override void OnPointerClick(PointerEvent e)
    {
        if (IsInteractable)
        {
            IsOn = !IsOn;
            // Handlers get the new state, possibly while the knob is still on its way.
            Changed?.Invoke(IsOn);
        }

        base.OnPointerClick(e);
    }

    protected internal override void Draw(Painter painter)
    {
        var area = Rect;
        // The colour turns as the knob passes the middle, not at the moment of the click.
        _track.Draw(painter, _place >= 0.5f ? On : Off, area);
        var size = area.Height - 16;
        // With a margin of 8 all round, a switch of 168 by 88 has a knob of 72 that travels 80,
        // from 8 to 88.
        _knob.Draw(painter, Knob, new(area.X + 8 + (area.Width - size - 16) * _place, area.Y + 8, size, size));
    }
}
