/*
 * Plays whole levels by the buttons on the screen and checks coins, lives, progress and screens
 * afterwards. Wins and losses are brought about by raising the board's signals, so no tiles have
 * to be played; from there the tests press buttons and let time run. Each test gets a fresh game
 * at level 2 with 1000 coins, and disposing the class ends that game. The last test mixes these
 * actions at random and checks that the player is never left without a way on.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.Multiplier;
using Oravine.Game.Economy.Store.Screens;
using Oravine.Game.Events.DailyPuzzle.Playing;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Home.Startup.Strategies;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.LevelScreen;
using Oravine.Game.Play.Lives;
using Oravine.Game.Play.Winning.Revamp;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Tests.Play;

/// <summary>The way through a level and out of it again, by the buttons that a player presses.</summary>
public sealed class LevelFlowTests : IDisposable
{
    /// <summary>
    /// The random test opens and closes these, and closes those still open before its final checks.
    /// </summary>
    private static readonly string[] PopUps = ["GeneralErrorPopUp", "PurchaseFailedPopUp", "SettingsPopUpLifeSystem", "SettingsPopupInLevel", AreYouSurePopUp.Name];

    /// <summary>
    /// xUnit creates a new instance for each test, so no game is shared. Field initializers run
    /// before the constructor body, and so the game is running when the coins are set there.
    /// </summary>
    private readonly TestGame _game = new TestGame { Level = 2 }.Start();

    public LevelFlowTests() => PlayerData.Coin = 1000;

    private static ScreenManager Screens => UIContainer.Instance!.ScreenManager;

    /// <summary>
    /// The property bears the name of its type; the compiler still reads LevelState.InLevel and the
    /// like as the enum value.
    /// </summary>
    private LevelState LevelState => _game.Get<GameStateManager>().LevelState;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_win_is_saved_before_it_is_celebrated_and_leads_on_by_one_level_however_often_the_button_is_pressed()
    {
        _game.EnterLevel();
        Win();

        // Checked right after the win and before the win screen is awaited: progress has gone from
        // 1 to 2 and 20 coins are already paid.
        Assert.Equal(2, PlayerData.Progress);
        Assert.Equal(1020, PlayerData.Coin);
        Assert.Equal(LevelState.LevelWon, LevelHistoryData.GetLastLevelHistory().levelState);
        _game.WaitForWinScreen();
        _game.Run(3);
        Assert.Equal("+20", _game.Text("Coins"));

        // Presses up to three times, as long as the button can be pressed. Progress must still be
        // 2 afterwards, and the start count 2, one for each level entered.
        for (var i = 0; i < 3 && _game.CanPress("CONTINUE"); i++)
            _game.Press("CONTINUE");
        _game.Run(1);

        Assert.Equal((2, LevelState.InLevel, 5), (PlayerData.Progress, LevelState, LifeSystemData.CurrentLifeCount));
        Assert.Null(_game.WinPopUp);
        Assert.Equal(2, PlayerData.LevelStartCount);
    }

    [Fact]
    public void Whose_last_bullet_lands_as_the_holder_fills_has_won()
    {
        _game.EnterLevel();
        // No frame passes between the full holder and the win, so both signals meet in the same
        // frame and the win must prevail.
        SignalBus.Get<VedevIvuveHolderFullSignal>().Invoke(0);
        Win();
        _game.WaitForWinScreen();
        Assert.Equal((2, 1020), (PlayerData.Progress, PlayerData.Coin));
        Assert.False(Screens.IsScreenActive(PlayOnScreenLifeSystem.Name));
    }

    /// <summary>
    /// Progress is one less than the level: 28 is level 29 and pays 20, 29 is level 30 and pays 50,
    /// 54 is level 55 and pays 100.
    /// </summary>
    [Theory]
    [InlineData(28, 20)]
    [InlineData(29, 50)]
    [InlineData(54, 100)]
    public void Hard_levels_pay_more(int progress, int coins)
    {
        PlayerData.Progress = progress;
        // Progress was changed after the game had started, so the level state is requested again
        // and has to settle before the level is entered.
        SignalBus.Get<RequestLevelStateSignal>().Invoke(false);
        _game.Settle();
        _game.EnterLevel();
        Win();
        Assert.Equal(1000 + coins, PlayerData.Coin);
    }

    [Fact]
    public void An_attempt_that_begins_under_double_rewards_pays_double_however_long_it_takes()
    {
        var rewards = _game.Get<IRewardMultiplierService>();
        // The claimed gift and the applied multiplier add up to 120 seconds. After 100 seconds in
        // the level just under 20 are left, and 30 seconds later none.
        _game.Get<IGiftManager>().ClaimGiftData(
            new(60, 0, GiftType.MultiplierBy2), InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.ContentChest));
        rewards.ApplyMultiplier(TimeSpan.FromSeconds(60));
        _game.EnterLevel();
        _game.Run(100);
        Assert.True(rewards.TryGetRemainingSeconds(out var left));
        Assert.InRange(left.TotalSeconds, 19, 20);
        _game.Run(30);
        Assert.False(rewards.TryGetRemainingSeconds(out _));
        // The multiplier has run out by now, but the attempt began under it, so 20 coins become
        // 40. The next level begins without it and adds 20, from 1040 to 1060.
        Win();
        Assert.Equal(1040, PlayerData.Coin);

        _game.RunUntil(() => _game.IsVisible("CONTINUE"));
        Assert.Equal("+40", _game.Text("Coins"));
        _game.PressWhenReady("CONTINUE");
        _game.Run(1);
        Win();
        Assert.Equal(1060, PlayerData.Coin);
    }

    [Fact]
    public void Who_has_no_life_to_go_on_with_can_still_go_home()
    {
        _game.EnterLevel();
        Win();
        _game.WaitForWinScreen();
        _game.Run(3);
        // Takes all five lives, so CONTINUE cannot lead into the next level. The pop-up it brings
        // is closed, and home must still work from the win screen.
        LifeSystemData.LooseLife(4);
        LifeSystemData.LooseLife();
        _game.Press("CONTINUE");
        _game.Run(0.5);
        _game.Press("Close");
        _game.Run(0.5);
        _game.Press("home");
        _game.Run(3);
        Assert.Equal(MenuManager.LobbyScreen, Screens.Peek()!.GetName());
    }

    [Fact]
    public void Playing_on_gets_dearer_and_is_refused_without_coins()
    {
        // A price holds from its step until the next one listed. From 650 coins the first three
        // cost 100, 150 and 150, leaving 550, 400 and 250.
        LevelBasedEconomyData.InitializeConfig(
            """{"isContinuePriceBasedPlayOn":true,"stepContinuePrice":[{"from":1,"cost":100},{"from":2,"cost":150},{"from":4,"cost":300}]}""");
        PlayerData.Coin = 650;
        _game.EnterLevel();
        foreach (var left in (int[])[550, 400, 250])
        {
            Lose();
            _game.Press("PLAY_ON");
            Assert.Equal((left, LevelState.InLevel), (PlayerData.Coin, LevelState));
            _game.Run(1);
            Assert.False(Screens.IsScreenActive(PlayOnScreenLifeSystem.Name));
        }

        // The fourth step costs 300 and only 250 coins are left. The level stays lost, and the
        // store opens above the screen that offers to play on.
        Lose();
        _game.Press("PLAY_ON");
        Assert.Equal((250, LevelState.LevelFailed), (PlayerData.Coin, LevelState));
        Assert.True(Screens.IsScreenActive(PlayOnScreenLifeSystem.Name));
        Assert.Equal(DynamicStorePopUp.Name, Screens.Peek()!.GetName());
        _game.Run(0.5);
        _game.Press("Close");
        _game.Run(0.5);

        // The refused press did not raise the price: 300 coins are just enough and leave 0.
        PlayerData.Coin = 300;
        _game.Press("PLAY_ON");
        Assert.Equal((0, LevelState.InLevel), (PlayerData.Coin, LevelState));
    }

    [Fact]
    public void The_board_rests_under_a_pop_up_but_not_under_a_lesson()
    {
        // Asks whether the board's clock is held because of something drawn over it.
        bool IsCovered() => _game.Get<BoardClock>().Has(VedevIvuvePauseReason.UiOverlay);
        _game.EnterLevel();
        // Put on the tutorial's sorting layer with a dimmed background, so it covers the board as
        // a lesson would and must not pause it.
        Stage.Add(new Slot("Lesson") { Inset = default, Content = [new Canvas { Layer = SortingLayers.Tutorial }, new Dim()] });
        _game.Run(0.5);
        Assert.False(IsCovered());

        Screens.OpenScreen(AreYouSurePopUp.Name);
        _game.Run(0.5);
        Assert.True(IsCovered());
    }

    [Fact]
    public void A_lost_board_can_be_seen_while_it_is_held()
    {
        _game.EnterLevel();
        Lose();
        // One place on the open board and one where a button is. The single touch below is not
        // lifted between them: the banner hides over the board, returns over the button, hides
        // again and returns when the touch ends.
        var (board, button) = (Display.Size * new Vector2(0.5f, 0.65f), Display.Size * new Vector2(0.5f, 0.53f));
        foreach (var (kind, place, isSeen) in ((InputKind, Vector2, bool)[])
            [(InputKind.TouchBegan, board, true), (InputKind.TouchMoved, button, false), (InputKind.TouchMoved, board, true), (InputKind.TouchEnded, board, false)])
        {
            RawInput.Add(new(kind, place));
            _game.Run(0.6);
            Assert.Equal(!isSeen, _game.IsVisible("Banner"));
        }
    }

    [Fact]
    public void Another_try_costs_one_life_and_without_lives_the_player_is_offered_some()
    {
        _game.EnterLevel();
        // Each retry takes a life, from 5 down to 0. Four of them start a new attempt; after the
        // fifth no life is left, and the start is refused with the pop-up checked below.
        for (var lives = 4; lives >= 0; lives--)
        {
            Lose();
            _game.Press("GIVE_UP");
            _game.Run(1);
            _game.Press("TRY_AGAIN");
            Assert.Equal(lives, LifeSystemData.CurrentLifeCount);
            StartFromPopUp();
        }

        Assert.True(Screens.IsScreenActive(NoLifesleftPopupScreen.Name));
        Assert.Equal(LevelState.LevelFailed, LevelState);
        // The refill costs 900 of the 1000 coins and restores five lives.
        _game.Press("REFILL");
        StartFromPopUp();
        Assert.Equal((100, 5, LevelState.InLevel), (PlayerData.Coin, LifeSystemData.CurrentLifeCount, LevelState));

        // Six attempts have begun: the first, four retries, and the one after the refill. The
        // refused start does not count.
        Assert.Equal(6, _game.Get<ILevelAttemptNumberService>().GetLevelAttemptNumber());
        Win();
        // The win resets the counter and keeps the old number as the previous one.
        Assert.Equal((0, 6), (LevelOptionsData.AttemptNumber, LevelOptionsData.PreviousLevelAttemptNumber));
    }

    [Fact]
    public void Leaving_a_level_costs_one_life_and_leads_home()
    {
        _game.EnterLevel();
        Screens.OpenScreen(AreYouSurePopUp.Name);
        _game.Run(1);
        _game.Press("LEAVE_LEVEL_CONFIRM");
        // Leaving is asked for a second time on purpose; only one life may be taken, 5 to 4.
        new QuitLevelCommand().Execute();
        _game.Run(4);

        Assert.Equal((4, LevelState.LevelCancelled), (LifeSystemData.CurrentLifeCount, LevelState));
        Assert.Equal(MenuManager.LobbyScreen, Screens.Peek()!.GetName());
        Assert.Null(_game.Get<IVedevIvuveController>().CurrentLevelState);

        _game.Press("Play");
        StartFromPopUp();
        _game.Run(3);
        Assert.Equal(LevelState.InLevel, LevelState);
    }

    [Fact]
    public void A_level_that_cannot_begin_leads_home_and_costs_nothing()
    {
        static void Break(int board, int boards) => throw new InvalidDataException("The table broke");
        _game.ExpectError("The table broke");
        // The handler makes board creation throw while the level is being entered. It is removed
        // straight after, since the event is static and the retry below must succeed.
        EventManager.OnBoardCreated += Break;
        _game.EnterLevel();
        EventManager.OnBoardCreated -= Break;
        _game.Run(0.5);

        Assert.True(Screens.IsScreenActive(MenuManager.LobbyScreen));
        // Attempts are still 0, so the failed start was not counted.
        Assert.Equal(("GeneralErrorPopUp", 0), (Screens.Peek()!.GetName(), LevelOptionsData.AttemptNumber));
        _game.Press("OK");
        _game.Run(0.5);
        _game.Press("Now");
        StartFromPopUp();
        _game.Run(2);
        Assert.Equal((LevelState.InLevel, 5), (LevelState, LifeSystemData.CurrentLifeCount));
    }

    [Fact]
    public void A_level_that_the_end_of_the_program_cut_off_costs_a_life_when_it_left_no_snapshot()
    {
        PlayerData.Progress = 7;
        _game.EnterLevel();

        _game.Kill();
        // Single throws unless there is exactly one file, so this also proves that a snapshot had
        // been written. Without it the restart cannot restore the attempt, which ends as cancelled
        // and costs a life.
        File.Delete(Directory.GetFiles(_game.DataFolder, "LevelSnapshot.bin", SearchOption.AllDirectories).Single());
        _game.Start();

        Assert.Equal((4, LevelState.LevelCancelled), (LifeSystemData.CurrentLifeCount, LevelHistoryData.GetLastLevelHistory().levelState));
        Assert.True(Screens.IsScreenActive(MenuManager.LobbyScreen));
    }

    [Fact]
    public void Pop_ups_of_the_lobby_do_not_follow_the_player_into_a_level()
    {
        var (environment, sequencer) = (_game.Get<EnvironmentManager>(), _game.Get<IActionSequencerService>());
        environment.ReturnToLobbyNow();
        // Both are queued, but only the first shows; the second waits for its turn. Entering a
        // level must drop it, so it may not appear on the return to the lobby.
        foreach (var popUp in (string[])["PurchaseFailedPopUp", "PurchaseCompletedPopUp"])
            sequencer.AddAction(SequenceKind.Lobby, new ShowScreenGameAction<ScreenArguments>(popUp, new(), Layer.BaseLayer));
        _game.Run(0.5);
        Assert.True(Screens.IsScreenActive("PurchaseFailedPopUp"));

        _game.EnterLevel();
        Assert.Equal(VedevIvuvePlayScreen.Name, Screens.Peek()?.GetName());
        environment.ReturnToLobbyNow();
        _game.Run(0.5);
        Assert.False(Screens.IsScreenActive("PurchaseCompletedPopUp"));
    }

    [Fact]
    public void Features_hear_when_the_player_comes_home()
    {
        PlayerData.Progress = 7;
        var listener = new TriggerLog();
        _game.Get<ITriggersBus>().ListenToAll(listener);
        // Added by hand so that the start of the game scene is heard by the listener, which was
        // attached only after the game had started.
        Stage.Add(new SceneObject("Game") { new GameSceneStart() });
        _game.Step();
        LeaveAndComeBack();
        _game.EnterLevel();
        LeaveAndComeBack();
        _game.Get<EnvironmentManager>().ReturnToLobbyNow();
        // The program is left twice but BackFromBackground is heard once: the second time falls
        // within a level.
        Assert.Equal(["AppLoad", "BackFromBackground", "LobbyReturn"], listener.Heard);

        void LeaveAndComeBack()
        {
            Platform.Pause(true);
            Platform.Pause(false);
            _game.Step();
        }
    }

    /// <summary>As fast as the frames go, for a minute and more: taps, the back key, and pop-ups that come and go by themselves.</summary>
    [Theory]
    [InlineData(14)]
    [InlineData(24)]
    public void Whoever_taps_everywhere_while_levels_are_won_and_lost_always_finds_a_way_on(int seed)
    {
        // A fixed seed repeats the same choices on each run. It is also used as progress, so the
        // two rows begin at different levels.
        var chance = new Random(seed);
        (PlayerData.Coin, PlayerData.Progress) = (5000, seed);
        _game.EnterLevel();
        for (var tap = 0; tap < 60 * 50; tap++)
        {
            var popUp = PopUps[chance.Next(PopUps.Length)];
            // In a hundred steps this opens a pop-up about once, closes one about twice and
            // presses back about once. Closing all pop-ups takes a second draw and comes about
            // once in a thousand.
            switch (chance.Next(100))
            {
                case 0: Screens.OpenScreen(popUp); break;
                case 1 or 2: Screens.CloseScreen(popUp); break;
                case 3: _game.PressKey(Key.Back); break;
                case 4 when chance.Next(10) == 0: Screens.CloseAllPopUpsUntilScreen(); break;
            }

            // A board ends in one of two ways; sometimes somebody still comes back after the win.
            if (LevelState == LevelState.InLevel && Screens.Peek() is VedevIvuvePlayScreen && chance.Next(150) is < 3 and var end)
            {
                // The draw is 0, 1 or 2 here: 0 only fills the holder, 2 only wins, and 1 wins and
                // then fills the holder in the same frame.
                if (end > 0)
                    Win();
                if (end < 2)
                    SignalBus.Get<VedevIvuveHolderFullSignal>().Invoke(0);
            }

            // About one tap in three aims at a button of the top screen, if it has any; the others
            // land anywhere. World positions are measured from the middle of the display, so half
            // its size is added.
            if (Screens.Peek() is { } screen && chance.Next(3) == 0 && screen.Owner.GetAllBelow<Button>() is { Count: > 0 } buttons)
                Tap(buttons[chance.Next(buttons.Count)].WorldRect.Center + Display.Size / 2);
            else
                Tap(new Vector2(chance.NextSingle(), chance.NextSingle()) * Display.Size);
            _game.Step();
        }

        _game.Run(5);

        // A stray tap may have bought something, or looked somebody up: that waits for the player like any pop-up.
        while (PopUps.Prepend(nameof(PurchaseCompletedPopUp)).FirstOrDefault(Screens.IsScreenActive) is { } left)
            Screens.CloseScreen(left);
        // ToList takes a copy first, because closing a pop-up may change the children being
        // walked. The win screen stays open, as it is the way on from a won level.
        foreach (var opened in _game.Get<IPopupService>().PopupsContainer?.Children.Select(popup => popup.Get<PopupViewBase>()).ToList() ?? [])
        {
            if (opened is not WinScreenRevamp)
                opened?.Close();
        }

        _game.Run(1);
        Assert.False(UIContainer.Instance!.Curtain.BlocksInput);
        var front = Screens.Peek()?.Owner ?? _game.WinPopUp!.Owner;
        // At least one button must be reachable: the first thing hit at its centre has to be the
        // button itself or something within it, not a cover above it.
        Assert.Contains(front.GetAllBelow<Button>(), button => Pointer.RaycastAll(button.WorldRect.Center + Display.Size / 2) is [var hit, ..] && hit.IsBelow(button));
        Assert.InRange(LifeSystemData.CurrentLifeCount, 0, 5);
        Assert.True(PlayerData.Coin >= 0);
        var isPlaying = _game.Get<IVedevIvuveController>().CurrentLevelState != null;
        Assert.Equal(isPlaying, _game.Get<GameStateManager>().IsInLevel);
        // The state decides what must be open: the win pop-up after a win, the lobby outside a
        // level, the play-on screen after a loss, and otherwise the play screen that belongs to
        // the game state.
        Assert.True(isPlaying && LevelState == LevelState.LevelWon ? _game.WinPopUp != null : Screens.IsScreenActive(!isPlaying ? MenuManager.LobbyScreen : LevelState switch
        {
            LevelState.LevelFailed => PlayOnScreenLifeSystem.Name,
            _ => _game.Get<GameStateManager>().GameState == GameState.NORMALSEQUENCE ? VedevIvuvePlayScreen.Name : DailyQuestPlayScreen.Name,
        }), $"{LevelState}, {Screens.Peek()?.GetName()}");

        void Tap(Vector2 place) => _game.PressAt(place);
    }

    /// <summary>
    /// Wins by announcing that the cells are cleared; the effects that the first test checks come
    /// within this call.
    /// </summary>
    private static void Win() => SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Invoke();

    /// <summary>
    /// The pop-up needs a moment to appear before its button can be pressed, and the level another
    /// to start.
    /// </summary>
    private void StartFromPopUp()
    {
        _game.Run(1);
        _game.Press("PlayLevel");
        _game.Run(1);
    }

    /// <summary>
    /// Runs on after the signal so that the play-on screen is up and its buttons can be pressed
    /// when this returns.
    /// </summary>
    private void Lose()
    {
        SignalBus.Get<VedevIvuveHolderFullSignal>().Invoke(0);
        _game.Run(2.5);
    }

    private sealed class TriggerLog : ITriggerListener
    {
        public List<string> Heard { get; } = [];

        public void OnTriggerInvoked(string triggerName) => Heard.Add(triggerName);
    }
}
