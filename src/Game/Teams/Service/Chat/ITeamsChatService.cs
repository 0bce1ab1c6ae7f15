namespace Oravine.Game.Teams.Service.Chat;

/// <summary>The chat of the player's team. A session is one player in one team; a change of either drops all that was held.</summary>
public interface ITeamsChatService
{
    /// <summary>What the chat shows may be another now.</summary>
    event Action? Changed;

    /// <summary>The oldest first.</summary>
    IReadOnlyList<TeamChatMessage> Messages { get; }

    int MaximumMessageLength { get; }

    /// <summary>Grows with each new session.</summary>
    int SessionGeneration { get; }

    bool HasOlderMessages { get; }

    /// <summary>Messages of others and requests to join that the player has not seen.</summary>
    int UnreadCount { get; }

    int UnreadJoinRequestCount { get; }

    void MarkJoinRequestsRead();

    void MarkRead();

    Task<TeamOperationResult<bool>> LoadOlderAsync(CancellationToken cancellationToken = default);

    Task<TeamOperationResult<bool>> RefreshAsync(CancellationToken cancellationToken = default);

    /// <summary>The message shows at once. The same text after a failure counts as the same message.</summary>
    Task<TeamOperationResult<bool>> SendAsync(string? text, CancellationToken cancellationToken = default);

    /// <summary>The message is hidden at once, and comes back if the report fails.</summary>
    Task<TeamOperationResult<bool>> ReportAsync(string messageId, CancellationToken cancellationToken = default);
}

/// <summary>Stores what a player has seen of a team's chat.</summary>
public interface ITeamsChatReadState
{
    string[] GetReadJoinRequests(string userId, string teamId);

    void SetReadJoinRequests(string userId, string teamId, string[] requestIds);

    int GetReadOffset(string userId, string teamId);

    void SetReadOffset(string userId, string teamId, int offset);
}
