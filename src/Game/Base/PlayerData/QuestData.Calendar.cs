using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Interface.Widgets.Items;

namespace Oravine.Game.Base.PlayerData;

/// <summary>How much of a month is done.</summary>
public sealed record DailyQuestMonthlyCompleteRatio(int totalDaysInMonth, int completedDays);

/// <summary>How far a month's plant has grown.</summary>
public sealed record PlantProgressData(List<PlantPopUpProgressPoint> plantPopUpProgressPoints, int currentStage);

/// <summary>A stage of the plant, reached with so many completed days; its bar begins where the stage before it ends.</summary>
public sealed record PlantPopUpProgressPoint(int stage, int targetWinCount, int previousWinCount, int currentWinCount);

// Each month has a plant that grows with the days that the player completes.
public sealed partial class QuestData
{
    private static readonly DateTime FirstDay = new(2021, 6, 1);

    public static DailyQuestMonthlyCompleteRatio GetMonthCompleteRatio(DateTime month)
    {
        var total = DateTime.DaysInMonth(month.Year, month.Month);
        var completed = Enumerable.Range(1, total).Count(day => IsDayCompleted(new DateTime(month.Year, month.Month, day)));
        return new(total, completed);
    }

    public static PlantProgressData GetPlantProgressData(DateTime month) => GetPlantProgressData(month, GetMonthCompleteRatio(month).completedDays);

    /// <summary>The plant as it is with so many completed days.</summary>
    public static PlantProgressData GetPlantProgressData(DateTime month, int completed)
    {
        var total = DateTime.DaysInMonth(month.Year, month.Month);
        int[] targets = [0, 3, 10, total];
        var points = targets.Select((target, stage) =>
            new PlantPopUpProgressPoint(stage, target, stage == 0 ? 0 : targets[stage - 1], Math.Min(target, completed)));
        return new([.. points], targets.Count(target => target <= completed) - 1);
    }

    /// <summary>The number of the month's plant.</summary>
    public static int GetTargetPlantId(DateTime month) => PlantYearDataContainer.GetPlantStagesContainer(month.Year, month.Month)?.Id ?? 0;

    /// <summary>The first day that the calendar offers.</summary>
    public static DateTime GetOriginDateTime()
    {
        if (ServiceLocator.Get<IConfigDefaultsService>() is not { } defaults || defaults.GetToggle("enable_all_previous_months", true))
            return FirstDay;

        var today = Stage.Clock.LocalNow.Date;
        var first = today.AddMonths(1 - defaults.GetClientDefault("availableDailyPuzzleMonths", 1));
        return first > FirstDay && first <= today ? first : FirstDay;
    }

    /// <summary>The latest day that is still open; today when none is.</summary>
    public static DateTime GetClosestAvailableDateTime() => FindOpenDay() ?? Stage.Clock.LocalNow;

    public static bool IsAllDaysCompleted() => FindOpenDay() == null;

    // The calendar's very first day does not count.
    private static DateTime? FindOpenDay()
    {
        var origin = GetOriginDateTime().Date;
        for (var day = Stage.Clock.LocalNow; day.Date > origin; day = day.AddDays(-1))
        {
            if (!IsDayCompleted(day))
                return day;
        }

        return null;
    }
}
