namespace Oravine.Game.Teams.Service.Cards;

/// <summary>The cards that team mates ask of each other. All of it holds for one player, team and album, and reads as empty for another.</summary>
public interface ITeamsCardsService
{
    /// <summary>What it says may be another now.</summary>
    event Action? Changed;

    /// <summary>Team cards are switched on, and an album runs.</summary>
    bool IsEnabled { get; }

    bool HasLoadedState { get; }

    bool IsAvailable { get; }

    /// <summary>The backend's time, in milliseconds since 1970.</summary>
    long Now { get; }

    long CooldownSeconds { get; }

    bool CanRequest { get; }

    /// <summary>Cards from team mates that wait to be collected.</summary>
    int UnclaimedCount { get; }

    TimeSpan TimeUntilDonationReset { get; }

    int DailyDonationLimit { get; }

    int DailyDonationsRemaining { get; }

    /// <summary>The open requests that concern the player, and those that the player has answered.</summary>
    IReadOnlyList<TeamCardRequest> Requests { get; }

    /// <summary>How many requests the player could answer now.</summary>
    int AvailableHelpCount { get; }

    /// <summary>Whether a donation to this request is on its way.</summary>
    bool IsPending(string requestId);

    void CollectReceived();

    Task<TeamOperationResult<bool>> RefreshAsync(CancellationToken token = default);

    Task<TeamOperationResult<bool>> RequestAsync(string cardId, CancellationToken token = default, string? source = null);

    Task<TeamOperationResult<bool>> DonateAsync(string requestId, CancellationToken token = default);
}
