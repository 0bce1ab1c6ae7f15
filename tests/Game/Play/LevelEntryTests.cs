/*
 * Checks the ways into a level, back to the lobby and into another try, along with services that
 * work around them, such as seeds, recovery and reports. Most tests start a game at level 12, go
 * through the game state or environment manager, and compare the signals, sequences or screens
 * that result. Time moves only when a test steps or runs the game, so a check placed before the
 * next step sees the state within the same frame. The small classes at the end stand in for a
 * lobby step and a random source.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle.Playing;
using Oravine.Game.Home.Lobby.Chains;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.GameLoop.Changers;
using Oravine.Game.Play.GameLoop.Randomizers;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.SceneHelpers;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.View;

namespace Oravine.Game.Tests.Play;

/// <summary>The ways into a level and out of it.</summary>
public sealed class LevelEntryTests
{
    [Fact]
    public void A_level_is_built_behind_the_curtain_and_starts_once_however_often_it_is_asked_for()
    {
        using var game = new TestGame { Level = 12 }.Start();
        // Declared after the game, so it is disposed before it.
        using var subscriptions = new Subscriptions();
        var (levels, sequencer) = (game.Get<GameStateManager>(), game.Get<IActionSequencerService>());
        var steps = new List<string>();
        // Each note also records the sequence that is active at that moment, so one list proves
        // both the order of the signals and the sequence they fall in.
        void Note(string step) => steps.Add($"{step} in {sequencer.ActiveSequenceKind}");
        subscriptions.On<EnterCurtainLoadingSignal>(() => Note("closed")).On<LevelPreAttemptSignal>(() => Note("built"))
            .On<LevelStartSignal>(() => Note("started")).On<OnLevelShownSignal>(() => Note("shown"));

        var entry = levels.StartGame(GameState.NORMALSEQUENCE);
        // One step puts the first request under way, so that the second arrives in the middle of
        // it. A second build would add further notes, another attempt or another level manager.
        game.Step();
        levels.StartGame(GameState.NORMALSEQUENCE).Forget();
        game.Finish(entry);
        game.Run(3);

        Assert.Equal(["closed in Curtain", "built in Curtain", "started in Curtain", "shown in Level"], steps);
        Assert.Equal((1, false), (game.Get<ILevelAttemptNumberService>().GetLevelAttemptNumber(), UIContainer.Instance!.Curtain.BlocksInput));
        Assert.Single(Stage.FindAll<LevelManager>());
    }

    [Fact]
    public void Without_the_curtain_a_level_stands_at_once_and_the_lobby_waits_a_moment_before_its_chain()
    {
        using var game = new TestGame { Level = 12, Toggles = { ["should_skip_curtain"] = true } }.Start();
        var (levels, sequencer) = (game.Get<GameStateManager>(), game.Get<IActionSequencerService>());

        // No frame has been stepped, so the task must be complete when StartGame returns.
        Assert.True(levels.StartGame(GameState.NORMALSEQUENCE).IsCompleted);
        Assert.Equal((LevelState.InLevel, SequenceKind.Level), (levels.LevelState, sequencer.ActiveSequenceKind));

        new QuitLevelCommand().Execute();
        var home = levels.ReturnToLobbyAccordingToGameState(levels.LevelState);
        // After 0.3 seconds the lobby screen is on top but the return is still pending; at 0.5
        // seconds in all, the lobby sequence must be active.
        game.Run(0.3);
        Assert.Equal((MenuManager.LobbyScreen, false), (game.TopScreen, home.IsCompleted));
        game.Run(0.2);
        Assert.Equal((SequenceKind.Lobby, false), (sequencer.ActiveSequenceKind, UIContainer.Instance!.Curtain.BlocksInput));
    }

    [Theory]
    [InlineData(true, "HomeWinScreen")]
    [InlineData(false, "areYouSure")]
    public void Events_have_their_moment_on_the_way_home_once(bool isWon, string source)
    {
        using var game = new TestGame { Level = 12 }.Start();
        var sources = new List<string>();
        game.EnterLevel();
        if (isWon)
            game.WinLevel();
        else
            new QuitLevelCommand().Execute();
        // The condition is true for any input, and the callback collects the source it is given.
        // Registration comes after the level has ended, so only the way home can call it.
        game.Get<IBetweenLevelsEventsProvider>().Register(new("race", 1, _ => true, sources.Add));

        // Two requests in a row must still give the event a single turn.
        game.Get<EnvironmentManager>().ReturnToLobby().Forget();
        game.Get<EnvironmentManager>().ReturnToLobby().Forget();
        game.Run(5);

        Assert.Equal([source], sources);
        Assert.False(game.IsInLevel);
    }

    /// <summary>
    /// The toggle decides which manager runs the day, while the screen and the way back are the
    /// same for both.
    /// </summary>
    [Theory]
    [InlineData(true, typeof(DailyPuzzleLevelManager))]
    [InlineData(false, typeof(QuestLevelManager))]
    public void A_day_has_its_own_manager_and_screen_and_leads_back_to_the_calendar(bool hasTickets, Type manager)
    {
        using var game = new TestGame { Level = 30, Toggles = { ["new_daily_puzzle"] = hasTickets } }.Start();

        game.Finish(game.Get<GameStateManager>().StartDailyQuest());
        Assert.IsType(manager, LevelManager.Instance);
        Assert.Equal(DailyQuestPlayScreen.Name, game.TopScreen);

        game.GoHome();
        Assert.True(UIContainer.Instance!.MenuManager.IsDailyMenuScreen);
    }

    [Fact]
    public void Features_have_their_turn_in_the_lobby_in_the_chains_order()
    {
        // A step is bound for each place of the enum, so the text below shows both which places
        // get a turn and in what order.
        var turns = new List<LobbyChainPlace>();
        using var game = new TestGame
        {
            Level = 12,
            Bind = bind => Array.ForEach(Enum.GetValues<LobbyChainPlace>(), place => bind.Instance<ILobbyChainStep>(new Step(place, turns))),
        }.Start();
        game.Run(1);
        Assert.Equal("League OlderSeasonPass PiggyBank Community LeagueIntroduction SuperBooster", string.Join(' ', turns));
        // Without clearing, the turns of the first lobby visit would stand before those after the
        // win. The two visits differ: SuperBooster comes last at first and second after a win.
        turns.Clear();

        game.WinLevel();
        game.GoHome();
        game.Run(1);

        Assert.Equal("Badges SuperBooster OlderSeasonPass PiggyBank Community LeagueIntroduction InviteeWelcome InviteFriends", string.Join(' ', turns));
    }

    [Fact]
    public void A_retry_keeps_its_own_snapshot_and_clock()
    {
        using var game = new TestGame { Level = 12 }.Start();
        game.LoseLevel();
        // The old board is kept in hand because the restart brings in another one.
        var lostBoard = Stage.Find<VedevIvuveLevelView>()!;

        game.Get<EnvironmentManager>().RestartLevel();
        // Checked before any frame runs: the lost board must be inactive as soon as RestartLevel
        // returns.
        Assert.False(lostBoard.Owner.IsActive, "Both boards are drawn in the next frame");
        game.Run(3);

        Assert.True(game.Get<ILevelRecoveryModeStateProvider>().IsActiveAndFileExist);
        // Three seconds count from the restart; time spent in the lost attempt must not be
        // included.
        Assert.Equal(3, game.Get<ILevelUpdateRunner>().TimeSinceLevelStart, 0.1f);
    }

    [Fact]
    public void A_player_who_stays_before_a_first_loss_gets_one_merger_where_that_is_configured()
    {
        using var game = new TestGame { Level = 12 }.Start();
        TutorialData.IsBoosterTutorialOpen = true;
        using var subscriptions = new Subscriptions();
        var lessons = 0;
        // TutorialActivated is a static event, so the handler is given with its removal and does
        // not stay attached after the test.
        subscriptions.On(add => EventManager.TutorialActivated += add, remove => EventManager.TutorialActivated -= remove, () => lessons++);
        game.EnterLevel();

        // The expected number is the running total of lessons. Half a second on the lost board
        // gives none, 1.5 seconds gives the first, and another 1.5 seconds adds no second one.
        foreach (var (secondsLost, expected) in ((float, int)[])[(0.5f, 0), (1.5f, 1), (1.5f, 1)])
        {
            LevelManager.Instance!.LevelFail(new(FailReason.STACKOVERSHOOT));
            game.Run(secondsLost);
            SignalBus.Get<AreYouSureReviveSignal>().Invoke();
            game.Run(2);
            Assert.Equal((expected, LevelState.InLevel), (lessons, LevelManager.Instance.LevelState));
        }
    }

    [Fact]
    public void Shooters_that_never_came_back_count_as_removed_by_one_tap()
    {
        using var game = new TestGame { Level = 12 }.Start();
        game.EnterLevel();
        var state = game.Get<IVedevIvuveController>().CurrentLevelState!;
        // Shooter -1 is marked as having been back in the holder and -2 is not. Both are destroyed
        // below, and only -2 may count, which gives 1.
        state.MachinesReturnedToHolder.Add(-1);

        foreach (var shooter in (int[])[-1, -2])
            SignalBus.Get<VedevIvuveDestroyMachineSignal>().Invoke(new(shooter, default, default));

        Assert.Equal(1, state.ShootersOneClickRemoved);
    }

    /// <summary>
    /// The draw is rounded down to a multiple of five, which leaves twenty seeds from 0 to 95. For
    /// example, 0.5372 times 20 is 10.74, cut to 10, which gives 50; 0.3501 gives 7.002, cut to 7,
    /// and so 35. Rounding to the nearest would turn the first row into 55.
    /// </summary>
    [Theory]
    [InlineData(0.5372f, GameState.NORMALSEQUENCE, 50)]
    [InlineData(0.5499f, GameState.NORMALSEQUENCE, 50)]
    [InlineData(0.3501f, GameState.NORMALSEQUENCE, 35)]
    [InlineData(0.5372f, GameState.DAILYQUEST, null)]
    public void Limited_seeds_are_twenty_and_only_for_normal_levels(float drawn, GameState mode, int? seed)
    {
        using var game = new TestGame { Level = 12, Defaults = { ["limited_seed_enable"] = "true" } }.Start();
        var dice = new LoadedDice(drawn);
        // The service is created by hand so that it draws from the loaded dice.
        var seeds = game.Services.Create<SeedConfiguratorService>(dice);
        game.Get<GameStateManager>().SetGameState(mode);

        seeds.InitializeSeed();

        // In the daily mode no seed may reach the dice, and the service must also say that it has
        // none.
        Assert.Equal((seed, seed != null), (dice.Seed, seeds.TryGetGeneratedSeed(out _)));
    }

    [Fact]
    public void A_level_of_dealt_tiles_describes_the_board_that_is_shown()
    {
        using var game = new TestGame { Level = 12 }.Start();
        game.EnterLevel();
        var controller = LevelManager.Instance!.LevelController;
        // Two boards, with ids 12 and 7, make up this level. The level id joins them in order as
        // 12-7.
        var property = new LevelProperty([new() { id = 12 }, new() { id = 7 }], tryCount: 0, duration: 0, isDailyQuiz: false);
        var level = controller.Level = new(controller, property, BoardAnimationOptions.Shipped);
        level.Boards.AddRange(property.boardProperties.Select((board, number) => new Board(BoardSettingsContainer.GetCurrentBoardSetting(), board.id, 0, number)));
        level.Boards.ForEach(board => board.CreateStats());
        var stat = new Dictionary<string, object?>();

        // Boards are numbered from 0, so this moves to the second one, whose id is 7.
        controller.MoveToBoard(1);
        new LevelTypeStatReporter(level).AddStat(stat);

        Assert.Equal(("12-7", 7), (stat["level_id"], stat["current_board_id"]));
    }

    /// <summary>
    /// The place is noted when the action runs, not when it is created, so the list shows the order
    /// of execution.
    /// </summary>
    private sealed record Step(LobbyChainPlace Place, List<LobbyChainPlace> Turns) : ILobbyChainStep
    {
        public IAction CreateAction(int priority, RequestFrom requestFrom) => new RunCallbackGameAction(priority, () => Turns.Add(Place));
    }

    /// <summary>
    /// Returns the same number at each draw and keeps the last seed it was given, or null when none
    /// was set.
    /// </summary>
    private sealed class LoadedDice(float drawn) : IRandomNumberHandler
    {
        public int? Seed { get; private set; }

        public float GetRandomFloatBetween0And1() => drawn;

        public void SetSeed(int seed) => Seed = seed;
    }
}
