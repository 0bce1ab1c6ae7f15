/*
 * Opens the lobby, the level and the screens that follow a level through the game's own managers,
 * so that they appear with the game's wiring and not as loose views. A template only describes a
 * slot: InGame wraps an action in the component Opens, which runs it when the component is
 * created. EnterLevel, Fail, Win and Chest are the shared steps inside those actions. Much of the
 * state they change is static or held in the root container, so it has to be set before the screen
 * that reads it is opened.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Chests;
using Oravine.Game.Economy.Rewards.Multiplier;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Home.Collection;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.LevelScreen;
using Oravine.Game.Play.Winning;

namespace Oravine.Tools.Gallery;

/// <summary>The screens around a level, as the running game opens them.</summary>
internal static class LevelScenes
{
    /// <summary>
    /// Resolved anew at each use, and only from inside the actions, when the container has to exist
    /// already. The same goes for Screens below.
    /// </summary>
    private static EnvironmentManager Environment => QiroApplication.RootContainer.Resolve<EnvironmentManager>();

    private static ScreenManager Screens => UIContainer.Instance!.ScreenManager;

    [Template("opened/lobby")]
    private static SceneObject Lobby() => InGame(() => Environment.ReturnToLobbyNow());

    /// <summary>
    /// Progress is set first, so that the lobby is built for the level that comes next.
    /// </summary>
    [Template("opened/lobby-hard")]
    private static SceneObject HardLevelNext() => InGame(() =>
    {
        PlayerData.Progress = 29;
        Environment.ReturnToLobbyNow();
    });

    [Template("opened/lobby-bonus")]
    private static SceneObject BonusLevelNext() => InGame(() =>
    {
        var levels = QiroApplication.RootContainer.Resolve<ILevelStateService>().LevelStateData!;
        // Marks the first board of the current level as a bonus by changing the loaded
        // configuration itself, not a copy made here. This has to happen before the lobby opens,
        // and it fails if the level data or its configuration is missing.
        levels.GetCurrentLevelConfig(PlayerData.Progress, isQiroMasterLevel: false)!.UniqTileBoardModels[0].IsBonusLevel = true;
        QiroApplication.RootContainer.Resolve<IRewardMultiplierService>().ApplyMultiplier(TimeSpan.FromMinutes(12));
        Environment.ReturnToLobbyNow();
    });

    /// <summary>With levels won, rewards to claim and levels to come.</summary>
    [Template("opened/collection")]
    private static SceneObject Collection() => InGame(() =>
    {
        // Switches the rewards on before the collection opens. The lobby is entered first, so the
        // collection opens from there.
        QiroApplication.RootContainer.Resolve<IConfigDefaultsService>().Init(new Dictionary<string, bool> { ["collection_rewards"] = true }, null);
        PlayerData.Progress = 26;
        Environment.ReturnToLobbyNow();
        Screens.OpenScreen(CollectionScreen.Name);
    });

    [Template("opened/level")]
    private static SceneObject Level() => InGame(EnterLevel);

    [Template("opened/timed-level")]
    private static SceneObject TimedLevel() => InGame(() =>
    {
        EnterLevel();
        // The play screen is there to be found only once the level has been entered. With none on
        // the stage, the index fails.
        var top = Stage.FindAll<PlayScreen>()[0].GetBelow<TopUISelectorInLevel>()!;
        top.Timer.Active = true;
        top.Timer.PlayAlertScenario();
        top.GetActiveTopUI.GetGoldenTileQuestProgressControllers.OnGoldenTileQuestControllerCreated(3, 12);
        // Raises the timer and board events by hand, after the timer has been made active, so the
        // top bar shows chosen values without the level being played.
        EventManager.InvokeTimerChanged(24);
        EventManager.InvokeOnBoardCreated(1, 3);
    });

    [Template("opened/other-top-bar")]
    private static SceneObject OtherTopBar() => InGame(() =>
    {
        // The flag goes in before the level is entered. The bar is then also switched explicitly.
        QiroApplication.RootContainer.Resolve<IConfigDefaultsService>().Init(new Dictionary<string, bool> { ["new_tbl_layout"] = true }, null);
        EnterLevel();
        var top = Stage.FindAll<PlayScreen>()[0].GetBelow<TopUISelectorInLevel>()!;
        top.ActivateNewLevelTopUI();
        top.SetLevelText(LevelDifficulty.Hard);
        top.ActivateTimer();
        EventManager.InvokeTimerChanged(95);
        // Asks for the active bar only after the switch above, so the count of 5 out of 12 goes to
        // the new bar and not to the one it replaced.
        top.GetActiveTopUI.GetGoldenTileQuestProgressControllers.OnGoldenTileQuestControllerCreated(5, 12);
    });

    [Template("opened/play-on")]
    private static SceneObject PlayOn() => InGame(() => Fail());

    [Template("opened/out-of-time")]
    private static SceneObject OutOfTime() => InGame(() => Fail(FailReason.TIMESISUP));

    [Template("opened/bomb")]
    private static SceneObject Bomb() => InGame(() => Fail(FailReason.BOMB));

    /// <summary>
    /// Goes one step beyond PlayOn: the level fails, and then the handler of the end button is
    /// called as if the player had declined. Fail must come first, because without its screen there
    /// is nothing to call.
    /// </summary>
    [Template("opened/fail")]
    private static SceneObject Failed() => InGame(() =>
    {
        Fail();
        ((PlayOnScreenLifeSystem)Screens.GetScreen(PlayOnScreenLifeSystem.Name)!).OnGameEndButtonDown();
    });

    [Template("opened/fail-offer")]
    private static SceneObject FailedWithOffer() => InGame(() =>
    {
        // Purchasing is initialized before the level fails, which is the only difference from
        // Failed.
        QiroApplication.RootContainer.Resolve<InAppController>().InitializeStorePurchasing();
        Fail();
        ((PlayOnScreenLifeSystem)Screens.GetScreen(PlayOnScreenLifeSystem.Name)!).OnGameEndButtonDown();
    });

    [Template("opened/are-you-sure")]
    private static SceneObject AreYouSure() => InGame(() =>
    {
        EnterLevel();
        Screens.OpenScreen(AreYouSurePopUp.Name);
    });

    [Template("opened/win")]
    private static SceneObject Win() => InGame(() => Win((3, 5), null));

    /// <summary>
    /// Five out of five fills the chest, so this scene passes a gift, while the plain win at three
    /// out of five passes null.
    /// </summary>
    [Template("opened/win-chest")]
    private static SceneObject WinChest() => InGame(() => Win((5, 5), new(100, 0, GiftType.Coin), LevelDifficulty.SuperHard));

    [Template("opened/win-lives")]
    private static SceneObject WinLives() => InGame(() => Win((5, 5), new(900, 0, GiftType.LimitlessLife)));

    [Template("opened/win-multiplier")]
    private static SceneObject WinMultiplier() => InGame(() => Win((5, 5), new(900, 0, GiftType.MultiplierBy2)));

    /// <summary>
    /// Builds its arguments itself, because the shared Win method always gives a CoinReward of 20
    /// without a second number.
    /// </summary>
    [Template("opened/win-double")]
    private static SceneObject WinDouble() => InGame(() => Screens.OpenScreen(
        WinScreen.Name, new WinScreenArguments(new CoinReward(20, 2), WinScreenAction.GoToNextLevel) { ChestProgress = (3, 5) }));

    [Template("opened/win-video")]
    private static SceneObject WinVideo() => InGame(() =>
    {
        // The allowance is static and has to be set before the win screen opens.
        TimedRewardedButtonsData.Config.impressionsPerDay = 5;
        Win((4, 5), null);
    });

    /// <summary>All that a level may bring while events run.</summary>
    [Template("opened/win-events")]
    private static SceneObject WinEvents() => InGame(() =>
    {
        Screens.OpenScreen(WinScreen.Name, new WinScreenArguments(new(20, 2), WinScreenAction.GoToNextLevel)
        {
            ChestProgress = (3, 5), CupReward = new(8, 2),
        });
    });

    [Template("opened/chest")]
    private static SceneObject Chest() => Chest(new GiftData(100, 0, GiftType.Coin));

    [Template("opened/chest-full")]
    private static SceneObject FullChest() => Chest(
        new(250, 0, GiftType.Coin), new(900, 0, GiftType.LimitlessLife), new(2, 0, GiftType.Booster), new(1, 1, GiftType.Booster), new(15, 2, GiftType.LimitedBooster));

    /// <summary>
    /// Needs at least one gift from its callers: a call without arguments would pick the
    /// parameterless Chest above, which is a scene of its own.
    /// </summary>
    private static SceneObject Chest(params GiftData[] gifts) => InGame(() =>
        Screens.OpenScreen(ChestClaimScreen.Name, new ChestClaimScreenArguments(gifts, null, ChestType.CoinChest)));

    /// <summary>
    /// Loads the test boards before entering, so that the level finds them when it starts.
    /// </summary>
    private static void EnterLevel()
    {
        TestBoards.Load();
        Environment.EnterLevelNow(new(GameState.NORMALSEQUENCE));
    }

    /// <summary>
    /// Enters a level of its own, so callers must not do so first. The LevelManager instance is
    /// read only afterwards, when the level has been entered.
    /// </summary>
    private static void Fail(FailReason reason = FailReason.STACKOVERSHOOT)
    {
        EnterLevel();
        LevelManager.Instance!.LevelFail(new(reason));
    }

    /// <summary>
    /// Turns a missing gift into an empty list, so the screen never receives a list with null in
    /// it.
    /// </summary>
    private static void Win((int, int) chest, GiftData? gift, LevelDifficulty difficulty = LevelDifficulty.Normal) => Screens.OpenScreen(
        WinScreen.Name, new WinScreenArguments(new CoinReward(20), WinScreenAction.GoToNextLevel) { ChestProgress = chest, ChestGifts = gift == null ? [] : [gift], Difficulty = difficulty });

    /// <param name="prepare">What has to be there before anything opens.</param>
    internal static SceneObject InGame(Action open, Action? prepare = null) =>
        new Slot("Opened") { Inset = default, Content = [new Opens(open, prepare)] };

    /// <summary>
    /// Delays the work until the component is created. The template method itself therefore returns
    /// a slot without having touched the game.
    /// </summary>
    private sealed class Opens(Action open, Action? prepare) : Component
    {
        /// <summary>
        /// The order is fixed: prepare, coins, open, boards. Coins are set after prepare, so a
        /// balance set there would be lost, while one set in open stays. The boards are loaded
        /// again at the end, this time with four ahead, after open may have changed the progress.
        /// </summary>
        protected override void OnCreate()
        {
            prepare?.Invoke();
            PlayerData.Coin = 1250;
            open();
            TestBoards.Load(ahead: 4);
        }
    }
}
