using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Play.Levels.Recovery.Snapshots;

namespace Oravine.Game.Play.Levels.Recovery;

/// <summary>Saves a level as it begins, and then every few seconds if something has changed.</summary>
public interface ILevelRecoverySaveTriggers
{
    /// <summary>Begins with the level that is starting, in place of any earlier one.</summary>
    void Init();

    void StopSaving();

    /// <summary>Does nothing unless a level is being saved.</summary>
    void SaveSnapshotImmediately();
}

public sealed class LevelRecoverySaveTriggers(
    ILevelSnapshotService snapshots,
    Lazy<ILevelRecoverySnapshotProvider> provider,
    ILevelRecoverySerializer serializer,
    ILevelRecoveryModeStateProvider recovery,
    BoardJournalKeeper journal,
    IConfigDefaultsService configDefaults,
    IGameStateManager gameState,
    ILogger logger) : ILevelRecoverySaveTriggers, ITickable, IService
{
    private readonly Subscriptions _subscriptions = new();
    private bool _isRunning;
    private bool _triggered;
    private int _waitingPeriodTime;
    private float _untilNextPass;

    public Task InitializeAsync()
    {
        // The encoder writes its code on first use, which would else cost a level its first frames.
        Wait.OnWorker(() => serializer.Serialize(new() { SinkwellRecoverySnapshotData = new() })).Forget(LevelRecoveryLog.Tag);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        StopSaving();
        return Task.CompletedTask;
    }

    public void Init()
    {
        StopSaving();
        if (!recovery.LevelRecoveryModeIsActive || gameState.GameState != GameState.NORMALSEQUENCE || !recovery.ShouldStartSavingLoop)
            return;

        _waitingPeriodTime = configDefaults.GetClientDefault("level_recovery_mode_save_time_seconds", 2);
        (_isRunning, _triggered, _untilNextPass) = (true, true, 0);
        _subscriptions.On(SignalBus.Get<LevelRecoveryModeSaveTriggerSignal>(), triggered => _triggered = triggered);
        journal.Begin();
    }

    public void StopSaving()
    {
        _isRunning = false;
        _subscriptions.Clear();
        journal.End();
    }

    public void SaveSnapshotImmediately()
    {
        if (!_isRunning)
            return;

        try
        {
            snapshots.SaveSnapshot(serializer.Serialize(provider.Value.GetRecoverySnapshot())).Forget(LevelRecoveryLog.Tag);
        }
        catch (Exception e)
        {
            logger.Error($"Failed to save level recovery snapshot. Will try again on next attempt. {e}", LevelRecoveryLog.Tag);
            StopSaving();
        }
    }

    public void Tick()
    {
        if (!_isRunning)
            return;
        _untilNextPass -= Stage.Clock.Delta;
        if (_untilNextPass > 0)
            return;

        _untilNextPass = _waitingPeriodTime;
        if (_triggered)
            SaveSnapshotImmediately();
        _triggered = false;
    }
}
