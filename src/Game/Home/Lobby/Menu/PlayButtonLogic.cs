using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Play.Boosters.PreLevel;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Home.Lobby.Menu;

/// <summary>What a press of the play button does. Beyond the last level the league has its say.</summary>
public static class PlayButtonLogic
{
    public static LobbyButtonState State =>
        ServiceLocator.Get<IQiroMasterProgressService>()?.GetLobbyButtonState() ?? LobbyButtonState.Normal;

    public static void OnPlayAction()
    {
        // New levels have come since the player went on in rounds.
        ServiceLocator.Get<IContentBlockService>()?.TryQuitEGT();
        switch (State)
        {
            case LobbyButtonState.JoinMaster:
                ServiceLocator.Get<IContentBlockService>()?.EnterEGT();
                break;
            case LobbyButtonState.ForceUpdate:
                UIContainer.Instance!.ScreenManager.OpenScreen("UpdatePopUp");
                break;
            case LobbyButtonState.ComingSoon:
                ServiceLocator.Get<IPopupService>()?.ShowAsync(new AddressableAsset(ComingSoonPopup.Asset), new ComingSoonViewData()).Forget();
                break;
            case LobbyButtonState.FailedToLoadContent:
                UIContainer.Instance!.ScreenManager.OpenScreen("FailedToLoadPopup", new FailedToLoadPopupScreenArguments("play"));
                break;
            default:
                StartLevel();
                break;
        }
    }

    private static void StartLevel()
    {
        GameStatsManager.Instance.GameStateEventsModule.OnLobbyScreenLevelButtonDown();
        ServiceLocator.Get<ILiveEventAnalyticsService>()?.SendOnLobbyScreenLevelButtonDownStat();
        new InLobbyPlayCommand(GameState.NORMALSEQUENCE).Execute();
    }
}
