using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Teams.Service.Lives;

/// <summary>The free lives that team mates give each other. They wait in a bank until the player collects them.</summary>
public interface ITeamsLivesService
{
    /// <summary>What it says may be another now.</summary>
    event Action? Changed;

    /// <summary>The coins that one answer of the backend has paid for helping.</summary>
    event Action<int>? HelpRewardReceived;

    event Action<TeamHelpReward>? HelpRewardApplied;

    /// <summary>Enabled and connected.</summary>
    bool IsAvailable { get; }

    /// <summary>Switched on, and teams are open to the player.</summary>
    bool IsEnabled { get; }

    /// <summary>The team's requests, as they will be when the player's own operations have arrived.</summary>
    IReadOnlyList<TeamLivesRequest> Requests { get; }

    /// <summary>Given to the player and not yet taken, the newest first. Empty unless available.</summary>
    IReadOnlyList<TeamLifeDonation> Donations { get; }

    /// <summary>The backend's time, in milliseconds since 1970.</summary>
    long Now { get; }

    long CooldownSeconds { get; }

    /// <summary>How many donations there is room for now.</summary>
    int CollectableCount { get; }

    /// <summary>How many donations wait, also without a connection.</summary>
    int UnclaimedCount { get; }

    /// <summary>As <see cref="CanRequest"/>, but it does not flicker with each refresh.</summary>
    bool RequestAvailable { get; }

    bool IsConnected { get; }

    bool CanRequest { get; }

    /// <summary>The size of the bank if it is full.</summary>
    int? BankFullMax { get; }

    bool IsRequestPending { get; }

    bool IsHelpPending(string requestId);

    Task<TeamOperationResult<bool>> RefreshAsync(CancellationToken token = default);

    void RequestRefresh();

    void NotifyAvailabilityChanged();

    Task<TeamOperationResult<bool>> RequestAsync(CancellationToken token = default, string? source = null);

    Task<TeamOperationResult<bool>> HelpAsync(string requestId, CancellationToken token = default, string? source = null);

    /// <summary>Takes the named donation, or without an id as many as there is room for, and says how many lives that brought.</summary>
    int Collect(string? donationId, string? source, string? impressionSource);

    /// <summary>Has the backend take the lives and coins as they are now, before any receipt is acknowledged.</summary>
    void SaveBalances();
}
