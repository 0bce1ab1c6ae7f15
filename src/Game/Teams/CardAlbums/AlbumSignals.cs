using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Teams.CardAlbums;

// The album's life and its progress. A signal with a key has the id of the album's event.

public sealed class CardsEventActivationSignal : IdentitySignal<string, CardsLiveOpData>;

public sealed class AlbumViewDataInitializedSignal : IdentitySignal<string>;

/// <summary>The season is over: why.</summary>
public sealed class CardsEventEndedSignal : Signal<string>;

public sealed class CardsEndEventActionCompletedSignal : Signal;

/// <summary>Whether the album has cards that the player has not seen.</summary>
public sealed class AlbumBadgeIndicatorUpdateSignal : Signal<bool>;

public sealed class AlbumCompletedSignal : IdentitySignal<string, CardsLiveOpData>;

/// <summary>Raised for every complete set each time the cards are counted.</summary>
public sealed class AlbumSetCompletedSignal : IdentitySignal<string, AlbumSetCompleteSignalPayload>;

public sealed record AlbumSetCompleteSignalPayload(CardsLiveOpData LiveOpData, string SetId);

public sealed class NewCardCollectedSignal : Signal<NewCardCollectedPayload>;

/// <param name="CompletedIndicator">The card completes its set.</param>
/// <param name="UniqueCardsCollected">The sum of the rarities of all collected cards.</param>
public sealed record NewCardCollectedPayload(
    string CardId, string PackId, string PackUuid, int OldCardSequence, InventoryUpdatePayload? InventoryUpdatePayload, bool CompletedIndicator,
    int UniqueCardsCollected, bool IsSilentClaim);

/// <summary>All cards of one grant are in the album.</summary>
public sealed class CardsCollectedAnalyticSignal : Signal<CardsCollectedAnalyticPayload>;

public sealed record CardsCollectedAnalyticPayload(AddCardsToInventoryPayload Pack, int TotalNewCards, int OldCardSequence);

/// <summary>Open all queued packs without showing them.</summary>
public sealed class CardsSilentClaimStartSignal : Signal;

public sealed class CardsSilentClaimCompletedSignal : Signal;
