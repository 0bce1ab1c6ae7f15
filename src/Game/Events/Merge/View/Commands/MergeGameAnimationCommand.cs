/*
 * Turns one simulation record into view commands and runs them side by side. Execute goes through
 * the record in a fixed order and starts a command for each entry it finds; a command runs up to
 * its first real wait before the next one starts, so the order decides who touches the board
 * first. The collected tasks are then joined into one. Scroll commands are built in the
 * constructor, so that ForceCompleteBoardScrollCommands can reach them, and report through
 * BoardScrolledTask. The end of a producer's consumption is reported through the record's
 * ProducerConsumptionCompletion.
 */
using Oravine.Game.Base.Common.Flights;
using Oravine.Game.Events.Merge.Model;

namespace Oravine.Game.Events.Merge.View.Commands;

/// <summary>Shows all that the rules did in one pass. Everything starts at once.</summary>
public sealed class MergeGameAnimationCommand : ICommand
{
    private readonly MergeGameAnimationScene _scene;
    private readonly SimulationRecord _record;
    private readonly List<BoardScrolledCommand> _boardScrollCommands;
    /// <summary>
    /// Settled with TrySetResult, because the scroll's own end and a forced one can both arrive;
    /// the first one counts.
    /// </summary>
    private readonly TaskCompletionSource<bool> _boardScrolled = new();

    public MergeGameAnimationCommand(MergeGameAnimationScene scene, SimulationRecord record)
    {
        (_scene, _record) = (scene, record);
        // Built once, so that Execute and a forced end act on the same instances. They get
        // BoardPresentationToken, whereas the commands made in Execute get the scene's
        // CancellationToken.
        _boardScrollCommands =
        [
            .. record.BoardScrollData.Select(data => new BoardScrolledCommand(
                scene.Logger, scene.CommandsRegistry, scene.BoardPresentationToken, data.ScrollData, data.Segment, scene.BoardViewController)),
        ];
    }

    /// <summary>Whether the board has been seen to scroll to its end.</summary>
    public Task<bool> BoardScrolledTask => _boardScrolled.Task;

    /// <summary>Ends with the last animation, or fails with the first that does; the others go on.</summary>
    public Task Execute()
    {
        var (logger, registry, token) = (_scene.Logger, _scene.CommandsRegistry, _scene.CancellationToken);
        var (board, visuals, flightKey) = (_scene.BoardViewController, _scene.VisualsConfig, _scene.AssetKeys.ProducerAToB);
        List<Task> tasks = [];
        // Calling Execute starts the command right here; the list only keeps its task for the
        // common wait at the end.
        void Run(ICommand command) => tasks.Add(command.Execute());

        if (_record.CreatedEntityFromCheats is { } created)
            Run(new CreateEntityCommand(logger, registry, token, created, board));
        // The old hint ends before the new one starts. In the other order, an item that is part of
        // both would lose the hint and the raise it has just been given.
        if (_record.HintDeactivatedData is { Entities.Count: > 0 } hintEnded)
            Run(new DeactivateHintCommand(logger, registry, token, hintEnded, board));
        if (_record.HintActivatedData is { } hint)
            Run(new ActivateHintCommand(logger, registry, token, hint, board, visuals.SortingOrderVisualsConfig, validateHintState: true));
        for (var i = 0; i < _record.ProduceData.Count; i++)
        {
            // Items of one pass leave one after another: with 0.1 seconds between them, three
            // items start after 0, 0.1 and 0.2 seconds.
            var delay = i * visuals.ProducerVisualsConfig.DelayBetweenProducedItems;
            Run(new ProduceEntityCommand(logger, registry, token, _record.ProduceData[i], board, visuals, flightKey, delay));
        }

        if (_record.QueueReleasedEntity is { } released)
            tasks.Add(ReleaseFromQueue(released));
        if (_record.SecondaryProducerItemProducedEntity is { } second)
            Run(new SecondaryProducerItemProducedCommand(logger, registry, token, second, board, visuals, flightKey, _scene.SecondaryProducerButtonTransform));
        if (_record.DragStartedPosition is { } dragStart)
            Run(new DragStartCommand(logger, registry, token, board, dragStart));
        if (_record.DragEndedPosition is { } dragEnd)
            Run(new DragEndCommand(logger, registry, token, board, dragEnd));
        if (_record.DragCancelPosition is { } dragCancel)
            Run(new DragCancelCommand(logger, registry, token, board, dragCancel));
        if (_record.EntityMoveData is { } move)
            Run(new MoveEntityCommand(logger, registry, token, board, move));
        if (_record.EntitiesSwapData is { } swap)
            Run(new SwapEntitiesCommand(logger, registry, token, board, swap));
        if (_record.EntitiesMergeData is { } merge)
            Run(new MergeEntitiesCommand(logger, registry, token, board, merge));
        // Deselection starts before selection, so when the record holds both, the newly selected
        // item has the last word.
        if (_record.DeselectedEntity is { } deselected)
            Run(new DeselectEntityCommand(logger, registry, token, board, deselected));
        if (_record.SelectedEntity is { } selected)
            Run(new SelectEntityCommand(logger, registry, token, board, selected));
        if (_record.ElementInfoData is { } info && !token.IsCancellationRequested)
            Run(new UpdateElementInfoCommand(logger, registry, token, board, info));
        CollectOrConsume(tasks);
        if (_record.BoardFullAlertEntity is { } full)
            Run(new ShowBoardFullAlertCommand(logger, registry, token, full, board));
        if (_record.OutOfEnergyAlertEntity is { } exhausted)
        {
            Run(new ShowOutOfEnergyAlertCommand(
                logger, registry, token, exhausted, board, _scene.MultiplierProvider, _scene.CurrencyController, _scene.OnOutOfEnergy));
        }

        if (_record.RemovedEntity is { } removed)
            Run(new RemoveEntityCommand(logger, registry, token, removed, board));
        // After all that leaves: a spawner fills the cells that have just become free.
        if (_record.SpawnedEntities.Count > 0)
            Run(new SpawnEntitiesCommand(logger, registry, token, _record.SpawnedEntities, board, visuals, flightKey));
        // All scrolls are reported as one task, since true may be set only after the last has
        // ended. Without any scroll in the record, BoardScrolledTask is settled only by
        // ForceCompleteBoardScrollCommands.
        if (_boardScrollCommands.Count > 0)
            tasks.Add(ReportBoardScrolled([.. _boardScrollCommands.Select(command => command.Execute())]));
        return Wait.AllOrFirstFailure(tasks);
    }

    public void ForceCompleteBoardScrollCommands()
    {
        // Must come before the commands are completed. Their end could otherwise let
        // ReportBoardScrolled set true first, although the board was not seen to scroll to its
        // end.
        _boardScrolled.TrySetResult(false);
        foreach (var command in _boardScrollCommands)
            command.CompleteCommand(snapToWindow: true);
    }

    private async Task ReleaseFromQueue(MergeGameEntity released)
    {
        try
        {
            await new ReleaseFromQueueCommand(
                _scene.Logger, _scene.CommandsRegistry, _scene.CancellationToken, released, _scene.BoardViewController, _scene.VisualsConfig,
                _scene.AssetKeys.ProducerAToB, _scene.QueueViewButtonTransform).Execute();
        }
        finally
        {
            // In the finally block, so the engine also hears of the end when the animation fails.
            // Once the scene is cancelled it is no longer told.
            if (!_scene.CancellationToken.IsCancellationRequested)
                _scene.BoardViewController.EngineActions.EntityReleasedFromQueueAnimationEnded?.Invoke(released);
        }
    }

    /// <summary>A collected item goes to the producer that takes it, or bursts into its rewards.</summary>
    private void CollectOrConsume(List<Task> tasks)
    {
        if (_record.ResourceEntityCollected is { } collected)
        {
            var (target, flight) = ConsumptionOf(_record.ProducerConsumptionTarget);
            // Needs both a living target and a flight. If either is missing, the item is collected
            // in the ordinary way below.
            if (target.Exists() && flight != null)
            {
                tasks.Add(Consume(collected, target, flight));
                // Leaves before the completion at the end of this method: Consume sets it itself,
                // after the flight.
                return;
            }

            tasks.Add(new CollectResourcesCommand(
                _scene.Logger, _scene.CommandsRegistry, _scene.CancellationToken, collected, _scene.BoardViewController).Execute());
        }

        // Reached when nothing was collected or no producer takes the item. There is no flight to
        // wait for then, so whoever awaits the completion is released at once.
        _record.ProducerConsumptionCompletion?.TrySetResult();
    }

    /// <summary>
    /// For the secondary producer the feed target is preferred and its button is the fallback. With
    /// no consumer both values are null, which sends the item to CollectResourcesCommand.
    /// </summary>
    private (SceneObject? Target, GenericAtoBConfig? Flight) ConsumptionOf(ProducerConsumptionTarget? consumer) => consumer switch
    {
        ProducerConsumptionTarget.MainProducer => (_scene.MainProducerTransform, _scene.VisualsConfig.ProducerVisualsConfig.UpgradeItemAToBConfig),
        ProducerConsumptionTarget.SecondaryProducer => (
            _scene.SecondaryProducerFeedTarget.Exists() ? _scene.SecondaryProducerFeedTarget : _scene.SecondaryProducerButtonTransform,
            _scene.VisualsConfig.ProducerVisualsConfig.SecondaryProducerFeedAToBConfig),
        _ => (null, null),
    };

    private async Task Consume(MergeGameEntity collected, SceneObject target, GenericAtoBConfig flight)
    {
        try
        {
            await new ConsumeProducerItemCommand(
                _scene.Logger, _scene.CommandsRegistry, _scene.CancellationToken, collected, _scene.BoardViewController, _scene.VisualsConfig,
                _scene.AssetKeys.ProducerAToB, target, flight).Execute();
        }
        finally
        {
            // Set on failure and cancellation too, so that a waiter is not left hanging by a
            // flight that broke off.
            _record.ProducerConsumptionCompletion?.TrySetResult();
        }
    }

    private async Task ReportBoardScrolled(List<Task> scrolls)
    {
        try
        {
            await Wait.AllOrFirstFailure(scrolls);
            _boardScrolled.TrySetResult(true);
        }
        catch (OperationCanceledException) when (_scene.BoardPresentationToken.IsCancellationRequested)
        {
            // A cancelled presentation counts as not scrolled to the end and does not fail the
            // whole pass. Other failures pass on to the wait in Execute.
            _boardScrolled.TrySetResult(false);
        }
    }
}
