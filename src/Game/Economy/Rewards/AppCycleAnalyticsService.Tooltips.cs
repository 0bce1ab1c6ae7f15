using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Base.Analytics;

/// <summary>The data of a tooltip that shows one card pack.</summary>
public interface IPackTooltipContent
{
    string PackId { get; }
}

/// <summary>The data of a tooltip that lists rewards.</summary>
public interface IRewardsTooltipContent
{
    IReadOnlyList<GiftData> Gifts { get; }

    IEnumerable<(string PackId, int Amount)> Packs { get; }
}

// Tooltips, and the rewards that they show.
public partial interface IAppCycleAnalyticsService
{
    void SendTooltipOpen(ShowTooltipSignalPayload payload);

    void SendTooltipOpen(
        TooltipAnalyticData tooltipAnalyticData, IReadOnlyList<GiftData>? giftDataList, IReadOnlyDictionary<string, object?>? additionalParams = null);

    void SendPackTooltipOpen(IPackTooltipContent packTooltipData, TooltipAnalyticData packTooltipAnalyticData);
}

public sealed partial class AppCycleAnalyticsService
{
    public void SendTooltipOpen(ShowTooltipSignalPayload payload)
    {
        var source = payload.TooltipAnalyticData;
        switch (payload.TooltipData)
        {
            case IPackTooltipContent pack:
                SendPackTooltipOpen(pack, source);
                break;
            case IRewardsTooltipContent rewards:
                SendTooltipOpen(source, rewards.Gifts, CountPacks(rewards.Packs));
                break;
            default:
                SendTooltipOpen(source, giftDataList: null);
                break;
        }
    }

    public void SendTooltipOpen(
        TooltipAnalyticData tooltipAnalyticData, IReadOnlyList<GiftData>? giftDataList, IReadOnlyDictionary<string, object?>? additionalParams = null)
    {
        if (!tooltipAnalyticData.IsValid)
            return;

        var items = Json.Write(RewardsUtil.GetCalculatedRewards(giftDataList));
        var opened = CreateEvent("tooltip_opened")
            .AddParam("source", tooltipAnalyticData.EventName)
            .AddParam("event_id", tooltipAnalyticData.EventId)
            .AddParam("step", tooltipAnalyticData.Step)
            .AddParam("reward_items", items)
            .AddParam("reward_id", RewardsUtil.GetRewardId(tooltipAnalyticData.EventId + items))
            .AddParam("reward_chest", tooltipAnalyticData.RewardChest)
            .AddParams(tooltipAnalyticData.ExtraAnalytics)
            .AddParams(additionalParams);
        RewardsUtil.AddAllRewardParams(opened.AsDictionary(), giftDataList ?? []);
        opened.Send();
    }

    public void SendPackTooltipOpen(IPackTooltipContent packTooltipData, TooltipAnalyticData packTooltipAnalyticData)
    {
        if (CardPacks.GetPackType(packTooltipData.PackId) is not { } packType)
            return;

        SendTooltipOpen(
            packTooltipAnalyticData with { RewardChest = null, IsValid = true },
            giftDataList: null,
            new Dictionary<string, object?> { ["pack_type"] = packType, ["pack_id"] = packTooltipData.PackId });
    }

    private void ListenToTooltips() => _subscriptions
        .On(SignalBus.Get<TooltipOpenEventSignal>(), (source, gifts) => SendTooltipOpen(source, gifts))
        .On(SignalBus.Get<ShowTooltipSignal>(), SendTooltipOpen)
        .On(SignalBus.Get<ShowExpeditionToolTipSignal>(), SendTooltipOpen);

    private Dictionary<string, object?> CountPacks(IEnumerable<(string PackId, int Amount)> packs) => packs
        .GroupBy(pack => CardPacks.GetPackType(pack.PackId))
        .Where(ofType => ofType.Key != null)
        .ToDictionary(ofType => $"reward_{ofType.Key}", object? (ofType) => ofType.Sum(pack => pack.Amount));
}
