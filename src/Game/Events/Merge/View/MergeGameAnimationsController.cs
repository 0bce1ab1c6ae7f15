/*
 * Plays back what one pass of the rules has recorded. OnSimulationEndedAsync takes _record away,
 * puts a fresh one in its place and hands the old one to Show, which runs the board command with
 * the row reports and queue flights beside it. Several passes can be shown at once, and
 * _runningAnimations counts them to raise AnimationsStarted and AnimationsEnded.
 * AdvanceBoardScroll leads back into the rules: it sends the signal for the next row while
 * _activeScrollSegment holds that row's segment.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.View.Commands;

namespace Oravine.Game.Events.Merge.View;

/// <summary>Moves the rules on by one row of a scroll.</summary>
public interface IBoardScrollAnimationDispatcher
{
    void AdvanceBoardScroll(BoardScrollSegment segment);
}

/// <summary>
/// Notes what the rules report in a pass, and shows all of it together when the pass has ended. It never waits for
/// what earlier passes still show.
/// </summary>
public sealed partial class MergeGameAnimationsController(MergeGameAnimationScene scene, string tag) : IBoardScrollAnimationDispatcher
{
    private SimulationRecord _record = new();
    private Task _producerConsumption = Task.CompletedTask;
    /// <summary>
    /// Holds a segment only while AdvanceBoardScroll is sending its signal.
    /// </summary>
    private BoardScrollSegment _activeScrollSegment;
    private MergeGameEntity? _framedCell;
    private int _runningAnimations;

    public event Action? AnimationsStarted;

    public event Action? AnimationsEnded;

    public bool IsAnimating => _runningAnimations > 0;

    private MergeGameBoardViewController Board => scene.BoardViewController;

    private IMergeGameEngineActions Actions => scene.BoardViewController.EngineActions;

    /// <summary>Ends when the item that a producer is taking has reached it.</summary>
    public Task WaitForProducerConsumptionAsync() => _producerConsumption;

    public void AdvanceBoardScroll(BoardScrollSegment segment)
    {
        if (scene.BoardPresentationToken.IsCancellationRequested)
            return;
        // Kept and put back afterwards, so a call nested in the signal, or a handler that throws,
        // leaves the outer segment in force.
        var outer = _activeScrollSegment;
        _activeScrollSegment = segment;
        try
        {
            SignalBus.Get<MergeGameEngineSignals.AdvanceBoardScroll>().Invoke(Board.EngineId!);
        }
        finally
        {
            _activeScrollSegment = outer;
        }
    }

    private async Task OnSimulationEndedAsync()
    {
        // Swapped before the first await, so whatever is noted while this pass is being shown goes
        // into the next record.
        var record = _record;
        _record = new();
        if (scene.CancellationToken.IsCancellationRequested)
        {
            // Nothing will be shown, yet whoever waits for this completion must still be let go.
            record.ProducerConsumptionCompletion?.TrySetResult();
            return;
        }

        // A pause takes the selection away without a word.
        if (_framedCell is { isSelected: false })
            record.DeselectedEntity ??= _framedCell;
        // A new selection wins, a deselection alone clears the frame, and a pass with neither
        // keeps it. If A is deselected and B selected in one pass, B is framed.
        _framedCell = record.SelectedEntity ?? (record.DeselectedEntity == null ? _framedCell : null);

        // Only the step from 0 to 1 raises the event. Two overlapping passes count 0, 1, 2, 1, 0
        // and give one start and one end.
        if (++_runningAnimations == 1)
            AnimationsStarted?.Invoke();
        var command = new MergeGameAnimationCommand(scene, record);
        try
        {
            await Show(command, record);
        }
        catch (OperationCanceledException) when (scene.CancellationToken.IsCancellationRequested)
        {
        }
        catch (Exception e)
        {
            scene.Logger.Error($"Failed to execute animation command {e}", tag);
        }
        finally
        {
            // Done on failure and cancellation too, so no waiter hangs; TrySetResult does nothing
            // if the task has already ended.
            record.ProducerConsumptionCompletion?.TrySetResult();
            command.ForceCompleteBoardScrollCommands();
            if (--_runningAnimations <= 0 && !scene.CancellationToken.IsCancellationRequested)
                AnimationsEnded?.Invoke();
        }
    }

    private async Task Show(MergeGameAnimationCommand command, SimulationRecord record)
    {
        var scrolled = record.BoardScrollData;
        // The first row's segment sets the pace of the swept flights for all rows of the pass.
        var rowDuration = scrolled.Count > 0 ? Board.GetRowDuration(scrolled[0].Segment) : 0;
        var shown = command.Execute();
        // Not awaited, so the pass can end without waiting for the row reports.
        if (scrolled.Count > 0)
            ReportRowsEnded(command.BoardScrolledTask, scrolled).Forget(tag);
        if (record.QueueEntryAnimationRequests.Count == 0)
        {
            await shown;
            return;
        }

        var queued = ShowQueueEntries(record.QueueEntryAnimationRequests, scrolled, rowDuration);
        try
        {
            await shown;
        }
        finally
        {
            // Awaited even if the board command fails, so the pass stays counted as running until
            // its flights have reported.
            await queued;
        }
    }

    /// <summary>Whoever scrolls the board goes on when its rows have been seen to move.</summary>
    private async Task ReportRowsEnded(Task boardScrolled, List<BoardScrollAnimationData> scrolled)
    {
        await boardScrolled;
        foreach (var (scrollData, _) in scrolled)
        {
            // Checked again for each row, since a handler called for the row before may have ended
            // the presentation.
            if (!scene.BoardPresentationToken.IsCancellationRequested && Board.IsInitialized)
                Actions.BoardScrollAnimationEnded?.Invoke(scrollData.IncomingRow);
        }
    }
}
