namespace Oravine.Backend.Tests;

public sealed class PassTests : BackendTest
{
    private const string Id = "walk-20270201";

    private const string Path = """
        { "pointsPerWin": 4, "start": { "free": [1], "paid": [2] }, "missions": [{ "points": 3, "free": [3] }, { "points": 5, "free": [4], "paid": [5] }],
          "vault": [{ "points": 2, "coins": 30 }, { "points": 2, "coins": 40 }] }
        """;

    [Fact]
    public async Task A_pass_is_numbered_for_the_game_and_begins_at_its_first_mission()
    {
        Enter(Path);
        var data = (await Listed(await Connect()))!["data"]!;
        Assert.Equal(
            ["0 0-0 False 0", "1 0-3 False 0", "2 3-8 False 0", "3 8-10 True 30", "4 10-12 True 40"],
            data["config"]!["missions"]!.AsArray().Select(mission =>
                $"{mission!["missionIndex"]} {mission["startPoint"]}-{mission["targetPoint"]} {(bool)mission["isBonusVault"]!} {mission["vaultPoints"]}"));
        AssertJson("""{"passOfferSKU":"p","bonusVaultFirstMissionIndex":3,"vaultMaxSize":70,"rewardsExpirationDays":2}""", data["settings"]);
        Assert.Equal((1, 0, false), ((int)data["state"]!["missionIndex"]!, (int)data["state"]!["currentAmount"]!, data.AsObject().ContainsKey("path")));
        Assert.NotEqual(Id, (string)data["parentEventId"]!);
    }

    [Fact]
    public async Task Each_won_attempt_counts_once_until_the_end_and_the_rewards_wait_some_days()
    {
        Enter(Path);
        var socket = await Connect();
        await Listed(socket);
        await socket.Win(0, "before the activation");
        await socket.Send("liveops-service", "activate", $$"""{"eventId":"{{Id}}"}""");
        await socket.Win(1, "first");
        await socket.Win(1, "first");
        await socket.Win(2, "second");
        var told = (await socket.Heard("clientActionsResponses")).Select(message => message["states"]?["GPE"]).OfType<JsonNode>().ToList();
        Assert.Equal(["2 4", "3 8"], told.Select(state => Describe(state["events"]![0]!["state"])));
        Assert.True((long)told[1]["timestamp"]! > (long)told[0]["timestamp"]!);

        Pass(days: 3);
        await socket.Win(3, "too late");
        Assert.Equal("3 8", Describe((await Listed(socket))!["data"]!["state"]));
        Pass(days: 2);
        Assert.Null(await Listed(socket));
    }

    [Theory]
    [InlineData("\"pointsPerWin\": 4", "\"pointsPerWin\": 0", "pointsPerWin")]
    [InlineData("\"free\": [3]", "\"free\": []", "missions[0].free")]
    [InlineData("\"coins\": 30", "\"coins\": 0", "vault[0].coins")]
    public async Task A_path_that_would_break_the_game_is_refused(string sound, string broken, string member)
    {
        Enter(Path.Replace(sound, broken));
        Assert.Contains(member, (await Assert.ThrowsAnyAsync<Exception>(Start)).Message);
    }

    private static string Describe(JsonNode? state) => $"{state!["missionIndex"]} {state["currentAmount"]}";

    private static async Task<JsonNode?> Listed(PlayerSocket socket) => (await socket.Ask("events", "getAllEvents"))!["events"]!.AsArray().SingleOrDefault();

    private void Enter(string path) => WriteContent("calendar/test.json", $$"""
        { "events": { "walk": { "type": "pass", "keptDays": 2, "runs": [{ "day": 1, "days": 3 }], "data": { "settings": { "passOfferSKU": "p" }, "path": {{path}} } } } }
        """);
}
