using System.Text.Json.Nodes;

namespace Oravine.Backend.LiveOps;

/// <summary>One round of a calendar entry.</summary>
/// <param name="Data">Members that replace those of the entry's data in this round.</param>
internal sealed record Run(DateTimeOffset Start, DateTimeOffset End, JsonObject? Data = null);

/// <summary>When an entry runs. Its runs never overlap, and days begin at 00:00 UTC.</summary>
internal abstract class Schedule
{
    /// <summary>Day 1 of a cycle, a Monday.</summary>
    protected static readonly DateTimeOffset FirstDay = new(2026, 1, 5, 0, 0, 0, TimeSpan.Zero);

    public abstract Run? RunAt(DateTimeOffset time);

    /// <summary>A run that has begun by an earlier edition of the calendar: it keeps its start, and ends as runs do now.</summary>
    public virtual Run? RunFrom(DateTimeOffset start) => RunAt(start) is { } run ? run with { Start = start } : null;
}

/// <summary>Runs on the same days of every cycle. A run may reach into the next cycle.</summary>
internal sealed class CycleSchedule(int cycleDays, IReadOnlyList<CycleSchedule.Slot> slots) : Schedule
{
    private long CycleTicks => cycleDays * TimeSpan.TicksPerDay;

    public override Run? RunAt(DateTimeOffset time) => slots.Select(slot => LatestRun(slot, time)).FirstOrDefault(run => time < run.End);

    public override Run RunFrom(DateTimeOffset start)
    {
        var nearest = slots.MinBy(slot => Math.Min(TicksSince(slot, start), CycleTicks - TicksSince(slot, start)))!;
        return RunOf(nearest, start);
    }

    private Run LatestRun(Slot slot, DateTimeOffset time) => RunOf(slot, time.AddTicks(-TicksSince(slot, time)));

    private static Run RunOf(Slot slot, DateTimeOffset start) => new(start, start.AddDays(slot.Days).AddMinutes(-slot.MinutesEarlier), slot.Data);

    private long TicksSince(Slot slot, DateTimeOffset time) => (((time - FirstDay.AddDays(slot.Day - 1)).Ticks % CycleTicks) + CycleTicks) % CycleTicks;

    /// <param name="Day">Its first day in the cycle, from 1.</param>
    /// <param name="MinutesEarlier">So long before its last midnight it ends.</param>
    public sealed record Slot(int Day, int Days, int MinutesEarlier, JsonObject? Data);
}

/// <summary>One run for each month of the year.</summary>
internal sealed class MonthlySchedule : Schedule
{
    public override Run RunAt(DateTimeOffset time)
    {
        var start = new DateTimeOffset(time.UtcDateTime.Year, time.UtcDateTime.Month, 1, 0, 0, 0, TimeSpan.Zero);
        return new Run(start, start.AddMonths(1));
    }
}

/// <summary>A run from every other month on, which lasts until the next one begins.</summary>
internal sealed class TwoMonthsSchedule(int firstMonth) : Schedule
{
    public override Run RunAt(DateTimeOffset time)
    {
        var month = new DateTimeOffset(time.UtcDateTime.Year, time.UtcDateTime.Month, 1, 0, 0, 0, TimeSpan.Zero);
        var start = month.AddMonths(-((month.Month + firstMonth) % 2));
        return new Run(start, start.AddMonths(2));
    }
}

/// <summary>A single run that outlasts every player.</summary>
internal sealed class EndlessSchedule : Schedule
{
    private static readonly Run Only = new(FirstDay, FirstDay.AddYears(100));

    public override Run? RunAt(DateTimeOffset time) => time >= Only.Start && time < Only.End ? Only : null;
}
