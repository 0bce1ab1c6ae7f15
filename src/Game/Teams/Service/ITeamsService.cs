namespace Oravine.Game.Teams.Service;

/// <summary>Owns the player's membership. An operation reports a failure as its result, and throws only its caller's cancellation.</summary>
public interface ITeamsService
{
    bool IsInTeam { get; }

    bool IsLeader { get; }

    /// <summary>Whether anything can be changed now. Looking at teams needs only to be online.</summary>
    bool IsConnected { get; }

    bool HasLoadedMembership { get; }

    /// <summary>None for a player without a team, and until the backend has answered.</summary>
    TeamData? CurrentTeam { get; }

    TeamsBadgeIcons Badges { get; }

    /// <summary>The last recommendations, kept only while the player has no team.</summary>
    List<TeamListItemData>? RecommendedTeams { get; }

    /// <summary>Fetches recommendations now or as soon as it can, unless the player has a team.</summary>
    void PreloadRecommendations();

    /// <summary>Knows the player by the id and by its hash.</summary>
    bool IsCurrentUser(string? userId);

    bool IsFriend(string? userId);

    /// <summary>After a change whose outcome is unknown, has the socket reopen, which loads the team anew.</summary>
    void RecoverConnection();

    Task<TeamOperationResult<TeamData>> CreateTeamAsync(
        string teamName, string teamBadge, string? teamDescription, TeamType teamType, int teamMinimumScore, CancellationToken cancellationToken = default);

    Task<TeamOperationResult<List<TeamListItemData>>> GetRecommendedTeamsAsync(int maxResults, CancellationToken cancellationToken = default);

    Task<TeamOperationResult<List<TeamListItemData>>> SearchTeamsAsync(string query, int maxResults, CancellationToken cancellationToken = default);

    Task<TeamOperationResult<TeamData>> GetTeamInfoAsync(string teamId, CancellationToken cancellationToken = default);

    /// <summary>Succeeds without data for a player who has no team.</summary>
    Task<TeamOperationResult<TeamData>> GetMyTeamAsync(CancellationToken cancellationToken = default);

    Task<TeamOperationResult<TeamData>> JoinTeamAsync(string teamId, CancellationToken cancellationToken = default);

    /// <summary>Leaves the own team, and joins or asks the other one.</summary>
    Task<TeamOperationResult<bool>> SwitchTeamAsync(string teamId, CancellationToken cancellationToken = default, string? operationId = null);

    Task<TeamOperationResult<bool>> RequestJoinTeamAsync(string teamId, CancellationToken cancellationToken = default);

    Task<TeamOperationResult<bool>> ApproveJoinRequestAsync(string teamId, string requestId, CancellationToken cancellationToken = default);

    Task<TeamOperationResult<bool>> DenyJoinRequestAsync(string teamId, string requestId, CancellationToken cancellationToken = default);

    Task<TeamOperationResult<bool>> LeaveTeamAsync(string teamId, CancellationToken cancellationToken = default, string? operationId = null);

    Task<TeamOperationResult<bool>> KickMemberAsync(
        string teamId, string memberToKick, CancellationToken cancellationToken = default, string? operationId = null);

    /// <summary>What is null stays as it is.</summary>
    Task<TeamOperationResult<bool>> EditTeamInfoAsync(
        string teamId, string? description, TeamType? teamType, int? minimumScore, CancellationToken cancellationToken = default, string? teamBadge = null);
}
