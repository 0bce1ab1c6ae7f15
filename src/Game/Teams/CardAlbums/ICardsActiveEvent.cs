using Oravine.Game.Base.Kits;
using Oravine.Game.Teams.CardAlbums.Views;

namespace Oravine.Game.Teams.CardAlbums;

/// <summary>The album that runs now, if any. Whatever reads its progress or its assets needs <see cref="IsActive"/>.</summary>
public interface ICardsActiveEvent
{
    CardsEvent? ActiveEvent { get; }

    CancellationToken CancellationToken { get; }

    bool IsActive { get; }

    /// <summary>Empty while no album runs.</summary>
    string EventId { get; }

    /// <summary>The index of the level from which albums are open; none when the configuration names none.</summary>
    int? UnlockLevel { get; }

    /// <summary>The event's type and sub-type, joined by "_".</summary>
    string EventKey { get; }

    int TotalCardsInAlbum { get; }

    int UniqueCardsCollected { get; }

    int TotalCardsCollected { get; }

    int UniqueCardsTotalRarityValue { get; }

    int TotalSetsCompleted { get; }

    float SeasonBarProgress { get; }

    int TotalSetAmount { get; }

    /// <summary>Of all registered albums, the one with the lowest priority is active.</summary>
    void Register(CardsEvent cardsEvent);

    void UnRegister(string eventId);

    (CardViewData? Card, Color Color) GetCardViewDataById(string? cardId);

    void AddCard(string cardId);

    CardGenerationData? GetCardGenerationData();

    /// <summary>Builds the running album's view; none when it can't be loaded.</summary>
    Task<AlbumScreenView?> InstantiateAlbumScreenPopup(SceneObject parent);

    bool ShouldShowAlbumBadgeOnAlbum();

    IAsset? GetLiveOpAsset(string assetName);
}

/// <summary>An album that has started.</summary>
/// <param name="CancellationToken">Cancelled when the album is over.</param>
public sealed record CardsEvent(
    string EventId, int Priority, string? EventType, string? EventSubType, AlbumProgressionController ProgressionController, AlbumSeasonDataModel DataModel,
    CardsAssetsController AssetsController, CancellationToken CancellationToken);
