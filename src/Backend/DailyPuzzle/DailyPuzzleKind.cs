using System.Globalization;
using System.Text.Json.Nodes;
using Oravine.Backend.LiveOps;

namespace Oravine.Backend.DailyPuzzle;

/// <summary>A month of daily puzzles. Of each player it keeps the won days; all else follows from them and the calendar.</summary>
internal sealed class DailyPuzzleKind(DailyPuzzleDocument rules, BackendOptions options) : IEventKind
{
    public const string Type = "daily_puzzle";

    private const string WonDays = "wonDays";

    // Filled once: the boards ship with the game.
    private int[]? _boards;

    public string EventType => Type;

    public static int DaysOf(PlayerEvent month) => DateTime.DaysInMonth(month.Run.Start.Year, month.Run.Start.Month);

    /// <summary>In the order in which they were won.</summary>
    public static List<int> WonDaysOf(PlayerEvent month) => [.. month.Own[WonDays]?.AsArray().Select(day => (int)day!) ?? []];

    public static void AddWonDay(PlayerEvent month, int day) => month.Own[WonDays] = Json.ToNode(WonDaysOf(month).Append(day));

    public void Complete(PlayerEvent playerEvent, JsonObject data)
    {
        var start = playerEvent.Run.Start;
        data.Remove(WonDays);
        (data["month"], data["year"], data["name"]) = (start.Month, start.Year, string.Create(CultureInfo.InvariantCulture, $"{start:yyyy-MM}"));
        data["selectedLevelsAlgo"] ??= "DailyPuzzle";
        data["ftue"] ??= true;
        data["config"] = Json.ToNode(ConfigOf(playerEvent));
        data["state"] = Json.ToNode(StateOf(playerEvent));
    }

    public object StateOf(PlayerEvent month)
    {
        var (won, targets) = (WonDaysOf(month), TargetsOf(month));
        var reached = targets.Count(target => target <= won.Count);
        return new
        {
            eventId = month.Id, eventType = Type, missionIndex = Math.Min(reached, targets.Count - 1), currentAmount = won.Count, completed = reached == targets.Count,
            isMigrated = false, dynamicDataPerEvent = won, metaData = new { unclaimedMissions = Array.Empty<int>(), lastTimeUpdate = month.Stamp },
        };
    }

    public object ConfigOf(PlayerEvent month)
    {
        var (boards, targets, days) = (BoardsOf(month.Run.Start), TargetsOf(month), Enumerable.Range(1, DaysOf(month)));
        return new
        {
            levels = days.Select(day => new
            {
                day, levelModel = new[] { new { levelId = boards[(day - 1) % boards.Length].ToString(CultureInfo.InvariantCulture), difficulty = 0 } },
                duration = rules.Value.Duration, rewardsV2 = rules.Value.DayRewards,
            }),
            missions = rules.Value.Milestones.Select((milestone, index) => new
            {
                missionIndex = index, startPoint = index == 0 ? 0 : targets[index - 1], targetPoint = targets[index], isCheckpoint = false, rewardsV2 = milestone.Rewards,
            }),
        };
    }

    private List<int> TargetsOf(PlayerEvent month) => [.. rules.Value.Milestones.Select(milestone => Math.Min(milestone.Days, DaysOf(month)))];

    /// <summary>Each month brings the boards in another order, so that no picture comes twice in it.</summary>
    private int[] BoardsOf(DateTimeOffset month)
    {
        _boards ??= [.. Directory.GetFiles(Path.Combine(options.ContentFolder, "..", "daily-boards"), "*.json").Select(NumberOf).Order()];
        var order = (int[])_boards.Clone();
        new Random(month.Year * 12 + month.Month).Shuffle(order);
        return order;
    }

    private static int NumberOf(string file) => int.Parse(Path.GetFileName(file).Split('-')[0], CultureInfo.InvariantCulture);
}
