namespace Oravine.Backend.Tests;

public sealed class ExpeditionTests : BackendTest
{
    private const string Id = "walk-20270201";

    private const string Chapters = """
        {
          "c1": {
            "looks": "meadow", "theme": "themes/a.bundle", "stages": [[{ "type": "basic" }], []],
            "tasks": [{ "item": "bush", "count": 1, "text": "T", "rewards": [{ "type": "basic" }] }],
            "interactions": {
              "c1_s1_r1_i1_d1": { "type": "obstacle", "item": "bush", "points": 1, "next": ["c1_s1_r1_i1_d2"] },
              "c1_s1_r1_i1_d2": { "type": "obstacle", "item": "bush", "cost": { "expedition_a": 3 }, "next": ["c1_s1_r1_i2_d1"] },
              "c1_s1_r1_i2_d1": { "type": "completion_gate", "item": "gate", "next": ["c1_s2_r1_i1_d1"] },
              "c1_s2_r1_i1_d1": { "type": "treasure", "item": "chest", "points": 1, "rewards": [{ "type": "dynamic", "name": "expedition_a", "amount": 2 }], "next": ["c1_s2_r1_i2_d1"] },
              "c1_s2_r1_i2_d1": { "type": "completion_gate", "item": "gate", "next": ["c1_s2_r1_i3_d1"] },
              "c1_s2_r1_i3_d1": { "type": "teleport_gate", "item": "door", "next": ["c2_s1_r1_i1_d1"] }
            }
          },
          "c2": {
            "looks": "cave", "theme": "themes/b.bundle", "stages": [[]],
            "interactions": {
              "c2_s1_r1_i1_d1": { "type": "obstacle", "item": "rock", "points": 1, "next": ["c2_s1_r1_i2_d1"] },
              "c2_s1_r1_i2_d1": { "type": "completion_gate", "item": "gate" }
            }
          }
        }
        """;

    [Fact]
    public async Task An_expedition_lists_its_chapters_and_hands_each_out_whole()
    {
        var socket = await StartEvent();
        var config = (await socket.Ask("events", "getAllEvents"))!["events"]!.AsArray().Single()!["data"]!["config"]!;
        Assert.Equal(
            [$"c1 2 meadow c2 {Id}-c1", "c2 1 cave  "],
            config["chapters"]!.AsArray().Select(chapter =>
                $"{chapter!["id"]} {chapter["stagesAmount"]} {chapter["uiOptions"]!["chapterAssetKey"]} {chapter["nextChapters"]!.AsArray().SingleOrDefault()} {chapter["achievementId"]}"));

        await socket.Send("minigame", "getChapter", $$"""{"eventId":"{{Id}}","chapterId":"C1","eventType":"expedition","ttl":1}""");
        var chapter = (await socket.Heard("minigame")).Single()["currentChapterInfo"]!;
        Assert.Equal(("c1_s2", "themes/b.bundle"), ((string)chapter["stages"]![1]!["id"]!, (string)chapter["nextChapterTheme"]!["clientAssets"]![0]!["url"]!));
        AssertJson(
            """
            {"id":"c1_s1_r1_i1_d2","type":"obstacle","points":0,"stageId":"c1_s1","clusterId":"c1_s1","uiOptions":{"assetBundleKey":"library","assetItem":"bush"},
             "cost":[{"name":"expedition_a","amount":3}],"nextInteractions":[{"id":"c1_s1_r1_i2_d1","chapterId":"c1"}],"rewards":null,"clientOptions":null}
            """,
            chapter["interactions"]![1]);
    }

    [Fact]
    public async Task A_task_follows_what_the_game_says_is_done_whatever_else_it_says()
    {
        var socket = await StartEvent();
        await socket.Ask("events", "getAllEvents");
        await socket.Send("promotions", "achievementById", $$"""{"achievementId":"{{Id}}-c1"}""");
        await Put("""{"expedition":5}""");
        await Put(State("c1_s1_r1_i1_d1"));
        await Put(State("c1_s1_r1_i1_d1", "c1_s1_r1_i1_d2"));
        await Put(State("c1_s1_r1_i1_d1", "c1_s1_r1_i1_d2", "c1_s1_r1_i2_d1"));

        var told = (await socket.Heard("liveopsUpdates")).Select(message => message["promotions"]![0]!).ToList();
        Assert.Equal([0, 1], told.Select(promotion => (int)promotion["config"]!["offers"]![0]!["mission"]!["progress"]!));
        Assert.Equal($"{Id}-c1", (string)told[0]["id"]!);

        Task Put(string state) => socket.Ask("requestsAggregator", "putStates", $$$"""{"states":{"expedition":{{{state}}}}}""");

        static string State(params string[] done) => $"{{\"expedition\":{{\"{Id}\":{{\"currentInteractionId\":\"{done[^1]}\","
            + $"\"chapterStates\":{{\"c1\":{{\"completedInteractions\":[\"{string.Join("\",\"", done)}\"]}}}}}}}}}}";
    }

    [Theory]
    [InlineData("\"next\": [\"c1_s1_r1_i1_d2\"]", "\"next\": [\"c1_s1_r1_i9_d1\"]", "interactions.c1_s1_r1_i1_d1.next\" leads to c1_s1_r1_i9_d1, which doesn't exist")]
    [InlineData("\"next\": [\"c1_s1_r1_i2_d1\"]", "\"next\": [\"c1_s2_r1_i1_d1\"]", "c1_s1_r1_i2_d1\" can't be reached")]
    [InlineData("\"next\": [\"c1_s2_r1_i1_d1\"]", "\"next\": [\"c2_s1_r1_i1_d1\"]", "but only a teleport_gate leaves its chapter")]
    [InlineData("\"c1_s1_r1_i2_d1\": { \"type\": \"completion_gate\"", "\"c1_s1_r1_i2_d1\": { \"type\": \"obstacle\"", "must hold one completion_gate for c1_s1")]
    [InlineData("\"points\": 1, \"next\": [\"c1_s1_r1_i1_d2\"]", "\"next\": [\"c1_s1_r1_i1_d2\"]", "must hold points in c1_s1")]
    [InlineData("\"type\": \"dynamic\"", "\"type\": \"chest\"", "rewards[0].type")]
    public async Task A_chapter_that_would_lock_the_player_in_is_refused_with_its_file(string sound, string broken, string fault)
    {
        var message = (await Assert.ThrowsAnyAsync<Exception>(() => StartEvent(Chapters.Replace(sound, broken)))).Message;
        Assert.Contains("expedition/c1.json", message);
        Assert.Contains(fault, message);
    }

    private async Task<PlayerSocket> StartEvent(string chapters = Chapters)
    {
        WriteContent("expedition/c1.json", chapters);
        WriteContent("calendar/test.json", """
            { "events": { "walk": { "type": "expedition", "lane": "world", "runs": [{ "day": 1, "days": 3 }], "data": { "config": {
              "settings": { "currencyName": "expedition_a", "keyName": "expedition_k" }, "currencyPerLevel": [], "grandPrize": [1] } } } } }
            """);
        await Start();
        return await Connect();
    }
}
