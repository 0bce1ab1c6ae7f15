/*
 * Handles at most one double-clicked resource per pass. The item is destroyed and marked as
 * collected, then the view hears who consumed it, if a producer did, and that it was collected. A
 * feed item stays on the board while the secondary producer is active.
 */
using Oravine.Game.Events.Merge.Model;
using static Oravine.Game.Events.Merge.Model.MergeGameMatcher;

namespace Oravine.Game.Events.Merge.Rules.Systems;

/// <summary>A double click collects a resource, or feeds it to the producer that takes it.</summary>
public sealed class CollectResourcesSystem(MergeGameContext context, IMergeGameEngineActions actions, ISecondaryProducerProvider? secondaryProducer)
    : MergeGameSystem
{
    private readonly MergeGameGroup _chosen = context.GetGroup(AllOf(DoubleClicked, Resource, Collectable, OnBoard).NoneOf(Destroyed));

    public override void Execute()
    {
        if (_chosen.GetFirstElement(item => item is { isUnavailable: false, hasLock: true, @lock.Type: CellType.Free }) is not { } item)
            return;

        // False without a secondary producer, which is why the next line may use it unchecked.
        var isFeed = secondaryProducer != null && item.hasItemId && item.itemId.Id == secondaryProducer.FeedItemId;
        if (isFeed && secondaryProducer!.IsActive)
        {
            secondaryProducer.OnFeedItemConsumeBlocked();
            return;
        }

        item.isDestroyed = true;
        // ProducerTierSystem finds collected upgrades by this mark, and its group also takes
        // destroyed entities.
        item.isCollected = true;
        // An item that is also part of a drag raises no consumption event, only the general one
        // below.
        if (!item.hasDragEnded && !item.isDragInProgress)
        {
            if (isFeed)
                actions.ProducerItemConsumed?.Invoke(item, ProducerConsumptionTarget.SecondaryProducer);
            else if (item.isUpgradeItem && !item.isSecondaryProducerOrigin)
                actions.ProducerItemConsumed?.Invoke(item, ProducerConsumptionTarget.MainProducer);
        }
        actions.ResourceEntityCollected?.Invoke(item);
    }
}
