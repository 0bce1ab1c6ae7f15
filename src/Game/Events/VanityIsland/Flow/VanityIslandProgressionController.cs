using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Events.VanityIsland.Season;

namespace Oravine.Game.Events.VanityIsland.Flow;

/// <summary>The stages of a season: what is built, what comes next, and what a finished stage pays.</summary>
public sealed class VanityIslandProgressionController
{
    private readonly IVanityIslandData _data;
    private readonly VanityIslandViewData _viewData;
    private readonly VanityIslandLiveOpConfig _config;
    private readonly VanityIslandTokensController _tokensController;
    private readonly IGenericRewardsDataFlowHandler _rewardsDataFlowHandler;
    private readonly Func<string, IAsset> _getIslandItemAsset;
    private readonly Subscriptions _subscriptions = new();

    public VanityIslandProgressionController(
        IVanityIslandData data, VanityIslandViewData viewData, VanityIslandLiveOpConfig config, VanityIslandTokensController tokensController,
        IGenericRewardsDataFlowHandler rewardsDataFlowHandler, Func<string, IAsset> getIslandItemAsset)
    {
        (_data, _viewData, _config, _tokensController) = (data, viewData, config, tokensController);
        (_rewardsDataFlowHandler, _getIslandItemAsset) = (rewardsDataFlowHandler, getIslandItemAsset);
        _subscriptions
            .On(SignalBus.Get<VanityIslandItemPurchaseClickedSignal>(), OnPurchaseClicked)
            .On(SignalBus.Get<VanityIslandSectionClaimRewardsPlayedSignal>(), SectionClaimedAnimationPlayed);
    }

    /// <summary>Raised with the last thing that is built.</summary>
    public event Action? AllCompleted;

    public bool IsAllCompleted => _viewData.IsComplete;

    public void InitializeViewData()
    {
        var products = _config.Store.Products.ToLookup(product => product.Stage);
        _viewData.Sections = [.. Enumerable.Range(0, _config.Store.Products.Max(product => product.Stage)).Select(stage =>
        {
            var items = products[stage + 1].OrderBy(product => product.Index).Select(product => new VanityIslandItemViewData(
                product.Index, product.ItemName, product.Price, _data.IsIslandItemCompleted(product.ItemName), _getIslandItemAsset(product.ItemName))).ToList();
            return new VanityIslandSectionViewData(RewardOf(stage), items, items.TrueForAll(item => item.Completed.Value));
        })];
        _viewData.Tokens.ValueChanged += OnTokensChanged;
        UpdateBadgeIndicator();
    }

    /// <summary>Takes over new prices and rewards. What is to be built stays as it was.</summary>
    public void UpdateViewData()
    {
        foreach (var product in _config.Store.Products)
        {
            if (_viewData.Sections.ElementAtOrDefault(product.Stage - 1)?.Items.Find(item => item.Name == product.ItemName) is { } item)
                item.Price.Value = product.Price;
        }

        for (var stage = 0; stage < _viewData.Sections.Count; stage++)
            _viewData.Sections[stage].Reward = RewardOf(stage);
        UpdateBadgeIndicator();
    }

    /// <summary>The last one when all are completed.</summary>
    public int GetCurrentSection()
    {
        var current = _viewData.Sections.FindIndex(section => !section.Completed.Value);
        return current >= 0 ? current : _viewData.Sections.Count - 1;
    }

    public void DeInitialize()
    {
        _viewData.Tokens.ValueChanged -= OnTokensChanged;
        _subscriptions.Clear();
    }

    private static bool IsSectionCompleted(VanityIslandSectionViewData section) => section.Items.TrueForAll(item => item.Completed.Value);

    private GenericRewardsData? RewardOf(int stage) => _config.Store.StageRewards?.ElementAtOrDefault(stage);

    private void OnTokensChanged(long tokens) => UpdateBadgeIndicator();

    private void OnPurchaseClicked(string itemName)
    {
        var section = _viewData.Sections.Find(section => section.Items.Exists(item => item.Name == itemName));
        if (section?.Items.Find(item => item.Name == itemName) is not { Completed.Value: false } item)
            return;

        var price = item.Price.Value;
        if (_data.Tokens < price)
        {
            SignalBus.Get<VanityIslandOutOfTokensSignal>().Invoke(_viewData, item);
            SignalBus.Get<OutOfVanityTokensTriggerSignal>().Invoke();
            return;
        }

        _tokensController.SetTokens(_data.Tokens - price);
        SignalBus.Get<VanityIslandSpentTokensSignal>().Invoke(_viewData.Id, price);
        CompleteIslandItem(section, item);
        if (section.Completed.Value && section.Reward is { } reward)
            _rewardsDataFlowHandler.QueueRewards(reward.Rewards, StagePayload());
        if (IsAllCompleted)
            AllCompleted?.Invoke();
        SignalBus.Get<VanityIslandItemPurchaseFinishedSignal>().Invoke(item.Name, true);
    }

    private void CompleteIslandItem(VanityIslandSectionViewData section, VanityIslandItemViewData item)
    {
        item.Completed.Value = true;
        _data.CompleteIslandItem(item.Name);
        SignalBus.Get<VanityIslandItemPlacedSignal>().Invoke(_viewData, item);
        section.Completed.Value = IsSectionCompleted(section);
        if (section.Completed.Value)
            ReportSectionEvents(section);
        UpdateBadgeIndicator();
    }

    private void ReportSectionEvents(VanityIslandSectionViewData section)
    {
        var index = _viewData.Sections.IndexOf(section);
        SignalBus.Get<VanityIslandStageCompletedSignal>().Invoke(new(_viewData, section, index));
        if (_viewData.Sections.ElementAtOrDefault(index + 1) is { } next)
            SignalBus.Get<VanityIslandStageStartedSignal>().Invoke(_viewData, next);
    }

    private void UpdateBadgeIndicator()
    {
        var current = _viewData.Sections.Find(section => !section.Completed.Value);
        _viewData.BadgeIndicatorEnabled.Value = current?.Items.Exists(item => !item.Completed.Value && item.Price.Value <= _data.Tokens) == true;
    }

    private void SectionClaimedAnimationPlayed(VanityIslandSectionViewData section)
    {
        if (section.Reward is not { } reward)
            return;
        // The store lets it fly; here the counters only learn of it.
        _rewardsDataFlowHandler.DispatchPreClaimedRewardsCollectionSignals(reward.Rewards, StagePayload());
        _rewardsDataFlowHandler.PlayRewardsClaim(reward.Rewards.Where(item => item is not GenericRewardData), StagePayload()).Forget(VanityIslandLiveOp.LogTag);
    }

    private InventoryUpdatePayload StagePayload()
    {
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.VanityStageCompleted);
        payload.ExtraInfo["event_id"] = _viewData.Id;
        return payload;
    }
}
