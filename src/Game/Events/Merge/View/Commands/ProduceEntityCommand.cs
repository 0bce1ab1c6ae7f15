/*
 * Puts a newly produced item on the board, after a flight from its producer if one is possible.
 * Execute registers the command, waits out its delay, flies when both cell and producer are found,
 * and then ends in ForceComplete, which creates the element and sends the signals. A later command
 * may call ForceComplete earlier; that cancels the delay or the flight, and the closing call does
 * nothing. PlaceAt sets the starting point, here and for flights from a button.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.View.Flights;
using Oravine.Game.Events.Merge.View.Items;

namespace Oravine.Game.Events.Merge.View.Commands;

/// <summary>Lets a new item fly from its producer to its cell.</summary>
public sealed class ProduceEntityCommand(
    ILogger logger, ICommandsRegistry commandsRegistry, CancellationToken cancellationToken,
    ProduceData data, MergeGameBoardViewController boardController, MergeGameVisualsConfig visualsConfig, string aToBAssetKey, float delay)
    : MergeGameBaseCommand(logger, commandsRegistry, cancellationToken), IForceCompletableCommand
{
    // The item may be dragged on before it has arrived.
    private readonly BoardElementPosition _producedEntityPosition = data.ProducedEntity.position.Position;
    private CancellationTokenSource? _animationCancellation;
    private MergeGameBoardElementAToB? _aToB;
    private MergeGameItemView? _itemView;
    private bool _completed;

    public override async Task Execute()
    {
        if (CancellationToken.IsCancellationRequested)
            return;

        // Linked, so both the board's end and ForceComplete stop the wait and the flight. It is
        // disposed when Execute ends, but _completed is set by then, and ForceComplete no longer
        // uses the field.
        using var cancellation = _animationCancellation = CancellationTokenSource.CreateLinkedTokenSource(CancellationToken);
        CommandsRegistry.RegisterCommand(data.ProducedEntity.id.Id, this);
        try
        {
            // A delay of 0 skips the wait, so such an item sets off within the call to Execute
            // itself.
            if (delay > 0)
                await Wait.Seconds(delay, cancellation.Token);
            if (boardController.TryGetCellElement(_producedEntityPosition, out var cellView) &&
                boardController.TryGetBoardElement(data.Producer.position.Position, out var producer))
                await Fly(producer.ItemView.RectTransform, cellView.RectTransform, cancellation.Token);
        }
        catch (OperationCanceledException)
        {
        }
        finally
        {
            // Also reached without a flight and after a swallowed cancellation, so the item still
            // appears unless the board itself was cancelled.
            ForceComplete();
        }
    }

    public void ForceComplete()
    {
        if (_completed)
            return;
        // Set before Cancel, which can resume the waiting code at once and so lead back into this
        // method.
        _completed = true;
        _animationCancellation?.Cancel();
        PooledFlightCleanup.ReleaseItem(boardController.Pool, ref _itemView, _aToB);
        PooledFlightCleanup.ReleaseWrapper(boardController.Pool, ref _aToB);
        // Comes after the releases: borrowed objects are handed back even when the board is gone,
        // and only the element and the signals are left out.
        if (CancellationToken.IsCancellationRequested)
            return;
        CommandsRegistry.ForceCompleteCommands(_producedEntityPosition);
        boardController.CreateBoardElement(data.ProducedEntity, _producedEntityPosition);
        SignalBus.Get<MergeGameElementCreatedSignal>().Invoke(boardController.EngineId, data.ProducedEntity);
        SignalBus.Get<MergeGameSaveOrdersSignal>().Invoke(boardController.EngineId, data.ProducedEntity);
    }

    private async Task Fly(SceneObject producer, SceneObject cell, CancellationToken token)
    {
        var startPosition = producer.WorldPosition;
        _aToB = boardController.Pool.Get<MergeGameBoardElementAToB>(aToBAssetKey);
        if (_aToB is not { } flight)
            return;
        try
        {
            flight.PlaceAt(producer, startPosition);
            _itemView = boardController.Pool.Get<MergeGameItemView>(data.ProducedEntity.asset.AssetKey ?? "");
            if (_itemView == null)
                return;
            flight.Initialize(_itemView, visualsConfig.SortingOrderVisualsConfig, token, sortingLayerOverride: null);
            var settings = visualsConfig.ProducerVisualsConfig;
            // On a scrollable board the cell is passed along as well as its position, because it
            // can move while the item is in the air.
            await flight.CollectItemAndWait(
                startPosition, new(settings.StartScale, 0), cell.WorldPosition, Vector3.One, settings.AToBConfig, onAToBCompleted: null,
                NotifyArrival, boardController.IsBoardScrollable ? cell : null);
        }
        finally
        {
            // Covers the early return as well, where the wrapper has been borrowed but no item
            // view was available.
            PooledFlightCleanup.Cleanup(boardController.Pool, ref _itemView, ref _aToB);
        }
    }

    private void NotifyArrival()
    {
        // A flight that was cut short, by a forced end or by the board's token, does not count as
        // an arrival.
        if (!_completed && _animationCancellation is { IsCancellationRequested: false })
            boardController.NotifyItemArrived(data.ProducedEntity);
    }
}

internal static class FlightPlaces
{
    /// <summary>Hangs a flight below an object, and puts it to where it begins.</summary>
    public static void PlaceAt(this MergeGameBoardElementAToB flight, SceneObject parent, Vector3 startPosition)
    {
        // The parent comes first. With keepWorld off, changing it can shift the world position, so
        // a position set earlier would be lost.
        flight.Owner.SetParent(parent, keepWorld: false);
        flight.Owner.WorldPosition = startPosition;
    }
}
