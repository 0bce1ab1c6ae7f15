using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Claiming;
using Oravine.Game.Economy.Rewards.Flow;

namespace Oravine.Game.Teams.CardAlbums;

/// <summary>Keeps each granted pack until it is opened, and opens unseen what still waits when an album becomes active or the line is back.</summary>
public sealed class PacksQueueController(
    ILogger logger, IPackContentProvider packContentProvider, ICardsActiveEvent cardsActiveEvent, AlbumSeasonsDataModel seasons,
    IGenericRewardsDataFlowHandler rewardsFlow) : IListener
{
    private const string Tag = CardsLiveOpConst.CardsLogsTag;

    private bool _isClaiming;
    private bool _isClaimWanted;

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<AddPackToQueueSignal>(), OnPackQueued)
        .On(SignalBus.Get<DequeuePackSignal>(), OnPackDequeued)
        .On<CardsSilentClaimStartSignal>(() => ClaimAllQueuedPacks().Forget())

        // Without a connection none could be opened.
        .On<OfflineModeSyncSignal>(() => ClaimAllQueuedPacks().Forget());

    private void OnPackQueued(IEnumerable<GenericRewardPackData> packs, InventoryUpdatePayload inventoryUpdatePayload)
    {
        var album = cardsActiveEvent.ActiveEvent;
        Action<string, InventoryUpdatePayload?> queue = album == null ? seasons.KeepPack : album.DataModel.PushPack;
        foreach (var pack in packs)
        {
            for (var i = 0; i < pack.Amount; i++)
                queue(pack.Name ?? "", inventoryUpdatePayload);
            logger.Info($"New pack queued, eventId: {album?.EventId}, packId: {pack.Name}, amount: {pack.Amount}", Tag);
        }
    }

    private void OnPackDequeued(string packId)
    {
        if (cardsActiveEvent.ActiveEvent is { } album)
            Dequeue(album, packId);
    }

    private void Dequeue(CardsEvent album, string packId) => logger.Info($"Pack dequeued from queue, name: {album.DataModel.RemovePack(packId).Key}", Tag);

    // One run at a time, or two would open the same pack; a request during a run gets one more.
    private async Task ClaimAllQueuedPacks()
    {
        _isClaimWanted = true;
        if (_isClaiming)
            return;

        _isClaiming = true;
        try
        {
            while (_isClaimWanted)
            {
                // The player wants to see what is just being opened.
                if (rewardsFlow.IsOpening)
                    await Wait.Until(() => !rewardsFlow.IsOpening);
                _isClaimWanted = false;
                await ClaimAllQueuedPacksAsync();
            }
        }
        finally
        {
            _isClaiming = false;
        }
    }

    private async Task ClaimAllQueuedPacksAsync()
    {
        if (cardsActiveEvent.ActiveEvent is not { } album || album.DataModel.GetQueuedPacks().ConvertAll(pack => pack.Key) is not { Count: > 0 } packIds)
            return;

        var opened = 0;
        foreach (var packId in packIds.TakeWhile(_ => cardsActiveEvent.ActiveEvent == album))
        {
            try
            {
                opened += await ClaimQueuedPack(album, packId) ? 1 : 0;
            }
            catch (Exception e)
            {
                SignalBus.Get<ClaimQueuedRewardFaildSignal>().Invoke(FailedClaimReward.Pack, packId);
                logger.Error($"ClaimAllQueuedPacks Failed Claiming pack, reason: {e}", Tag);
            }
        }

        SignalBus.Get<CardsSilentClaimCompletedSignal>().Invoke();
        logger.Info($"ClaimAllQueuedPacks completed, success: {opened}, out of: {packIds.Count}", Tag);
    }

    /// <summary>False when the album has ended meanwhile, or the player has opened the pack.</summary>
    private async Task<bool> ClaimQueuedPack(CardsEvent album, string packId)
    {
        var cards = await packContentProvider.GetCardsOrNullAsync(packId);
        if (cardsActiveEvent.ActiveEvent != album || album.DataModel.PeekPack(packId).Key == null)
            return false;
        if (cards == null)
            throw new InvalidOperationException("ClaimQueuedPack Failed to get pack content (cards list) from queued packs. returned empty cards list.");

        // The cards come and the pack goes in one frame, so both are saved together.
        SignalBus.Get<AddCardsToInventorySignal>().Invoke(album.EventId, new(
            cards.ConvertAll(card => card.Name!), packId, packContentProvider.GetCurrentGenerationUuid() ?? "",
            packContentProvider.GetInventoryUpdatePayload(packId), IsSilentClaim: true));
        Dequeue(album, packId);
        SignalBus.Get<CardsSilentClaimedSignal>().Invoke(packId);
        return true;
    }
}
