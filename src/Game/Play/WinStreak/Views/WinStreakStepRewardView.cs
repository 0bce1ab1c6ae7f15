/*
 * Shows the reward of one step in one of two states, passed or still to be earned, and answers
 * taps on a chest with a bubble that lists its gifts. Both Activate methods first give the old
 * gift viewer back to the pool and then set all the flags together, so an instance can be reused
 * for any step. The animations are handed to a WinStreakRewardAnimatorManager that works directly
 * on this view's gift holder and tick.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Viewers;
using Oravine.Game.Interface.Screens.Bubbles;

namespace Oravine.Game.Play.WinStreak.Views;

/// <summary>What one step of the calendric streak earns: a gift, a chest that tells its contents, or the tick of a passed step.</summary>
public sealed class WinStreakStepRewardView : Button
{
    private static readonly Vector2 BubblePosition = new(0, 70);

    private readonly Picture _doneImage = new("icons/tick", "Done") { Size = new(96), Offset = new(0, -16) };
    private readonly Slot _rewardUIParent = new("Gift holder");
    private readonly WinStreakRewardAnimatorManager _animatorManager;
    private IWinStreakService _streak = null!;
    /// <summary>
    /// Null for a passed step, which is also what keeps the bubble from opening.
    /// </summary>
    private WinStreakQuestReward? _cachedReward;
    private GiftDataViewer? _giftDataViewer;
    private int _streakCountAtStep;

    public WinStreakStepRewardView() : base("Step reward")
    {
        Size = new(150);
        _rewardUIParent.Scale = new(0.9f);
        _animatorManager = new(_rewardUIParent, _doneImage);
        Content = [_doneImage, _rewardUIParent, _animatorManager];
        Clicked += OnClickChest;
    }

    [Inject]
    public void Inject(IWinStreakService streak) => _streak = streak;

    public void ActivateClaimed(GiftDataViewerFactory factory)
    {
        ReturnGiftToPool(factory);
        (_cachedReward, _doneImage.Active, _doneImage.Alpha, Tappable, Active) = (null, true, 1, false, true);
    }

    /// <summary>Of plain gifts only the first is shown.</summary>
    public void ActivateNotClaimed(WinStreakQuestReward gifts, GiftDataViewerFactory factory, int streakCountAtStep)
    {
        // Comes first because the field is overwritten below, and a viewer not returned by then
        // would be lost to the pool. If the reward is no chest and has no gifts, the field stays
        // null and the holder stays empty.
        ReturnGiftToPool(factory);
        (_cachedReward, _streakCountAtStep, _doneImage.Active, Tappable, Active) = (gifts, streakCountAtStep, false, gifts.isChest, true);
        if (gifts.isChest)
            (_giftDataViewer = factory.GetWithColorfulChestType(gifts.chestType)).Initialize(isNativeSize: true);
        else if (gifts.giftData is [var first, ..])
            (_giftDataViewer = factory.Get(first.GetGiftDataKey())).Initialize(first);
        // Brings back a holder that an earlier hover animation left raised and transparent;
        // without it the new gift would be invisible.
        _animatorManager.InitializeForGift();
        if (_giftDataViewer != null)
            _rewardUIParent.Add(_giftDataViewer);
    }

    public void Deactivate() => Active = false;

    public void ReturnGiftToPool(GiftDataViewerFactory factory)
    {
        if (_giftDataViewer != null)
            factory.Return(_giftDataViewer);
        // Cleared so that a second call does not return the same viewer twice.
        _giftDataViewer = null;
    }

    public bool ShouldShowBubble() => _cachedReward is { isChest: true };

    public void OnClickChest()
    {
        // The method is public, so it checks for a chest itself and does not rely on Tappable.
        if (!ShouldShowBubble())
            return;
        _streak.TryGenerateEventId(out var eventId);
        SignalBus.Get<DisplayBubbleChestSignal>().Invoke(
            GetBubbleChestDisplayerInfo(), new(WinStreakUtil.EventName, eventId, _streakCountAtStep, "fortune_path_chest"));
    }

    /// <summary>Near a side of the display the bubble opens towards the middle.</summary>
    public BubbleChestDisplayerInfo GetBubbleChestDisplayerInfo()
    {
        // WorldPosition counts from the middle of the display, so half the width is added to
        // measure from the left edge. On a width of 1200 the thirds end at 400 and 800: a position
        // of -300 becomes 300 and gives side 1, 0 becomes 600 and gives 0, and 300 becomes 900 and
        // gives -1.
        var (x, third) = (WorldPosition.X + Display.Size.X / 2, Display.Size.X / 3);
        var side = x < third ? 1 : x > 2 * third ? -1 : 0;
        return new(_cachedReward?.giftData ?? [], BubblePosition, this, new(side, 1), BubbleChestDisplayKind.ChestToolTip);
    }

    public Task PlayCoinRewardAnimation(WinScreenCoinCurrencyAnimationController counter) => _animatorManager.PlayCoinAnimation(counter);

    public Task PlayRewardHoverAnimation() => _animatorManager.PlayRewardHoverAnimation();

    /// <summary>
    /// Not awaited, so the bubble runs beside whatever the caller does next.
    /// </summary>
    public void PlayCoinAmountBubbleAnimation(float delay, int amount) => _animatorManager.PlayCoinAmountBubbleAnimation(delay, amount).Forget();
}
