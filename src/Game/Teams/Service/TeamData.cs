namespace Oravine.Game.Teams.Service;

public enum TeamType
{
    /// <summary>A player may join at once.</summary>
    Open = 0,

    /// <summary>A player asks, and the leader decides.</summary>
    Closed = 1,
}

public enum TeamMemberRole
{
    Member = 0,
    Leader = 1,
}

public enum TeamActivity
{
    Low = 0,
    Medium = 1,
    High = 2,
}

/// <summary>A team with its members.</summary>
public sealed class TeamData
{
    /// <summary>The player has asked to join this team, and waits for the answer.</summary>
    public bool JoinRequestPending { get; set; }

    public string TeamId { get; set; } = "";

    public string? TeamName { get; set; }

    /// <summary>An id of <see cref="TeamsBadgeIcons"/>.</summary>
    public string? TeamBadge { get; set; }

    public string? TeamDescription { get; set; }

    public TeamType TeamType { get; set; }

    /// <summary>The lowest level with which a player may join.</summary>
    public int TeamMinimumScore { get; set; }

    public int MembersCount { get; set; }

    public int MaxMembers { get; set; }

    public int TeamScore { get; set; }

    public TeamActivity Activity { get; set; }

    public int ActivityScore { get; set; }

    public int TotalHelps { get; set; }

    public string? Country { get; set; }

    /// <summary>The player's own role, if the backend tells it.</summary>
    public TeamMemberRole? Role { get; set; }

    public List<TeamMemberData> Members { get; set; } = [];

    public List<JoinRequestData> PendingRequests { get; set; } = [];
}

/// <summary>One member of a team.</summary>
public sealed class TeamMemberData
{
    /// <summary>May be the hashed form of the id; ask <see cref="ITeamsService.IsCurrentUser"/>.</summary>
    public string? UserId { get; set; }

    public UserInfo? UserInfo { get; set; }

    public TeamMemberRole Role { get; set; }

    public int HelpsAmount { get; set; }

    /// <summary>The place in the backend's list, from 1.</summary>
    public int Rank { get; set; }

    /// <summary>Sorts the member who has come further first.</summary>
    public static int CompareProgress(TeamMemberData left, TeamMemberData right) =>
        (right.GetEgtRound(), right.UserInfo?.Level ?? 0).CompareTo((left.GetEgtRound(), left.UserInfo?.Level ?? 0));

    /// <summary>The round beyond the last level; 0 before it.</summary>
    public int GetEgtRound() => Math.Max(0, UserInfo?.EndContentScore ?? 0);
}

/// <summary>A player's request to join the own team.</summary>
public sealed class JoinRequestData
{
    public string? RequestId { get; set; }

    public long CreatedAt { get; set; }

    public string? UserId { get; set; }

    public UserInfo? UserInfo { get; set; }

    public int Score { get; set; }
}

/// <summary>A team in a list of recommendations or search results.</summary>
public sealed class TeamListItemData
{
    public bool JoinRequestPending { get; set; }

    public string TeamId { get; set; } = "";

    public string? TeamName { get; set; }

    public string? TeamBadge { get; set; }

    public TeamType TeamType { get; set; }

    public int MembersCount { get; set; }

    public int MaxMembers { get; set; }

    public int TeamScore { get; set; }

    /// <summary>How many of the player's friends are in it.</summary>
    public int FriendCount { get; set; }

    public TeamActivity Activity { get; set; }

    public int ActivityScore { get; set; }

    public int TeamMinimumScore { get; set; }

    public string? Country { get; set; }
}

/// <summary>The team of another player, as the league's table names it.</summary>
public sealed record PlayerTeamData(string? TeamId, string? TeamName, string? TeamBadge);
