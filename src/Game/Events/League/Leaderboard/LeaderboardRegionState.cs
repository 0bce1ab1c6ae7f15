using Oravine.Game.Home.Social.Leaderboards;

namespace Oravine.Game.Events.League.Leaderboard;

/// <summary>Whether the player last looked at the world or at the country, for players and for teams.</summary>
public sealed class LeaderboardRegionState
{
    /// <summary>Only ever the world or the country.</summary>
    public LeaderboardToggleType PlayerRegion { get; private set; }

    public bool TeamCountry { get; private set; }

    public static bool IsPlayerRegion(LeaderboardToggleType type) => type is LeaderboardToggleType.Global or LeaderboardToggleType.Country;

    public void SelectPlayerRegion(bool country) => PlayerRegion = country ? LeaderboardToggleType.Country : LeaderboardToggleType.Global;

    public void SelectTeamRegion(bool country) => TeamCountry = country;
}
