using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Play.Boosters.PreLevel;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Home.Lobby.Menu;

/// <summary>What the play button names.</summary>
public enum PlayButtonDisplayType
{
    None = 0,
    Round = 1,
    Level = 2,
    Daily = 3,
    AllCompleted = 4,
    QiroMasterJoined = 5,
    ComingSoon = 6,
}

/// <summary>What a press of the play button does. Beyond the last level the league has its say.</summary>
/// <param name="gameState">The sort of level that the button starts.</param>
public sealed class PlayButtonLogic(
    GameState gameState, IContentBlockService contentBlocks, IPopupService popups, IConnectionCheckService connection, IQiroMasterViews leagueViews)
{
    internal static IQiroMasterProgressService League => ServiceLocator.Get<IQiroMasterProgressService>()!;

    private static LobbyButtonState State => League.GetLobbyButtonState();

    private static ScreenManager Screens => UIContainer.Instance!.ScreenManager;

    public PlayButtonDisplayType GetDisplayType() => State switch
    {
        _ when gameState == GameState.DAILYQUEST => PlayButtonDisplayType.Daily,
        LobbyButtonState.Final => PlayButtonDisplayType.Round,
        LobbyButtonState.JoinMaster => PlayButtonDisplayType.QiroMasterJoined,
        LobbyButtonState.ComingSoon => PlayButtonDisplayType.ComingSoon,
        _ => PlayButtonDisplayType.Level,
    };

    public void OnPlayAction(bool inLobby)
    {
        // New levels may have come since the player went on in rounds.
        contentBlocks.TryQuitEGT();
        switch (State)
        {
            case LobbyButtonState.JoinMaster:
                SignalBus.Get<EnterQiroMasterFlowSignal>().Invoke(EnterQiroMastersFlowStep.LobbyButtonClicked);
                break;
            case LobbyButtonState.ForceUpdate:
                leagueViews.DisplayShouldUpdatePopup(static () => { });
                break;
            case LobbyButtonState.ComingSoon:
                popups.ShowAsync(new AddressableAsset(ComingSoonPopup.Asset), new ComingSoonViewData()).Forget();
                break;
            case LobbyButtonState.FailedToLoadContent:
                ShowFailToLoadContentPopup();
                break;
            default:
                StartLevel(inLobby);
                break;
        }
    }

    private void ShowFailToLoadContentPopup()
    {
        if (connection.ConnectionLostView?.TryShowInternetConnectionLostPopup("PlayButtonLogic_ShowFailToLoadContentPopup", null) != true)
            Screens.OpenScreen("FailedToLoadPopup", new FailedToLoadPopupScreenArguments("play"));
    }

    private void StartLevel(bool inLobby)
    {
        // Reported first: without a pop-up before the level, the command leaves the lobby at once.
        if (inLobby)
        {
            GameStatsManager.Instance.GameStateEventsModule.OnLobbyScreenLevelButtonDown();
            LiveEventAnalyticsService.Instance.SendOnLobbyScreenLevelButtonDownStat();
        }

        new InLobbyPlayCommand(gameState).Execute();
    }
}
