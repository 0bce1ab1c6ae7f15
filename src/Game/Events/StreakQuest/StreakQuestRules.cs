namespace Oravine.Game.Events.StreakQuest;

/// <summary>
/// The ladder of multipliers: each win in a row climbs one rung, and a level left without a win leads back to the first.
/// Whoever hands in a record saves it.
/// </summary>
public static class StreakQuestRules
{
    public static readonly IReadOnlyList<int> DefaultMultipliers = [1, 5, 10, 25, 100];

    /// <summary>The configured ladder, if each of its rungs is above 0.</summary>
    public static IReadOnlyList<int> GetMultipliers(IReadOnlyList<int>? configured) =>
        configured is [_, ..] && configured.All(multiplier => multiplier > 0) ? configured : DefaultMultipliers;

    public static int GetMultiplier(IReadOnlyList<int>? configured, int index)
    {
        var ladder = GetMultipliers(configured);
        return ladder[Math.Clamp(index, 0, ladder.Count - 1)];
    }

    public static bool TryRecordWin(ImprovedCalendricGoldenTileDataModel model, IReadOnlyList<int>? configured, int levelId) =>
        TryRecordWin(model, configured, levelId, 1, out _);

    /// <summary>A level counts once, even after the streak was lost. So does none that would overflow the queue.</summary>
    public static bool TryRecordWin(
        ImprovedCalendricGoldenTileDataModel model, IReadOnlyList<int>? configured, int levelId, int difficultyMultiplier, out int earned)
    {
        earned = 0;
        if (model.streakQuestHasLastWonLevel && levelId == model.streakQuestLastWonLevel)
            return false;
        var ladder = GetMultipliers(configured);
        var index = Math.Clamp(model.streakQuestMultiplierIndex, 0, ladder.Count - 1);
        var points = (long)ladder[index] * Math.Max(1, difficultyMultiplier);
        if (model.goldenTileQueue + points > int.MaxValue)
            return false;

        earned = (int)points;
        model.goldenTileQueue += earned;
        model.streakQuestMultiplierIndex = Math.Min(index + 1, ladder.Count - 1);
        if (model.streakQuestWinStreak < int.MaxValue)
            model.streakQuestWinStreak++;
        (model.streakQuestHasLastWonLevel, model.streakQuestLastWonLevel) = (true, levelId);
        return true;
    }

    public static void ResetStreak(ImprovedCalendricGoldenTileDataModel model) =>
        (model.streakQuestMultiplierIndex, model.streakQuestWinStreak) = (0, 0);

    /// <summary>An attempt that the end of the game cut off ends the streak, unless it is restored.</summary>
    public static void ResetAfterInterruptedAttempt(ImprovedCalendricGoldenTileDataModel model, int attemptNumber, bool isSnapshotLoaded)
    {
        if (attemptNumber > 0 && !isSnapshotLoaded)
            ResetStreak(model);
    }
}
