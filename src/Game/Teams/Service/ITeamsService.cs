namespace Oravine.Game.Teams.Service;

/// <summary>Knows the player's team.</summary>
public interface ITeamsService
{
    /// <summary>None for a player without a team, and until the backend has answered.</summary>
    TeamData? CurrentTeam { get; }

    bool HasLoadedMembership { get; }

    /// <summary>The team of the last run, to be shown until the membership is loaded.</summary>
    TeamData? SavedTeam { get; }

    /// <summary>None while they are not loaded.</summary>
    ITeamsBadgeIcons? Badges { get; }
}

public sealed record TeamData(string? TeamId, string? TeamName, string? TeamBadge);

/// <summary>The pictures of the teams' badges.</summary>
public interface ITeamsBadgeIcons
{
    Sprite? GetSprite(string? badgeId);
}
