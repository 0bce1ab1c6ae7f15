namespace Oravine.Backend.Tests;

public sealed class MiniGameTests : BackendTest
{
    private const string Data = """
        "data": {
          "eventSubType": "gem_hunt", "parent": "dig", "subEventIndex": 2,
          "theme": { "id": "t", "clientAssets": [{ "name": "popup", "url": "a" }, { "name": "icon", "url": "a" }] },
          "config": { "generalSettings": { "stages": [{ "index": 0, "goal": 1, "rewards": [{ "type": "basic" }] }] }, "miniGameConfig": {} }
        }
        """;

    [Fact]
    public async Task A_round_follows_the_one_before_it_and_belongs_to_the_same_parent()
    {
        Enter(Data);
        var socket = await Connect();
        var first = await Listed(socket);
        Assert.Equal("dig-1-20270201_1", (string?)first!["eventId"]);
        await socket.Send("liveops-service", "activate", """{"eventId":"dig-1-20270201_1"}""");
        Assert.NotNull(Assert.Single(await socket.Heard("liveopsActivation"))["data"]!["config"]!["generalSettings"]);
        await socket.Send("liveops-service", "endEvent", """{"eventId":"dig-1-20270201_1","isCompleted":true}""");

        var second = (await Listed(socket))!;
        Assert.Equal(("dig-2-20270201_2", "dig-20270201"), ((string?)second["eventId"], (string?)second["data"]!["parentEventId"]));
        Assert.Equal((string?)first["data"]!["parentEventId"], (string?)second["data"]!["parentEventId"]);
        AssertJson("""{"rewardExpirationDays":3}""", second["data"]!["settings"]);
    }

    [Theory]
    [InlineData("\"name\": \"icon\"", "\"name\": \"badge\"", "clientAssets")]
    [InlineData("\"index\": 0", "\"index\": 1", "stages[0].index")]
    [InlineData("\"goal\": 1", "\"goal\": 0", "stages[0].goal")]
    [InlineData("[{ \"type\": \"basic\" }]", "[]", "stages[0].rewards")]
    [InlineData("\"miniGameConfig\": {}", "\"other\": {}", "miniGameConfig")]
    public async Task An_event_that_would_break_the_game_is_refused(string sound, string broken, string member)
    {
        Enter(Data.Replace(sound, broken));
        Assert.Contains(member, (await Assert.ThrowsAnyAsync<Exception>(Start)).Message);
    }

    private static async Task<JsonNode?> Listed(PlayerSocket socket) => (await socket.Ask("events", "getAllEvents"))!["events"]!.AsArray().SingleOrDefault();

    private void Enter(string second)
    {
        const string when = """ "type": "mini_game", "lane": "game", "keptDays": 3, "runs": [{ "day": 1, "days": 3 }] """;
        WriteContent("calendar/test.json", $$"""
            { "events": { "dig-1": { {{when}}, {{Data.Replace("\"subEventIndex\": 2", "\"subEventIndex\": 1")}} }, "dig-2": { {{when}}, {{second}} } } }
            """);
    }
}
