using System.Numerics;
using Oravine.Engine.Interface;
using Oravine.Engine.Interface.Kit;
using Oravine.Engine.Motion;
using Oravine.Engine.Text;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Interface.Screens.Winning;

/// <summary>How far won levels have filled the chest, which opens when it is full.</summary>
public sealed class WinScreenProgressVisualizer : Element
{
    private readonly ProgressBar _bar = new() { Dock = Side.Bottom };
    private readonly Picture _chest = new("icons/chest") { Size = new(190), Anchor = Side.BottomRight, Offset = new(-50, 62), Shadow = 8 };
    private readonly Label _amount = new() { Dock = Side.Bottom, Offset = new(0, -24), Size = new(240, 72), Style = Lettering.On(Palette.Deep, 56) };
    private readonly Picture _gift;
    private (int Count, int Period) _progress;

    public WinScreenProgressVisualizer() : base("Chest progress")
    {
        Size = new(840, 184);
        _gift = new(null, "Gift") { Size = new(170), Anchor = Side.BottomRight, Shadow = 8, Active = false, Content = [_amount] };
        Content =
        [
            new Label(Text.Of("NEXT_CHEST")) { Style = Lettering.Plain(52), Color = Palette.Mist, Dock = Side.Top, Size = new(800, 70) },
            _bar, _chest, _gift,
        ];
    }

    public Element Chest => _chest;

    /// <summary>Shows how it stood before the level.</summary>
    public void Prepare((int Count, int Period) progress)
    {
        _progress = progress;
        _bar.Value = (progress.Count - 1f) / progress.Period;
        _bar.Text = $"{progress.Count - 1} / {progress.Period}";
        (_chest.Art, _chest.Scale, _gift.Active) = ("icons/chest", new(1), false);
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

    /// <summary>What was in the chest rises out of it.</summary>
    public void Show(GiftData gift)
    {
        (_gift.Art, _amount.Text) = (GiftLook.IconOf(gift), GiftLook.AmountOf(gift));
        (_gift.Active, _gift.Offset) = (true, _chest.Offset);
        _gift.PopIn();
        _gift.SlideTo(_chest.Offset + new Vector2(0, 210), 0.5f).Ease(Ease.OutBack).Unscaled();
    }
}
