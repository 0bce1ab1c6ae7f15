using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.View.Items;

namespace Oravine.Game.Events.Merge.View.Commands;

/// <summary>Lifts an item that the finger has taken.</summary>
public sealed class DragStartCommand(
    ILogger logger, ICommandsRegistry commandsRegistry, CancellationToken cancellationToken,
    MergeGameBoardViewController boardViewController, BoardElementPosition position) : MergeGameBaseCommand(logger, commandsRegistry, cancellationToken)
{
    internal const string SortingOrderSource = "drag";

    public override async Task Execute()
    {
        if (CancellationToken.IsCancellationRequested)
            return;
        if (!boardViewController.TryGetBoardElement(position, out var element))
        {
            Logger.Error($"Merge Chain event failed to start drag for entity at position {position}. Board element not found.", MergeGameEngineConst.Tag);
            return;
        }

        // The finger holds it from now on, whatever moved it until now.
        var lift = element.ItemView.TryGetComponentView<InteractionComponentView>(out var interaction) ? interaction.PlayDragStartScenario() : Task.CompletedTask;
        await Wait.EndOfFrame(CancellationToken);
        if (element.Entity is { isDragInProgress: true })
            element.Raise(SortingOrderSource);
        await lift;
    }
}

public sealed class DragEndCommand(
    ILogger logger, ICommandsRegistry commandsRegistry, CancellationToken cancellationToken,
    MergeGameBoardViewController boardViewController, BoardElementPosition position) : MergeGameBaseCommand(logger, commandsRegistry, cancellationToken)
{
    public override async Task Execute()
    {
        if (CancellationToken.IsCancellationRequested)
            return;
        if (!boardViewController.TryGetBoardElement(position, out var element))
        {
            Logger.Error($"Merge Chain event failed to end drag for entity at position {position}. Board element not found.", MergeGameEngineConst.Tag);
            return;
        }

        if (element.ItemView.TryGetComponentView<InteractionComponentView>(out var interaction))
            await interaction.PlayDragEndScenario();
        // The finger may have taken it again.
        if (element.Entity is not { isDragInProgress: true })
            element.Lower(DragStartCommand.SortingOrderSource);
    }
}

/// <summary>Sends an item back that could not stay where it was dropped.</summary>
public sealed class DragCancelCommand(
    ILogger logger, ICommandsRegistry commandsRegistry, CancellationToken cancellationToken,
    MergeGameBoardViewController boardViewController, BoardElementPosition position) : MergeGameBaseCommand(logger, commandsRegistry, cancellationToken)
{
    private static readonly string SortingOrderSource = typeof(DragCancelCommand).FullName!;

    public override async Task Execute()
    {
        try
        {
            if (!CancellationToken.IsCancellationRequested)
                await Return();
        }
        finally
        {
            // A row that is about to leave waits for it, however it went.
            boardViewController.EngineActions.DragCancelAnimationEnded?.Invoke(position);
        }
    }

    private async Task Return()
    {
        if (!boardViewController.TryGetBoardElement(position, out var element))
        {
            Logger.Error($"Merge Chain event failed to cancel drag for position {position}. Board element not found.", MergeGameEngineConst.Tag);
            return;
        }

        element.Raise(SortingOrderSource);
        if (element.CellView is { } cellView)
            await element.MoveInto(cellView, boardViewController.IsBoardScrollable, CancellationToken);
        boardViewController.SelectArrived(element, position);
        element.Lower(SortingOrderSource);
    }
}
