using Oravine.Game.Base.Analytics.FrameRate;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads;
using Oravine.Game.Home.Lobby.Chains;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Home.Startup.Commands;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Curtains;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.GameLoop.Changers;

/// <summary>What every changer works with.</summary>
public sealed record EnvironmentGameStateChangerParams(
    GameStateManager GameState,
    UILoader UiLoader,
    CurtainManager CurtainManager,
    IActionSequencerService Actions,
    AdsManager AdsManager,
    ILevelService Levels,
    LevelReturnRefreshCommand LevelReturnRefresh,
    IFpsTrackerService FrameRate,
    ILevelRecoverySnapshotTaskProvider Recovery,
    LobbyReturnActions LobbyReturnActions);

/// <summary>The way into one level and out of it. The steps are the same for all changers; they differ in what the player sees between them.</summary>
/// <param name="gameState">That of the level; it decides at which page the lobby opens.</param>
public abstract class EnvironmentGameStateChanger(EnvironmentGameStateChangerParams with, GameState gameState)
{
    private const int AttemptsAhead = 3;

    private CancellationTokenSource? _transition;

    /// <summary>The way home has begun.</summary>
    public bool HasLeftLevel { get; private set; }

    public bool IsCurtainClosing { get; protected set; }

    protected static UIContainer Root => UIContainer.Instance ?? throw new InvalidOperationException("The interface does not stand yet");

    protected EnvironmentGameStateChangerParams With => with;

    private LevelManager Level => with.GameState.LevelManager!;

    public abstract Task EnterLevel(LevelEntranceDetails details);

    public abstract Task ReturnToLobby(ScreenArguments arguments, GameState lastGameState, LevelState levelState);

    public bool ContinueToNextLevel(LevelEntranceDetails details) => TryInitializeLevel(details) && Try(Level.LevelStart, details);

    public bool RestartLevel()
    {
        Root.ScreenManager.CloseAllScreens();
        return Try(Level.LevelRestart, new(gameState));
    }

    /// <summary>Another change takes over: the one that is under way goes no further.</summary>
    public void StopTransition()
    {
        _transition?.Cancel();
        (_transition, IsCurtainClosing) = (null, false);
    }

    /// <summary>Runs a change, with the player's taps kept away until it is over.</summary>
    protected async Task RunTransition(Func<CancellationToken, Task> change)
    {
        StopTransition();
        using var transition = _transition = CancellationTokenSource.CreateLinkedTokenSource(Root.DestroyToken);
        using var unblock = transition.Token.Register(with.CurtainManager.DontBlockInput);
        with.CurtainManager.BlockInput();
        try
        {
            await change(transition.Token);
        }
        catch (OperationCanceledException) when (transition.IsCancellationRequested)
        {
            // The change that took over does the rest.
        }
        finally
        {
            if (_transition == transition)
                StopTransition();
        }
    }

    /// <summary>Begins a change, while the player still sees what is left.</summary>
    protected void LeaveScreens()
    {
        HoldPopUps();
        if (!Curtain.ShouldCloseScreenOnCurtainClosed)
            Root.ScreenManager.CloseAllScreens();
    }

    protected void LoadUIState()
    {
        // What has not flown to its counter yet must not be missing in the level.
        PlayerData.ClaimCoinQue();
        LifeSystemData.ClaimLifeQueue();
        Root.MenuManager.ActivateActiveMode();
        with.UiLoader.PostLoadUIStates(gameState == GameState.DAILYQUEST ? UIState.DAILY : UIState.NORMALSEQUENCE, UIState.SHAREDPLAY);
    }

    /// <summary>False when the level could not be built, and the lobby stands again.</summary>
    protected bool TryInitializeLevel(LevelEntranceDetails details) => Try(Level.LevelInitialize, details);

    /// <summary>Gives the level to the player. What it has queued has its turn from now on.</summary>
    protected bool TryStartLevel(LevelEntranceDetails details)
    {
        if (!Try(Level.LevelStart, details))
            return false;
        with.AdsManager.ShowBanner(gameState);
        with.Actions.ChangeSequenceKind(SequenceKind.Level);
        SignalBus.Get<OnLevelShownSignal>().Invoke();
        with.Recovery.TrySetSnapshotPlayedSuccess();
        return true;
    }

    protected void BeginReturn()
    {
        HasLeftLevel = true;
        Root.MenuManager.ActivateActiveModeNow();
        LeaveScreens();
        MusicManager.Instance?.PauseAtmosphereMusic();
        MusicManager.Instance?.StopGameMusic();
        with.AdsManager.HideBanner();
    }

    /// <summary>Puts the lobby in the level's place.</summary>
    protected void OpenLobby(ScreenArguments arguments)
    {
        Root.ScreenManager.CloseAllScreensNow();
        with.GameState.LevelManager?.LevelCompleted();
        with.LevelReturnRefresh.Execute();
        with.Levels.DownloadLevelsForFutureAttemptsAsync(AttemptsAhead, AttemptsAhead).Forget();
        MusicManager.Instance?.PlayLobbyMusic();
        SignalBus.Get<UpdateCameraSizeForLobbySignal>().Invoke();
        with.GameState.SetGameState(GameState.LOBBY);
        OpenMenu(arguments);
    }

    protected void HandleBackToLobbyActions(ScreenArguments arguments, GameState lastGameState)
    {
        with.LobbyReturnActions.PlayTheSequence(arguments, lastGameState);
        with.Actions.ChangeSequenceKind(SequenceKind.Lobby);
        if (lastGameState == GameState.NORMALSEQUENCE)
            SignalBus.Get<ReturnToLobbySignal>().Invoke();
    }

    private void OpenMenu(ScreenArguments arguments)
    {
        var menu = Root.MenuManager;
        if (gameState == GameState.DAILYQUEST && menu.HasPage(MenuManager.DailyScreenIndex))
            Root.ScreenManager.OpenScreen(menu.NavigationMenuItemModels[MenuManager.DailyScreenIndex].ScreenName, arguments);
        else
            Root.ScreenManager.OpenScreen(MenuManager.LobbyScreen, new(PlayerData.Progress, PlayerData.Round));
    }

    // What waits for its turn here must not open on the way, when the screens before it close.
    private void HoldPopUps()
    {
        if (with.Actions.ActiveSequenceKind != SequenceKind.Curtain)
            with.Actions.ChangeSequenceKind(SequenceKind.Curtain);
    }

    // A level that can't be built leads back home: the player must not stand before an empty table.
    private bool Try(Action<LevelEntranceDetails> step, LevelEntranceDetails details)
    {
        try
        {
            step(details);
            return true;
        }
        catch (Exception error)
        {
            CoreLogger.LogException(error, "level");
            Level.Abort();
            with.FrameRate.SetGamePhase(GamePhase.Lobby);
            BeginReturn();
            OpenLobby(new());
            HandleBackToLobbyActions(new(), gameState);
            Root.ScreenManager.OpenScreen("GeneralErrorPopUp", new GenericErrorPopUpArguments(null, SomethingWentWrongPopUpType.PlayButton));
            with.Recovery.TrySetSnapshotPlayedError(error);
            return false;
        }
    }
}
