namespace Oravine.Backend.Tests;

public sealed class DailyPuzzleTests : BackendTest
{
    private const string LastMonth = "odd-20270101";
    private const string ThisMonth = "even-20270201";

    [Fact]
    public async Task Each_day_of_the_two_open_months_counts_once_and_none_before_it_has_come()
    {
        WriteContent("calendar/test.json", """
            { "events": { "odd": { "type": "daily_puzzle", "keptDays": 0, "repeat": "odd months" }, "even": { "type": "daily_puzzle", "keptDays": 0, "repeat": "even months" } } }
            """);
        WriteContent("../daily-boards/5001-leaf.json", "{}");
        var socket = await Connect();
        await socket.Ask("events", "getAllEvents");
        foreach (var id in (string[])[LastMonth, ThisMonth])
            await socket.Send("liveops-service", "activate", $$"""{"eventId":"{{id}}"}""");
        (string Month, string Day)[] wins =
            [(LastMonth, "31"), (LastMonth, "4"), (LastMonth, "31"), (LastMonth, "32"), (ThisMonth, "1"), (ThisMonth, "2"), (ThisMonth, "0"), ("odd-20270301", "1"), (ThisMonth, "{}")];
        foreach (var (index, (month, day)) in wins.Index())
        {
            await socket.Send("client-actions", "clientAction", $$"""
                {"action":"winAttempt","payload":{"levelIndex":0,"progression":"dailypuzzle","attemptId":"{{index}}","features":{"dailyPuzzleV2":{"id":"{{month}}","completedDay":{{day}}} } } }
                """);
        }

        var told = (await socket.Heard("clientActionsResponses")).Select(message => message["states"]?["GPE"]).OfType<JsonNode>().Last();
        Assert.Equal(
            [$"{LastMonth} [31,4] of 31", $"{ThisMonth} [1] of 28"],
            told["events"]!.AsArray().Select(month => $"{month!["state"]!["eventId"]} {month["state"]!["dynamicDataPerEvent"]!.ToJsonString()} of {month["config"]!["levels"]!.AsArray().Count}")
                .Order().Reverse());
    }
}
