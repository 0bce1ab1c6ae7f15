using System.Globalization;
using System.Text.Json.Nodes;

namespace Oravine.Backend.Configuration;

/// <summary>
/// An event of the golden tile quest that is marked as "weekly" begins anew each week, at the weekday and time that it names.
/// The game gets the runs of this week, the next one and the one before, each with an id and dates of its own: a player who plays
/// on over the change of week goes on in the right one, and one who comes back is paid what still waited in the last.
/// </summary>
internal sealed class WeeklyQuests(TimeProvider time)
{
    private const string Mark = "weekly";

    public JsonObject Expand(JsonObject document)
    {
        var answer = document.DeepClone().AsObject();
        var quests = answer["improvedGae"]!.AsArray();
        answer["improvedGae"] = new JsonArray([.. quests.SelectMany(quest => RunsOf(quest!.AsObject()))]);
        return answer;
    }

    private IEnumerable<JsonNode> RunsOf(JsonObject quest)
    {
        if (quest[Mark]?.GetValue<bool>() != true)
            return [quest.DeepClone()];
        var window = quest["time"]!;
        var now = time.GetUtcNow();
        var today = new DateTimeOffset(now.UtcDateTime.Date, TimeSpan.Zero);
        var start = today.AddDays(-(((int)today.DayOfWeek - window["startedDays"]!.GetValue<int>() + 7) % 7))
            + TimeSpan.Parse($"{window["startTime"]}", CultureInfo.InvariantCulture);
        if (start > now)
            start = start.AddDays(-7);
        return [RunFrom(quest, start.AddDays(-7)), RunFrom(quest, start), RunFrom(quest, start.AddDays(7))];
    }

    private static JsonObject RunFrom(JsonObject quest, DateTimeOffset start)
    {
        var run = quest.DeepClone().AsObject();
        run.Remove(Mark);
        run["id"] = string.Create(CultureInfo.InvariantCulture, $"{quest["id"]}-{start:yyyyMMdd}");
        run["startDate"] = start.ToUnixTimeMilliseconds();
        run["endDate"] = start.AddHours(double.Parse($"{quest["time"]!["duration"]}", CultureInfo.InvariantCulture)).ToUnixTimeMilliseconds();
        return run;
    }
}
