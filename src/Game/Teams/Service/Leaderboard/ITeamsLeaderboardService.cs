using System.Diagnostics.CodeAnalysis;

namespace Oravine.Game.Teams.Service.Leaderboard;

/// <summary>The best teams of the world and of the player's country.</summary>
public interface ITeamsLeaderboardService
{
    /// <summary>The list of the last answer, if that was for this player, country and backend.</summary>
    bool TryGetCached(bool isCountry, [NotNullWhen(true)] out List<TeamLeaderboardEntry>? entries);

    Task<TeamOperationResult<List<TeamLeaderboardEntry>>> GetGlobalAsync(CancellationToken token = default);

    Task<TeamOperationResult<List<TeamLeaderboardEntry>>> GetCountryAsync(CancellationToken token = default);
}

/// <summary>A row of the teams' leaderboard.</summary>
/// <param name="Rank">From 1.</param>
/// <param name="FriendCount">The player's friends in the team, if the backend tells.</param>
public sealed record TeamLeaderboardEntry(
    string TeamId, string Name, string? TeamBadge, int Rank, int MembersCount, int MaxMembers, int? FriendCount, long Score);
