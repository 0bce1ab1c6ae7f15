using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Rewards.Views.Tooltips;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Economy.Rewards.Views;

/// <summary>A chest with a built-in look; a tap shows what is in it.</summary>
public sealed class RewardChestView : RewardView
{
    private readonly Element _tooltipAnchor;
    private List<GiftData> _items = [];
    private TooltipAnalyticData _tooltipAnalyticData;

    public RewardChestView(Element tooltipAnchor, Button? tooltipButton)
    {
        _tooltipAnchor = tooltipAnchor;
        tooltipButton?.Clicked += ShowTooltip;
    }

    public IAsset TooltipAsset { get; init; } = RewardsTooltip.Asset;

    public void Initialize(List<GiftData> items, TooltipAnalyticData tooltipAnalyticData) => (_items, _tooltipAnalyticData) = (items, tooltipAnalyticData);

    public void ShowTooltip()
    {
        var data = new RewardsTooltipData(_tooltipAnchor, [.. RewardsUtil.CreateGenericRewardsListFromGiftsList(_items)], _tooltipAnalyticData);
        SignalBus.Get<ShowTooltipSignal>().Invoke(new(
            TooltipAsset, data, _tooltipAnalyticData, CancellationToken.None,
            ShouldCloseOthers: GetAbove<RewardsTooltip>() == null, ShouldCloseByTime: true, ShouldCloseByClick: true));
    }
}
