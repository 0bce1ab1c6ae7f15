using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Boosters.PreLevel;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.ContentBlocks;
using Oravine.Game.Play.Levels.Requests;

namespace Oravine.Game.Tests.Play;

/// <summary>The backend's list of the coming levels, and the check before each of them.</summary>
public sealed class LevelListTests : IDisposable
{
    private const long Later = long.MaxValue - 1;

    private readonly TestGame _game = new TestGame { Level = 3, Toggles = { ["online_mode"] = true, ["ws_connection_lost_on"] = true, ["ota_levels_on"] = false } }.Start();

    private List<int> Boards => _game.Get<ILevelService>().GetBoardIdsForCurrentAttempt(GameState.NORMALSEQUENCE, _game.Get<IQiroMasterProgressService>());

    private List<string> Requests => [.. _game.Network.Sent.Where(message => message.Contains("getProgression"))];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_game_asks_after_the_login_and_on_coming_back_online()
    {
        Assert.Contains("""[{"progressionType":"regular","levelIndex":2},{"progressionType":"qiromaster","levelIndex":0}]""", Assert.Single(Requests));
        Assert.Contains("\"sessionStart\":true", Requests[0]);
        Assert.Equal([3], Boards);

        _game.LoseConnection();
        _game.RunUntil(() => _game.Get<IOfflineService>().IsOffline);
        _game.RegainConnection();
        _game.RunUntil(() => Requests.Count == 2, limit: 90);

        Assert.Contains("\"sessionStart\":false", Requests[1]);
    }

    [Fact]
    public void An_older_list_never_replaces_a_newer_one_and_none_the_level_that_is_about_to_start()
    {
        PushLevel("Level_7", Later);
        PushLevel("Level_8", Later - 1);
        Assert.Equal([7], Boards);

        Assert.True(_game.Get<EnsureLevelExistsHandler>().EnsureLevelExist(GameState.NORMALSEQUENCE, null));
        PushLevel("Level_9", Later);
        Assert.Equal([7], Boards);

        Assert.True(_game.Get<EnsureLevelExistsHandler>().EnsureLevelExist(GameState.NORMALSEQUENCE, null));
        Assert.Equal([9], Boards);
    }

    [Fact]
    public void A_level_that_is_not_listed_gives_the_pop_up_and_then_a_restart_that_fetches_it()
    {
        PushLevel("Level_7", Later, index: 40);
        var before = _game.Services;

        _game.PressWhenReady("Play");
        _game.WaitForScreen("GeneralErrorPopUp");
        Assert.False(_game.IsInLevel);
        _game.PressWhenReady("OK");
        _game.RunUntil(() => _game.IsRunning && _game.Services != before && UIContainer.Instance?.ScreenManager.Peek() != null);

        Assert.Equal([3], Boards);
    }

    [Fact]
    public void What_a_press_on_play_opens_is_asked_for_though_the_board_had_to_be_fetched_first()
    {
        var (queue, shown) = (_game.Get<IActionSequencerService>(), 0);
        PushLevel("Level_60", Later);
        SignalBus.Get<PreBoosterPopUpOpenedSignal>().Subscribe(_ => queue.AddAction(SequenceKind.Lobby, new RunCallbackGameAction(priority: 950, () => shown++)));
        _game.PressWhenReady("Play");
        _game.WaitForScreen(PreBoosterPopUp.Name);
        Assert.Equal(1, shown);
    }

    [Fact]
    public void A_missing_board_gives_the_pop_up_with_retry_and_costs_no_life()
    {
        PushLevel("Level_9999", Later);
        _game.ExpectError("no board with the number 9999");
        _game.ExpectError("Level JSON for level 9999");
        _game.ExpectError("Attempt levels download failed");

        _game.PressWhenReady("Play");
        _game.RunUntil(() => _game.CanPress("TRY_AGAIN"));

        Assert.Equal((false, 5), (_game.IsInLevel, LifeSystemData.CurrentLifeCount));
    }

    [Theory]
    [InlineData(-20, 20, 30)]
    [InlineData(10, -10, 60)]
    public void The_look_ahead_is_shared_between_the_last_levels_and_the_league(int beyondTheLast, int regular, int league)
    {
        var progress = _game.Get<IContentPacksDataController>().MaxContentPackLevel + beyondTheLast;

        Assert.Equal((regular, league), _game.Get<ILevelStateService>().CalculateOfflineLevelDistribution(progress));
    }

    private void PushLevel(string board, long timestamp, int index = 2)
    {
        var level = new { levelIndex = index, uniqTileBoardModels = new[] { new { levelId = board } } };
        var office = _game.Backend.Server.Office;
        office.Push(office.Players[0], "levelProgression", Json.Write(new { eventTimestamp = timestamp, progressionLevels = new[] { level } }));
        _game.Run(0.5);
        _game.Settle();
    }
}
