using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.MiniGames.Reports;

/// <summary>Sends the reports of all mini-games, and makes those that belong to no running event.</summary>
public sealed class MiniGameAnalyticsService(
    IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator, IAppCycleAnalyticsService appCycle, ITimeProvider timeProvider, ILogger logger)
    : AnalyticsServiceBase(sender, decorator), IMiniGameAnalyticsService, IService
{
    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        // Not guarded: the raiser logs a failure under the report's own name.
        SignalBus.Get<MiniGameMergeResourceClaimedSignal>().Subscribe(OnResourceClaimed);
        SignalBus.Get<MiniGameMergeBoardClosedSignal>().Subscribe(OnBoardClosed);
        _subscriptions.On(SignalBus.Get<MiniGameActivatedSignal>(), OnMiniGameActivated).On(SignalBus.Get<MiniGameSpentSignal>(), OnSpent);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        SignalBus.Get<MiniGameMergeResourceClaimedSignal>().Unsubscribe(OnResourceClaimed);
        SignalBus.Get<MiniGameMergeBoardClosedSignal>().Unsubscribe(OnBoardClosed);
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public void SendEvent(string eventName, IReadOnlyDictionary<string, object?> dictionary) => CreateEvent(eventName).AddParams(dictionary).Send();

    public int GetRewardValue(GenericRewardsData? rewards) => rewards?.Rewards == null ? 0 : RewardsUtil.GetAggregatedGiftsFromGenericRewards(rewards).Sum(GiftUtil.GetValueOfGiftInCoin);

    private void OnMiniGameActivated(MiniGameLiveOpData data) => Reporting.Try(() =>
    {
        var fields = MiniGameUtils.GetLiveOpsAnalytics(data, timeProvider.ServerTimeInMilliseconds);
        fields["iteration"] = data.SubEventIndex;
        SendEvent("special_event_activated", fields);
    }, e => logger.Error($"Error reporting {nameof(OnMiniGameActivated)}. {e}", MiniGameUtils.LogTag));

    private void OnSpent(MiniGameSpentPayload spent) => appCycle.SendSoftCurrencyStat(
        InventorySpendType.MiniGameCurrency, InventorySpendSource.Inventory, InventorySpendReason.Hammer, spent.Amount, coinAmount: 0, spent.AdditionalParams);

    private void OnResourceClaimed(MiniGameMergeResourceClaimedPayload claimed)
    {
        var (gift, amount, fields) = (FirstGift(claimed.Rewards), MiniGameUtils.GetRewardsAmount(claimed.Rewards), claimed.AdditionalParams);
        fields["type"] = GiftUtil.ConvertGiftDataToAnalyticsTypeString(gift, out _);
        fields["coins_amount"] = 0;
        switch (gift.giftType)
        {
            case GiftType.LimitedBooster or GiftType.NewLimitedPrebooster:
                fields["duration"] = RewardsUtil.ConvertMinuteBasedRewardsToSeconds(amount);
                break;
            case GiftType.LimitlessLife or GiftType.MultiplierBy2:
                fields["duration"] = amount;
                break;
            default:
                if (gift.giftType == GiftType.Pack)
                    fields["type"] = RewardTypes.Pack;
                else
                    fields["coins_amount"] = GiftUtil.GetValueOfGiftInCoin(gift);
                fields["amount"] = amount;
                fields["duration"] = null;
                break;
        }

        SendEvent(MiniGameConst.MergeResourceClaimed, fields);
    }

    private void OnBoardClosed(MiniGameMergeBoardClosedPayload closed)
    {
        var rewards = closed.Rewards ?? throw new InvalidDataException("A closed board has no list of rewards");
        closed.AdditionalParams["reward_value"] = rewards.Sum(reward => GiftUtil.GetValueOfGiftInCoin(FirstGift(reward)));
        SendEvent(MiniGameConst.MergeBoardClosed, closed.AdditionalParams);
    }

    private static GiftData FirstGift(GenericRewardsData? rewards) =>
        RewardsUtil.GetAggregatedGiftsFromGenericRewards(rewards ?? throw new InvalidDataException("A claimed resource has no rewards"))[0];
}
