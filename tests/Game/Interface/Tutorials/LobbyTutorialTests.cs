/*
 * Plays through the tutorials of the lobby and the pre-level pop-up with real presses, and checks
 * what is shown, blocked and remembered. The game is created but not started, so each test first
 * sets its level, toggles and defaults. OpenPopUp then leads to the helpers' tutorials and
 * ReadDailyRules through the steps of the daily puzzle. Time only passes in calls such as Run, so
 * the waits between presses are needed for screens and hands to arrive.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle;
using Oravine.Game.Events.DailyPuzzle.Page;
using Oravine.Game.Events.DailyPuzzle.Tutorials;
using Oravine.Game.Home.Lobby.Chains;
using Oravine.Game.Home.Startup;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Tutorials.Canvases;
using Oravine.Game.Interface.Tutorials.Flow;
using Oravine.Game.Play.Boosters.PreLevel;
using Oravine.Game.Play.Boosters.PreLevel.Buttons;
using Oravine.Game.Play.Boosters.Tutorials;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Tests.Interface.Tutorials;

/// <summary>The shipped tutorials, as a player meets them.</summary>
public sealed class LobbyTutorialTests : IDisposable
{
    private const string Hand = "TutorialHand";

    /// <summary>
    /// The daily puzzle's tutorial is off unless a test turns it on, as it would otherwise get in
    /// the way of the helpers' tutorials from level 11.
    /// </summary>
    private readonly TestGame _game = new() { HasLessons = true, Toggles = { ["daily_puzzle_ftue"] = false } };

    /// <summary>
    /// True for whichever lobby tutorial is up; tests that need a certain one look for its objects
    /// or signals.
    /// </summary>
    private static bool IsShown => Stage.Find<LobbyTutorialCanvas>() != null;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(5, PreBoosterKind.Bomb, 1125, 2436)]
    [InlineData(8, PreBoosterKind.Joker, 1920, 1080)]
    [InlineData(11, PreBoosterKind.ExtraSkateboard, 500, 1400)]
    public void A_new_helper_is_pointed_at_once_and_only_its_button_leads_on(int level, PreBoosterKind kind, int width, int height)
    {
        OpenPopUp(level);
        // Resized while the tutorial is already up, so the hand has to find the helper again in
        // the new layout.
        Display.Resize(width, height);
        _game.Run(0.2);
        var helper = Stage.FindAll<PreboosterView>().Single(view => view.Kind == kind);
        Assert.True(helper.Contains(_game.Find(Hand)!.WorldPosition.AsVector2()));
        Assert.False(_game.CanPress("PlayLevel"));
        // Neither a press elsewhere nor four seconds of waiting may end the tutorial.
        _game.PressAt(20, 20);
        _game.Run(4);
        Assert.True(IsShown);

        // World positions count from the middle of the display and presses from its corner, hence
        // the added half size: on a width of 1920, x = 100 is pressed at 1060.
        _game.PressAt(helper.WorldRect.Center + Display.Size / 2);
        _game.Run(1);
        Assert.Equal((false, true, true), (IsShown, helper.IsSelected, _game.CanPress("PlayLevel")));
        // No canvas may stay behind on the helper once the tutorial is over.
        Assert.Null(helper.GetBelow<Canvas>());

        _game.Close();
        // Opened again at the same level, the pop-up shows no tutorial, as this one has been seen.
        OpenPopUp(level);
        Assert.False(IsShown);
    }

    [Fact]
    public void Who_needs_lives_first_is_shown_the_new_helper_all_the_same()
    {
        _game.Level = 5;
        _game.Start();
        PlayerData.Coin = 5000;
        // With no lives left, Play leads to the refill first, which the coins are there to pay
        // for.
        while (LifeSystemData.CanUseLives())
            LifeSystemData.LooseLife();
        _game.PressWhenReady("Play");
        _game.PressWhenReady("REFILL");
        _game.WaitForScreen(PreBoosterPopUp.Name);
        _game.Run(1);
        Assert.True(IsShown);
    }

    [Fact]
    public void The_streak_comes_before_a_helper_of_the_same_level_and_opens_its_rules()
    {
        // Moves two helpers to level 14, where the streak has its tutorial, so that three are due
        // at once.
        _game.Defaults["prebooster_joker_unlock_level"] = _game.Defaults["prebooster_extraskateboard_unlock_level"] = "14";
        var shown = new List<string>();
        _game.Level = 14;
        _game.Start();
        using var listening = new Subscriptions().On(SignalBus.Get<LobbyTutorialDisplayedSignal>(), shown.Add);
        _game.PressWhenReady("Play");
        _game.Run(1);
        _game.Press("Streak");
        _game.Run(1);
        // After the first press only the streak may have been shown; the joker has to wait until
        // the rules are closed.
        Assert.Equal(["level_streak_ftue"], shown);
        _game.Press("LEVEL_STREAK_GO");
        _game.Run(1);
        _game.Press("Joker");
        _game.Run(1);
        _game.SendReports();

        Assert.Equal(["level_streak_ftue", "joker"], shown);
        Assert.Single(_game.Events("level_streak_tutorial_displayed"));
        Assert.Single(_game.Events("level_streak_tutorial_clicked"));
        Assert.Equal((true, 1), (_game.Get<ILevelWinStreakService>().HasTutorialBeenShown(), _game.Get<ILevelWinStreakService>().GetCurrentStep()));
    }

    /// <summary>
    /// Level 11 is the first at which the tutorial is due, and 10 the last without it.
    /// </summary>
    [Theory]
    [InlineData(10, false)]
    [InlineData(11, true)]
    public void The_daily_puzzle_is_shown_from_its_tab_to_its_rules(int level, bool isDue)
    {
        (_game.Level, _game.Toggles["daily_puzzle_ftue"]) = (level, true);
        _game.Start().Run(1);
        // The Play button can be pressed exactly when no tutorial is in the way.
        Assert.Equal((isDue, !isDue), (IsShown, _game.CanPress("Play")));
        if (!isDue)
            return;

        // Listening starts when step 1 is already open, so the expected list begins with its
        // click.
        var steps = new List<string>();
        using var listening = new Subscriptions()
            .On(SignalBus.Get<DailyPuzzleFTUEOpenedSignal>(), step => steps.Add($"opened {step}"))
            .On(SignalBus.Get<DailyPuzzleFTUEClickSignal>(), step => steps.Add($"clicked {step}"))
            .On<DailyPuzzleFTUECompletedSignal>(() => steps.Add("completed"));
        // The tab is tapped twice.
        _game.Press("TAB_DAILY");
        // Presses the tab once more; the list must still hold a single "clicked 1".
        ReadDailyRules();
        Assert.Equal(["clicked 1", "opened 2", "clicked 2", "completed"], steps);

        // Having been read to the end, the tutorial must not come back after a restart.
        _game.Restart();
        _game.Run(1);
        Assert.False(IsShown);
    }

    // A tab leads to its page at the first touch, so no click follows.
    [Fact]
    public void A_lesson_about_a_tab_ends_when_the_finger_slides_off_it()
    {
        (_game.Level, _game.Toggles["daily_puzzle_ftue"]) = (11, true);
        _game.Start().RunUntil(() => _game.IsVisible(Hand));
        _game.Run(0.5);
        // The finger goes down on the tab and is lifted 500 away from it, so the tab gets a touch
        // but no click.
        _game.Drag("TAB_DAILY", new(0, 500));
        _game.Run(1.5);
        Assert.True(UIContainer.Instance!.MenuManager.IsDailyMenuScreen);
        Assert.False(_game.IsVisible("Daily tab tutorial"));
        Assert.True(_game.IsVisible("Daily rules tutorial"));
    }

    [Fact]
    public void The_back_key_does_not_leave_the_game_under_a_tutorial()
    {
        (_game.Level, _game.Toggles["daily_puzzle_ftue"]) = (11, true);
        _game.Start().Run(3);
        // The key has to be swallowed: the tutorial stays and the game does not quit.
        _game.PressKey(Key.Back);

        Assert.Equal((true, false), (IsShown, Platform.IsQuitting));
    }

    [Fact]
    public void The_daily_puzzle_is_shown_once_when_two_chains_end_before_its_turn()
    {
        (_game.Level, _game.Toggles["daily_puzzle_ftue"]) = (11, true);
        _game.Start().Run(1);
        // Two returns to the lobby in a row, each of which could queue the tutorial. Back on the
        // home tab, a second copy would show up.
        SignalBus.Get<ReturnToLobbyScreenSignal>().Invoke(0);
        SignalBus.Get<ReturnToLobbyScreenSignal>().Invoke(0);
        ReadDailyRules();
        _game.Press("TAB_HOME");
        _game.Run(1);
        Assert.False(IsShown);
    }

    [Fact]
    public void What_the_lobby_shows_next_waits_until_the_daily_rules_are_read()
    {
        (_game.Level, _game.Toggles["daily_puzzle_ftue"]) = (11, true);
        _game.Start().Run(1);
        var covered = new List<string?>();
        // Queued while the tutorial is up. The callback notes which screen is on top when its turn
        // comes, which must not be the rules.
        _game.Get<IActionSequencerService>().AddAction(SequenceKind.Lobby, new RunCallbackGameAction(20_000, () => covered.Add(_game.TopScreen)));
        Assert.Empty(covered);
        ReadDailyRules();
        // Single also fails if the action has run twice or not at all.
        Assert.NotEqual(DailyPuzzleInfoPopUp.Name, Assert.Single(covered));
    }

    [Fact]
    public void The_daily_puzzle_does_not_take_the_player_from_an_open_pop_up()
    {
        _game.Toggles["daily_puzzle_ftue"] = true;
        OpenPopUp(10);
        // The progress makes the tutorial due while the pop-up is open; it may only show after the
        // pop-up has closed and the lobby is entered again.
        PlayerData.Progress = 10;
        SignalBus.Get<ReturnToLobbyScreenSignal>().Invoke(0);
        _game.Run(1);
        Assert.Equal((false, true), (IsShown, _game.CanPress("PlayLevel")));

        _game.Screens.CloseAllPopUpsUntilScreen();
        SignalBus.Get<ReturnToLobbyScreenSignal>().Invoke(0);
        _game.Run(1);
        Assert.True(IsShown);
    }

    /// <summary>
    /// Each row breaks off the bomb's tutorial in another way. All have to end alike: no canvas is
    /// left, the next action in the queue runs, and the tutorial comes again.
    /// </summary>
    [Theory]
    [InlineData("abort")]
    [InlineData("pop-up closed")]
    [InlineData("target covered")]
    [InlineData("error")]
    public void One_that_breaks_off_frees_the_queue_and_stays_due(string reason)
    {
        OpenPopUp(5);
        var hasNextRun = false;
        _game.Get<IActionSequencerService>().AddAction(SequenceKind.Lobby, new RunCallbackGameAction(0, () => hasNextRun = true));
        switch (reason)
        {
            case "abort":
                SignalBus.Get<AbortTutorialSignal>().Invoke("bomb");
                break;
            case "target covered":
                // Blocked in the name of this test, so it has to be released below with the same
                // object.
                UIContainer.Instance!.BlockInput(this);
                break;
            case "error":
                // Announced before the signal is sent, as the error is logged in answer to it.
                _game.ExpectError("Tutorial force finished because of exception: broken");
                SignalBus.Get<TutorialExceptionSignal>().Invoke("broken");
                break;
            // Stands for the row "pop-up closed".
            default:
                _game.Screens.CloseScreen(PreBoosterPopUp.Name);
                break;
        }

        _game.Run(4);
        UIContainer.Instance!.DontBlockInput(this);
        Assert.False(IsShown);
        _game.Screens.CloseAllPopUpsUntilScreen();
        _game.PressWhenReady("Play");
        Assert.True(hasNextRun);
        _game.Run(1);
        // Pressing the helper in the repeated tutorial completes it, which the stored 1 confirms.
        _game.Press("Bomb");
        _game.Run(1);
        Assert.Equal(1, Preferences.Current.GetInt("bomb"));
    }

    [Fact]
    public void Its_control_answers_while_the_lobby_is_held_back_for_what_a_level_has_brought()
    {
        (_game.Level, _game.Toggles["daily_puzzle_ftue"]) = (11, true);
        _game.Start().Run(1);
        // Locks the interface after the tutorial has come up. Its own controls have to go on
        // answering, or the player would be stuck.
        UIContainer.Instance!.MakeUINotInteractable();
        _game.Run(4);
        Assert.True(IsShown);
        ReadDailyRules();
        Assert.False(IsShown);
    }

    [Fact]
    public void One_that_leads_away_waits_until_the_open_pop_up_has_closed()
    {
        OpenPopUp(5);
        // Ends the bomb's own tutorial first, so that only the one triggered next is waiting.
        _game.Press("Bomb");
        _game.Run(1);
        // True means accepted, not shown: for the next five seconds there is no hand and the
        // pop-up stays usable.
        Assert.True(_game.Get<TutorialFlowController<DailyPuzzleTutorialFlowService>>().TryTriggerTutorial(TutorialIdMap.DailyPuzzleFtueStep1));
        _game.Run(5);
        Assert.Equal((false, true), (_game.IsVisible(Hand), _game.CanPress("PlayLevel")));
        _game.Press("Close");
        _game.RunUntil(() => _game.IsVisible(Hand));
        _game.PressWhenReady("TAB_DAILY");
    }

    [Fact]
    public void A_soft_restart_in_the_middle_leaves_the_lobby_working()
    {
        OpenPopUp(5);
        _game.Finish(new RestartGameCommand("test").Restart());
        _game.RunUntilFirstScreen();
        _game.Run(1);

        // Whatever the interrupted tutorial had locked has to be free again, the Play button as
        // well as swiping between pages.
        Assert.Equal((false, true, true), (IsShown, _game.CanPress("Play"), UIContainer.Instance!.MenuManager.IsSwipeEnabled));
    }

    [Fact]
    public void One_that_is_queued_twice_is_shown_twice_and_a_missing_canvas_is_named()
    {
        OpenPopUp(5);
        var flow = _game.Get<TutorialFlowController<PreBoosterTutorialFlowService>>();
        // The pop-up has already brought up the bomb's tutorial once. This queues it again, so it
        // takes two presses on the helper to be rid of it.
        new Button().Answer(() => Assert.True(flow.TryTriggerTutorialAction("bomb", priority: 0)));
        _game.ExpectError("Tutorial Prefab can't found with this ID: nothing");
        // An unknown canvas is refused with false and an error that names its ID, and the queue is
        // left as it was.
        Assert.False(flow.TryTriggerTutorial("bomb", canvasId: "nothing"));
        _game.Press("Bomb");
        _game.Run(1);
        Assert.True(IsShown);
        _game.Press("Bomb");
        _game.Run(1);
        Assert.False(IsShown);
    }

    [Fact]
    public void While_one_is_due_the_quick_play_button_waits_for_the_end_of_the_chain()
    {
        (_game.Level, _game.Toggles["speed_up_lobby_animations"]) = (4, true);
        _game.Start();
        // Made by hand, so it has to be injected before it can be asked. At level 4 nothing is
        // due; the win leads to level 5, where the bomb's tutorial waits.
        var checker = new TutorialCheckerAction(40);
        _game.Services.Inject(checker);
        Assert.False(checker.ShouldBlockFlow);
        _game.WinLevel();
        _game.GoHome();
        Assert.True(checker.ShouldBlockFlow);

        _game.PressWhenReady("Play");
        _game.RunUntil(() => IsShown);
    }

    /// <summary>
    /// Takes the player from the tab to the end of the rules; the tab's tutorial has to be up. The
    /// 1.5 seconds let the page and its hand arrive, then the press goes to wherever that hand
    /// points.
    /// </summary>
    private void ReadDailyRules()
    {
        _game.Press("TAB_DAILY");
        _game.Run(1.5);
        _game.PressAt(_game.Find(Hand)!.WorldPosition.AsVector2() + Display.Size / 2);
        _game.PressWhenReady("OK");
        _game.Run(1);
    }

    /// <summary>
    /// Sets the level before the start, and waits a second after Play so that a tutorial that is
    /// due has come up.
    /// </summary>
    private void OpenPopUp(int level)
    {
        _game.Level = level;
        _game.Start().PressWhenReady("Play");
        _game.Run(1);
    }
}
