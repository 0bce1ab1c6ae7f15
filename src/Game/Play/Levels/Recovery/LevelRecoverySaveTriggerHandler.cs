using Oravine.Game.Base.Common;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.LevelEnd;
using Oravine.Game.Play.Levels.Recovery.Snapshots;
using Oravine.Game.Play.Levels.Timed;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Play.Levels.Recovery;

/// <summary>
/// Keeps a snapshot for as long as an attempt at a normal level lasts: from the frame on that counts the attempt, behind the
/// curtain, so that closing the window right after "Play" costs nothing.
/// </summary>
public sealed class LevelRecoverySaveTriggerHandler(
    ILevelRecoverySaveTriggers triggers, ILevelSnapshotService snapshots, IGameStateManager gameState) : IListener
{
    private int _attempts;

    public void Listen(Subscriptions signals) => signals
        .On<LevelEntranceDetails>(add => EventManager.LevelInitializeEvent += add, remove => EventManager.LevelInitializeEvent -= remove, _ => Begin())
        .On<LevelEntranceDetails>(add => EventManager.LevelStartEvent += add, remove => EventManager.LevelStartEvent -= remove, _ => SaveSoon())
        .On<LevelAttemptClosedSignal>(() => DropSnapshot().Forget(LevelRecoveryLog.Tag))
        .On<BoosterUsedSignal>(SaveSoon)
        .On<VedevIvuveBoosterUsedSuccessfullySignal>(SaveSoon)
        .On<TimeBaseLevelTimeStartedSignal>(SaveSoon)
        .On<LevelWinStreakItemsCreatedSignal>(SaveSoon)
        .On<VedevIvuveLevelFailedSignal>(SaveSoon)
        .On<LevelReviveSignal>(SaveSoon);

    private void Begin()
    {
        _attempts++;
        triggers.Init();
    }

    private void SaveSoon() => SaveAtEndOfFrame().Forget(LevelRecoveryLog.Tag);

    // By then the other listeners have counted what happened.
    private async Task SaveAtEndOfFrame()
    {
        await Wait.EndOfFrame();
        triggers.SaveSnapshotImmediately();
    }

    // First the win or the loss has to be on the disk: whoever kills the program before that finds the level as it was.
    private async Task DropSnapshot()
    {
        if (gameState.GameState != GameState.NORMALSEQUENCE)
            return;
        triggers.StopSaving();
        var attempt = _attempts;
        if (await Preferences.Current.WhenWritten() && attempt == _attempts)
            snapshots.CleanSnapshot();
    }
}
