/*
 * Holds one row of a leaderboard as Newtonsoft.Json reads it, for the lists in LeaderboardData and
 * GetLeagueLeaderboardHttpResponse.
 */
using Newtonsoft.Json;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Events.League.Backend;

/// <summary>A player of a leaderboard, as the backend tells it.</summary>
public sealed class QiroMastersPlayerData
{
    /// <summary>
    /// The name on the wire differs from the property's, so without this attribute the id would
    /// stay null.
    /// </summary>
    [JsonProperty("userId")]
    public string? HashUserId { get; set; }

    public string? Nickname { get; set; }

    public string? TeamName { get; set; }

    [JsonProperty("team")]
    public PlayerTeamData? Team { get; set; }

    public long Rank { get; set; }

    public string? AvatarUrl { get; set; }

    public string? AvatarBadgeId { get; set; }

    public string? AvatarIconId { get; set; }

    public string? AvatarFrameId { get; set; }

    /// <summary>Levels and league rounds.</summary>
    public int TotalScore { get; set; }

    public int FrameIndex { get; set; }

    public int IconType { get; set; }

    public string? QiroMastersBlockId { get; set; }
}
