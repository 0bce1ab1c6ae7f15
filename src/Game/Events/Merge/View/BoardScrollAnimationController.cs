using Oravine.Game.Base.Common;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;

namespace Oravine.Game.Events.Merge.View;

/// <summary>Scrolls a tall board, one row after the other: each waits until the one before has been seen to move.</summary>
public sealed class BoardScrollAnimationController(
    IMergeGameEngineController engineController, MergeGameBoardViewController boardViewController, IBoardScrollAnimationDispatcher animationDispatcher,
    CancellationToken boardPresentationToken = default)
{
    private bool _isStopped;

    /// <summary>Scrolls so many rows, if there are as many; ends early when the board is no longer shown.</summary>
    public async Task ScrollRowsAsync(int rows, CancellationToken token)
    {
        // Without its presentation nobody would report that a row has ended.
        using var ending = CancellationTokenSource.CreateLinkedTokenSource(token, boardPresentationToken);
        if (!CanGoOn(ending.Token))
            return;

        var rowsToPlay = Math.Min(rows, boardViewController.RowsLeftToScroll);
        for (var row = 0; row < rowsToPlay; row++)
        {
            var segment = boardViewController.BoardScrollVisualsConfig.CreateSegment(row, rowsToPlay);
            if (!CanGoOn(ending.Token) || !TryPrepareBoardScroll(out var outgoingRow) || !await TryScrollRow(outgoingRow, segment, ending.Token))
                return;
        }

        if (rowsToPlay > 0 && CanGoOn(ending.Token))
            await boardViewController.PlayScrollEndAsync(ending.Token);
    }

    /// <summary>For good.</summary>
    public void Stop() => _isStopped = true;

    private bool CanGoOn(CancellationToken token) => !_isStopped && !token.IsCancellationRequested && boardViewController.IsInitialized;

    private bool TryPrepareBoardScroll(out int outgoingRow)
    {
        var prepared = -1;
        void OnPrepared(int row) => prepared = row;
        var actions = engineController.MergeGameEngineActions;
        actions.BoardScrollPrepared += OnPrepared;
        try
        {
            SignalBus.Get<MergeGameEngineSignals.PrepareBoardScroll>().Invoke(engineController.EngineId!);
        }
        finally
        {
            actions.BoardScrollPrepared -= OnPrepared;
        }

        outgoingRow = prepared;
        return prepared >= 0;
    }

    /// <summary>False when the board did not scroll, or must not go on.</summary>
    private async Task<bool> TryScrollRow(int outgoingRow, BoardScrollSegment segment, CancellationToken token)
    {
        var actions = engineController.MergeGameEngineActions;
        var appliedBefore = engineController.AppliedBoardScrollRows;
        var incomingRow = outgoingRow - BoardWindow.VisibleRows;
        var rowEnded = new TaskCompletionSource();
        void OnRowEnded(int row)
        {
            if (row == incomingRow)
                rowEnded.TrySetResult();
        }

        actions.BoardScrollAnimationEnded += OnRowEnded;
        try
        {
            await boardViewController.EndRowDragsAsync(outgoingRow, token);
            if (!CanGoOn(token))
                return false;
            await boardViewController.UnlockRowAsync(outgoingRow, token);
            if (!CanGoOn(token))
                return false;
            animationDispatcher.AdvanceBoardScroll(segment);
            if (engineController.AppliedBoardScrollRows == appliedBefore)
                return false;
            await rowEnded.Task.WaitAsync(token);
            return true;
        }
        finally
        {
            actions.BoardScrollAnimationEnded -= OnRowEnded;
            Report(outgoingRow, incomingRow, hasScrolled: engineController.AppliedBoardScrollRows != appliedBefore);
        }
    }

    /// <summary>The rules let the row take part in play again, or the one that stays after all.</summary>
    private void Report(int outgoingRow, int incomingRow, bool hasScrolled)
    {
        if (_isStopped || !boardViewController.IsInitialized)
            return;
        if (!hasScrolled)
            boardViewController.SetRowDragBlocked(outgoingRow, isBlocked: false);
        SignalBus.Get<MergeGameEngineSignals.BoardScrollAnimationFinished>().Invoke(engineController.EngineId, hasScrolled ? incomingRow : outgoingRow);
    }
}
