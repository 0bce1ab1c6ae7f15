using Oravine.Backend.Accounts;

namespace Oravine.Backend.Tests;

public sealed class LeaderboardTests : BackendTest
{
    [Fact]
    public async Task Real_and_made_up_players_are_ranked_by_levels_and_rounds_with_the_own_row_however_low()
    {
        var (ann, bob) = (await LogIn(), await LogIn("bob"));
        var (world, country) = await Boards(ann);
        Assert.Equal((HashOf(ann), HashOf(ann), 0), (world[^1].Id, country[^1].Id, ScoreOf(ann, world)));

        // The game takes a player's place from the number of rows.
        Assert.True(world.Count > 201 && country.Count > 51);
        Assert.Equal(world.OrderByDescending(row => row.Score), world);
        Assert.Equal(world.Count, world.Select(row => row.Name).Distinct().Count());
        Assert.DoesNotContain(world, row => row.Id == HashOf(bob));

        using var socket = await Connect();
        for (var level = 0; level < 8; level++)
            await socket.Win(level, $"w{level}");
        (world, _) = await Boards(ann);
        Assert.Equal((8, 200), (ScoreOf(ann, world), world.Count));

        var first = world[0];
        Pass(10);
        Assert.True(ScoreOf(first.Id, (await Boards(bob)).World) > first.Score + 20);
    }

    [Fact]
    public async Task The_league_plays_all_but_the_teaching_boards_in_another_order_on_each_lap()
    {
        var ann = await LogIn();
        using var socket = await Connect();
        await socket.Send("levelProgression", "getProgression", """{"progressionsLevel":[{"progressionType":"regular","levelIndex":5}]}""");
        Assert.Empty((await socket.Heard("levelProgression"))[^1]["qiroMasterLevels"]!.AsArray());

        await socket.Send(
            "levelProgression", "getProgression",
            """{"progressionsLevel":[{"progressionType":"regular","levelIndex":120},{"progressionType":"qiromaster","levelIndex":7}]}""");
        var rounds = (await socket.Heard("levelProgression"))[^1]["qiroMasterLevels"]!.AsArray();
        Assert.Equal((6, true), ((int)rounds[0]!["levelIndex"]!, rounds.Count > 50));
        var boards = rounds.Select(round => (string?)round!["uniqTileBoardModels"]![0]!["levelId"]).ToList();
        Assert.Equal(boards.Count, boards.Distinct().Count());
        Assert.DoesNotContain("Level_10", boards);
    }

    [Fact]
    public async Task The_league_follows_the_last_released_level_on_released_boards()
    {
        var levels = Enumerable.Range(1, 200).Select(number => $$"""{"boards":[{"levelId":"Level_{{number}}"}]}""");
        WriteContent("levels.json", $$"""{"teachingLevels":10,"levels":[{{string.Join(',', levels)}}]}""");
        WriteContent("game-config/packs.json", """
            {"contentPacks":[{"name":"A","fromLevel":0,"stickerUrl":""},{"name":"B","fromLevel":100,"stickerUrl":"","releaseTime":1900000000000},{"name":"C","fromLevel":200,"stickerUrl":"","releaseTime":1950000000000}]}
            """);
        using var socket = await Connect();
        Assert.InRange((await Rounds(100)).Max(), 80, 100);
        Now = DateTimeOffset.FromUnixTimeMilliseconds(1900000000000);
        Assert.Empty(await Rounds(100));
        Assert.InRange((await Rounds(200)).Max(), 150, 200);

        async Task<List<int>> Rounds(int level)
        {
            await socket.Send("levelProgression", "getProgression", $$"""{"progressionsLevel":[{"progressionType":"regular","levelIndex":{{level}}}]}""");
            return [.. (await socket.Heard("levelProgression"))[^1]["qiroMasterLevels"]!.AsArray().Select(round => int.Parse(((string)round!["uniqTileBoardModels"]![0]!["levelId"]!)["Level_".Length..]))];
        }
    }

    private static string HashOf(Player player) => AccountStore.HashOf(player.Id);

    private static int ScoreOf(Player player, List<Row> board) => ScoreOf(HashOf(player), board);

    private static int ScoreOf(string hash, List<Row> board) => board.Single(row => row.Id == hash).Score;

    private static async Task<(List<Row> World, List<Row> Country)> Boards(Player player)
    {
        var boards = (await player.Get($"api/v1/leaderboard/US")).Body;
        return (Read("global"), Read("country"));

        List<Row> Read(string name) => [.. boards[name]!["users"]!.AsArray().Select(row => new Row((string)row!["userId"]!, (string?)row["nickname"], (int)row["totalScore"]!))];
    }

    private sealed record Row(string Id, string? Name, int Score);
}
