/*
 * Flies a pooled copy of an item's view from a board element to a queue slot. Execute reads both
 * world positions once, takes a carrier and an item view from the pool, joins them and awaits the
 * motion. The landing callback and the cleanup in the finally block share the two view fields, and
 * whichever gives a view back empties its field, so nothing is released twice. Callers read
 * DidLand after Execute to learn whether the flight ran through.
 */
using Oravine.Game.Base.Common.Flights;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.View.Flights;
using Oravine.Game.Events.Merge.View.Items;

namespace Oravine.Game.Events.Merge.View.Commands;

/// <summary>Lets an item fly from the board into the queue.</summary>
/// <param name="sourceEntity">Where it comes from: a producer, or the item itself when the board has left it behind.</param>
public sealed class QueueEntryAnimationCommand(
    ILogger logger, ICommandsRegistry commandsRegistry, CancellationToken cancellationToken,
    MergeGameEntity sourceEntity, string itemId, MergeGameBoardViewController boardController, MergeGameVisualsConfig visualsConfig, string aToBAssetKey,
    SceneObject? targetTransform, Vector3 startScale, SceneObject? flightParent, GenericAtoBConfig? aToBConfig)
    : MergeGameBaseCommand(logger, commandsRegistry, cancellationToken)
{
    private MergeGameBoardElementAToB? _aToB;
    private MergeGameItemView? _itemView;

    /// <summary>
    /// Stays false after every early return, after an exception and after a cancelled flight, so
    /// false covers both "never started" and "cut short".
    /// </summary>
    public bool DidLand { get; private set; }

    private SortingLayerConfig? QueueEntrySortingLayerOverride => visualsConfig.SortingOrderVisualsConfig is { OverrideQueueEntrySorting: true } sorting
        ? sorting.SortingOrderForQueueEntryItemConfig
        : null;

    public override async Task Execute()
    {
        if (CancellationToken.IsCancellationRequested || !targetTransform.Exists() ||
            !boardController.TryGetBoardElement(sourceEntity.position.Position, out var source) ||
            boardController.ItemDataProvider.TryGetBoardItemData(itemId) is not { } itemData)
            return;

        var (start, target) = (source.ItemView.RectTransform.WorldPosition, targetTransform.WorldPosition);
        _aToB = boardController.Pool.Get<MergeGameBoardElementAToB>(aToBAssetKey);
        if (_aToB is not { } flight)
            return;
        try
        {
            flight.PlaceAt(flightParent ?? source.ItemView.RectTransform, start);
            _itemView = boardController.Pool.Get<MergeGameItemView>(itemData.AssetCapability?.AssetKey ?? "");
            if (_itemView == null)
                return;
            flight.Initialize(_itemView, visualsConfig.SortingOrderVisualsConfig, CancellationToken, QueueEntrySortingLayerOverride);
            // With no flightParent the carrier was placed by the source's own transform, so the
            // source must stay active then.
            if (flightParent != null)
                source.ItemView.RectTransform.Active = false;
            // The task ends with the motion, while the end scenario may still run; the callback
            // returns the carrier after that.
            await flight.CollectItem(
                start, startScale, target, Vector3.One, aToBConfig ?? visualsConfig.ProducerVisualsConfig.AToBConfig,
                () => PooledFlightCleanup.ReleaseWrapper(boardController.Pool, ref _aToB));
            DidLand = !CancellationToken.IsCancellationRequested;
        }
        finally
        {
            // The item view goes back at once. A carrier that is still landing is left alone, and
            // its callback releases it.
            PooledFlightCleanup.Cleanup(boardController.Pool, ref _itemView, ref _aToB);
        }
    }
}
