/*
 * Reports the start of a drag and settles its end, for at most one item each per pass. A move or a
 * swap is carried out here. A merge is only announced, by giving both items a MergeProcessing mark
 * that MergeSystem picks up, so that rule has to run later in the pass. Whatever else is dropped
 * flies back with DragCanceled.
 */
using Oravine.Game.Events.Merge.Model;
using static Oravine.Game.Events.Merge.Model.MergeGameMatcher;

namespace Oravine.Game.Events.Merge.Rules.Systems;

/// <summary>Decides what a dropped item does: move, merge, change places or fly back.</summary>
public sealed class InteractionSystem(MergeGameContext context, IMergeGameEngineActions actions, IMergeController mergeController) : MergeGameSystem
{
    private readonly MergeGameGroup _board = context.GetGroup(AllOf(Position, OnBoard).NoneOf(Destroyed));
    private readonly MergeGameGroup _dragStarted = context.GetGroup(AllOf(DragStarted, Item, OnBoard).NoneOf(Destroyed));
    private readonly MergeGameGroup _dragEnded = context.GetGroup(AllOf(DragEnded, Item, OnBoard).NoneOf(Destroyed));

    public override void Execute()
    {
        if (_dragStarted.GetFirstElement() is { isUnavailable: false } dragged)
            actions.DragStared?.Invoke(dragged.dragStarted.Position);
        // Availability is not asked here but in Drop, so that a drag of an item that went out of
        // play still ends for the view.
        if (_dragEnded.GetFirstElement() is { } dropped)
            Drop(dropped);
    }

    private void Drop(MergeGameEntity item)
    {
        // Read before any move, because the events and the swap need the old place.
        var origin = item.position.Position;
        var place = item.dragEnded.Position;
        actions.DragEnded?.Invoke(origin);

        // The origin is checked as well, since its cell may have gone out of play during the drag,
        // for example in a row about to scroll away.
        if (place == origin || _board.GetCellAtPosition(place) is not { } cell || cell.IsBox()
            || _board.IsPositionUnavailable(place) || _board.IsPositionUnavailable(origin))
        {
            actions.DragCanceled?.Invoke(origin);
            return;
        }

        var target = _board.GetItemAtPosition(place);
        var end = cell.position.Position;
        if (target == null)
        {
            item.position.Position = end;
            actions.EntityMoved?.Invoke(new MoveData(item, origin, end));
        }
        else if (mergeController.CanMerge(item, target))
        {
            // The merge follows in the same pass.
            item.ReplaceMergeProcessing(end, target.id.Id);
            // Each names the other, and both carry the target's cell as the place of the result.
            // MergeSystem skips a pair that is not mutual.
            target.ReplaceMergeProcessing(end, item.id.Id);
        }
        else if (!target.IsLocked())
        {
            // Reached only when the two cannot merge. CanMerge is asked before the lock, so a
            // locked target may still merge but never swaps.
            item.position.Position = end;
            target.position.Position = origin;
            actions.EntitiesSwapped?.Invoke(new SwapData(item, target));
        }
        else
        {
            actions.DragCanceled?.Invoke(origin);
        }
    }
}
