/*
 * Flies an item from a button to its cell and then puts the board element there. Execute registers
 * the command under the entity's id, borrows a flight wrapper and an item view from the pool,
 * awaits the flight and creates the element; with no source or nothing to fly with, the element is
 * created at once. ForceComplete takes the item out of the flight and creates the element early,
 * and _completed keeps the two paths from creating it twice. The subclasses add their signals, or
 * release the wrapper as well on a forced end.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.View.Flights;
using Oravine.Game.Events.Merge.View.Items;

namespace Oravine.Game.Events.Merge.View.Commands;

/// <summary>Lets an item fly from a button beside the board to its cell.</summary>
public abstract class ItemFromButtonCommand(
    ILogger logger, ICommandsRegistry commandsRegistry, CancellationToken cancellationToken,
    MergeGameEntity entity, MergeGameBoardViewController boardController, MergeGameVisualsConfig visualsConfig, string aToBAssetKey,
    SceneObject? sourceTransform) : MergeGameBaseCommand(logger, commandsRegistry, cancellationToken), IForceCompletableCommand
{
    // The item may be dragged on before it has arrived.
    private readonly BoardElementPosition _position = entity.position.Position;
    /// <summary>
    /// Kept in fields so that ForceComplete can reach what TryFly has borrowed while the flight is
    /// still awaited.
    /// </summary>
    private MergeGameBoardElementAToB? _aToB;
    private MergeGameItemView? _itemView;
    private bool _completed;

    protected MergeGameBoardViewController BoardController => boardController;

    protected MergeGameEntity Entity => entity;

    public override async Task Execute()
    {
        if (CancellationToken.IsCancellationRequested)
            return;
        // Comes before the first await, so that a later command on the same entity can already end
        // the flight.
        CommandsRegistry.RegisterCommand(entity.id.Id, this);
        if (!boardController.TryGetCellElement(_position, out var cellView))
            return;
        // After a forced end a flight that finishes normally still leads here: CreateBoardElement
        // then does nothing, but OnLanded is called. An item that appears without a flight never
        // gets OnLanded.
        if (sourceTransform.Exists() && await TryFly(sourceTransform, cellView.RectTransform))
        {
            CreateBoardElement();
            OnLanded();
        }
        else
        {
            CreateBoardElement();
        }
    }

    /// <summary>A flight that is still in the air goes on without its item.</summary>
    public virtual void ForceComplete()
    {
        // The wrapper is passed by value, so _aToB keeps it for the flight's own cleanup.
        PooledFlightCleanup.ReleaseItem(boardController.Pool, ref _itemView, _aToB);
        CreateBoardElement();
    }

    protected void ResetAToB() => PooledFlightCleanup.ReleaseWrapper(boardController.Pool, ref _aToB);

    /// <summary>Called right before the item's view is made.</summary>
    protected virtual void OnCreating()
    {
    }

    protected virtual void OnLanded()
    {
    }

    private void CreateBoardElement()
    {
        if (_completed)
            return;
        // Set before the cancellation check and before other commands are completed, so a call
        // that comes back into this method creates nothing.
        _completed = true;
        if (CancellationToken.IsCancellationRequested)
            return;
        // Ends what is still running on the cell before the new element takes it.
        CommandsRegistry.ForceCompleteCommands(_position);
        OnCreating();
        boardController.CreateBoardElement(entity, _position);
    }

    /// <summary>False when there is nothing to fly with.</summary>
    private async Task<bool> TryFly(SceneObject source, SceneObject cell)
    {
        _aToB = boardController.Pool.Get<MergeGameBoardElementAToB>(aToBAssetKey);
        if (_aToB is not { } flight)
            return false;
        try
        {
            flight.PlaceAt(source, source.WorldPosition);
            // Without an item view the result is false and the element simply appears; the finally
            // block still cleans up the wrapper taken above.
            _itemView = boardController.Pool.Get<MergeGameItemView>(entity.asset.AssetKey ?? "");
            if (_itemView == null)
                return false;
            flight.Initialize(_itemView, visualsConfig.SortingOrderVisualsConfig, CancellationToken, sortingLayerOverride: null);
            var settings = visualsConfig.ProducerVisualsConfig;
            await flight.CollectItem(
                source.WorldPosition, new(settings.StartScale, 0), cell, boardController.IsBoardScrollable, Vector3.One, settings.AToBConfig, ResetAToB);
            return true;
        }
        finally
        {
            PooledFlightCleanup.Cleanup(boardController.Pool, ref _itemView, ref _aToB);
        }
    }
}

/// <summary>An item comes out of the queue.</summary>
public sealed class ReleaseFromQueueCommand(
    ILogger logger, ICommandsRegistry commandsRegistry, CancellationToken cancellationToken,
    MergeGameEntity releasedEntity, MergeGameBoardViewController boardController, MergeGameVisualsConfig visualsConfig, string aToBAssetKey,
    SceneObject? sourceTransform)
    : ItemFromButtonCommand(logger, commandsRegistry, cancellationToken, releasedEntity, boardController, visualsConfig, aToBAssetKey, sourceTransform)
{
    /// <summary>
    /// Sent once at most, on the flown, the flightless and the forced path alike, because
    /// CreateBoardElement gets this far only once.
    /// </summary>
    protected override void OnCreating() => SignalBus.Get<MergeGameElementCreatedSignal>().Invoke(BoardController.EngineId, Entity);

    protected override void OnLanded() => SignalBus.Get<MergeGameSaveOrdersSignal>().Invoke(BoardController.EngineId, Entity);
}

/// <summary>The secondary producer has made an item.</summary>
public sealed class SecondaryProducerItemProducedCommand(
    ILogger logger, ICommandsRegistry commandsRegistry, CancellationToken cancellationToken,
    MergeGameEntity producedEntity, MergeGameBoardViewController boardController, MergeGameVisualsConfig visualsConfig, string aToBAssetKey,
    SceneObject? sourceTransform)
    : ItemFromButtonCommand(logger, commandsRegistry, cancellationToken, producedEntity, boardController, visualsConfig, aToBAssetKey, sourceTransform)
{
    public override void ForceComplete()
    {
        // The base call comes first, as it still hands the wrapper to ReleaseItem. Only then is
        // the wrapper itself released, so here no empty flight goes on.
        base.ForceComplete();
        ResetAToB();
    }
}
