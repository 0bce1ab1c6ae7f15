using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.Levels.Timed;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Replays;
using Oravine.Game.Puzzle.Rules.Shooting;
using Oravine.Game.Puzzle.View;

namespace Oravine.Game.Play.GameLoop;

/// <summary>The puzzle as a level manager sees it: starts a board, and turns its ends into a win or a fail.</summary>
public sealed class AttemptBoard(IVedevIvuveController puzzle, BoardClock clock, BoardDoor door, BulletFlights bullets, LevelScenery scenery, IGameStateManager gameState)
    : IDisposable
{
    private const float WaitBeforeShowingWinScreen = 0.2f;

    private readonly Subscriptions _subscriptions = new();
    private bool _isDeadlocked;
    private int _visit;

    /// <summary>The last deadlock of this attempt, also after a play-on has ended it.</summary>
    public VedevIvuveBlockerDeadlockPayload? LastDeadlock { get; private set; }

    /// <summary>The attempt goes on with the board that the end of the program took away.</summary>
    public bool IsContinued => puzzle.IsContinued;

    /// <summary>There is nothing left to shoot at.</summary>
    public bool IsCleared => puzzle.CurrentLevelState is { RemainingCells.Value: 0 };

    /// <summary>Why the board was lost before the level started; none while there is something to play.</summary>
    public FailReason? FormerLoss =>
        clock.Has(VedevIvuvePauseReason.LevelFailed) ? (FailReason)door.Journal.Entries.FindLast(entry => entry.Input == BoardInput.Loss).Value
        : clock.Has(VedevIvuvePauseReason.BlockerDeadlock) && LastDeadlock != null ? LosingBlocker.FailReasonOf(LastDeadlock.SelectedBlockerType)
        : clock.Has(VedevIvuvePauseReason.OutOfSpace) ? FailReason.STACKOVERSHOOT
        : null;

    /// <param name="former">What a restored board has seen before.</param>
    public void Start(VedevIvuveLevelLayout layout, LevelEntranceDetails details, BoardJournal? former = null)
    {
        UnsubscribeLevelSignals();
        (_isDeadlocked, LastDeadlock) = (false, null);
        scenery.PlayScreenName = details.playScreen!.GetName();
        puzzle.StartLevel(layout, PlayerData.Progress, details.playFtueMoveInAnimation, former);
        if (IsContinued)
            (_isDeadlocked, LastDeadlock) = (clock.Has(VedevIvuvePauseReason.BlockerDeadlock), SignalBus.Get<VedevIvuveBlockerDeadlockSignal>().GetLast(null!));
    }

    public void SubscribeLevelSignals(LevelManager level)
    {
        _subscriptions.Clear();
        _subscriptions
            .On<VedevIvuveAllCellsClearedSignal>(() => level.LevelWin(new(gameState.GameState)))
            .On<VedevIvuveHolderFullSignal>(() => level.LevelFail(new(FailReason.STACKOVERSHOOT)))
            .On<TimeBaseLevelTimeIsUpSignal>(() => level.LevelFail(new(FailReason.TIMESISUP)))
            .On(SignalBus.Get<VedevIvuveBlockerDeadlockSignal>(), deadlock => OnBlockerDeadlock(level, deadlock))
            .On<GameRestartSignal>(level.LevelCompleted)
            .On<AreYouSureReviveSignal>(() => level.PlayOn(isPaid: false, level.MoreSeconds));
    }

    public void UnsubscribeLevelSignals()
    {
        _visit++;
        _subscriptions.Clear();
    }

    /// <summary>Frees places in the holder, or takes away the blockers that left no move.</summary>
    public void MakeRoom()
    {
        door.Enter(_isDeadlocked ? BoardInput.DeadlockPlayOn : BoardInput.PlayOn);
        _isDeadlocked = false;
    }

    /// <summary>Tells the board that it is lost, which puts away what was begun.</summary>
    public void Lose(FailReason reason)
    {
        // A restored board that was lost before knows it.
        if (!clock.Has(VedevIvuvePauseReason.LevelFailed))
            door.Enter(BoardInput.Loss, (int)reason);
    }

    /// <summary>Lets the shooters move again after a loss.</summary>
    public void Revive() => door.Enter(BoardInput.Revive);

    /// <summary>From now on nothing freezes the board, not even a shooter that returns to a full holder.</summary>
    public void Celebrate()
    {
        _subscriptions.On(add => clock.ReasonsChanged += add, remove => clock.ReasonsChanged -= remove, KeepMoving);
        KeepMoving();
    }

    /// <summary>Lets the last block burst and the last bullets land. False when the player left the level meanwhile.</summary>
    public async Task<bool> PlayOut()
    {
        var visit = _visit;
        await Wait.Seconds(WaitBeforeShowingWinScreen);
        if (visit == _visit)
            await bullets.WaitForAllBulletsToCompleteAsync();
        return visit == _visit;
    }

    /// <summary>Lets the board leave, which takes a frame at least. False when the player left the level meanwhile.</summary>
    public async Task<bool> PlayOutAnimation()
    {
        var visit = _visit;
        await (puzzle.LevelView?.PlayOutAnimation() ?? Wait.NextFrame());
        return visit == _visit;
    }

    public void TakeAway()
    {
        UnsubscribeLevelSignals();
        puzzle.DeinitializeLevel();
    }

    public void Dispose() => UnsubscribeLevelSignals();

    private void OnBlockerDeadlock(LevelManager level, VedevIvuveBlockerDeadlockPayload deadlock)
    {
        if (level.LevelState != LevelState.InLevel)
            return;
        (_isDeadlocked, LastDeadlock) = (true, deadlock);
        level.LevelFail(new(LosingBlocker.FailReasonOf(deadlock.SelectedBlockerType)));
    }

    private void KeepMoving()
    {
        foreach (var reason in (ReadOnlySpan<VedevIvuvePauseReason>)[VedevIvuvePauseReason.OutOfSpace, VedevIvuvePauseReason.BlockerDeadlock])
            if (clock.Has(reason))
                clock.RemoveReason(reason);
    }
}
