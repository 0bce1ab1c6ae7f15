namespace Oravine.Game.Events.DailyPuzzle;

/// <summary>What players call a day: "December 26".</summary>
public static class DayName
{
    public static Text Of(DateTime day) => Text.Of("MONTH_DAY", "{0} {1}", Text.Of($"MONTH_{day.Month}"), day.Day);
}
