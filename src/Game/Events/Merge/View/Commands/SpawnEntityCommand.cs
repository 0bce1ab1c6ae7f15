/*
 * Waits out a delay, flies a pooled item view from the spawner's cell to the target cell, and then
 * replaces it with a real board element. Execute drives the normal path, while ForceComplete may
 * cut in at any wait and put the item in place at once. Both end in
 * CreateBoardElementAndResetViews, where _commandCompleted ensures that the element is created
 * only once. The view fields are emptied on release, so the cleanup in Execute can follow either
 * path.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.View.Flights;
using Oravine.Game.Events.Merge.View.Items;

namespace Oravine.Game.Events.Merge.View.Commands;

/// <summary>Lets one item fly from its spawner to its cell.</summary>
public sealed class SpawnEntityCommand(
    ILogger logger, ICommandsRegistry commandsRegistry, CancellationToken cancellationToken,
    MergeGameEntity spawner, MergeGameEntity spawnedEntity, MergeGameBoardViewController boardController, float delay, Action? actionBeforeSpawn,
    string aToBAssetKey, SpawnerVisualsConfig spawnerVisualsConfig, SortingOrderVisualsConfig sortingOrderVisualsConfig)
    : MergeGameBaseCommand(logger, commandsRegistry, cancellationToken), IForceCompletableCommand
{
    /// <summary>
    /// Read at construction, so the flight still starts from this cell if the spawner's position
    /// changes during the delay.
    /// </summary>
    private readonly BoardElementPosition _spawnerPosition = spawner.position.Position;

    // The item may be dragged on before it has arrived.
    private readonly BoardElementPosition _boardElementPosition = spawnedEntity.position.Position;
    private MergeGameBoardElementAToB? _aToB;
    private MergeGameItemView? _itemView;
    private bool _commandCompleted;

    public override async Task Execute()
    {
        await Wait.Seconds(delay, CancellationToken);
        // ForceComplete may have placed the item during the delay; going on would fly a second
        // view to it.
        if (_commandCompleted || CancellationToken.IsCancellationRequested)
            return;
        if (!boardController.TryGetCellElement(_spawnerPosition, out var spawnerCell) || !boardController.TryGetCellElement(_boardElementPosition, out var cell))
            return;
        _aToB = boardController.Pool.Get<MergeGameBoardElementAToB>(aToBAssetKey);
        if (_aToB is not { } flight)
        {
            // With no carrier to fly it, the item is put straight on its cell.
            ForceComplete();
            return;
        }

        try
        {
            var start = spawnerCell.RectTransform;
            flight.PlaceAt(start, start.WorldPosition);
            _itemView = boardController.Pool.Get<MergeGameItemView>(spawnedEntity.asset.AssetKey ?? "");
            if (_itemView is not { } itemView)
                return;
            ShowWorth(itemView);
            actionBeforeSpawn?.Invoke();
            // The command can be completed during this wait, which gives both views back to the
            // pool. The check after it keeps them from being used once released.
            await Wait.EndOfFrame(CancellationToken);
            if (_commandCompleted || CancellationToken.IsCancellationRequested)
                return;
            flight.Initialize(itemView, sortingOrderVisualsConfig, CancellationToken, sortingLayerOverride: null);
            // On a scrollable board the flight follows the cell as it moves; otherwise it aims at
            // where the cell stands now.
            await flight.CollectItem(
                start.WorldPosition, new(spawnerVisualsConfig.StartScale, 0), cell.RectTransform, boardController.IsBoardScrollable, Vector3.One,
                spawnerVisualsConfig.AToBConfig, CreateBoardElementAndResetViews);
        }
        finally
        {
            // During landing the item view must stay too, because the end scenario still shows it.
            // Cleanup on its own would spare only the carrier, so it is skipped and the landing
            // callback releases both.
            if (_aToB is not { IsCompleting: true })
                PooledFlightCleanup.Cleanup(boardController.Pool, ref _itemView, ref _aToB);
        }
    }

    public void ForceComplete()
    {
        if (_commandCompleted)
            return;
        // The spawner goes first: commands on its cell, then those under its id, so that a view
        // still arriving exists before it is deleted. After cancellation the board is left alone
        // and only the pooled views go back.
        CommandsRegistry.ForceCompleteCommands(_spawnerPosition);
        // The animation that would have taken an emptied spawner away may never come.
        if (spawner.isDestroyed && !CancellationToken.IsCancellationRequested)
        {
            CommandsRegistry.ForceCompleteCommands(spawner.id.Id);
            boardController.DeleteBoardElement(spawner);
        }

        CreateBoardElementAndResetViews();
    }

    private void CreateBoardElementAndResetViews()
    {
        // A landing callback can still arrive after ForceComplete has done the work, and it ends
        // here.
        if (_commandCompleted)
            return;
        _commandCompleted = true;
        try
        {
            // The item is released while the carrier is still known, so that the carrier can drop
            // its reference to it. The finally block returns the carrier even if resetting the
            // item throws.
            PooledFlightCleanup.ReleaseItem(boardController.Pool, ref _itemView, _aToB);
        }
        finally
        {
            PooledFlightCleanup.ReleaseWrapper(boardController.Pool, ref _aToB);
        }

        if (CancellationToken.IsCancellationRequested)
            return;
        // Whatever still runs on the target cell, such as the removal of an emptied spawner, has
        // to finish before the new element takes its place.
        CommandsRegistry.ForceCompleteCommands(_boardElementPosition);
        boardController.CreateBoardElement(spawnedEntity, _boardElementPosition);
    }

    private void ShowWorth(MergeGameItemView itemView)
    {
        boardController.ShowWorth(spawnedEntity, itemView);
        // Glitter is kept for collectable resources at the top of their chain that are not boxes,
        // and needs a view that has the effect.
        if (spawnedEntity is { isResource: true, isCollectable: true, hasItemId: true } && !spawnedEntity.IsBox() &&
            boardController.ChainDataProvider.IsMaxLevelItem(spawnedEntity.itemId.Id) && itemView.TryGetComponentView<GlitterEffectComponentView>(out var glitter))
            glitter.Play().Forget();
    }
}
