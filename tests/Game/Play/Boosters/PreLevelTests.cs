/*
 * Follows the helpers a player takes into a level: choosing, paying, buying, winning and losing
 * them. The constructor starts a game, loads a player with a progress of 12 and two skateboards,
 * and goes back to the lobby, where each test begins. Press, Win and Lose move the game on and run
 * it long enough for the next step. Results are read mainly from Owned, the stock, and
 * Skateboards, the limit in the level, which is 5 without the helper and 6 with it.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Screens;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.PreBoosters;
using Oravine.Game.Play.Boosters.PreBoosters.Inventory;
using Oravine.Game.Play.Boosters.PreLevel;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Tests.Play.Boosters;

/// <summary>What the player takes along into a level, by the buttons that are pressed.</summary>
public sealed class PreLevelTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 2 }.Start();

    /// <summary>
    /// The data is loaded before the lobby is entered again, and the short run lets that return
    /// finish before a test presses its first button.
    /// </summary>
    public PreLevelTests()
    {
        Load(progress: 12);
        Environment.ReturnToLobbyNow();
        _game.Run(0.5);
    }

    private static ScreenManager Screens => UIContainer.Instance!.ScreenManager;

    private EnvironmentManager Environment => _game.Get<EnvironmentManager>();

    /// <summary>
    /// Looked up again at each use, so it is right after another Load too. The service can return
    /// null, which is ruled out here because Load switches this helper on.
    /// </summary>
    private PreboosterInventoryHandler Skateboard => _game.Get<IPreboosterInventoryService>().GetPreboosterInventoryHandler(PreBoosterKind.ExtraSkateboard)!;

    private int Owned => Skateboard.ViewData.Amount.Value;

    /// <summary>How many shooters can be out at the same time; 0 without a level.</summary>
    private int Skateboards => _game.Get<IVedevIvuveController>().CurrentLevelState?.MaxTreadmillMachines ?? 0;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void What_was_chosen_helps_in_one_level_and_is_paid_for_once_however_often_play_is_pressed()
    {
        Press("Play");
        Press("ExtraSkateboard");
        // Choosing alone costs nothing, and no level is there yet: still 2 owned, and 0 as the
        // limit.
        Assert.Equal((2, 0), (Owned, Skateboards));
        // The place is worked out once, as the button may be gone after the first press. Its
        // rectangle is measured from the middle of the display but PressAt counts from the corner,
        // hence the added half size.
        var play = ((BigButton)_game.Find("PlayLevel")!).WorldRect.Center + Display.Size / 2;
        for (var i = 0; i < 10; i++)
            _game.PressAt(play);
        _game.Run(4);
        // Ten presses cost one skateboard and start one level: 2 - 1 = 1 owned, 5 + 1 = 6 in the
        // level.
        Assert.Equal((1, 6, 1), (Owned, Skateboards, PlayerData.LevelStartCount));

        Win();
        Press("CONTINUE");
        Press("PlayLevel");
        // The choice held for one level only. Without a new one the limit is 5 again and the stock
        // stays at 1.
        Assert.Equal((1, 5, 2), (Owned, Skateboards, PlayerData.LevelStartCount));
    }

    [Fact]
    public void A_double_click_on_a_helper_chooses_it()
    {
        Press("Play");
        // No time is run after this press, so the next one follows as a double click. It must not
        // undo the choice, as two separate presses do.
        _game.Press("ExtraSkateboard");
        Press("ExtraSkateboard");
        Press("PlayLevel");
        Assert.Equal((1, 6), (Owned, Skateboards));
    }

    [Fact]
    public void A_new_skateboard_is_counted_before_it_is_explained()
    {
        // Marks the tutorial as not yet seen, so that it comes up in this level. The counter must
        // already read 6/6 while it shows.
        _game.Get<TutorialsDataModel>().SetFtueState("VedevIvuveExtraSkateboardTutorial", false);
        Press("Play");
        Press("ExtraSkateboard");
        Press("PlayLevel");
        _game.RunUntil(() => _game.IsVisible("TUTORIAL_EXTRA_SKATEBOARD"));
        Assert.Contains(Stage.FindAll<TextRenderer>(), text => $"{text.Text}" == "6/6");
    }

    [Fact]
    public void Who_changes_their_mind_keeps_everything()
    {
        Press("Play");
        Press("ExtraSkateboard");
        // Closing drops the choice. The second visit then undoes its own by pressing twice with
        // time between, so nothing is taken: 2 owned, limit 5.
        Press("Close");
        Assert.Equal(MenuManager.LobbyScreen, Screens.Peek()!.GetName());
        Press("Play");
        Press("ExtraSkateboard");
        Press("ExtraSkateboard");
        Press("PlayLevel");
        Assert.Equal((2, 5), (Owned, Skateboards));
    }

    [Fact]
    public void A_level_that_cannot_begin_takes_nothing()
    {
        // Throws while the board is being created, which is after the choice was made and play was
        // pressed.
        static void Break(int board, int boards) => throw new InvalidDataException("The table broke");
        _game.ExpectError("The table broke");
        EventManager.OnBoardCreated += Break;
        Press("Play");
        Press("ExtraSkateboard");
        Press("PlayLevel");
        // The handler is taken off before the checks, because the event is static and a failed
        // check would leave it there for other tests.
        EventManager.OnBoardCreated -= Break;
        Assert.Equal((2, "GeneralErrorPopUp"), (Owned, Screens.Peek()!.GetName()));

        Press("OK");
        // The next try chooses nothing, so a limit of 5 also shows that the choice from the failed
        // start is forgotten.
        Press("Play");
        Press("PlayLevel");
        Assert.Equal((2, 5), (Owned, Skateboards));
    }

    [Fact]
    public void After_a_loss_the_player_chooses_anew_or_goes_home()
    {
        Skateboard.SetAmount(3);
        Press("Play");
        Press("ExtraSkateboard");
        Press("PlayLevel");
        Lose();
        Press("ExtraSkateboard");
        Press("PlayLevel");
        // Two levels were begun with the helper, so 3 - 2 = 1 is left, and the one loss so far has
        // cost one life of five.
        Assert.Equal((1, 6, 4), (Owned, Skateboards, LifeSystemData.CurrentLifeCount));

        Lose();
        Press("ExtraSkateboard");
        Press("Close");
        // The choice made after the second loss is dropped by closing: still 1 owned, with a
        // second life gone.
        Assert.Equal((MenuManager.LobbyScreen, 1, 0, 3), (Screens.Peek()!.GetName(), Owned, Skateboards, LifeSystemData.CurrentLifeCount));
    }

    [Fact]
    public void Players_go_on_without_stopping_except_to_try_a_new_helper_for_free()
    {
        // The constructor has already loaded a player who has the helper. The inventory is emptied
        // before the earlier progress is loaded, so that the helper is unlocked anew on the way.
        NewPreboosterData.Instance.model.InventoryData = new PreboosterModel().InventoryData;
        Load(progress: 4);
        Press("Play");
        Press("PlayLevel");
        Win();
        Press("CONTINUE");
        _game.Run(3);
        // With no new helper to offer, CONTINUE leads straight into the next level without the
        // pop-up.
        Assert.Equal((5, false), (Skateboards, Screens.IsScreenActive(PreBoosterPopUp.Name)));

        Win();
        Press("CONTINUE");
        Press("Close");
        // This time the pop-up did stop the player. Closing it leads back to the win, from where
        // CONTINUE opens it again.
        Assert.NotNull(_game.WinPopUp);
        Press("CONTINUE");
        Press("ExtraSkateboard");
        Press("PlayLevel");
        // The level was the third to start and had the helper, yet both are still owned: the first
        // use is free.
        Assert.Equal((2, 6, 3), (Owned, Skateboards, PlayerData.LevelStartCount));
    }

    [Fact]
    public void What_is_free_for_a_while_comes_along_by_itself()
    {
        Skateboard.AddTimeLimited(TimeSpan.FromMinutes(30));
        // The second round shows that the free time serves more than one level. The helper is
        // never pressed, and the stock stays at 2.
        for (var i = 0; i < 2; i++)
        {
            Press("Play");
            Press("PlayLevel");
            Assert.Equal((2, 6), (Owned, Skateboards));
            new QuitLevelCommand().Execute();
            Environment.ReturnToLobbyNow();
            _game.Run(0.5);
        }
    }

    [Fact]
    public void What_is_free_for_a_while_also_comes_along_where_nobody_asks()
    {
        Skateboard.AddTimeLimited(TimeSpan.FromMinutes(30));
        // Starts the level without the pop-up, so the helper cannot depend on anything the pop-up
        // does.
        new PlayEndPointCommand(GameState.NORMALSEQUENCE).Execute();
        _game.Run(4);
        Assert.Equal((2, 6), (Owned, Skateboards));
    }

    [Fact]
    public void Levels_won_one_after_the_other_bring_more_and_more_until_one_is_lost()
    {
        Load(progress: 12);
        Press("Play");
        Assert.EndsWith("from level 14", _game.Text("Streak"));
        Press("PlayLevel");
        Assert.Empty(Helping());
        Win();
        Press("CONTINUE");
        Assert.EndsWith("1 of 3", _game.Text("Streak"));
        Press("PlayLevel");
        // The first win brings the bomb. The next adds the joker, and CONTINUE then goes on
        // without a press on PlayLevel.
        Assert.Equal([PreBoosterKind.Bomb], Helping());
        Win();
        Press("CONTINUE");
        _game.Run(3);
        Assert.Equal([PreBoosterKind.Bomb, PreBoosterKind.Joker], Helping());

        Lose();
        _game.Run(2);
        Assert.EndsWith("0 of 3", _game.Text("Streak"));
        Press("PlayLevel");
        // The loss has set the streak back to 0 of 3, so both helpers are gone at once.
        Assert.Empty(Helping());

        IEnumerable<PreBoosterKind> Helping() => Enum.GetValues<PreBoosterKind>().Where(_game.Get<IVedevIvuvePreBoostersController>().IsActivePreBooster);
    }

    [Fact]
    public void What_has_run_out_can_be_bought_there_and_comes_along()
    {
        Skateboard.SetAmount(0);
        // The pack costs 600, as 700 coins become 100 below. One coin too few has to open the
        // store and take nothing.
        PlayerData.Coin = 599;
        Press("Play");
        Press("ExtraSkateboard");
        _game.TakeOffer("pack");
        Assert.Equal((DynamicStorePopUp.Name, 599, 0), (Screens.Peek()!.GetName(), PlayerData.Coin, Owned));

        ((PopUp)Screens.Peek()!).OnCloseButtonDown();
        _game.Run(1);
        PlayerData.Coin = 700;
        Press("ExtraSkateboard");
        _game.TakeOffer("pack");
        Assert.Equal((PreBoosterPopUp.Name, 100, 3), (Screens.Peek()!.GetName(), PlayerData.Coin, Owned));
        Press("PlayLevel");
        // The skateboard was not pressed after the purchase: what is bought is chosen too, so one
        // of the 3 is used.
        Assert.Equal((2, 6), (Owned, Skateboards));
    }

    [Fact]
    public void Players_of_the_league_are_warned_once_that_they_play_without_a_connection()
    {
        ServiceLocator.Add<IQiroMasterProgressService>(new League());
        TestBoards.Load();
        _game.LoseConnection();
        Press("Play");
        Assert.Equal("NoInternetConnectionPopUp", Screens.Peek()!.GetName());
        // The connection is still gone, so this press does not have to bring it back; it only
        // leads on to the pop-up. The second visit must skip the warning.
        Press("TRY_AGAIN");
        Assert.Equal(PreBoosterPopUp.Name, Screens.Peek()!.GetName());
        Press("Close");
        Press("Play");
        Assert.Equal(PreBoosterPopUp.Name, Screens.Peek()!.GetName());
    }

    /// <summary>
    /// The label depends on the doubled reward and the difficulty together, while the header goes
    /// by difficulty, with Normal and EGT sharing one. Expert gets no label even when doubled.
    /// </summary>
    [Theory]
    [InlineData(LevelDifficulty.Normal, false, PreBoosterPopUpLabelState.None, PreBoosterHeaderState.EGT)]
    [InlineData(LevelDifficulty.EGT, true, PreBoosterPopUpLabelState.RewardMultiplier, PreBoosterHeaderState.EGT)]
    [InlineData(LevelDifficulty.Hard, true, PreBoosterPopUpLabelState.HardRewardMultiplier, PreBoosterHeaderState.Hard)]
    [InlineData(LevelDifficulty.SuperHard, false, PreBoosterPopUpLabelState.SuperHard, PreBoosterHeaderState.SuperHard)]
    [InlineData(LevelDifficulty.Expert, true, PreBoosterPopUpLabelState.None, PreBoosterHeaderState.Expert)]
    public void The_level_is_marked_as_what_it_is(LevelDifficulty difficulty, bool isDoubled, PreBoosterPopUpLabelState label, PreBoosterHeaderState header)
    {
        Assert.Equal(label, PreBoosterPopUpUIStateCalculator.CalculateLabelState(GameState.NORMALSEQUENCE, isDoubled, difficulty, showGaeTag: false));
        Assert.Equal(header, PreBoosterPopUpUIStateCalculator.CalculatePreBoosterHeaderState(GameState.NORMALSEQUENCE, hasJoinedQiroMaster: true, difficulty));
    }

    /// <summary>
    /// Progress and defaults are set before the signal, so that its listeners find both in place.
    /// The initial inventory of "2" is where the two skateboards of most tests come from.
    /// </summary>
    private void Load(int progress)
    {
        PlayerData.Progress = progress;
        _game.Get<IConfigDefaultsService>().Init(
            new Dictionary<string, bool> { ["pre_boosters_system"] = true, ["prebooster_extraskateboard"] = true, ["level_streak_280"] = true, ["storeV2"] = true },
            new Dictionary<string, string> { ["prebooster_extraskateboard_initial_inventory"] = "2" });
        SignalBus.Get<GameDataLoadedSignal>().Invoke();
    }

    /// <summary>
    /// Starting a level takes longer than any other step here, so PlayLevel gets a run of 4 instead
    /// of 1.
    /// </summary>
    private void Press(string button)
    {
        _game.PressWhenReady(button);
        _game.Run(button == "PlayLevel" ? 4 : 1);
    }

    /// <summary>
    /// Clears the level by signal and stops at the win pop-up. CONTINUE is left to the test, as
    /// what follows it differs.
    /// </summary>
    private void Win()
    {
        SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Invoke();
        _game.RunUntil(() => _game.IsVisible("CONTINUE"));
        _game.Run(1);
    }

    /// <summary>
    /// Fills the holder by signal, gives up, and presses TRY_AGAIN for as long as it can be
    /// pressed. It ends at the pop-up before the next try, where helpers can be chosen.
    /// </summary>
    private void Lose()
    {
        SignalBus.Get<VedevIvuveHolderFullSignal>().Invoke(0);
        _game.Run(2.5);
        Press("GIVE_UP");
        while (_game.CanPress("TRY_AGAIN"))
            Press("TRY_AGAIN");
    }

    private sealed class League : IQiroMasterProgressService
    {
        public bool IsBlockAvailable => true;

        public int GetProgress() => 0;

        public bool HasJoined() => true;

        public bool HasLeagueLeaderboard() => false;

        public LobbyButtonState GetLobbyButtonState() => LobbyButtonState.Normal;

        public string GetQiroMastersId() => "";
    }
}
