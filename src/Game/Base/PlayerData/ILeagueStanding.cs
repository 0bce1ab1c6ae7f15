namespace Oravine.Game.Base.PlayerData;

/// <summary>Where the player stands in the league.</summary>
public interface ILeagueStanding
{
    bool HasJoined { get; }

    /// <summary>Whether the league's economy counts for the player.</summary>
    bool HasLeagueEconomy { get; }

    bool IsInWorldLeaderboard { get; }

    /// <summary>The block of levels that the player is in, if any.</summary>
    string? CurrentBlockId { get; }
}
