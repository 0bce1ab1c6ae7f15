/*
 * Shows a reward above each visible step and plays the one that AnimationParams.Step points at.
 * ActivateRewardSteps borrows the viewers from the factory and Deactivate gives them back.
 * PlayRewardAnimation picks a chest, a coin flight or a hover, and calls back afterwards unless
 * _showing was cancelled meanwhile.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Play.WinStreak.Calendric;

namespace Oravine.Game.Play.WinStreak.Views;

/// <summary>The rewards above the steps of the calendric bar.</summary>
public sealed class WinStreakProgressBarRewardView : Element
{
    private const float AboveStep = 128;

    private readonly GiftDataViewerFactory _giftDataViewerFactory = new();
    private readonly List<WinStreakStepRewardView> _rewardSteps = [];
    private IWinStreakService _streak = null!;
    private CancellationTokenSource _showing = new();

    public WinStreakProgressBarRewardView(WinStreakRewardAnimationParams animationParams) : base("Rewards")
    {
        (AnimationParams, Inset) = (animationParams, default);
        // Uses the bar's own count and places, so each reward stands 128 above its node.
        for (var i = 0; i < CalendricWinStreakService.VisibleStepCountOnUI; i++)
            _rewardSteps.Add(new() { Anchor = Side.BottomLeft, Offset = WinStreakProgressBarView.PlaceOf(i) + new Vector2(0, AboveStep) });
        Content = [.. _rewardSteps];
    }

    public WinStreakRewardAnimationParams AnimationParams { get; }

    /// <summary>The step whose reward is being shown.</summary>
    public WinStreakStepRewardView RewardedStep => _rewardSteps[AnimationParams.Step - 1];

    /// <summary>Set by a win screen; elsewhere no reward is played.</summary>
    public ProgressBarChestRewardAnimationManager? ChestRewardAnimationManager { get; set; }

    /// <summary>Set by a win screen too.</summary>
    public WinScreenCoinCurrencyAnimationController? CurrencyAnimationController { get; set; }

    [Inject]
    public void Inject(IWinStreakService streak) => _streak = streak;

    public void ActivateRewardSteps(int currentStreak)
    {
        _giftDataViewerFactory.Enable();
        foreach (var (index, view) in _rewardSteps.Index())
        {
            // The first view stands for the current streak, or for step 1 when there is none. A
            // streak of 3 gives 3, 4, 5 and so on, with only the first claimed; a streak of 0
            // starts at 1 with none claimed.
            var number = Math.Max(currentStreak, 1) + index;
            if (!_streak.TryGetRewardAtStreak(number, out var reward))
                view.Deactivate();
            else if (currentStreak < number)
                view.ActivateNotClaimed(reward, _giftDataViewerFactory, number);
            else
                view.ActivateClaimed(_giftDataViewerFactory);
        }
    }

    public void PlayRewardAnimation(Action<bool>? onComplete) => Play(onComplete, _showing.Token).Forget(WinStreakUtil.LogTag);

    /// <summary>Stops a running reward, whose caller is not called back, and gives the viewers back.</summary>
    public void Deactivate()
    {
        _showing.Cancel();
        // A cancelled source stays cancelled, so the next reward needs a new one or its callback
        // would be muted too.
        _showing = new();
        foreach (var view in _rewardSteps)
            view.ReturnGiftToPool(_giftDataViewerFactory);
    }

    protected override void OnDestroyed()
    {
        _showing.Cancel();
        _giftDataViewerFactory.Disable();
    }

    private async Task Play(Action<bool>? onComplete, CancellationToken token)
    {
        var (view, reward) = (RewardedStep, AnimationParams.Reward);
        // A chest without a manager falls through to the cases below, as it does outside a win
        // screen.
        if (reward.isChest && ChestRewardAnimationManager is { } chest)
        {
            view.ActivateClaimed(_giftDataViewerFactory);
            // Goes on after a claim and after a show that was given up alike.
            await chest.Play(AnimationParams.Step);
        }
        else if (reward.giftData is [{ giftType: GiftType.Coin } coins, ..] && CurrencyAnimationController is { } counter)
        {
            view.ActivateClaimed(_giftDataViewerFactory);
            // Set before the coins fly, because the counter adds this amount when they arrive.
            counter.InitializeCoinAmount(coins.amount);
            // Not awaited, so the bubble runs beside the coins.
            view.PlayCoinAmountBubbleAnimation(AnimationParams.CoinAmountBubbleAnimationDelay, coins.amount);
            await view.PlayCoinRewardAnimation(counter);
        }
        else if (reward.giftData.Count > 0)
        {
            // Also takes coins when there is no counter to fly to. A reward with no gifts skips
            // this and calls back straight away.
            await view.PlayRewardHoverAnimation();
        }

        // The token is read only here, after the awaited show: cancelling mutes the callback, but
        // the shows themselves don't receive the token.
        if (!token.IsCancellationRequested)
            onComplete?.Invoke(false);
    }
}
