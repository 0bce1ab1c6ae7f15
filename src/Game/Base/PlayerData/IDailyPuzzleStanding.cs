namespace Oravine.Game.Base.PlayerData;

/// <summary>Where the player stands in the daily puzzle, for analytics.</summary>
public interface IDailyPuzzleStanding
{
    string AnalyticsGameState { get; }

    /// <summary>The points in the present mission and those that it asks for; none without an event.</summary>
    (int Points, int Target)? CurrentMission { get; }
}
