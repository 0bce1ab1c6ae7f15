using System.Globalization;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.Winning;

/// <summary>A word of praise that slides in from the side, below a sign that names the won level and drops from above.</summary>
public sealed class WinScreenCongratsContainer : WinScreenCongratsBase
{
    private const float DropHeight = 820;

    private readonly Headline _plate = new("", textSize: 108) { Name = "Praise", Dock = Side.Bottom, Size = new(720, 180) };
    private readonly Plate _shine = new(new(Color.White) { Radius = 52 }, "Shine") { Inset = default, Alpha = 0, Tappable = false };
    private readonly Headline _level = new("", Tone.Violet, 64) { Dock = Side.Top, Size = new(560, 124) };
    private Sequence? _sequence;

    public WinScreenCongratsContainer()
    {
        (Size, Alpha) = (new(840, 390), 0);
        _plate.Add(_shine);
        Content = [_plate, _level];
    }

    /// <summary>Plays from the beginning, however far it was, and always with its sound.</summary>
    public override void Activate(bool isSoundOn)
    {
        _sequence?.Kill();
        SoundManager.Instance?.PlaySoundFx(SoundFxType.Win);
        _plate.Text = PickMessage().Message.ToUpper(CultureInfo.CurrentCulture);
        _level.Text = Text.Of("LEVEL_COMPLETED", "", PlayerData.Progress);
        (Alpha, _plate.Label.Alpha, _shine.Alpha) = (1, 0, 0);
        _plate.Offset = new(-(Display.Size.X + _plate.Size.X) / 2 - _plate.Size.Y, 0);
        _level.Offset = new(0, DropHeight);
        _sequence = new Sequence()
            .Append(_level.SlideTo(default, 0.6f).Ease(Ease.OutBounce))
            .Insert(0.4f, _plate.SlideTo(default, 1).Ease(Ease.OutCubic))
            .Insert(0.65f, _plate.Label.FadeTo(1, 0.2f))
            .Insert(0.7f, _shine.FadeTo(0.6f, 0.2f))
            .Insert(0.95f, _shine.FadeTo(0, 0.2f))
            .Unscaled().Of(this);
    }

    public override void Deactivate() => this.FadeTo(0, 0.2f).Unscaled();
}
