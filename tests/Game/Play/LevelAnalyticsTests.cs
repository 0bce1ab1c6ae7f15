/*
 * Checks what is reported about a level, from the play button to a win, a loss or a killed
 * program. Each test starts a game, brings about one outcome by helpers or by raising a signal,
 * calls SendReports and then reads the recorded events or metrics by name. The reports have to be
 * sent before they are read.
 */
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Play.Boosters.PreLevel;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels.Timed;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Tests.Play;

public sealed class LevelAnalyticsTests
{
    [Fact]
    public void The_events_of_a_level_tell_its_difficulty_and_what_is_left_of_its_board()
    {
        using var game = new TestGame { Level = 55 }.Start();
        game.WinLevel();
        game.SendReports();

        var events = game.Events("level_event");
        Assert.Equal(["superhard", "superhard"], events.Select(step => (string?)step["level_tag"]));
        Assert.NotNull(events[0]["creative"]);
        Assert.Null(events[0]["rioc_rate"]);
        Assert.Equal((0f, 0), ((float)events[1]["rioc_rate"]!, (int)events[1]["is_fallback"]!));
    }

    [Fact]
    public void A_loss_that_the_pop_up_asked_about_is_told_in_its_words()
    {
        // This toggle is on in both tests that expect a reason for the loss.
        using var game = new TestGame { Level = 12, Toggles = { ["are_you_sure_new_logic"] = true } }.Start();
        game.EnterLevel();
        SignalBus.Get<TimeBaseLevelTimeIsUpSignal>().Invoke();
        game.Run(4);
        GameStatsManager.Instance.OnLevelCancelled(LevelState.LevelFailed);
        game.SendReports();

        // The last event is the loss; events from the start of the level come before it.
        var lost = game.Events("level_event")[^1];
        Assert.Equal(("time_ran_out", 1), ((string?)lost["reason"], (int)lost["step"]!));
    }

    [Fact]
    public void A_deadlock_names_its_blocker()
    {
        using var game = new TestGame { Level = 12, Toggles = { ["are_you_sure_new_logic"] = true } }.Start();
        game.EnterLevel();
        SignalBus.Get<VedevIvuveBlockerDeadlockSignal>().Invoke(new(BlockerType.Cupcake, [BlockerType.Cupcake], 2));
        game.Run(4);
        game.GoHome();
        game.SendReports();

        // Skipping the first event leaves two, with status 5 and then 0. Both must carry the same
        // reason, source and count, and the count of 2 is the last argument of the signal above.
        var lost = game.Events("level_event")[1..];
        Assert.Equal([5, 0], lost.Select(step => (int)step["status"]!));
        Assert.All(lost, step =>
            Assert.Equal(("blocker_deadlock", "cupcake_deadlock", 2), ((string?)step["reason"], (string?)step["source"], (int)step["num_of_blocking_blockers"]!)));
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void A_kill_is_a_rage_quit_unless_the_attempt_is_restored(bool isRestored, int expected)
    {
        using var game = new TestGame { Level = 6, Toggles = { ["level_recovery_mode"] = isRestored } }.Start();
        game.EnterLevel();
        game.Kill();
        // The same game is started again after the kill, and only then can it tell whether the
        // attempt is restored. With the toggle on no rage quit with status 0 may be reported, with
        // it off exactly one.
        game.Start().SendReports();

        Assert.Equal(expected, game.Events("level_event").Count(step => (string?)step["reason"] == "rage_quit" && (int)step["status"]! == 0));
    }

    [Fact]
    public void The_play_button_reports_the_pop_up_and_that_the_board_was_there()
    {
        using var game = new TestGame { Level = 30 }.Start();
        game.Screens.CloseAllScreensNow();
        new InLobbyPlayCommand(GameState.NORMALSEQUENCE).Execute();
        game.Run(1);
        game.SendReports();

        Assert.Contains(game.Events("PreBoosterPopUpOpened"), opened => (string?)opened["level_difficulty"] == "Hard");
        // Assert.Single both demands exactly one metric and returns it for the text check.
        Assert.Contains("loaded", Assert.Single(game.Metrics("level_click")), StringComparison.Ordinal);
    }
}
