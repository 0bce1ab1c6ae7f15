using Oravine.Game.Events.Merge.Model;

namespace Oravine.Game.Events.Merge.Rules.Systems;

/// <summary>Puts the oldest item of the queue onto the first free cell, when asked to.</summary>
public sealed class QueueReleaseSystem(
    IMergeGameEngineActions actions, IPositionProvider positionProvider, MergeGameBoardElementFactory elements, IMergeGameQuery query,
    IMergeGameQueueController queue, MergeGameRequests requests) : MergeGameSystem
{
    public override void Execute()
    {
        if (!requests.QueueRelease)
            return;
        requests.QueueRelease = false;

        // A definition may have changed since the item was swept here.
        while (queue is { IsActive: true } && queue.PeekNext() is { } lost && !elements.Knows(lost.ItemId))
            queue.DequeueNext();
        if (!queue.IsActive || queue.PeekNext() is not { } next)
            return;

        if (!positionProvider.TryGetFirstPosition(default, PositionProviderStrategyType.TopLeftFill, out var place, query.IsEmptyCell))
        {
            actions.BoardFullAlert?.Invoke(query.GetProducerEntities().FirstOrDefault());
            return;
        }

        var item = elements.CreateItem(next.ItemId, CellType.Free, place, sourceEntityId: 0);

        // A swept spawner comes back with what it still held.
        if (next.SpawnItems is { Count: > 0 } contents && item.hasSpawn)
            item.ReplaceSpawn([.. contents.Select(content => content.Clone())], item.spawn.Type);
        item.isSecondaryProducerOrigin = next.IsSecondaryProducerOrigin;
        actions.EntityReleasedFromQueue?.Invoke(item);
        queue.DequeueNext();
    }
}
