using System.Globalization;
using System.Text.Json.Nodes;

namespace Oravine.Backend.Configuration;

/// <summary>
/// An event of the golden tile quest that is marked as "weekly" begins anew each week, at the weekday and time that it names.
/// The game gets the runs of this week, the one before and some to come, each with an id and dates of its own: a player whose window
/// stays open, or who stays offline, goes on in the right one. It also gets the run in which the player still is, however old that
/// may be: who comes back after a long time is paid what still waited in it.
/// </summary>
internal sealed class WeeklyQuests(TimeProvider time)
{
    private const string Mark = "weekly";
    private const string DayForm = "yyyyMMdd";
    private const int WeeksAhead = 8;

    /// <param name="joined">The id of the run in which the player is; it may be any text.</param>
    public JsonObject Expand(JsonObject document, string? joined)
    {
        var answer = document.DeepClone().AsObject();
        var quests = answer["improvedGae"]!.AsArray();
        answer["improvedGae"] = new JsonArray([.. quests.SelectMany(quest => RunsOf(quest!.AsObject(), joined))]);
        return answer;
    }

    private static DateTimeOffset? DayOf(string? run, JsonObject quest) =>
        run?.StartsWith(PrefixOf(quest), StringComparison.Ordinal) == true && DateTimeOffset.TryParseExact(
            run[PrefixOf(quest).Length..], DayForm, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var day) ? day : null;

    private static string PrefixOf(JsonObject quest) => $"{quest["id"]}-";

    private IEnumerable<JsonNode> RunsOf(JsonObject quest, string? joined)
    {
        if (quest[Mark]?.GetValue<bool>() != true)
            return [quest.DeepClone()];
        var window = quest["time"]!;
        var now = time.GetUtcNow();
        var today = new DateTimeOffset(now.UtcDateTime.Date, TimeSpan.Zero);
        var timeOfDay = TimeSpan.Parse($"{window["startTime"]}", CultureInfo.InvariantCulture);
        var start = today.AddDays(-(((int)today.DayOfWeek - window["startedDays"]!.GetValue<int>() + 7) % 7)) + timeOfDay;
        if (start > now)
            start = start.AddDays(-7);
        List<DateTimeOffset> starts = [.. Enumerable.Range(-1, WeeksAhead + 2).Select(week => start.AddDays(7 * week))];
        if (DayOf(joined, quest) + timeOfDay is { } earlier && earlier < starts[0])
            starts.Insert(0, earlier);
        return starts.ConvertAll(each => RunFrom(quest, each));
    }

    private static JsonObject RunFrom(JsonObject quest, DateTimeOffset start)
    {
        var run = quest.DeepClone().AsObject();
        run.Remove(Mark);
        run["id"] = PrefixOf(quest) + start.ToString(DayForm, CultureInfo.InvariantCulture);
        run["startDate"] = start.ToUnixTimeMilliseconds();
        run["endDate"] = start.AddHours(double.Parse($"{quest["time"]!["duration"]}", CultureInfo.InvariantCulture)).ToUnixTimeMilliseconds();
        return run;
    }
}
