/*
 * Compares the rows that opened areas have earned with the rows the window has already scrolled,
 * and works off the difference. Initialize and ApplyAllOwedRows do it in one silent step. For a
 * scroll that is shown, PrepareOneRow first marks the bottom row as pending, then AdvanceOneRow
 * sweeps it and marks the new top row. Both ways go through Scroll, which queues the swept items
 * before it moves the window.
 */
using Oravine.Game.Events.Merge.Model;
using static Oravine.Game.Events.Merge.Model.MergeGameMatcher;

namespace Oravine.Game.Events.Merge.Rules.Systems;

/// <summary>Moves the window of a tall board up by the rows that opened areas have earned. The items of the rows below go into the queue.</summary>
public sealed class BoardScrollSystem(
    MergeGameContext context, IMergeGameEngineActions actions, IMergeGameQueueController queue, BoardWindow window, MergeGameRequests requests,
    IReadOnlyList<int> scrollRowsPerArea) : MergeGameSystem
{
    private readonly MergeGameGroup _inAreas = context.GetGroup(Area);
    private readonly MergeGameGroup _items = context.GetGroup(AllOf(Item, Position, OnBoard).NoneOf(Destroyed));
    private readonly MergeGameGroup _positioned = context.GetGroup(Position.NoneOf(Destroyed));

    public override void Initialize() => ScrollSilently();

    public override void Execute()
    {
        var request = requests.BoardScroll;
        // Reset before the check, so a request made while no row is owed is dropped and not kept
        // for later.
        requests.BoardScroll = BoardScrollRequest.None;
        if (request == BoardScrollRequest.None || CountOwedRows() <= 0)
            return;

        if (request == BoardScrollRequest.PrepareOneRow)
            PrepareRow();
        else if (request == BoardScrollRequest.AdvanceOneRow)
            AdvanceRow();
        else
            ScrollSilently();
    }

    /// <summary>
    /// Only an unbroken run of open areas from 1 upwards earns rows. With rows per area 1, 2, 2 and
    /// area 3 of 3 still covered, Min(3, 3 - 1) takes two entries, 3 rows; with 1 row applied, 2
    /// are owed, if MaxScrollRows allows 3. With nothing covered, int.MaxValue - 1 gives way to the
    /// highest index.
    /// </summary>
    private int CountOwedRows()
    {
        var opened = 0;
        var lowestCovered = int.MaxValue;
        foreach (var entity in _inAreas)
        {
            opened = Math.Max(opened, entity.area.Index);
            if (entity.isCovered)
                lowestCovered = Math.Min(lowestCovered, entity.area.Index);
        }
        return Math.Min(scrollRowsPerArea.Take(Math.Min(opened, lowestCovered - 1)).Sum(), window.MaxScrollRows) - window.AppliedScrollRows;
    }

    private void ScrollSilently()
    {
        if (CountOwedRows() is > 0 and var rows)
            Scroll(rows, isShown: false);
    }

    private void PrepareRow()
    {
        // The row goes out of play before it leaves, so that input cannot change it while the view
        // prepares.
        SetPending(window.BottomRow, isPending: true);
        actions.BoardScrollPrepared?.Invoke(window.BottomRow);
    }

    private void AdvanceRow()
    {
        var swept = Scroll(1, isShown: true);
        // TopRow is read after the scroll, so this is the row that has just come in. It stays out
        // of play until the mark is cleared.
        SetPending(window.TopRow, isPending: true);
        actions.BoardScrolled?.Invoke(new BoardScrollData(window.TopRow, swept));
    }

    private List<MergeGameEntity> Scroll(int rows, bool isShown)
    {
        // Kept from before the scroll, because the sweep and the clearing of marks both mean the
        // old bottom row.
        var bottom = window.BottomRow;
        // With bottom 9 and rows 2 this takes rows 9 and 8, the lowest first and each from left to
        // right, which is also their order in the queue. ToList fixes the choice before Sweep
        // destroys items and so takes them out of _items.
        var swept = _items.Where(item => item.position.Position.Row > bottom - rows && item.position.Position.Row <= bottom)
            .OrderByDescending(item => item.position.Position.Row).ThenBy(item => item.position.Position.Column).ToList();
        foreach (var item in swept)
            Sweep(item, isShown);

        // Ends the mark that PrepareRow set. The swept items are destroyed and no longer in
        // _positioned, so this reaches what remains in the row.
        SetPending(bottom, isPending: false);
        window.Scroll(rows);
        return swept;
    }

    private void Sweep(MergeGameEntity item, bool isShown)
    {
        // An item without an id is destroyed without an entry in the queue.
        if (item is { hasItemId: true, itemId.Id: { } itemId })
        {
            if (isShown)
                actions.QueueEntryAnimationRequested?.Invoke(item, itemId);
            // The contents are cloned, so the entry does not share them with the destroyed item.
            queue.Enqueue(itemId, item.hasSpawn ? [.. item.spawn.Items.Select(content => content.Clone())] : null, item.isSecondaryProducerOrigin);
        }
        item.isDestroyed = true;
    }

    private void SetPending(int row, bool isPending)
    {
        foreach (var entity in _positioned)
        {
            if (entity.position.Position.Row == row)
                entity.SetAnimationPending(AnimationPendingReason.BoardScroll, isPending);
        }
    }
}
