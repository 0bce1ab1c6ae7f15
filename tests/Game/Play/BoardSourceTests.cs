using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Progression;
using Oravine.Game.Play.Levels.Sources;
using Oravine.Game.Play.Levels.Timed;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Checks;

namespace Oravine.Game.Tests.Play;

/// <summary>How a board comes from the backend or the game's own files to the table, and what a bad one costs.</summary>
public sealed class BoardSourceTests : IDisposable
{
    private readonly TestGame _game = new() { Level = 3 };

    private static string CacheFile =>
        Directory.GetFiles(Path.Combine(Folders.Current.Persistent, "Levels")).Single(file => LevelIdParser.Parse(Path.GetFileName(file)) == 3);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_board_is_fetched_once_and_again_only_when_its_file_is_damaged()
    {
        _game.Start().Restart();
        Assert.Equal((1, LevelBuildInSource.Read(3)), (Fetches(3), File.ReadAllText(CacheFile)));

        File.WriteAllText(CacheFile, "{");
        _game.ExpectError("InvalidDataException");
        _game.Restart();

        Assert.Equal((2, LevelBuildInSource.Read(3)), (Fetches(3), File.ReadAllText(CacheFile)));
        Play();
    }

    [Fact]
    public void Fetched_levels_play_on_without_the_backend()
    {
        _game.FetchesAhead = true;
        _game.Start().Run(15);
        _game.Close();
        _game.Backend.Stop();
        _game.Start();
        _game.RunUntil(() => _game.Get<IOfflineService>().IsOffline);

        // Beyond the boards that a start loads.
        PlayerData.Progress = 13;
        _game.Finish(_game.Get<ILevelService>().DownloadLevelsForFutureAttemptsAsync(0, 0));

        Assert.True(_game.Get<ILevelService>().AreBoardsValidForNextAttempt(GameState.NORMALSEQUENCE, _game.Get<IQiroMasterProgressService>()).Valid);
        Assert.Equal(1, Fetches(14));
    }

    [Fact]
    public void Without_fetching_the_built_in_board_wins_over_an_old_copy()
    {
        _game.Toggles["ota_levels_on"] = false;
        _game.Start();
        File.WriteAllText(CacheFile, LevelBuildInSource.Read(40));
        _game.Restart();

        Play();
        Assert.Equal((0, LevelBuildInSource.Read(3)), (Fetches(3), File.ReadAllText(CacheFile)));
    }

    [Fact]
    public void The_list_says_which_board_is_played_and_for_how_long()
    {
        ListThirdLevel("""{ "levelId": "Level_40", "duration": 75 }""");
        _game.Start();

        Play();

        Assert.Equal(BoardDocument.Parse(LevelBuildInSource.Read(40)).Entities.Count, _game.Get<IVedevIvuveController>().CurrentLevelLayout!.Entities.Count);
        Assert.Equal(75, (int)_game.Get<ITimeBaseLevelDataController>().GetRemainingTime());
    }

    [Theory]
    [InlineData("format_version", 14, "new_level_format", 1)]
    [InlineData("shootersQueueColumns", 0, "serialization_invalid", 2)]
    public void A_board_that_cannot_be_played_asks_for_an_update_and_costs_nothing(string member, int value, string cause, int mostFetches)
    {
        var board = JsonNode.Parse(LevelBuildInSource.Read(3))!;
        board[member] = value;
        ListThirdLevel("""{ "levelId": "Level_3", "assetPath": "https://boards.example/Level_3_bad.json" }""");
        _game.Internet.Answer("https://boards.example/Level_3_bad.json", board.ToJsonString());
        _game.AllowErrors("Issue while loading level 3");
        _game.Start();

        _game.PressWhenReady("Play");
        _game.WaitForScreen("LevelUpdatePopup");
        _game.Run(5);

        Assert.Equal((false, true, 3, cause), _game.Get<ILevelService>().AreBoardsValidForNextAttempt(GameState.NORMALSEQUENCE, _game.Get<IQiroMasterProgressService>()));
        Assert.Equal((false, 5), (_game.IsInLevel, LifeSystemData.CurrentLifeCount));
        Assert.InRange(Fetches(3), 1, mostFetches);
    }

    [Fact]
    public void All_who_ask_at_once_share_one_fetch()
    {
        var levels = _game.Start().Get<LevelService>();

        var loads = Task.WhenAll(Enumerable.Range(0, 10).Select(_ => levels.GetSingleLevel(30, null)));
        _game.Finish(loads);

        Assert.Equal((1, true), (Fetches(30), levels.TryGetBoard(30, out _)));
    }

    [Theory]
    [InlineData(12, 5, 202, 2)]
    [InlineData(27, 5, 302, 17)]
    [InlineData(27, 0, 202, 2)]
    public void Fixed_lists_play_the_leagues_groups_and_then_a_loop(int round, int loopLength, int board, int number)
    {
        static UniqTileCountLevelModel[] Levels(int firstId, int count) =>
            [.. Enumerable.Range(firstId, count).Select(id => new UniqTileCountLevelModel([new(id, 3)], 0, false))];

        var progression = _game.Start().Services.Create<LegacyLevelProgressService>();
        progression.SetLevelConfigSource(new Lists(Levels(0, 50), Levels(50, 20), [Levels(100, 10), Levels(200, 15)], Levels(300, loopLength), new()));

        Assert.Equal((board, number), (progression.GetQiroMasterLevel(round).UniqTileBoardModels[0].Id, progression.GetQiroMastersLoopingLevel(round)));
        Assert.Equal(55, progression.GetLevel(75).UniqTileBoardModels[0].Id);
    }

    private int Fetches(int board) => _game.Network.Requests.Count(request => request.Address.AbsolutePath.Contains($"/Level_{board}_"));

    private void ListThirdLevel(string board) => _game.Backend.Edit("levels", list => list["levels"]![2]!["boards"] = JsonNode.Parse($"[{board}]"));

    private void Play()
    {
        _game.PressWhenReady("Play");
        _game.PressWhenReady("PlayLevel");
        _game.RunUntil(() => _game.IsInLevel);
    }

    private sealed record Lists(
        UniqTileCountLevelModel[] MainProgression,
        UniqTileCountLevelModel[] LoopingProgression,
        List<UniqTileCountLevelModel[]> QiroMasterMainProgression,
        UniqTileCountLevelModel[] QiroMasterLoopingProgression,
        MonthlyQuestModel DailyQuest) : ILevelConfigSource;
}
