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

namespace Oravine.Game.Play.GameLoop;

/// <summary>Leads from the lobby into levels and back.</summary>
public sealed class EnvironmentManager(
    GameStateManager gameState, VedevIvuveLevelManager levels, UILoader uiLoader, IActionSequencerService actions,
    IFpsTrackerService frameRate, IAppCycleAnalyticsService analytics)
{
    private bool _isMoving;

    private static UIContainer Root => UIContainer.Instance ?? throw new InvalidOperationException("The interface does not stand yet");

    /// <summary>Closes the curtain, changes to the level and opens the curtain again.</summary>
    public Task EnterLevel(LevelEntranceDetails details) => BehindCurtain(() => EnterLevelNow(details));

    /// <summary>Without a curtain: at the very start, and from one level to the next.</summary>
    public void EnterLevelNow(LevelEntranceDetails details)
    {
        HoldPopUps();
        PlayerData.ClaimCoinQue();
        LifeSystemData.ClaimLifeQueue();
        gameState.SetGameState(details.gameState);
        frameRate.SetGamePhase(details.gameState == GameState.DAILYQUEST ? GamePhase.Quest : GamePhase.Game);
        Root.ScreenManager.CloseAllScreens();
        uiLoader.PostLoadUIStates(details.gameState == GameState.DAILYQUEST ? UIState.DAILY : UIState.NORMALSEQUENCE, UIState.SHAREDPLAY);
        SignalBus.Get<EnterLevelCurtainShownSignal>().Invoke();
        MusicManager.Instance?.PauseLobbyMusic();
        if (!TryBegin(levels.LevelInitialize, details))
            return;
        actions.ChangeSequenceKind(SequenceKind.Level);
        SignalBus.Get<OnLevelShownSignal>().Invoke();
    }

    /// <summary>Another try at the level that was just lost.</summary>
    public void RestartLevel()
    {
        Root.ScreenManager.CloseAllScreens();
        TryBegin(levels.LevelRestart, new(gameState.GameState));
    }

    public Task ReturnToLobby() => BehindCurtain(ReturnToLobbyNow);

    public void ReturnToLobbyNow()
    {
        HoldPopUps();
        var last = gameState.GameState;
        if (gameState.IsInLevel)
            analytics.SendReturnToLobby(last, levels.LevelState);
        Root.ScreenManager.CloseAllScreensNow();
        levels.EndLevel();
        gameState.SetGameState(GameState.LOBBY);
        frameRate.SetGamePhase(GamePhase.Lobby);
        MusicManager.Instance?.StopGameMusic();
        MusicManager.Instance?.PlayLobbyMusic();
        // The player comes back to where the level began.
        var page = last == GameState.DAILYQUEST && Root.MenuManager.HasPage(MenuManager.DailyScreenIndex) ? MenuManager.DailyScreenIndex : MenuManager.MainScreenIndex;
        Root.ScreenManager.OpenScreen(Root.MenuManager.NavigationMenuItemModels[page].ScreenName);
        actions.ChangeSequenceKind(SequenceKind.Lobby);
        if (last == GameState.NORMALSEQUENCE)
            SignalBus.Get<ReturnToLobbySignal>().Invoke();
        SignalBus.Get<ReturnToLobbyScreenSignal>().Invoke(page);
    }

    /// <summary>A level that can't be built leads back home: the player must not stand before an empty table.</summary>
    private bool TryBegin(Action<LevelEntranceDetails> begin, LevelEntranceDetails details)
    {
        try
        {
            begin(details);
            MusicManager.Instance?.StartGameMusic(isDaily: details.gameState == GameState.DAILYQUEST);
            return true;
        }
        catch (Exception e)
        {
            CoreLogger.LogException(e, "level");
            levels.LevelCancel(new(details.gameState));
            ReturnToLobbyNow();
            Root.ScreenManager.OpenScreen("GeneralErrorPopUp", new GenericErrorPopUpArguments(null, SomethingWentWrongPopUpType.PlayButton));
            return false;
        }
    }

    // What waits for its turn here must not open on the way, when the screens before it close.
    private void HoldPopUps()
    {
        if (actions.ActiveSequenceKind != SequenceKind.Curtain)
            actions.ChangeSequenceKind(SequenceKind.Curtain);
    }

    // A second tap while the curtain closes must not start a second level behind the first. Once it opens, the player may
    // already go on somewhere else.
    private async Task BehindCurtain(Action change)
    {
        if (_isMoving)
            return;
        _isMoving = true;
        HoldPopUps();
        Root.BlockInputPriority(this);
        try
        {
            await Root.Curtain.CloseCurtain().Finished();
            change();
            // What was built just now has its place after a frame.
            await Wait.NextFrame();
        }
        finally
        {
            _isMoving = false;
            UIContainer.Instance?.DontBlockInputPriority(this);
            UIContainer.Instance?.Curtain.OpenCurtain();
        }
    }
}
