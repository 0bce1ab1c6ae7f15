using System.Text.Json;
using Oravine.Backend.Content;

namespace Oravine.Backend.LiveOps;

/// <summary>The calendar: each file names entries under "events" or "promotions". The README of the content folder explains their members.</summary>
internal sealed class CalendarDocument(BackendOptions options, All<IEventKind> kinds)
    : Document<IReadOnlyDictionary<string, CalendarEntry>>(options, "calendar")
{
    private const int CycleDays = 28;
    private const int LongestCycle = 364;

    protected override IReadOnlyDictionary<string, CalendarEntry> Read(Member root)
    {
        root.AllowOnly("events", "promotions");
        var entries = new Dictionary<string, CalendarEntry>();
        foreach (var list in root.Members())
        {
            foreach (var entry in list.Members())
            {
                if (!entries.TryAdd(entry.Name, ReadEntry(entry, isPromotion: list.Name == "promotions")))
                    throw entry.Fault("names both an event and a promotion");
            }
        }

        return entries;
    }

    private static Schedule ReadSchedule(Member entry)
    {
        var repeat = entry["repeat"];
        if (repeat.Node?.GetValueKind() == JsonValueKind.String)
        {
            if (entry["runs"].IfPresent is { } needless)
                throw needless.Fault("goes only with a number of days as \"repeat\"");
            return repeat.Text() switch
            {
                "month" => new MonthlySchedule(),
                "odd months" => new TwoMonthsSchedule(firstMonth: 1),
                "even months" => new TwoMonthsSchedule(firstMonth: 2),
                "never" => new EndlessSchedule(),
                _ => throw repeat.Fault("must be a number of days, \"month\", \"odd months\", \"even months\" or \"never\""),
            };
        }

        var cycleDays = repeat.IfPresent?.Whole(least: 1, most: LongestCycle) ?? CycleDays;
        var slots = entry["runs"].Items().Select(run => ReadSlot(run, cycleDays)).ToList();
        if (slots.Count == 0)
            throw entry["runs"].Fault("must hold a run");
        if (slots.SelectMany(slot => Enumerable.Range(slot.Day, slot.Days)).CountBy(day => day % cycleDays).Any(day => day.Value > 1))
            throw entry["runs"].Fault("must not overlap");
        return new CycleSchedule(cycleDays, slots);
    }

    private static CycleSchedule.Slot ReadSlot(Member run, int cycleDays)
    {
        run.AllowOnly("day", "days", "minutesEarlier", "data");
        return new(
            run["day"].Whole(least: 1, most: cycleDays), run["days"].Whole(least: 1, most: cycleDays), run["minutesEarlier"].IfPresent?.Whole(most: 60) ?? 0,
            run["data"].IfPresent?.Object());
    }

    private CalendarEntry ReadEntry(Member entry, bool isPromotion)
    {
        entry.AllowOnly("type", "fromLevel", "untilLevel", "lane", "needsActivation", "keptDays", "show", "about", "repeat", "runs", "data");
        var type = entry["type"].Text();
        var kind = kinds.SingleOrDefault(kind => kind.EventType == type) ?? IEventKind.Plain;
        kind.Check(entry);
        return new CalendarEntry(entry.Name, type, kind, ReadSchedule(entry), entry["data"].IfPresent?.Object() ?? [])
        {
            IsPromotion = isPromotion,
            NeedsActivation = entry["needsActivation"].IfPresent?.Flag() ?? !isPromotion,
            FromLevel = entry["fromLevel"].IfPresent?.Whole(least: 1) ?? 1,
            UntilLevel = entry["untilLevel"].IfPresent?.Whole(least: 1) ?? int.MaxValue,
            Lane = entry["lane"].IfPresent?.Text(),
            Kept = entry["keptDays"].IfPresent is { } days ? TimeSpan.FromDays(days.Whole(most: LongestCycle)) : null,
            Show = entry["show"].IfPresent is { } show ? PushedShow.Read(show) : null,
            About = entry["about"].IfPresent?.Text(),
        };
    }
}
