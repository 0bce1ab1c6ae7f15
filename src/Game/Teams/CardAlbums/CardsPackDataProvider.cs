/*
 * Answers pack-opening code from whichever album is active at the moment of the call, and keeps no
 * state of its own. MapCardsToEvents describes the collection for card generation, while PeekPack
 * and DequeuePack both go through Find and differ only in the call they make on the album's data
 * model.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.CardPacks;

namespace Oravine.Game.Teams.CardAlbums;

/// <summary>Shows the active album's collection and queued packs to the code that opens packs.</summary>
public sealed class CardsPackDataProvider(ICardsActiveEvent cardsActiveEvent) : IQueuedPackProvider, ICardGenerationRequestMap<CardGenerationRequestPayload>
{
    public CardGenerationRequestPayload? MapCardsToEvents(string? eventId)
    {
        // Null means there is nothing to describe: no event id was given, or the active event has
        // no generation data.
        if (string.IsNullOrEmpty(eventId) || cardsActiveEvent.GetCardGenerationData() is not { } collection)
            return null;

        // A missing collection becomes an empty map, so a new album still yields a payload.
        var cards = (collection.CollectedCards ?? []).ToDictionary(card => card.Key, card => new CollectedCardAmountPayload(card.Value));
        return new(new() { [eventId] = new(collection.OldCardSequence, cards) });
    }

    public string GetActiveEventId() => cardsActiveEvent.EventId;

    public (string PackId, InventoryUpdatePayload? InventoryUpdatePayload)? PeekPack(string packId) => Find(packId, season => season.PeekPack(packId));

    public (string PackId, InventoryUpdatePayload? InventoryUpdatePayload)? DequeuePack(string packId) => Find(packId, season => season.RemovePack(packId));

    private (string, InventoryUpdatePayload?)? Find(string packId, Func<AlbumSeasonDataModel, KeyValuePair<string, InventoryUpdatePayload?>> find)
    {
        if (string.IsNullOrEmpty(packId) || cardsActiveEvent.ActiveEvent is not { } album)
            return null;

        // A pack that isn't queued comes back with a null key, so the caller gets a tuple whose
        // PackId is null. A null result means an empty id or no album.
        var pack = find(album.DataModel);
        return (pack.Key, pack.Value);
    }
}
