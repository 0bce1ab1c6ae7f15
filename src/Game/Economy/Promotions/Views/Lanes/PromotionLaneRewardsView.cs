using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Economy.Rewards.Views.Tooltips;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Economy.Promotions.Views.Lanes;

/// <summary>All that a lane brings: the one reward, or a box that tells what is in it.</summary>
public sealed class PromotionLaneRewardsView : Component
{
    private List<IGenericRewardData> _laneRewards = [];
    private TooltipAnalyticData _tooltipAnalyticData;

    public RewardsHolderViewBase? RewardsHolder { get; init; }

    public SceneObject? RewardsBox { get; init; }

    public Button? RewardsBoxButton { get; init; }

    public SceneObject? RewardsBoxTooltipAnchor { get; init; }

    public IAsset RewardsBoxTooltipAsset { get; init; } = RewardsTooltip.Asset;

    public void SetRewards(PromotionOfferViewData tabData, IEnumerable<PromotionOfferViewData> laneMissions)
    {
        _laneRewards = RewardsUtil.GetCollectablesAggregatedRewards(laneMissions.SelectMany(mission => mission.Rewards?.Rewards ?? []));
        _tooltipAnalyticData = new(tabData.PromotionName, tabData.OfferId, tabData.OfferIndex + 1);
        UpdateView();
    }

    public void UpdateView()
    {
        RewardsBox?.Active = _laneRewards.Count > 1;
        RewardsHolder?.Owner.Active = _laneRewards.Count == 1;
        if (_laneRewards.Count == 1)
            RewardsHolder?.SetRewards(new(_laneRewards), _tooltipAnalyticData);
    }

    protected override void OnCreate() => RewardsBoxButton?.Clicked += ShowRewardsBoxTooltip;

    private void ShowRewardsBoxTooltip()
    {
        if (_laneRewards.Count <= 1)
            return;
        SignalBus.Get<ShowTooltipSignal>().Invoke(new(
            RewardsBoxTooltipAsset, new RewardsTooltipData(RewardsBoxTooltipAnchor ?? Owner, _laneRewards, _tooltipAnalyticData), _tooltipAnalyticData,
            CancellationToken.None, ShouldCloseOthers: true, ShouldCloseByTime: true, ShouldCloseByClick: true));
    }
}
