using Oravine.Game.Base.Analytics.FrameRate;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Lobby.Chains;

namespace Oravine.Game.Home.Startup.Strategies;

/// <summary>Opens the lobby, and shows what has waited for the player.</summary>
public sealed class DefaultLobbyInitializeStrategy(IFpsTrackerService frameRate, LobbySessionStartWelcomingActions welcome) : ILobbyInitializeStrategy
{
    public bool CanInitialize() => PlayerData.Progress > 0;

    public void Initialize()
    {
        frameRate.SetGamePhase(GamePhase.Lobby);
        SignalBus.Get<LoadingPanelDisableSignal>().Invoke();
        SignalBus.Get<UpdateCameraSizeForLobbySignal>().Invoke();
        welcome.StartWelcoming();
        SignalBus.Get<AppLoadedSignal>().Invoke();
        SignalBus.Get<ExecuteAppLoadTriggerSignal>().Invoke();
    }
}
