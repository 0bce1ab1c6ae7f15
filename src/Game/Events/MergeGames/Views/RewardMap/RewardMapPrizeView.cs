/*
 * Shows the picture, rewards and state of one order, and carries out the claim when its button is
 * clicked. SetData keeps the entry, fills the rewards and picks an intro scenario;
 * ClaimRewardButton later works on that same entry, marks it as claimed, sends the signals and
 * starts the collect animation. Inject has to run before either, as both use the injected
 * services.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.MergeGames.Data;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Events.MergeGames.Views.RewardMap;

/// <summary>The card of one order on the reward map. Its look says whether the reward is locked, waits or is taken.</summary>
public sealed class RewardMapPrizeView(Picture? lockImage, Picture? unlockImage, Button? claimRewardButton, CollectablesView? collectablesView, RewardsHolderView? rewardsHolder)
    : Component
{
    private IUIContainerService _uiContainer = null!;
    private ILogger _logger = null!;
    /// <summary>
    /// Kept from SetRewards for the claim, which reports these rewards and animates them.
    /// </summary>
    private GenericRewardsData? _rewards;
    /// <summary>
    /// The entry object itself, not a copy: the claim sets IsRewardClaimed on it, so showing the
    /// same entry again gives the claimed look.
    /// </summary>
    private RewardMapItemData? _data;

    public ScenarioBase? IntroUnlocked { get; init; }

    /// <summary>Must take the claim button away: a claim doesn't ask whether the order is completed.</summary>
    public ScenarioBase? IntroLocked { get; init; }

    public ScenarioBase? IntroClaimed { get; init; }

    public ScenarioBase? UnlockedToClaimed { get; init; }

    [Inject]
    public void Inject(IUIContainerService uiContainer, ILogger logger) => (_uiContainer, _logger) = (uiContainer, logger);

    public void SetData(RewardMapItemData data)
    {
        // Must be stored first, because SetRewards reads the event id and mission from it.
        _data = data;
        // Rewards recorded at the claim win over those that the order lists.
        SetRewards(data.ClaimedRewards ?? data.Order.Rewards);
        SetItemSprite(data.Image);
        // Claimed counts only together with active. An active, unclaimed entry gets the unlocked
        // intro, and an inactive one the locked intro whatever its claimed flag says.
        if (data is { IsActive: true, IsRewardClaimed: true })
            IntroClaimed.ExecuteSafe();
        else
            ExecuteIntroScenario(data);
    }

    public void UnloadVisualState() => rewardsHolder?.ClearChildrenViews();

    public void ClaimRewardButton()
    {
        // Without data, or once the entry is marked as claimed, a click does nothing, so a second
        // click sends no second claim.
        if (_data is not { IsRewardClaimed: false } data)
            return;
        // Covers the marking and the signals, and is lifted even if a handler throws. The collect
        // animation is only started inside, so input doesn't wait for its end.
        _uiContainer.BlockInput();
        try
        {
            // Set before the signals, so a handler that looks at the entry or leads back here
            // finds it claimed.
            data.IsRewardClaimed = true;
            UnlockedToClaimed.ExecuteSafe();
            SignalBus.Get<MergeChainRewardClaimSignal>().Invoke(data.EventId, data.Order);
            SignalBus.Get<MiniGamePopupClickedSignal>().Invoke(data.EventId, new(
                MergeChainLiveOpConst.PageName.RewardsMap, data.ImpressionSource, MergeChainLiveOpConst.Buttons.Claim, null, _rewards, data.RewardMissionIndex));
            Collect().Forget(MergeChainLiveOpConst.Tag);
        }
        finally
        {
            _uiContainer.DontBlockInput();
        }
    }

    protected override void OnCreate() => claimRewardButton?.Clicked += ClaimRewardButton;

    protected override void OnDestroy() => claimRewardButton?.Clicked -= ClaimRewardButton;

    private void SetRewards(GenericRewardsData? rewards)
    {
        if (rewards == null || MiniGameUtils.IsEmpty(rewards))
            return;
        _rewards = rewards;
        // The rewards are already stored by now, so a card without a holder can still report and
        // animate them.
        if (rewardsHolder == null)
            return;
        rewardsHolder.Owner.Active = true;
        rewardsHolder.SetRewards(rewards, new("", _data!.EventId, _data.RewardMissionIndex, ExtraAnalytics: _data.AnalyticParams));
    }

    private void SetItemSprite(Sprite? sprite)
    {
        lockImage?.Show(sprite);
        unlockImage?.Show(sprite);
    }

    private void ExecuteIntroScenario(RewardMapItemData data)
    {
        var intro = data.IsActive ? IntroUnlocked : IntroLocked;
        // A missing intro is logged and the card keeps its former look.
        if (intro == null)
            _logger.Error("Scenario is null in RewardMapPrizeView.ExecuteIntroScenario", MergeChainLiveOpConst.Tag);
        else
            intro.Execute();
    }

    private async Task Collect()
    {
        // The claim has been signalled by this point; without a view or rewards only the animation
        // is left out.
        if (collectablesView == null || _rewards == null)
            return;
        try
        {
            // The token ends the animation when the card is destroyed.
            await collectablesView.PlayCollectAnimation(collectablesView.Owner.WorldPosition, _rewards, DestroyToken);
        }
        catch (OperationCanceledException)
        {
            // The map has gone.
        }
    }
}
