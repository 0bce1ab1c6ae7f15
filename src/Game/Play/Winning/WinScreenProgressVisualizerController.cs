using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Chests;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Play.Winning;

/// <summary>How far won levels have filled a chest, which opens when it is full.</summary>
public sealed class WinScreenProgressVisualizerController : Element
{
    private readonly ProgressBar _bar;
    private readonly Rays _sunburst = new() { Size = new(520), Alpha = 0 };
    private readonly ChestAnimationController _chest = new(210);
    private readonly ChestType _chestType;
    private (int Count, int Period) _progress;

    /// <param name="title">What fills here.</param>
    public WinScreenProgressVisualizerController(ChestType chestType, Text title) : base($"{chestType}")
    {
        (_chestType, Size) = (chestType, new(850, 208));
        var panel = new RewardPanel(title, new Slot("Prize") { Size = new(210), Content = [_sunburst, _chest] }) { Inset = default };
        _bar = panel.Bar;
        Add(panel);
    }

    public bool IsProgressCompleted => _progress.Count == _progress.Period;

    /// <summary>Shows how it stood before the level; a chest that needs no levels does not exist.</summary>
    public void Prepare((int Count, int Period) progress)
    {
        _progress = progress;
        (Active, Alpha, _sunburst.Alpha) = (progress.Period > 0, 0, 0);
        if (!Active)
            return;
        _bar.Value = (progress.Count - 1f) / progress.Period;
        _bar.Text = $"{progress.Count - 1} / {progress.Period}";
        _chest.PlayCloseAnimation();
    }

    /// <summary>Fills it by the won level.</summary>
    public Tween StartAnimation(float seconds) => _bar.ProgressTo((float)_progress.Count / _progress.Period, seconds).Ease(Ease.InOutCubic)
        .OnStart(() =>
        {
            _bar.Text = $"{_progress.Count} / {_progress.Period}";
            if (IsProgressCompleted)
                _sunburst.PopIn(0.4f);
        });

    /// <summary>Forgets a chest that was about to open.</summary>
    public void Deactivate() => Tweens.Kill(this);

    /// <summary>Opens a full chest in front of everything.</summary>
    /// <param name="gifts">What is in it. The player has it already.</param>
    /// <param name="onCompleted">Called once, with whether a chest was opened: at once, or when the player comes back from it.</param>
    public void ClaimRewards(IWinScreen winScreen, IReadOnlyList<GiftData> gifts, float chestOpenDelay, Action<bool> onCompleted)
    {
        if (!Active || !IsProgressCompleted || gifts.Count == 0)
        {
            onCompleted(false);
            return;
        }

        _chest.Shake();
        Tween.Call(chestOpenDelay, () =>
        {
            winScreen.FadeOutScreen();
            UIContainer.Instance?.ScreenManager.OpenScreen(ChestClaimScreen.Name, new ChestClaimScreenArguments(gifts, () =>
            {
                _chest.PlayOpenAnimation();
                onCompleted(true);
            }, _chestType));
        }).Unscaled().Of(this);
    }
}
