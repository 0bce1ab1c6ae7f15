/*
 * Sorts rewards into gifts, chests and packs and hands them to the gift manager, together with the
 * payload that tells the reason for the grant. QueueRewards leaves the show to a later
 * PlayRewardsClaim, while ClaimAccumulatedRewards grants a held reward and enqueues its show in
 * one call. ProcessClaimImmediateRewards and DispatchPreClaimedRewardsCollectionSignals don't
 * touch the claim queue. Listen ties two signals to these paths.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Rewards.Claiming;

namespace Oravine.Game.Economy.Rewards.Flow;

/// <summary>Grants the rewards of features, and presents them one claim at a time while the action sequencer waits.</summary>
public sealed partial class GenericRewardsDataFlowHandler(
    IGiftManager giftManager, IChestClaimStrategyFactory chestClaimStrategyFactory, IClaimableClientRewardsService claimableClientRewardsService,
    IPostClaimRewardsService postClaimRewardsService, IActionSequencerService actionSequencerService, ILogger logger)
    : IGenericRewardsDataFlowHandler, IPostRewardsClaimDataFlowHandler, IListener
{
    internal const string LogTag = "generic-rewards";
    internal const string RewardIdKey = "reward_id";

    /// <summary>
    /// The second signal only starts a presentation, so its sender must have queued the rewards
    /// first.
    /// </summary>
    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<ClaimImmediateRewardsSignal>(), ProcessClaimImmediateRewards)
        .On(SignalBus.Get<ImmediateClaimPlayableRewardsSignal>(), rewards => PlayRewardsClaim(rewards).Forget(LogTag));

    public void QueueRewards(IEnumerable<IGenericRewardData> rewards, InventoryUpdatePayload? inventoryUpdatePayload, string? clientRewardId = null)
    {
        if (clientRewardId != null && claimableClientRewardsService.IsRewardAlreadyClaimed(clientRewardId))
            return;

        var payload = inventoryUpdatePayload ?? InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.Unknown);
        // Added before anything is queued, so that each grant below goes out with the id.
        if (clientRewardId != null)
            payload.AddExtraInfoStreaming(RewardIdKey, clientRewardId);

        var (gifts, chests, packs) = GetSeparatedRewardsByCategories(rewards);
        QueueGifts(gifts, payload);
        // The contents of the chests are granted here, ahead of their opening, so the later show
        // of a chest has nothing left to decide.
        QueueGiftsOfChests(chests, payload);
        giftManager.QueuePacks(packs, payload);
    }

    public Task ClaimAccumulatedRewards(GenericRewardsPayloadData rewardsPayload, InventoryUpdatePayload? inventoryUpdatePayload = null)
    {
        var payload = inventoryUpdatePayload ?? InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.AccumulatedRewards);
        payload.AddExtraInfoStreaming(RewardIdKey, rewardsPayload.RewardId);

        var (gifts, chests, packs) =
            GetSeparatedAccumulatedRewardsByCategories(RewardsUtil.GetGenericRewardsFromCollectedRewards(rewardsPayload.GenericRewardsData));
        // Gifts and packs reach the gift manager before Enqueue, because PlayAccumulatedClaim
        // names no gifts and claims whatever is pending. It also lets the caller acknowledge the
        // reward as soon as this method returns.
        foreach (var gift in gifts)
            giftManager.QueueGiftData(gift, payload);
        giftManager.QueuePacks(packs, payload);

        // A held chest is granted when its own pop-up closes.
        return Enqueue(() => PlayAccumulatedClaim(chests, packs), hasOpenings: chests.Count + packs.Count > 0);
    }

    public void ProcessClaimImmediateRewards(IEnumerable<IGenericRewardData> rewards, InventoryUpdatePayload inventoryUpdatePayload)
    {
        // Read twice below, so a lazy sequence is run once and kept.
        List<IGenericRewardData> items = [.. rewards];
        // Packs are left out here because the QueuePacks call after the loop takes them; without
        // the filter they would be handed over twice.
        foreach (var gift in GiftsOf(items).Where(gift => gift.giftType != GiftType.Pack))
            giftManager.ClaimGiftData(gift, inventoryUpdatePayload, ProductIdOf(inventoryUpdatePayload));
        giftManager.QueuePacks(RewardsUtil.GetPackRewards(RewardsUtil.GetAggregateRewards(items)), inventoryUpdatePayload);
    }

    public void DispatchPreClaimedRewardsCollectionSignals(IEnumerable<IGenericRewardData> rewards, InventoryUpdatePayload? inventoryUpdatePayload)
    {
        List<IGenericRewardData> items = [.. rewards];
        var gifts = GiftsOf(items);
        var reason = inventoryUpdatePayload?.Reason ?? InventoryUpdateReason.AccumulatedRewards;
        // Dynamic currencies are announced by signal, and the silent claim below takes the other
        // gift types, so no gift goes both ways.
        foreach (var gift in gifts.OfType<DynamicCurrencyGiftData>())
            SignalBus.Get<DynamicRewardProcessingSignal>().Invoke(new(gift.currencyName, gift.amount, reason, inventoryUpdatePayload, extraInfo: null));

        giftManager.ClaimPendingGiftsSilently(gifts.Where(gift => gift.giftType != GiftType.DynamicCurrency));
        // One signal goes out for each currency name, with the sum of its amounts: two rewards of
        // 5 and 10 in the same currency give one signal with 15.
        foreach (var currency in items.Where(RewardsUtil.IsDynamicCurrencyReward).GroupBy(item => item.Name ?? ""))
            SignalBus.Get<DynamicCurrencyCollectedSignal>().Invoke(new(currency.Key, currency.Sum(item => item.Amount)));
    }

    public (List<GiftData> Gifts, List<GenericRewardChestData> Chests, List<GenericRewardPackData> Packs) GetSeparatedRewardsByCategories(
        IEnumerable<IGenericRewardData> rewards) => Separate<GenericRewardChestData>([.. rewards]);

    private static (List<GiftData>, List<CollectedGenericRewardChestData>, List<GenericRewardPackData>) GetSeparatedAccumulatedRewardsByCategories(
        List<IGenericRewardData> rewards) => Separate<CollectedGenericRewardChestData>(rewards);

    /// <summary>
    /// TChest decides which chests are collected: those that carry their contents for QueueRewards,
    /// or those that only name them for ClaimAccumulatedRewards. The caller passes a list because
    /// it is read three times.
    /// </summary>
    private static (List<GiftData>, List<TChest>, List<GenericRewardPackData>) Separate<TChest>(List<IGenericRewardData> items) =>
        (RewardsUtil.CreateGiftDataListFromGenericRewardsList(items.OfType<GenericRewardData>()), [.. items.OfType<TChest>()], RewardsUtil.GetPackRewards(items));

    private static List<GiftData> GiftsOf(IEnumerable<IGenericRewardData> rewards) => RewardsUtil.GetAggregatedGiftsFromGenericRewards(new([.. rewards]));

    /// <summary>
    /// A payload without this key gives null rather than an exception, and the gift manager then
    /// gets no product id.
    /// </summary>
    private static string? ProductIdOf(InventoryUpdatePayload payload) => payload.ExtraInfoStreaming.GetValueOrDefault("product_id")?.ToString();

    private void QueueGiftsOfChests(List<GenericRewardChestData> chests, InventoryUpdatePayload payload)
    {
        // Packs found in chests are filtered out of the gifts and go through QueuePacks on the
        // next line, so each is queued by one route only.
        QueueGifts([.. chests.SelectMany(chest => RewardsUtil.GetGiftsFromChest(chest)).Where(gift => gift.giftType != GiftType.Pack)], payload);
        giftManager.QueuePacks(RewardsUtil.GetPackRewards(RewardsUtil.GetAggregateRewards(chests)), payload);
    }

    private void QueueGifts(List<GiftData> gifts, InventoryUpdatePayload payload)
    {
        // Used for rewards from QueueRewards and keeps them out of the collectibles;
        // ClaimAccumulatedRewards calls QueueGiftData itself and leaves both optional arguments at
        // their defaults.
        foreach (var gift in gifts)
            giftManager.QueueGiftData(gift, payload, ProductIdOf(payload), addToCollectibles: false);
    }
}
