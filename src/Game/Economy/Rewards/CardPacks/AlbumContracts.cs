using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards.CardPacks;

/// <summary>The backend has drawn cards.</summary>
public sealed class CardGenerationReceivedSignal : Signal<CardGenerationResponsePayload>;

/// <summary>Cards were added to the album with this event id.</summary>
public sealed class CardsInventoryUpdatedSignal : IdentitySignal<string>;

/// <summary>The album with this event id is the active one now; empty when there is none.</summary>
public sealed class CardsUpdateActiveEventSignal : Signal<string>;

/// <summary>Describes an album's collection to the backend.</summary>
public interface ICardGenerationRequestMap<out TPayload> where TPayload : class
{
    string? GetActiveEventId();

    /// <summary>Null for an empty id.</summary>
    TPayload? MapCardsToEvents(string? eventId);
}

/// <summary>The album's packs that wait to be opened, each with the reason why it was granted.</summary>
public interface IQueuedPackProvider
{
    (string PackId, InventoryUpdatePayload? InventoryUpdatePayload)? PeekPack(string packId);

    (string PackId, InventoryUpdatePayload? InventoryUpdatePayload)? DequeuePack(string packId);
}
