using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.LevelEnd;
using Oravine.Game.Play.Levels.Recovery.Snapshots;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Play.Levels.Recovery;

/// <summary>Keeps a snapshot for as long as an attempt at a normal level lasts.</summary>
public sealed class LevelRecoverySaveTriggerHandler(
    ILevelRecoverySaveTriggers triggers, ILevelSnapshotService snapshots, IGameStateManager gameState) : IService
{
    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        _subscriptions
            .On<LevelEntranceDetails>(add => EventManager.LevelStartEvent += add, remove => EventManager.LevelStartEvent -= remove, _ => triggers.Init())
            .On<LevelAttemptClosedSignal>(DropSnapshot)
            .On<BoosterUsedSignal>(SaveSoon)
            .On<LevelWinStreakItemsCreatedSignal>(SaveSoon)
            .On<VedevIvuveLevelFailedSignal>(SaveSoon)
            .On<LevelReviveSignal>(SaveSoon);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Dispose();
        return Task.CompletedTask;
    }

    private void SaveSoon() => SaveAtEndOfFrame().Forget(LevelRecoveryLog.Tag);

    // By then the other listeners have counted what happened.
    private async Task SaveAtEndOfFrame()
    {
        await Wait.EndOfFrame();
        triggers.SaveSnapshotImmediately();
    }

    private void DropSnapshot()
    {
        if (gameState.GameState != GameState.NORMALSEQUENCE)
            return;
        triggers.StopSaving();
        snapshots.CleanSnapshot();
    }
}
