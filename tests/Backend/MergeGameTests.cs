namespace Oravine.Backend.Tests;

public sealed class MergeGameTests : BackendTest
{
    private const string Game = """
        {
          "mill": {
            "looks": "looks.bundle",
            "chains": { "corn": ["corn-1", "corn-2", "corn-3"] }, "items": { "oil": { "collectable": true }, "sickle": { "mergesWith": "corn-1", "into": "corn-3" } },
            "board": ["#~corn-2 .", "~oil corn-1"], "areas": [{ "order": "corn-2", "rows": [0], "scroll": 1 }],
            "orders": { "corn-2": [{ "type": "basic", "subType": 4, "amount": 5 }], "corn-3": [] },
            "boosts": { "1": "corn-1", "2": "corn-3" }, "tiers": [{ "items": { "corn-1": 2 }, "bonuses": { "oil": 9 } }], "feed": "oil", "charge": { "corn-1": 3 }
          }
        }
        """;

    [Fact]
    public async Task A_round_is_listed_with_its_whole_game_and_the_next_one_after_it()
    {
        Enter(Game);
        var socket = await Connect();
        var first = await Listed(socket);
        Assert.Equal("mill-20270201_1", (string?)first!["eventId"]);
        Assert.Equal(["popup", "icon", "corn-1", "corn-2", "corn-3", "oil", "sickle"], first["data"]!["theme"]!["clientAssets"]!.AsArray().Select(asset => (string)asset!["name"]!));

        var game = first["data"]!["config"]!["miniGameConfig"]!;
        AssertJson("""[[{"type":3,"itemId":"corn-2","areaIndex":1},{"type":0,"areaIndex":1}],[{"type":1,"itemId":"oil"},{"type":0,"itemId":"corn-1"}]]""", game["board"]);
        AssertJson("""[{"itemId":"corn-2","boardScrollRows":1}]""", game["areaTriggers"]);
        AssertJson("""{"orderId":"corn-3","items":["corn-3"],"blockedBy":["corn-2"],"rewards":[]}""", game["orders"]!["orders"]![1]);
        AssertJson("""[{"multiplier":1,"itemId":"corn-1","unlockLevel":0},{"multiplier":2,"itemId":"corn-3","unlockLevel":2}]""", game["powerBoost"]!["multipliers"]);

        await socket.Send("liveops-service", "activate", """{"eventId":"mill-20270201_1"}""");
        Assert.NotNull(Assert.Single(await socket.Heard("liveopsActivation"))["data"]!["config"]!["miniGameConfig"]!["items"]);
        await socket.Send("liveops-service", "endEvent", """{"eventId":"mill-20270201_1","isCompleted":true}""");
        Assert.Equal("mill-again-20270201_2", (string?)(await Listed(socket))!["eventId"]);
    }

    [Theory]
    [InlineData("\"~oil corn-1\"", "\"~oil\"", "mill.board")]
    [InlineData("\"~oil corn-1\"", "\"~oil corn-9\"", "mill.board[1]")]
    [InlineData("\"~oil corn-1\"", "\"~oil ?corn-1\"", "mill.board[1]")]
    [InlineData("\"order\": \"corn-2\"", "\"order\": \"corn-1\"", "mill.areas[0].order")]
    [InlineData("\"2\": \"corn-3\"", "\"2\": \"oil\"", "mill.boosts.2")]
    [InlineData("\"feed\": \"oil\"", "\"feed\": \"soil\"", "mill.feed")]
    [InlineData("\"mill\"", "\"mall\"", "data.game")]
    public async Task A_game_that_could_not_be_played_is_refused(string sound, string broken, string member)
    {
        Enter(Game.Replace(sound, broken));
        Assert.Contains(member, (await Assert.ThrowsAnyAsync<Exception>(Start)).Message);
    }

    [Theory]
    [InlineData(2)]
    [InlineData(6)]
    public async Task A_bingo_card_for_which_there_is_no_board_is_refused(int size)
    {
        string Rows(int count, string cell) => string.Join(", ", Enumerable.Repeat($"\"{string.Join(' ', Enumerable.Repeat(cell, count))}\"", count));
        Enter($$"""{ "mill": { "looks": "looks.bundle", "chains": { "corn": ["corn-1"] }, "board": [{{Rows(5, ".")}}], "cards": [{ "rows": [{{Rows(size, "corn-1")}}] }] } }""");
        Assert.Contains("mill.cards[0].rows", (await Assert.ThrowsAnyAsync<Exception>(Start)).Message);
    }

    private static async Task<JsonNode?> Listed(PlayerSocket socket) => (await socket.Ask("events", "getAllEvents"))!["events"]!.AsArray().SingleOrDefault();

    private void Enter(string game)
    {
        string Entry(int round) => $$"""
            {
              "type": "merge_game", "lane": "merge", "keptDays": 3, "runs": [{ "day": 1, "days": 3 }],
              "data": {
                "eventSubType": "board_reveal", "game": "mill", "parent": "mill", "subEventIndex": {{round}},
                "theme": { "id": "t", "clientAssets": [{ "name": "popup", "url": "a" }, { "name": "icon", "url": "a" }] },
                "config": { "generalSettings": { "stages": [{ "index": 0, "goal": 1 }] } }
              }
            }
            """;
        WriteContent("merge-games/test.json", game);
        WriteContent("calendar/test.json", $$"""{ "events": { "mill": {{Entry(1)}}, "mill-again": {{Entry(2)}} } }""");
    }
}
