using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.FrameRate;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Play.GameLoop.Changers;

/// <summary>The curtain has closed on the way into a level.</summary>
public sealed class EnterCurtainLoadingSignal : Signal;

/// <summary>The player moves between lobby and level: whether a running attempt is left behind.</summary>
public sealed class SendLevelWinStreakMetrics : Signal<bool>;

/// <summary>What every changer works with.</summary>
public sealed record EnvironmentGameStateChangerParams(
    GameStateManager GameState, UILoader UiLoader, IActionSequencerService Actions, IFpsTrackerService FrameRate, IAppCycleAnalyticsService Analytics);

/// <summary>A way to change between lobby and level. The steps are the same for all; they differ in what the player sees between them.</summary>
public abstract class EnvironmentGameStateChanger(EnvironmentGameStateChangerParams with)
{
    protected static UIContainer Root => UIContainer.Instance ?? throw new InvalidOperationException("The interface does not stand yet");

    protected GameStateManager Game => with.GameState;

    public abstract Task EnterLevel(LevelEntranceDetails details);

    public abstract Task ReturnToLobby();

    /// <summary>What waits for its turn here must not open on the way, when the screens before it close.</summary>
    protected void HoldPopUps()
    {
        if (with.Actions.ActiveSequenceKind != SequenceKind.Curtain)
            with.Actions.ChangeSequenceKind(SequenceKind.Curtain);
    }

    /// <summary>Puts the level in the lobby's place. False when it could not be built, and the lobby stands again.</summary>
    protected bool BuildLevel(LevelEntranceDetails details)
    {
        var isDaily = details.gameState == GameState.DAILYQUEST;
        var level = Game.CreateLevelManager(details.gameState);
        HoldPopUps();
        PlayerData.ClaimCoinQue();
        LifeSystemData.ClaimLifeQueue();
        Game.SetGameState(details.gameState);
        with.FrameRate.SetGamePhase(isDaily ? GamePhase.Quest : GamePhase.Game);
        Root.ScreenManager.CloseAllScreens();
        with.UiLoader.PostLoadUIStates(isDaily ? UIState.DAILY : UIState.NORMALSEQUENCE, UIState.SHAREDPLAY);
        SignalBus.Get<EnterLevelCurtainShownSignal>().Invoke();
        MusicManager.Instance?.PauseLobbyMusic();
        return Try(level.LevelInitialize, details);
    }

    protected void StartLevel(LevelEntranceDetails details)
    {
        if (!Try(Game.LevelManager!.LevelStart, details))
            return;
        with.Actions.ChangeSequenceKind(SequenceKind.Level);
        SignalBus.Get<OnLevelShownSignal>().Invoke();
        SignalBus.Get<SendLevelWinStreakMetrics>().Invoke(false);
    }

    /// <summary>Puts the lobby in the level's place, at the page where the level began.</summary>
    protected void OpenLobby()
    {
        HoldPopUps();
        var last = Game.GameState;
        if (Game.IsInLevel)
        {
            with.Analytics.SendReturnToLobby(last, Game.LevelState);
            SignalBus.Get<SendLevelWinStreakMetrics>().Invoke(Game.LevelState == LevelState.InLevel);
        }

        Root.ScreenManager.CloseAllScreensNow();
        Game.LevelManager?.LevelCompleted();
        Game.SetGameState(GameState.LOBBY);
        with.FrameRate.SetGamePhase(GamePhase.Lobby);
        MusicManager.Instance?.StopGameMusic();
        MusicManager.Instance?.PlayLobbyMusic();
        var page = last == GameState.DAILYQUEST && Root.MenuManager.HasPage(MenuManager.DailyScreenIndex) ? MenuManager.DailyScreenIndex : MenuManager.MainScreenIndex;
        Root.ScreenManager.OpenScreen(Root.MenuManager.NavigationMenuItemModels[page].ScreenName);
        with.Actions.ChangeSequenceKind(SequenceKind.Lobby);
        if (last == GameState.NORMALSEQUENCE)
            SignalBus.Get<ReturnToLobbySignal>().Invoke();
        SignalBus.Get<ReturnToLobbyScreenSignal>().Invoke(page);
    }

    /// <summary>A level that can't be built leads back home: the player must not stand before an empty table.</summary>
    protected bool Try(Action<LevelEntranceDetails> step, LevelEntranceDetails details)
    {
        try
        {
            step(details);
            return true;
        }
        catch (Exception e)
        {
            CoreLogger.LogException(e, "level");
            Game.LevelManager!.Abort();
            OpenLobby();
            Root.ScreenManager.OpenScreen("GeneralErrorPopUp", new GenericErrorPopUpArguments(null, SomethingWentWrongPopUpType.PlayButton));
            return false;
        }
    }
}
