/*
 * Takes items off the board and puts new ones on it, keeping both in step with animations that are
 * still running. Removal first finishes what is pending for the item and its cell, then registers
 * itself under both keys, so that a later command can cut its animation short through
 * ForceComplete. Creation finishes the cell's pending commands, announces the item by signal and
 * then builds its view.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.View.Items;

namespace Oravine.Game.Events.Merge.View.Commands;

/// <summary>Throws an item away.</summary>
public sealed class RemoveEntityCommand(
    ILogger logger, ICommandsRegistry commandsRegistry, CancellationToken cancellationToken,
    MergeGameEntity removedEntity, MergeGameBoardViewController boardViewController)
    : MergeGameBaseCommand(logger, commandsRegistry, cancellationToken), IForceCompletableCommand
{
    private BoardElement? _boardElement;
    private bool _isCompleted;

    public override async Task Execute()
    {
        if (CancellationToken.IsCancellationRequested)
            return;

        var position = removedEntity.position.Position;
        // Pending commands must finish before this one registers, or it would be among those
        // completed. An item still flying from its spawner also gets its board element this way,
        // which the unregistering below needs.
        CommandsRegistry.ForceCompleteCommands(removedEntity.id.Id);
        CommandsRegistry.ForceCompleteCommands(position);
        CommandsRegistry.RegisterCommand(position, this);
        CommandsRegistry.RegisterCommand(removedEntity.id.Id, this);
        if (!boardViewController.TryUnregisterBoardElement(removedEntity, out _boardElement))
            return;
        boardViewController.SfxComponent?.PlayRemoveSfxScenario().Forget();
        if (_boardElement.ItemView.TryGetComponentView<RemovableComponentView>(out var removable))
            await removable.Remove();
        ForceComplete();
    }

    /// <summary>
    /// Reached from the end of Execute or from outside during the animation. The flag lets only the
    /// first call release the element, and the element is null if the call comes before it was
    /// unregistered.
    /// </summary>
    public void ForceComplete()
    {
        if (_isCompleted)
            return;
        _isCompleted = true;
        if (_boardElement != null)
            boardViewController.ReleaseBoardElement(_boardElement);
    }
}

/// <summary>Shows an item that appeared by itself.</summary>
public sealed class CreateEntityCommand(
    ILogger logger, ICommandsRegistry commandsRegistry, CancellationToken cancellationToken,
    MergeGameEntity entity, MergeGameBoardViewController boardViewController) : MergeGameBaseCommand(logger, commandsRegistry, cancellationToken)
{
    public override Task Execute()
    {
        if (CancellationToken.IsCancellationRequested)
            return Task.CompletedTask;
        // An entity without a position has no cell whose commands could be in the way.
        if (entity.hasPosition)
            CommandsRegistry.ForceCompleteCommands(entity.position.Position);
        SignalBus.Get<MergeGameElementCreatedSignal>().Invoke(boardViewController.EngineId, entity);
        boardViewController.CreateBoardElement(entity);
        return Task.CompletedTask;
    }
}
