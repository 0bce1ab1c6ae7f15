using Oravine.Engine.Interface;
using Oravine.Engine.Interface.Kit;
using Oravine.Engine.Motion;
using Oravine.Engine.Text;
using Oravine.Game.Base.Foundation.Sounds;

namespace Oravine.Game.Interface.Screens.Winning;

/// <summary>How far won levels have filled the chest, which opens when it is full.</summary>
public sealed class WinScreenProgressVisualizer : Element
{
    private readonly ProgressBar _bar = new() { Dock = Side.Bottom };
    private readonly Picture _chest = new("icons/chest") { Size = new(190), Anchor = Side.BottomRight, Offset = new(-50, 62), Shadow = 8 };
    private (int Count, int Period) _progress;

    public WinScreenProgressVisualizer() : base("Chest progress")
    {
        Size = new(840, 184);
        Content =
        [
            new Label(Text.Of("NEXT_CHEST")) { Style = Lettering.Plain(52), Color = Palette.Mist, Dock = Side.Top, Size = new(800, 70) },
            _bar, _chest,
        ];
    }

    public Element Chest => _chest;

    /// <summary>Shows how it stood before the level.</summary>
    public void Prepare((int Count, int Period) progress)
    {
        _progress = progress;
        _bar.Value = (progress.Count - 1f) / progress.Period;
        _bar.Text = $"{progress.Count - 1} / {progress.Period}";
        (_chest.Art, _chest.Scale) = ("icons/chest", new(1));
    }

    public Tween Fill(float seconds) => _bar.ProgressTo((float)_progress.Count / _progress.Period, seconds).Ease(Ease.InOutCubic)
        .OnStart(() => _bar.Text = $"{_progress.Count} / {_progress.Period}");

    public void Shake()
    {
        SoundManager.Instance?.PlaySoundFx(SoundFxType.GiftSound);
        Tween.To(0f, 1f, 0.5f, t => _chest.EulerAngles = new(0, 0, MathF.Sin(t * 30) * 9 * (1 - t))).Of(_chest).Unscaled();
    }

    public void Open()
    {
        Tweens.Kill(_chest);
        (_chest.Art, _chest.EulerAngles) = ("icons/chest-open", default);
        _chest.PunchScale(new(0.35f), 0.5f, swings: 4).Unscaled();
    }
}
