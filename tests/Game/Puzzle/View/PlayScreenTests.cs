/*
 * Checks what surrounds a running level: headline, settings button, top bar, the way home from the
 * win screen and the choice of a booster. The tests start a small board through the helpers of
 * ShownLevel, then raise the signals and events themselves where the rules would otherwise do it.
 * After that they let frames pass and read the display by element name. Progress and round belong
 * before Start, because the headline is read right after it.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.LevelScreen;
using Oravine.Game.Play.Winning.Revamp;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Tests.Puzzle.View;

public sealed class PlayScreenTests : ShownLevel
{
    private static TestBoard Board => new TestBoard("RR").Queue("R1 B1").Fillers();

    /// <summary>
    /// Progress and round count from zero while the headline counts from one: progress 11 gives
    /// "Level 12" and round 2 gives "Round 3". A round of -1 leaves the title to the progress.
    /// </summary>
    [Theory]
    [InlineData(0, -1, "Level 1", false)]
    [InlineData(11, -1, "Level 12", true)]
    [InlineData(120, 2, "Round 3", true)]
    public void It_names_the_level_and_goes_with_it(int progress, int round, string title, bool hasSettings)
    {
        (PlayerData.Progress, PlayerData.Round) = (progress, round);
        Start(Board);
        Assert.Equal(title, Game.Text("Headline"));
        Assert.Equal(hasSettings, Game.IsVisible("Settings"));

        EndLevel();
        Game.Run(1);
        Assert.False(Game.IsVisible("Headline"));
    }

    /// <summary>The win screen stands before the board until the lobby does.</summary>
    [Fact]
    public void The_level_ends_when_the_player_goes_home_from_the_win_screen()
    {
        var controller = Game.Get<IVedevIvuveController>();
        Start(Board);
        Assert.Same(Level, controller.LevelView);
        // The signal alone must clear both view and state; EndLevel is not called here. The second
        // Start then proves that the same controller can take a new level.
        SignalBus.Get<WinScreenReturnToLobbyClickedSignal>().Invoke();
        Assert.Equal((null, null), (controller.LevelView, controller.CurrentLevelState));
        Start(Board);
        Assert.Same(Level, controller.LevelView);
    }

    [Theory]
    [InlineData(1, false, "Level 12", false)]
    [InlineData(3, false, "Level 12", false)]
    [InlineData(1, true, "12", true)]
    [InlineData(3, true, "12", false)]
    public void The_top_bar_shows_dots_for_several_boards_and_may_tell_the_goal_of_one(int boards, bool isNew, string title, bool hasGoal)
    {
        PlayerData.Progress = 11;
        Start(Board);
        var top = Stage.Find<PlayScreen>()!.GetBelow<TopUISelectorInLevel>()!;
        if (isNew)
        {
            top.DeactivateBoardProgress();
            top.ActivateNewLevelTopUI();
            top.GetActiveTopUI.InitBoardProgress();
            top.SetLevelText(LevelDifficulty.Normal);
        }

        EventManager.InvokeOnBoardCreated(0, boards);
        Game.Step();
        Assert.Equal(title, Game.Text("Headline"));
        // One child stands for one board, so three boards give three. A single board gives none,
        // and only then may the new bar show its goal.
        Assert.Equal(boards > 1 ? boards : 0, top.GetActiveTopUI.GetBoardProgressController.Children.Count);
        Assert.Equal(hasGoal, Game.IsVisible("Goal"));
    }

    [Fact]
    public void A_booster_that_waits_for_a_choice_can_be_put_away()
    {
        var isPutAway = false;
        void PutAway() => isPutAway = true;
        SignalBus.Get<VedevIvuveBoosterRegretClickedSignal>().Subscribe(PutAway);
        Start(Board);
        Assert.False(Game.IsVisible("Booster choice"));

        SignalBus.Get<VedevIvuveShooterPickerBoosterStartedSignal>().Invoke();
        Game.Run(0.5);
        Game.Press("Cancel booster");
        // Unsubscribing comes before the assert, so that a failure there does not leave the
        // handler on the signal.
        SignalBus.Get<VedevIvuveBoosterRegretClickedSignal>().Unsubscribe(PutAway);
        Assert.True(isPutAway);

        SignalBus.Get<VedevIvuveHideBoosterRegretContainerSignal>().Invoke(false);
        Game.Run(0.5);
        Assert.False(Game.IsVisible("Booster choice"));
    }
}
