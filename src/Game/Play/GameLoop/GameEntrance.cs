using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Lobby.Chains;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Recovery;
using Oravine.Game.Play.Levels.Requests;

namespace Oravine.Game.Play.GameLoop;

/// <summary>Where the game begins: beginners and those whose level was cut off play at once, the others come home first.</summary>
public sealed class GameEntrance : Component
{
    protected override void OnStart()
    {
        try
        {
            Enter();
        }
        catch (Exception e)
        {
            CoreLogger.LogException(e);
            FailedStart.Show();
        }
    }

    private static void Enter()
    {
        var isRestored = QiroApplication.RootContainer.Resolve<ILevelRecoveryModeStateProvider>().IsSnapshotLoaded;
        QiroApplication.RootContainer.Create<SettleLastAttemptCommand>().Execute();
        var game = QiroApplication.RootContainer.Resolve<GameStateManager>();
        var levels = QiroApplication.RootContainer.Resolve<EnsureLevelExistsHandler>();
        SignalBus.Get<LoadingFinishedSignal>().Invoke();
        if (isRestored)
        {
            SignalBus.Get<LevelRecoveryFlowSignal>().Invoke("started");
            game.StartGame(GameState.NORMALSEQUENCE).Forget();
            return;
        }

        if (PlayerData.Progress == 0 && levels.EnsureLevelExist(GameState.NORMALSEQUENCE, onMissingLevels: null))
        {
            game.StartGame(GameState.NORMALSEQUENCE).Forget();
            return;
        }

        QiroApplication.RootContainer.Resolve<LobbySessionStartWelcomingActions>().StartWelcoming();
        MusicManager.Instance?.PlayLobbyMusic();
        QiroApplication.RootContainer.Resolve<IActionSequencerService>().ChangeSequenceKind(SequenceKind.Lobby);
        SignalBus.Get<AppLoadedSignal>().Invoke();
        SignalBus.Get<ExecuteAppLoadTriggerSignal>().Invoke();
    }
}
