using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Economy.Rewards.Views.Tooltips;

/// <summary>Keeps rewards behind a picture of the screen's own, and lists them in a tooltip when asked.</summary>
public class ContainerRewardsHolderView(Element tooltipAnchor) : Component
{
    private List<IGenericRewardData> _rewards = [];
    private TooltipAnalyticData _tooltipAnalyticData;

    public IAsset TooltipAsset { get; init; } = RewardsTooltip.Asset;

    public float ScreenBoundariesOffset { get; init; } = RewardsTooltipData.DefaultScreenBoundariesOffset;

    public void SetRewards(List<IGenericRewardData> rewards, TooltipAnalyticData analytics) => (_rewards, _tooltipAnalyticData) = (rewards, analytics);

    public virtual void ShowTooltip() => SignalBus.Get<ShowTooltipSignal>().Invoke(new(
        TooltipAsset, new RewardsTooltipData(tooltipAnchor, _rewards, _tooltipAnalyticData, ScreenBoundariesOffset), _tooltipAnalyticData, DestroyToken,
        ShouldCloseOthers: true, ShouldCloseByTime: true, ShouldCloseByClick: true));

    public void HideView() => Owner.Active = false;
}
