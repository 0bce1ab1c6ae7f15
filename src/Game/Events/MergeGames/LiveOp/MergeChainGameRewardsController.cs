using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.MergeGames.Bingo.Strategy;
using Oravine.Game.Events.MergeGames.Data;
using Oravine.Game.Events.MergeGames.Strategy;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.MiniGames.Currencies;
using Oravine.Game.Events.MiniGames.Rewards;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.MergeGames.LiveOp;

/// <summary>Pays what a merge game has earned: the events' own currencies at once, all other rewards when the pop-up has closed.</summary>
public sealed class MergeChainGameRewardsController : MiniGameCollectibleRewardsController
{
    private readonly MiniGameLiveOpData _liveOpData;
    private readonly IImmediateRewardsSource? _source;
    private readonly BingoMergeGameStrategy? _bingoStrategy;
    private readonly Subscriptions _subscriptions = new();

    public MergeChainGameRewardsController(
        MiniGameLiveOpData liveOpData, IMiniGameStrategy strategy, IClaimableClientRewardsService claimableClientRewardsService,
        IGenericRewardsDataFlowHandler rewardsDataFlowHandler, UnclaimedClaim claim)
        : base(liveOpData, strategy, claimStageRewards: false, claimableClientRewardsService, rewardsDataFlowHandler, claim)
    {
        (_liveOpData, _source, _bingoStrategy) = (liveOpData, strategy as IImmediateRewardsSource, strategy as BingoMergeGameStrategy);
        _subscriptions.On(SignalBus.Get<MergeChainOrderRewardClaimedSignal>(), liveOpData.EventId, OnOrderRewardClaimed);
        if (_source != null)
            _source.ImmediateRewardReady += OnImmediateRewardReady;
        if (_bingoStrategy != null)
            _subscriptions.On(SignalBus.Get<MergeBoardOpenedSignal>(), liveOpData.EventId, _bingoStrategy.ReplayPendingImmediateRewards);
    }

    protected override string PopupSource => _liveOpData.EventType ?? base.PopupSource;

    public override void Deinitialize()
    {
        _subscriptions.Clear();
        if (_source != null)
            _source.ImmediateRewardReady -= OnImmediateRewardReady;
    }

    protected override void AddSource(Dictionary<string, object?> analytics) => MergeChainGameUtils.AddSource(analytics);

    protected override void AddPopupAnalytics(Dictionary<string, object?> analytics) => _bingoStrategy?.AddUnclaimedPopupAnalytics(analytics);

    private void OnImmediateRewardReady(string id, GenericRewardsData rewards) => ClaimImmediateRewards(rewards, id);

    private void OnOrderRewardClaimed(OrderData order) => ClaimImmediateRewards(
        order.Rewards.GetDynamicRewards(),
        $"{LiveOpsUtility.GetLiveOpsClientRewardsId(_liveOpData.EventType, _liveOpData.EventSubType, _liveOpData.EventId)}_dynamic_reward_{order.OrderId}");
}

/// <summary>The event's energy, which the board spends.</summary>
public sealed class MergeChainDynamicCurrencyController(
    IDynamicCurrencyService dynamicCurrencyService, IDynamicCurrencyAnalyticsProvider analyticProvider, MiniGameLevelRewards levelRewards)
    : MiniGameDynamicCurrencyController(dynamicCurrencyService, analyticProvider, levelRewards), IMergeGameEngineCurrencyController;
