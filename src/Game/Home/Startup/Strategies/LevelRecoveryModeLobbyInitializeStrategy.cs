using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Play.Boosters.PreLevel;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Recovery;

namespace Oravine.Game.Home.Startup.Strategies;

/// <summary>Leads back into the attempt that the end of the program cut off.</summary>
public sealed class LevelRecoveryModeLobbyInitializeStrategy(
    IActionSequencerService sequencer,
    ILevelRecoveryModeStateProvider snapshotProvider,
    ILevelRecoverySnapshotTaskProvider snapshotTaskProvider,
    IGameShutdownCancellationTokenProvider shutdown,
    ILogger logger) : ILobbyInitializeStrategy
{
    private const string LogTag = "LevelRecoveryMode";

    public bool CanInitialize() => snapshotProvider.IsActiveAndFileExist;

    public void Initialize() => PlaySnapshot(shutdown.Token).Forget(LogTag);

    private async Task PlaySnapshot(CancellationToken end)
    {
        // The closed curtain takes the panel's place.
        using var curtain = new Subscriptions().On<EnterLevelCurtainShownSignal>(SignalBus.Get<LoadingPanelDisableSignal>().Invoke);
        try
        {
            SignalBus.Get<LevelRecoveryFlowSignal>().Invoke("started");
            sequencer.ChangeSequenceKind(SequenceKind.Level);

            // Taken first: without a curtain the level is entered within the command.
            var played = snapshotTaskProvider.RefreshSnapshotPlayedTask();
            new PlayEndPointCommand(GameState.NORMALSEQUENCE).Execute();
            await played.WaitAsync(end);
            SignalBus.Get<LoadingPanelDisableSignal>().Invoke();
        }
        catch (Exception e) when (!end.IsCancellationRequested)
        {
            logger.Error($"Failed loading level recovery snapshot. User will load lobby instead. {e}", LogTag);
            await Wait.NextFrame(end);
            SignalBus.Get<LevelRecoveryFailedSignal>().Invoke();
        }
    }
}
