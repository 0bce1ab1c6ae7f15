/*
 * Pays for cave tiles in two steps. When a tile opens, its reward is granted at once and its id
 * marked as claimed; when rewards are claimed later, Show gathers what the strategy has kept and
 * presents it together. _grantedAtOnce links the two, so that rewards already paid are still shown
 * once. A filter for the time after the event's end goes along with the claim.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Economy.Rewards.Unclaimed;
using Oravine.Game.Events.MiniGames.Rewards;

namespace Oravine.Game.Events.MiniGames.Cave;

/// <summary>Grants what a tile hides as soon as it opens, and shows the whole haul when the pop-up closes.</summary>
public sealed class CaveRewardsController : IMiniGameRewardsController
{
    private readonly MiniGameLiveOpData _liveOpData;
    private readonly IMiniGameStrategy _strategy;
    private readonly IClaimableClientRewardsService _claimedRewards;
    private readonly IGenericRewardsDataFlowHandler _rewardsFlow;
    private readonly UnclaimedClaim _claim;
    private readonly CaveExpiredCurrencyFilter _filter;
    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// Ids paid on opening and not yet shown. They are already marked as claimed, so without this
    /// set Show would leave them out.
    /// </summary>
    private readonly HashSet<string> _grantedAtOnce = [];

    public CaveRewardsController(
        MiniGameLiveOpData liveOpData, IMiniGameStrategy strategy, IClaimableClientRewardsService claimedRewards, IGenericRewardsDataFlowHandler rewardsFlow,
        ITimeProvider timeProvider, UnclaimedClaim claim)
    {
        (_liveOpData, _strategy, _claimedRewards, _rewardsFlow, _claim) = (liveOpData, strategy, claimedRewards, rewardsFlow, claim);
        _filter = new(liveOpData.EndDate, liveOpData.Config?.GeneralSettings?.DynamicCurrencyName, timeProvider);
        // Listens from construction on, so Deinitialize has to be called to let go of the signal.
        _subscriptions.On(SignalBus.Get<CaveTileRevealedSignal>(), liveOpData.EventId, OnTileRevealed);
    }

    /// <summary>The tiles have paid.</summary>
    public bool ShouldClaimStageRewards => false;

    /// <summary>
    /// A new id for each call, so that several hauls of the same event do not share one claim.
    /// </summary>
    public Task ClaimRewards() => Show(_liveOpData.EventId + Guid.NewGuid());

    public Task ClaimUnclaimedRewards() => Show(MiniGameUtils.GetEndClaimId(_liveOpData.EventId, _claimedRewards));

    public void ClaimImmediateRewards(GenericRewardsData? rewards, string id) => Grant(rewards, id, isTile: false);

    public void Deinitialize()
    {
        _subscriptions.Clear();
        _claim.Cancel();
    }

    private void OnTileRevealed(CaveTileRevealedPayload tile)
    {
        // Stops at a missing entry or a trap; any other prize type goes on, even a missing one.
        if (tile.RewardEntry is not { PrizeType: not CaveConst.Trap } entry)
            return;
        // Has to match the id under which the strategy keeps the reward, or Show could not tell
        // that the tile has paid.
        var id = CaveConst.BuildTileRewardId(_liveOpData.EventId, tile.StageIndex, tile.X, tile.Y);
        if (Grant(entry.RewardData, id, isTile: true))
            _grantedAtOnce.Add(id);
    }

    private bool Grant(GenericRewardsData? rewards, string id, bool isTile)
    {
        // False means that nothing was paid now. The check of the id keeps the same reward from
        // being granted a second time, even by a later instance if the mark is still held.
        if (rewards == null || MiniGameUtils.IsEmpty(rewards) || _claimedRewards.IsRewardAlreadyClaimed(id))
            return false;
        var payload = MiniGameUtils.GetInventoryUpdatePayload(_liveOpData, rewards, id);
        if (isTile)
            payload.ExtraInfoStreaming.Remove("type");
        // The strategy adds the reason and the tile, so it must have stored the tile's index
        // before it signals.
        _strategy.AddMiniGameAnalytics(payload.ExtraInfo, MiniGameConst.EarnedEventName);
        _rewardsFlow.ProcessClaimImmediateRewards(rewards.Rewards, payload);
        MarkAsClaimed(id);
        return true;
    }

    private void MarkAsClaimed(string id) => _claimedRewards.AddClaimedReward(id, _liveOpData.RewardsExpiration, _liveOpData.EventId);

    private async Task Show(string claimId)
    {
        // Takes rewards paid since the last showing and those not claimed at all. A tile paid now
        // is claimed but in the set, so it is shown; after the set is cleared, the same tile is
        // left out. The list is a copy, since the strategy's dictionary may change during the
        // wait.
        var haul = _strategy.GeUnclaimedRewardsData()
            .Where(reward => !MiniGameUtils.IsEmpty(reward.Value.GenericRewardsData) && (_grantedAtOnce.Contains(reward.Key) || !_claimedRewards.IsRewardAlreadyClaimed(reward.Key)))
            .ToList();
        if (haul.Count == 0)
            return;

        // Written once, so that the impression and the click report the same items.
        var items = Json.Write(haul.SelectMany(reward => reward.Value.GenericRewardsData!.Rewards).Select(reward => new { name = reward.Name, amount = reward.Amount }));
        var isClaimed = await _claim.Run(whenClaimed =>
        {
            // Ids are marked through a callback, which covers the tiles that were not paid on
            // opening. The filter is handed over and not applied here.
            var request = MiniGameUtils.GetUnclaimedRewardsPayloadData(
                _liveOpData, haul.ConvertAll(reward => reward.Value), claimId, stageIndex: 0, whenClaimed, () => haul.ForEach(reward => MarkAsClaimed(reward.Key)),
                claimSilently: true, rewardsPreClaimed: _grantedAtOnce.Count > 0, _filter)!;
            SignalBus.Get<CaveRewardsPopupImpressionSignal>().Invoke(_liveOpData.EventId, new(items));
            // Adds the lobby to the kinds already set and keeps those.
            return request with { SequenceKind = request.SequenceKind | SequenceKind.Lobby };
        });
        // Cleared whatever the outcome, so that the next haul does not show these rewards again.
        // The click is reported only for a claim that went through.
        _grantedAtOnce.Clear();
        if (isClaimed)
            SignalBus.Get<CaveRewardsPopupClickedSignal>().Invoke(_liveOpData.EventId, new(items));
    }
}

/// <summary>Takes the expedition's and the cave's currencies out of rewards that come after the event's end.</summary>
public sealed class CaveExpiredCurrencyFilter(long eventEnd, string? caveCurrencyName, ITimeProvider timeProvider) : IUnclaimedRewardsFilter
{
    private const string ExpeditionCurrencyPrefix = "expedition_";

    /// <summary>
    /// With the end at 1000, a call at 999 returns the same list, and one at 1000 returns a new
    /// list without the event's currencies.
    /// </summary>
    public List<IGenericRewardData> FilterRewards(List<IGenericRewardData> rewards) =>
        timeProvider.ServerTimeInMilliseconds < eventEnd ? rewards : rewards.FindAll(reward => !IsGone(reward));

    /// <summary>
    /// Both checks ask for the dynamic currency type, so a reward of another type stays whatever
    /// its name. Without a known cave currency, only the expedition's prefix counts.
    /// </summary>
    private bool IsGone(IGenericRewardData reward) => CaveConst.IsCaveCurrencyReward(reward, caveCurrencyName)
        || (reward.Type == CaveConst.DynamicCurrencyRewardType && reward.Name?.StartsWith(ExpeditionCurrencyPrefix, StringComparison.Ordinal) == true);
}
