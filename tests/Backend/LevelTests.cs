using Oravine.Backend.Levels;

namespace Oravine.Backend.Tests;

public sealed class LevelTests : BackendTest
{
    private const string Topic = "levelProgression";

    public LevelTests()
    {
        Options = Options with { ExtraServices = CountingFeature.Services };
        var levels = Enumerable.Range(1, 60).Select(number => $$"""{"boards":[{"levelId":"Level_{{number}}"}]}""");
        WriteContent("levels.json", $$"""{"teachingLevels":10,"levels":[{{string.Join(',', levels)}}]}""");
    }

    [Theory]
    [InlineData(0, 1, 2)]
    [InlineData(59, 60, 11)]
    [InlineData(500, 51, 52)]
    public async Task A_player_gets_the_own_level_and_the_next_fifty(int level, int board, int nextBoard)
    {
        var boards = BoardsOf(await AskForLevels(await Connect(), level));

        Assert.Equal(($"Level_{board}", $"Level_{nextBoard}"), (boards[level], boards[level + 1]));
        Assert.All(Enumerable.Range(level, 51), index => Assert.Contains(index, boards.Keys));
    }

    [Fact]
    public async Task What_designers_enter_for_a_level_comes_at_each_of_its_indexes()
    {
        WriteContent("levels.json", """
            {"teachingLevels":1,"dlbSettings":{"applyFromHoleSize":2},"levels":[
                {"boards":[{"levelId":"Level_1"}]},
                {"boards":[{"levelId":"Level_2","duration":90},{"levelId":"Level_3","isExpertLevel":true}],
                 "goalsConfig":{"endTimeIndication":5},"balancing":[{"attempt":3,"splits":[{"treatmentIndex":1}]}]}]}
            """);

        var message = await AskForLevels(await Connect(), 8);

        AssertJson("""
            {"levelIndex":7,"configurationName":"local","goalsConfig":{"endTimeIndication":5},
             "uniqTileBoardModels":[{"levelId":"Level_2","duration":90},{"levelId":"Level_3","isExpertLevel":true}]}
            """, message["progressionLevels"]![0]);
        AssertJson("""{"levelIndex":8,"attempt":3,"splits":[{"treatmentIndex":1}]}""", message["dlb"]!["config"]![1]);
        AssertJson("""{"applyFromHoleSize":2}""", message["dlbSettings"]);
    }

    [Fact]
    public async Task Each_win_is_heard_once_and_renews_the_list()
    {
        var socket = await Connect();
        await socket.Send("client-actions", "clientAction", PlayerSocket.Attempt("openAttempt", 7, "a"));
        Assert.Equal(new Progress(Level: 7, OpenAttempt: "a"), StoredProgress());

        await socket.Win(7, "a");
        Assert.Equal(58, BoardsOf(Assert.Single(await socket.Heard(Topic))).Keys.Max());
        await (await Connect()).Win(7, "a");
        await socket.Win(8, "b", "dailypuzzle");
        await socket.Win(2, "c", "qiromaster");
        await socket.Send("client-actions", "clientAction", PlayerSocket.Attempt("openAttempt", 8, "d"));
        await socket.Send("client-actions", "clientAction", PlayerSocket.Attempt("repairAttempt", 8, ""));

        Assert.Equal(3, (await socket.Heard("counted")).Count);
        Assert.Equal(new Progress(Level: 8, LeagueRound: 3, Wins: 3), StoredProgress());
    }

    [Fact]
    public async Task A_failing_feature_does_not_cost_the_win()
    {
        var socket = await Connect();

        await socket.Win(0, "boom");

        Assert.Contains("CountingFeature", Assert.Single(TakeErrors()));
        Assert.Empty(await socket.Heard("counted"));
        Assert.Single(await socket.Heard(Topic));
        Assert.Equal(new Progress(Level: 1, Wins: 1), StoredProgress());
    }

    [Fact]
    public async Task The_timestamp_does_not_fall_when_the_backend_restarts_at_an_earlier_date()
    {
        var before = await AskForLevels(await Connect(), 0);
        Now -= TimeSpan.FromDays(30);
        await Start();

        Assert.True((long)(await AskForLevels(await Connect(), 0))["eventTimestamp"]! >= (long)before["eventTimestamp"]!);
    }

    [Fact]
    public async Task The_shipped_content_is_sound_and_lists_every_shipped_board_in_order()
    {
        Options = Options with { ContentFolder = ShippedContent };
        await Start();
        var shipped = Directory.GetFiles(Path.Combine(ShippedContent, "..", "boards"), "*.json")
            .Select(file => NumberIn(Path.GetFileName(file))).Order().ToList();

        var listed = Server.Get<LevelListDocument>().Value.Levels
            .Select(level => level.Config["uniqTileBoardModels"]!.AsArray()
                .Select(board => (Number: NumberIn((string)board!["levelId"]!), Board: board)).ToList())
            .ToList();

        Assert.Equal(shipped, listed.SelectMany(boards => boards).Select(board => board.Number).Distinct().Order());
        var plain = listed.Select(boards => boards.First(board => (bool?)board.Board["isExpertLevel"] != true).Number).ToList();
        Assert.Equal(plain.Order(), plain);
    }

    private static int NumberIn(string text) => int.Parse(string.Concat(text.SkipWhile(letter => !char.IsAsciiDigit(letter)).TakeWhile(char.IsAsciiDigit)));

    private static Dictionary<int, string> BoardsOf(JsonNode message) =>
        message["progressionLevels"]!.AsArray()
            .ToDictionary(level => (int)level!["levelIndex"]!, level => (string)level!["uniqTileBoardModels"]![0]!["levelId"]!);

    private static async Task<JsonNode> AskForLevels(PlayerSocket socket, int level)
    {
        await socket.Send(Topic, "getProgression", $$"""
            {"progressionsLevel":[{"progressionType":"regular","levelIndex":{{level}}},{"progressionType":"qiromaster","levelIndex":0}],"sessionStart":true}
            """);
        return Assert.Single(await socket.Heard(Topic));
    }

    private Progress StoredProgress() => Server.Office.With((ProgressStore progress) => progress.Of(Server.Office.Players[0]));
}
