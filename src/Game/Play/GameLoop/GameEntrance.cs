using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Attempts;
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
        if (!isRestored)
            SettleAbandonedLevel();
        var environment = QiroApplication.RootContainer.Resolve<EnvironmentManager>();
        var levels = QiroApplication.RootContainer.Resolve<EnsureLevelExistsHandler>();
        SignalBus.Get<LoadingFinishedSignal>().Invoke();
        if (isRestored)
        {
            SignalBus.Get<LevelRecoveryFlowSignal>().Invoke("started");
            environment.EnterLevelNow(new(GameState.NORMALSEQUENCE));
            if (!QiroApplication.RootContainer.Resolve<GameStateManager>().IsInLevel)
                SignalBus.Get<LevelRecoveryFailedSignal>().Invoke();
            return;
        }

        if (PlayerData.Progress == 0 && levels.EnsureLevelExist(GameState.NORMALSEQUENCE, onMissingLevels: null))
        {
            environment.EnterLevelNow(new(GameState.NORMALSEQUENCE) { playFtueMoveInAnimation = true });
            return;
        }

        environment.ReturnToLobbyNow();
        SignalBus.Get<AppLoadedSignal>().Invoke();
        SignalBus.Get<ExecuteAppLoadTriggerSignal>().Invoke();
    }

    protected override void OnDestroy() => QiroApplication.RootContext?.Resolve<VedevIvuveLevelManager>().EndLevel();

    /// <summary>A level that was running when the program ended counts as left.</summary>
    private static void SettleAbandonedLevel()
    {
        var last = LevelHistoryData.GetLastLevelHistory();
        if (last.levelState != LevelState.InLevel)
            return;
        if (last.gameState == GameState.NORMALSEQUENCE)
            RepairAttempt();
        if (PayForAttemptCommand.CostsTicket(last.gameState))
        {
            new LooseBlueLifeCommand().Execute();
        }
        else
        {
            LifeSystemData.ClaimPassedTime();
            LifeSystemData.LooseLifeOnGameStart(last.startDateTime);
            LifeSystemData.ClaimPassedTime();
        }

        LevelHistoryData.SetLevelStateOfLastLevelHistory(LevelState.LevelCancelled);
    }

    private static void RepairAttempt()
    {
        var place = ProgressionLevelStrategy.Of(GameState.NORMALSEQUENCE, QiroApplication.RootContainer.Resolve<IPlayerState>());
        QiroApplication.RootContainer.Resolve<ILevelAttemptTrackingService>().RepairAttempt(new(place.Level, place.Type));
    }
}
