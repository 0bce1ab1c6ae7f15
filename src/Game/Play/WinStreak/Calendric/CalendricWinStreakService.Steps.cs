/*
 * Works out which steps of the running event the player sees and what they pay. The view is a
 * window of four numbers that moves on with the wins; steps that come into it are copied from the
 * configuration to the saved event, and rewards are read from that copy. Past the last configured
 * step the pattern goes on at the same spacing. Resetting the streak empties the copy and fills it
 * anew from the configuration.
 */
using StepChest = Oravine.Game.Events.StreakQuest.ChestType;

namespace Oravine.Game.Play.WinStreak.Calendric;

// The reward steps. One that the player has seen is sticky: it stays as it was, whatever the configuration says later.
public sealed partial class CalendricWinStreakService
{
    public const int VisibleStepCountOnUI = 4;

    public IReadOnlyList<int> GetVisibleSteps() => GetVisibleStepsByWinStreakCount(Count);

    public IReadOnlyList<int> GetPreviousVisibleSteps() => GetVisibleStepsByWinStreakCount(Count - 1);

    public IReadOnlyList<CalendricWinStreakQuestStep> GetStickySteps() => StepsOf(Current);

    /// <summary>
    /// Gives 0 when the event has no steps, and -1 when none follows.
    /// </summary>
    public int GetNextRewardedStep()
    {
        if (GetStickySteps().Count == 0)
            return 0;
        var next = GetStickySteps().FirstOrDefault(step => step.streakStep > Count)
            ?? GetAllConfigSteps().Find(step => step.streakStep > GetVisibleSteps()[^1]);
        return next?.streakStep ?? -1;
    }

    /// <summary>
    /// Counts 0 and 1 both see 1 to 4, while 5 sees 5 to 8.
    /// </summary>
    private static List<int> GetVisibleStepsByWinStreakCount(int count) => [.. Enumerable.Range(Math.Max(1, count), VisibleStepCountOnUI)];

    /// <summary>
    /// Builds a new list, so GetAllConfigSteps can append to it without touching the configuration.
    /// </summary>
    private static List<CalendricWinStreakQuestStep> StepsOf(CalendricWinStreakEvent? streakEvent) =>
        [.. streakEvent?.calendricWinStreakQuestSteps?.OfType<CalendricWinStreakQuestStep>() ?? []];

    private WinStreakQuestReward GetRewardsForWinStreak(int streak) => GetStickySteps().FirstOrDefault(step => step.streakStep == streak) is { } found
        ? new() { isChest = found.chestType != StepChest.None, chestType = (int)found.chestType - 1, giftData = found.gifts ?? [] }
        : new();

    private void InitializeStickySteps()
    {
        Current!.calendricWinStreakQuestSteps = [];
        AddStickySteps(GetVisibleSteps());
    }

    /// <summary>
    /// At 5 wins, 5 to 8 without 4 to 7 leaves 8 to add; the first win adds nothing.
    /// </summary>
    private void UpdateStickySteps() => AddStickySteps(GetVisibleSteps().Except(GetPreviousVisibleSteps()));

    private void AddStickySteps(IEnumerable<int> numbers)
    {
        var all = GetAllConfigSteps();
        // Numbers for which no step is configured drop out here.
        var added = numbers.Select(number => all.Find(step => step.streakStep == number)).OfType<CalendricWinStreakQuestStep>();
        Current!.calendricWinStreakQuestSteps = [.. GetStickySteps(), .. added];
        Save();
    }

    /// <summary>The configured steps, and the last one repeated as far as the player can see.</summary>
    private List<CalendricWinStreakQuestStep> GetAllConfigSteps()
    {
        var steps = StepsOf(Configured);
        if (steps.MaxBy(step => step.streakStep) is not { } last)
            return steps;

        // A single step repeats at its own distance from the start.
        var before = steps.FindLast(step => step.streakStep < last.streakStep)?.streakStep ?? 0;
        var spacing = Math.Max(1, last.streakStep - before);
        var (number, limit) = (last.streakStep, Data.currentStreak + VisibleStepCountOnUI);
        // With steps 5 and 9 the spacing is 4. At a streak of 7 the limit is 11, so 13 and 17 are
        // added. The last one added lies beyond the limit, where GetNextRewardedStep looks for it.
        do
        {
            number += spacing;
            steps.Add(new() { streakStep = number, gifts = last.gifts, chestType = last.chestType });
        }
        while (number - spacing < limit);
        return steps;
    }
}
