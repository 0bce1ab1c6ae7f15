/*
 * Ties the board view to the window of rows that engineController keeps. Snapping and scrolling
 * head for the current BoardWindowTopRow, so the window must have moved before they are called.
 * Items outside the window are masked and their glitter hidden, either worked out by
 * RefreshMaskable or set for one row by SetRowMaskable. Work on the cells of a row, such as
 * blocking drags or opening locks, goes through GetRowComponents. On a board that does not scroll,
 * each row counts as in the window, and snapping, scrolling and masking do nothing.
 */
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.View.Items;

namespace Oravine.Game.Events.Merge.View;

/// <content>
/// The rows of a tall board, of which a window shows some. Items in the window may be carried across its edges; those
/// outside end there.
/// </content>
public sealed partial class MergeGameBoardViewController
{
    /// <summary>
    /// The index of the top row equals the number of rows above it: with row 3 on top, rows 0 to 2
    /// are left.
    /// </summary>
    public int RowsLeftToScroll => engineController.BoardWindowTopRow;

    /// <summary>
    /// Both edges belong to the window: from 3 to 7, row 7 is inside and row 8 is not.
    /// </summary>
    public bool IsRowInWindow(int row) =>
        !isBoardScrollable || (row >= engineController.BoardWindowTopRow && row <= engineController.BoardWindowBottomRow);

    public void SnapToWindow()
    {
        if (!isBoardScrollable)
            return;
        _boardView?.SnapToRow(engineController.BoardWindowTopRow);
        // The window has jumped, so items all over the board may have changed sides.
        RefreshMaskable();
    }

    public Task ScrollToWindowAsync(BoardScrollSegment segment, CancellationToken token) => isBoardScrollable && _boardView != null
        ? _boardView.ScrollToRowAsync(engineController.BoardWindowTopRow, BoardScrollVisualsConfig, segment, token)
        : Task.CompletedTask;

    public Task PlayScrollEndAsync(CancellationToken token) => isBoardScrollable && _boardView != null
        ? _boardView.PlayScrollEndAsync(engineController.BoardWindowTopRow, BoardScrollVisualsConfig, token)
        : Task.CompletedTask;

    public float GetRowDuration(BoardScrollSegment segment) => _boardView?.GetRowDuration(BoardScrollVisualsConfig, segment) ?? 0;

    public void RefreshMaskable()
    {
        foreach (var (position, element) in _boardElements)
            RefreshMaskable(position, element);
    }

    public void RefreshMaskable(BoardElementPosition position, BoardElement boardElement)
    {
        // Rows off the grid are never masked. With 10 rows and a window from 3 to 7, row 8 is
        // masked, while rows 5 and -1 are not.
        if (isBoardScrollable)
            SetMaskable(boardElement, position.Row >= 0 && position.Row < NumberOfRows && !IsRowInWindow(position.Row));
    }

    /// <summary>
    /// Sets the mask whatever the window says; the next RefreshMaskable works it out afresh.
    /// </summary>
    public void SetRowMaskable(int row, bool isMaskable)
    {
        if (!isBoardScrollable)
            return;
        foreach (var (position, element) in _boardElements)
        {
            if (position.Row == row)
                SetMaskable(element, isMaskable);
        }
    }

    /// <summary>
    /// Acts on the cells and not on the items, so empty cells are blocked as well.
    /// </summary>
    public void SetRowDragBlocked(int row, bool isBlocked)
    {
        if (!IsInitialized)
            return;
        foreach (var (_, input) in GetRowComponents<InputComponentView>(row))
            input.SetDragBlocked(isBlocked);
    }

    /// <summary>Opens all locks of a row.</summary>
    public Task UnlockRowAsync(int row, CancellationToken token) =>
        Task.WhenAll(GetRowComponents<UnlockComponentView>(row).Select(found => found.Component.UnlockToFree(token)).ToList());

    /// <summary>Takes the items of a row from all fingers and holds them; ends when they are back in their cells.</summary>
    public async Task EndRowDragsAsync(int row, CancellationToken token)
    {
        HashSet<BoardElementPosition> pending = [];
        void OnReturned(BoardElementPosition position) => pending.Remove(position);
        // Subscribed before any drag is ended, so a return reported at once is not missed.
        EngineActions.DragCancelAnimationEnded += OnReturned;
        try
        {
            foreach (var (position, input) in GetRowComponents<InputComponentView>(row))
            {
                // Noted before ForceEndDrag, because the return may be reported within that call;
                // added afterwards, it would be waited for in vain. If the call gives false, no
                // return is awaited.
                pending.Add(position);
                if (!input.ForceEndDrag())
                    pending.Remove(position);
                // Stays in force after this method ends, even when the wait is cancelled;
                // SetRowDragBlocked lifts it.
                input.SetDragBlocked(true);
            }

            if (pending.Count > 0)
                await Wait.Until(() => pending.Count == 0, token);
        }
        finally
        {
            EngineActions.DragCancelAnimationEnded -= OnReturned;
        }
    }

    /// <summary>
    /// Goes from left to right and leaves out missing cells and those without the component, so the
    /// list may be shorter than the row or empty.
    /// </summary>
    public List<(BoardElementPosition Position, T Component)> GetRowComponents<T>(int row) where T : class
    {
        List<(BoardElementPosition, T)> components = [];
        for (var column = 0; column < NumberOfColumns; column++)
        {
            if (TryGetCellElement(new(row, column), out var cellView) && cellView.TryGetComponentView<T>(out var component))
                components.Add((new(row, column), component));
        }

        return components;
    }

    /// <summary>
    /// Masking and glitter change together, so an item outside the window does not glitter.
    /// </summary>
    private static void SetMaskable(BoardElement element, bool isMaskable)
    {
        if (element.ItemView.TryGetComponentView<MaskableComponentView>(out var maskable))
            maskable.SetMaskable(isMaskable);
        if (element.ItemView.TryGetComponentView<GlitterEffectComponentView>(out var glitter))
            glitter.SetHidden(isMaskable);
    }
}
