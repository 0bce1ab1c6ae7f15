using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Multiplier;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.PreLevel;
using Oravine.Game.Play.Boosters.PreLevel.Buttons;
using Oravine.Game.Play.Boosters.PreLevel.SideViews;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.LevelEnd;
using Oravine.Game.Play.WinStreak.Views;
using Oravine.Game.Play.Winning;

namespace Oravine.Tools.Gallery;

/// <summary>The pop-up before a level, for players who have come to different levels.</summary>
internal static class PreLevelScenes
{
    /// <summary>One chosen, one there, one to come.</summary>
    [Template("opened/pre-level")]
    private static SceneObject Chosen() => InLobby(12, () =>
    {
        Owned(PreBoosterKind.Joker, 1);
        Open();
        Choose(PreBoosterKind.Bomb);
    });

    [PlayedScene("opened/pre-level-new")]
    private static void New(TestGame game)
    {
        game.Level = 5;
        game.Start();
        Open();
    }

    /// <summary>Time runs for one, and nothing is left of another.</summary>
    [Template("opened/pre-level-timed")]
    private static SceneObject Timed() => InLobby(20, () =>
    {
        QiroApplication.RootContainer.Resolve<IPreboosterInventoryService>()
            .GetPreboosterInventoryHandler(PreBoosterKind.Bomb)!.AddTimeLimited(TimeSpan.FromMinutes(75));
        Owned(PreBoosterKind.Joker, 0);
        QiroApplication.RootContainer.Resolve<IRewardMultiplierService>().ApplyMultiplier(TimeSpan.FromMinutes(12));
        Open();
    });

    [Template("opened/pre-level-hard")]
    private static SceneObject Hard() => InLobby(30, Open);

    [Template("opened/pre-level-super-hard")]
    private static SceneObject SuperHard() => InLobby(55, Open);

    [Template("opened/pre-level-bonus")]
    private static SceneObject Bonus() => InLobby(17, () => QiroApplication.RootContainer.Resolve<IPopupService>().ShowAsync(
        new AddressableAsset(ShowPreLevelPopupCommand.BonusLevelPopupAddressableKey),
        new BonusLevelPopupData(GameState.NORMALSEQUENCE, ButtonLocation.Other, IsFromContinue: false, GameState.LOBBY, Level: 17)).Forget());

    [Template("opened/pre-booster-info")]
    private static SceneObject Info() => InLobby(20, () => UIContainer.Instance!.ScreenManager.OpenScreen(PreBoosterInfoPopUp.Name));

    /// <summary>The parts that a pop-up before a level may hold beside its own.</summary>
    [Template("opened/pre-level-side-views")]
    private static SceneObject SideViews() => InLobby(20, () =>
    {
        var (cups, selector, quest, doubled) = (new QiroPassCupsView(), new WinStreakUIModuleSelector(), new PreBoosterPopUpLabelView(), new LevelDifficultyAndRewardMultiplierView());
        var (clock, calendar) = (new Picture("icons/clock") { Size = new(180) }, new Picture("icons/calendar") { Size = new(180) });
        var (streak, timed, daily) = (new WinStreakProgressController(selector), new TimeBaseBonusIndicatorController(clock), new CalendarViewController(calendar));
        var parts = new Column(50) { Content = [cups, selector, quest, new Plate(Moulds.Card) { Size = quest.Size, Content = [doubled] }, new Row(40) { Content = [clock, calendar] }] };
        var page = new Slot { Inset = default, Content = [new Canvas { OverrideSorting = true, Layer = SortingLayers.Popups }, new Dim(), parts, streak, timed, daily] };
        QiroApplication.RootContainer.InjectTree(page);
        Stage.Add(page);
        cups.Active = true;
        cups.EnableCups(2);
        streak.Activate(GameState.NORMALSEQUENCE, isFromContinue: true, GameState.NORMALSEQUENCE);
        quest.DeactivateAll();
        quest.ActivateGae(6);
        timed.TryActivate(true);
        daily.Activate(PreBoosterPopUpLocation.FailScreen, GameState.DAILYQUEST);
    });

    [Template("opened/pre-level-again")]
    private static SceneObject Again() => InLobby(13, () =>
    {
        TestBoards.Load();
        QiroApplication.RootContainer.Resolve<EnvironmentManager>().EnterLevelNow(new(GameState.NORMALSEQUENCE));
        LevelManager.Instance!.LevelFail(new(FailReason.STACKOVERSHOOT));
        new RestartCommand(ButtonLocation.FailScreenRestartButton, GameState.NORMALSEQUENCE).Execute();
    });

    [Template("opened/pre-level-next")]
    private static SceneObject Next() => InLobby(13, () =>
    {
        UIContainer.Instance!.ScreenManager.OpenScreen(WinScreen.Name, new WinScreenArguments(new CoinReward(20), WinScreenAction.GoToNextLevel) { ChestProgress = (3, 5) });
        new ContinueCommand(skipPreBoosterPopup: false, playFtueMoveInAnimation: false).Execute();
    });

    private static SceneObject InLobby(int level, Action open) => LevelScenes.InGame(() =>
    {
        QiroApplication.RootContainer.Resolve<IConfigDefaultsService>().Init(
            new Dictionary<string, bool>
            {
                ["pre_boosters_system"] = true, ["prebooster_bomb"] = true, ["prebooster_joker"] = true,
                ["prebooster_extraskateboard"] = true, ["level_streak_280"] = true
            },
            new Dictionary<string, string>
            {
                ["prebooster_joker_unlock_level"] = "8", ["prebooster_extraskateboard_unlock_level"] = "18",
                ["prebooster_bomb_initial_inventory"] = "2", ["prebooster_joker_initial_inventory"] = "2",
            });
        (PlayerData.Progress, LevelWinStreakData.CurrentStep) = (level - 1, 2);
        SignalBus.Get<GameDataLoadedSignal>().Invoke();
        QiroApplication.RootContainer.Resolve<EnvironmentManager>().ReturnToLobbyNow();
        open();
    });

    private static void Open() => new InLobbyPlayCommand(GameState.NORMALSEQUENCE).Execute();

    private static void Owned(PreBoosterKind kind, int amount) =>
        QiroApplication.RootContainer.Resolve<IPreboosterInventoryService>().GetPreboosterInventoryHandler(kind)!.SetAmount(amount);

    private static void Choose(PreBoosterKind kind) => Stage.FindAll<PreboosterViewController>().First(button => button.Owner.Name == $"{kind}").OnButtonClicked();
}
