using System.Text.Json;
using Oravine.Backend.LiveOps;

namespace Oravine.Backend.Tournaments;

/// <summary>What the backend needs of an event's data: the member "rules" of its calendar entry, which the game never gets as it stands.</summary>
/// <param name="Rounds">As the game reads them.</param>
/// <param name="Multipliers">One more with each win in a row.</param>
/// <param name="PayTable">The points for a usual, a hard and a very hard level.</param>
/// <param name="Threshold">The points that lead into a tournament's table.</param>
internal sealed record TournamentRules(JsonElement[] Rounds, int[]? Multipliers = null, int[]? PayTable = null, int Threshold = 0, int CooldownMinutes = 0)
{
    public const string Tournament = "tournament";
    public const string Race = "race";
    public const string StreakQuest = "streak_quest";

    public static TournamentRules Of(CalendarEntry entry) => Json.ReadStored<TournamentRules>(entry.Data["rules"]!.ToJsonString());

    /// <param name="number">1 for the first.</param>
    public RoundRules Round(int number) => Json.Read<RoundRules>(Rounds[Math.Clamp(number, 1, Rounds.Length) - 1]);

    /// <summary>In an event without a pay table each win is one point.</summary>
    public int PointsFor(int weight, int streak) =>
        (PayTable?[Math.Min(weight, PayTable.Length - 1)] ?? 1) * (Multipliers?[Math.Min(streak, Multipliers.Length - 1)] ?? 1);
}

/// <param name="PointGoal">The round ends when somebody has so many points; 0 when only time ends it.</param>
internal sealed record RoundRules(int LeaderboardSize, int Winners, int PointGoal = 0, int FixedDurationMinutes = 0);
