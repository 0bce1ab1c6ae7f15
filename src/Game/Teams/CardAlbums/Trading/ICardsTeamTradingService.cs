namespace Oravine.Game.Teams.CardAlbums.Trading;

/// <summary>The active album's side of trading cards in a team. Without an album every question finds nothing.</summary>
public interface ICardsTeamTradingService
{
    /// <summary>Empty while no album runs.</summary>
    string AlbumId { get; }

    string? ParentAlbumId { get; }

    /// <summary>The cards from teammates that wait to be collected.</summary>
    int UnclaimedCardsCount { get; }

    IReadOnlyList<CardViewData> GetRequestableCards();

    IReadOnlyList<SetViewData> GetRequestableSets();

    SetViewData? GetSet(string? albumId, string? cardId);

    CardViewData? GetCard(string? albumId, string? cardId);

    bool CanDonate(string? albumId, string? cardId);

    bool IsRequestVisible(string? albumId, string? cardId, bool own);

    /// <summary>Queues the waiting cards and their pop-up in the lobby.</summary>
    void CollectReceived();

    /// <summary>Takes a donated copy out of the album, unless that was done before. False when the album is not the active one.</summary>
    bool ApplyConfirmedDonation(string? albumId, string? cardId, string? giftId);

    /// <summary>Whether the backend's copy of the album records these donations; if not, the album is sent.</summary>
    Task<bool> AreDonationsPersistedAsync(string albumId, IEnumerable<string> giftIds);

    /// <summary>Gives one copy to a teammate's request. Throws when it is refused.</summary>
    Task DonateAsync(string? teamId, string requestId, string albumId, string cardId);

    /// <summary>Gives one copy to a chosen player. Throws when it is refused.</summary>
    Task SendFromAlbumAsync(string? teamId, string recipientId, string operationId, string albumId, string cardId);
}
