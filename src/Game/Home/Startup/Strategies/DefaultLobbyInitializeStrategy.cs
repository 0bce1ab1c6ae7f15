using Oravine.Game.Base.Analytics.FrameRate;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Lobby.Chains;

namespace Oravine.Game.Home.Startup.Strategies;

/// <summary>Opens the lobby, and shows what has waited for the player.</summary>
public sealed class DefaultLobbyInitializeStrategy(IFpsTrackerService frameRate, LobbySessionStartWelcomingActions welcome, IActionSequencerService sequencer)
    : ILobbyInitializeStrategy
{
    public bool CanInitialize() => PlayerData.Progress > 0;

    public void Initialize()
    {
        frameRate.SetGamePhase(GamePhase.Lobby);
        SignalBus.Get<LoadingPanelDisableSignal>().Invoke();
        SignalBus.Get<UpdateCameraSizeForLobbySignal>().Invoke();
        welcome.StartWelcoming();
        MusicManager.Instance?.PlayLobbyMusic();
        sequencer.ChangeSequenceKind(SequenceKind.Lobby);
        SignalBus.Get<AppLoadedSignal>().Invoke();
        SignalBus.Get<ExecuteAppLoadTriggerSignal>().Invoke();
    }
}
