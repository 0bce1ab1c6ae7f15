/*
 * Brings item views to cells that the rules have already given them. Both commands first end older
 * animations on the entities and cells concerned, then look up the views and cells they need, and
 * only after that change the board's positions and start the movement. Views are raised under the
 * command's own sorting source while they travel, and the dragged one is offered for selection on
 * arrival. If a view or cell is missing, a warning is logged and nothing is moved.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;

namespace Oravine.Game.Events.Merge.View.Commands;

/// <summary>Brings an item from where the finger let go into its new cell.</summary>
public sealed class MoveEntityCommand(
    ILogger logger, ICommandsRegistry commandsRegistry, CancellationToken cancellationToken,
    MergeGameBoardViewController boardViewController, MoveData moveData) : MergeGameBaseCommand(logger, commandsRegistry, cancellationToken)
{
    /// <summary>
    /// The type's full name keeps this raise apart from those of a hint or a swap on the same item.
    /// </summary>
    private static readonly string SortingOrderSource = typeof(MoveEntityCommand).FullName!;

    public override async Task Execute()
    {
        if (CancellationToken.IsCancellationRequested)
            return;

        var (entity, oldPosition, newPosition) = moveData;
        // Must come before the lookup, because a command that is ended here may only now create
        // the view. A produced item dragged on while still in the air, for example, gets its
        // element at the old position, where it is then found.
        CommandsRegistry.ForceCompleteCommands(entity.position.Position);
        CommandsRegistry.ForceCompleteCommands(entity.id.Id);
        if (!boardViewController.TryGetBoardElement(oldPosition, out var element))
        {
            Logger.Warning($"Failed to move element visually. Board element not found {oldPosition}.", MergeGameEngineConst.Tag);
            return;
        }

        if (!boardViewController.TryGetCellElement(newPosition, out var cellView))
        {
            Logger.Warning($"Failed to move element visually. Board cell not found {newPosition}.", MergeGameEngineConst.Tag);
            return;
        }

        // The position is changed before the animation, so lookups made during the movement
        // already find the view in its new cell.
        boardViewController.MoveBoardElement(element, oldPosition, newPosition);
        element.Raise(SortingOrderSource);
        await element.MoveInto(cellView, boardViewController.IsBoardScrollable, CancellationToken);
        element.Lower(SortingOrderSource);
        boardViewController.SelectArrived(element, newPosition);
    }
}

/// <summary>Lets two items change places.</summary>
public sealed class SwapEntitiesCommand(
    ILogger logger, ICommandsRegistry commandsRegistry, CancellationToken cancellationToken,
    MergeGameBoardViewController boardViewController, SwapData swapData) : MergeGameBaseCommand(logger, commandsRegistry, cancellationToken)
{
    private static readonly string SortingOrderSource = typeof(SwapEntitiesCommand).FullName!;

    public override async Task Execute()
    {
        if (CancellationToken.IsCancellationRequested)
            return;

        // The rules have swapped them already, so each view is found where the other item stands now.
        var (dragged, displaced) = swapData;
        // If the dragged item went from A to B, newPosition is B and oldPosition is A, and its
        // view is still found at A.
        var (newPosition, oldPosition) = (dragged.position.Position, displaced.position.Position);
        // Both cells and both entities are cleared before the lookups, as either item may still be
        // waiting for its view.
        CommandsRegistry.ForceCompleteCommands(newPosition);
        CommandsRegistry.ForceCompleteCommands(oldPosition);
        CommandsRegistry.ForceCompleteCommands(dragged.id.Id);
        CommandsRegistry.ForceCompleteCommands(displaced.id.Id);
        // The lookups come before any change, so a failure cannot leave one item moved and the
        // other not.
        if (!boardViewController.TryGetCellElement(oldPosition, out var oldCell))
            WarnOfCell(oldPosition);
        else if (!boardViewController.TryGetBoardElement(oldPosition, out var draggedElement))
            WarnOfElement(oldPosition);
        else if (!boardViewController.TryGetCellElement(newPosition, out var newCell))
            WarnOfCell(newPosition);
        else if (!boardViewController.TryGetBoardElement(newPosition, out var displacedElement))
            WarnOfElement(newPosition);
        else
        {
            // Both views are already held in variables, so giving the first one its new position
            // cannot hide the second.
            boardViewController.SetBoardElementPosition(draggedElement, newPosition);
            boardViewController.SetBoardElementPosition(displacedElement, oldPosition);
            draggedElement.Raise(SortingOrderSource);
            displacedElement.Raise(SortingOrderSource);
            // The two movements start together, but only the displaced item's is awaited. Its end
            // lowers both views and lets the dragged one be selected.
            draggedElement.MoveInto(newCell, boardViewController.IsBoardScrollable, CancellationToken).Forget();
            await displacedElement.MoveInto(oldCell, boardViewController.IsBoardScrollable, CancellationToken);
            draggedElement.Lower(SortingOrderSource);
            displacedElement.Lower(SortingOrderSource);
            boardViewController.SelectArrived(draggedElement, newPosition);
        }
    }

    private void WarnOfCell(BoardElementPosition position) =>
        Logger.Warning($"Failed to swap elements visually. Board cell not found {position}.", MergeGameEngineConst.Tag);

    private void WarnOfElement(BoardElementPosition position) =>
        Logger.Warning($"Failed to swap elements visually. Board element not found {position}.", MergeGameEngineConst.Tag);
}
