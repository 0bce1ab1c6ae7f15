/*
 * Builds a complete default streak quest and uses it to fill the gaps in one that came incomplete.
 * ApplyMissingValues is the way in for a received quest: it takes CreateEvent as the pattern, then
 * completes the time window and the steps. Values that are present and usable stay as they are.
 * The received objects are changed in place.
 */
using System.Globalization;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.StreakQuest;

/// <summary>Completes a streak quest of which the backend has sent only a part.</summary>
public static class StreakQuestDefaults
{
    private const int HoursInWeek = 168;

    /// <summary>
    /// Targets and CoinRewards are paired by position, so the third step asks for 10 and brings 20
    /// coins. Zip stops at the shorter array, so a value added to one needs a partner in the other.
    /// </summary>
    private static readonly int[] Targets = [1, 5, 10, 15, 25, 40, 60, 80, 100, 150];
    private static readonly int[] CoinRewards = [10, 15, 20, 25, 30, 35, 40, 45, 50, 75];

    public static List<int> DefaultMultipliers() => [.. StreakQuestRules.DefaultMultipliers];

    /// <summary>
    /// Builds new steps on each call, because callers put them into quests that may be changed
    /// later.
    /// </summary>
    public static List<ImprovedGoldenTileQuestStep> CreateStages() => [.. Targets.Zip(CoinRewards, (target, coins) => new ImprovedGoldenTileQuestStep
    {
        targetGoldenTileCount = target,
        gifts = [new(coins, 0, GiftType.Coin)],
        Rewards = new([GenericRewardConfigData.CreateBasic(coins, "coin")]),
    })];

    /// <summary>The quest of the week that began on Sunday.</summary>
    public static ImprovedGoldenTileQuestEvent CreateEvent(DateTime utcNow)
    {
        // Sunday counts as 0, so on a Wednesday (3) three days are taken off, which gives Sunday
        // at midnight UTC.
        var week = Stage.Clock.ToUtc(utcNow).Date.AddDays(-(int)Stage.Clock.ToUtc(utcNow).DayOfWeek);
        return new()
        {
            id = string.Create(CultureInfo.InvariantCulture, $"vi-streak-{week:yyyyMMdd}"), configurationName = "vi-streak-default", segment = "default",
            mode = "on", levelFrequency = 1, startTimestampMs = Milliseconds(week), endTimestampMs = Milliseconds(week.AddHours(HoursInWeek)),
            timeInfo = new() { startedDays = 0, startTimeAsHours = "00:00", durationAsHours = $"{HoursInWeek}" },
            goldenTileQuest = new() { streakQuest = new() { enabled = true, multipliers = DefaultMultipliers() }, goldenTileQuestSteps = CreateStages() },
        };
    }

    /// <summary>Leaves any other quest as it is.</summary>
    public static void ApplyMissingValues(ImprovedGoldenTileQuestEvent? gaeEvent, DateTime utcNow)
    {
        // A null event, one without a quest, and one whose streak is off or missing all end here
        // untouched.
        if (gaeEvent?.goldenTileQuest is not { streakQuest: { enabled: true } streak } quest)
            return;
        var usual = CreateEvent(utcNow);
        gaeEvent.id = Or(gaeEvent.id, usual.id!);
        gaeEvent.configurationName = Or(gaeEvent.configurationName, usual.configurationName!);
        gaeEvent.segment = Or(gaeEvent.segment, usual.segment!);
        gaeEvent.mode = Or(gaeEvent.mode, usual.mode!);
        gaeEvent.levelFrequency = Math.Max(1, gaeEvent.levelFrequency);
        gaeEvent.timeInfo ??= usual.timeInfo!;
        gaeEvent.timeInfo.startTimeAsHours = Or(gaeEvent.timeInfo.startTimeAsHours, "00:00");
        gaeEvent.timeInfo.durationAsHours = Or(gaeEvent.timeInfo.durationAsHours, $"{HoursInWeek}");
        // Comes after the time info has been filled, since the window is worked out from it.
        CompleteWindow(gaeEvent, gaeEvent.timeInfo, Stage.Clock.ToUtc(utcNow));
        if (streak.multipliers is not [_, ..])
            streak.multipliers = DefaultMultipliers();
        CompleteSteps(quest);
        quest.goldenItemsPerLevelConfig ??= [];
    }

    private static void CompleteWindow(ImprovedGoldenTileQuestEvent gaeEvent, TimeInfo time, DateTime now)
    {
        if (gaeEvent.startTimestampMs != 0 && gaeEvent.endTimestampMs != 0)
            return;
        // A schedule that can't be read leaves the timestamps as they are. The start must lie
        // within one day: a bare "24" parses as 24 days and is refused.
        if (time.startedDays is < 0 or > 6
            || !TimeSpan.TryParse(time.startTimeAsHours, CultureInfo.InvariantCulture, out var startTime) || startTime < TimeSpan.Zero || startTime.Days > 0
            || !int.TryParse(time.durationAsHours, CultureInfo.InvariantCulture, out var hours) || hours is < 1 or > HoursInWeek)
            return;

        // Goes back to the latest start day. On a Monday (1) with startedDays 5, (1 - 5 + 7) % 7 =
        // 3 days back is Friday. When today is the start day but the hour is still to come, the
        // result lies ahead, and the next step takes off a week.
        var start = now.Date.AddDays(-(((int)now.DayOfWeek - time.startedDays + 7) % 7)) + startTime;
        if (start > now)
            start = start.AddDays(-7);
        if (gaeEvent.startTimestampMs == 0)
            gaeEvent.startTimestampMs = Milliseconds(start);
        // Counts from the event's own start, which may have been received and not computed here.
        // 48 hours add 172,800,000 ms.
        if (gaeEvent.endTimestampMs == 0)
            gaeEvent.endTimestampMs = gaeEvent.startTimestampMs + (long)TimeSpan.FromHours(hours).TotalMilliseconds;
    }

    private static void CompleteSteps(ImprovedGoldenTileQuest quest)
    {
        var usual = CreateStages();
        if (quest.goldenTileQuestSteps is not { Count: > 0 } steps)
        {
            quest.goldenTileQuestSteps = usual;
            return;
        }

        for (var i = 0; i < steps.Count; i++)
        {
            // Steps past the last default one each get a copy of it.
            var missing = i < usual.Count ? usual[i] : CreateStages()[^1];
            if (steps[i] is not { } step)
            {
                steps[i] = missing;
                continue;
            }

            if (step.targetGoldenTileCount < 1)
                step.targetGoldenTileCount = missing.targetGoldenTileCount;
            // Gifts and Rewards are replaced together, and just when both are empty, so a step
            // that has one of them keeps its prize.
            if (step.gifts is not { Count: > 0 } && step.Rewards?.Rewards is not { Count: > 0 })
                (step.gifts, step.Rewards) = (missing.gifts, missing.Rewards);
        }
    }

    private static string Or(string? value, string usual) => string.IsNullOrEmpty(value) ? usual : value;

    /// <summary>
    /// The DateTimeOffset constructor throws for a local time whose offset isn't zero, so callers
    /// pass UTC.
    /// </summary>
    private static long Milliseconds(DateTime utc) => new DateTimeOffset(utc, TimeSpan.Zero).ToUnixTimeMilliseconds();
}
