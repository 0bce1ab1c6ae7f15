/*
 * Turns the inputs of one board into marks on entities or values in the shared requests, then lets
 * the systems act on them. Most inputs end in RunSimulation, which executes all systems, cleans
 * them all up and raises SimulationEnded. Tick and Pause call the systems directly, without such a
 * pass. TryConsumeItem only marks the item and leaves the pass to its caller. Initialize has to
 * come first, as it clears leftover animation and drag state before the systems set themselves up.
 */
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules.Systems;

namespace Oravine.Game.Events.Merge.Rules;

/// <summary>Plays one board. Each input marks entities, or leaves a request, and then runs one pass of all rules.</summary>
public sealed class MergeGameEngine(
    MergeGameContext context, IMergeGameQuery query, IMergeGameEngineActions actions, IMergeGameEngineConfig config, MergeGameRequests requests,
    MergeGameSystem[] systems)
{
    public void Initialize()
    {
        // A restored board waits for no animation, and nobody holds an item of it.
        ClearAnimationPending(_ => true, AnimationPendingReason.All);
        ForgetDrags();
        foreach (var system in systems)
            system.Initialize();
    }

    public void Click(ClickData data)
    {
        var cell = query.GetCellEntityByPosition(data.Position);
        // Read before the pass, so it tells whether the cell was selected before this click. An
        // Auto click never counts as the player's.
        var isSelectedByPlayer = cell is { isSelected: true } && data.Source == ClickSource.Player;
        if (isSelectedByPlayer && query.GetItemEntityByPosition(data.Position) != null)
            actions.SelectedItemClicked?.Invoke(data.Position);

        // With SelectProducerBeforeProducing, a first tap finds the cell unselected and leaves the
        // producer unmarked; a second tap on the selected cell marks it. Spawners below are marked
        // in either case.
        if (!config.SelectProducerBeforeProducing || isSelectedByPlayer)
            query.GetProducerEntities(IsThere).FirstOrDefault()?.ReplaceClicked(data.Source);
        query.GetSpawnersEntities(IsThere).FirstOrDefault()?.ReplaceClicked(data.Source);
        cell?.ReplaceClicked(data.Source);
        RunSimulation();

        bool IsThere(MergeGameEntity entity) => entity.hasPosition && entity.position.Position == data.Position;
    }

    public void DoubleClick(BoardElementPosition position)
    {
        query.GetItemEntityByPosition(position)?.isDoubleClicked = true;
        RunSimulation();
    }

    public void StartDrag(DragData data)
    {
        if (query.GetItemEntityByPosition(data.StartPosition) is { } item)
        {
            item.ReplaceDragStarted(data.StartPosition);
            // A leftover end mark would put both drag marks on the item in one pass. EndDrag does
            // the reverse.
            if (item.hasDragEnded)
                item.RemoveDragEnded();
        }
        RunSimulation();
    }

    public void EndDrag(DragData data)
    {
        if (query.GetItemEntityByPosition(data.StartPosition) is { } item)
        {
            if (item.hasDragStarted)
                item.RemoveDragStarted();
            item.ReplaceDragEnded(data.EndPosition);
        }
        RunSimulation();
    }

    public void Delete(BoardElementPosition position)
    {
        // An item that is locked or not removable stays unmarked, but the pass still runs.
        query.GetItemEntityByPosition(position, item => item is { isRemovable: true, hasLock: true, @lock.Type: CellType.Free })?.isRemoved = true;
        RunSimulation();
    }

    /// <summary>Takes an ordinary free item out of play, unless persisting that fails. No pass runs.</summary>
    public bool TryConsumeItem(int entityId, Func<bool> persist)
    {
        if (query.GetItemEntityByEntityId(entityId) is not { } item || !CanBeConsumed(item))
            return false;

        var isPersisted = false;
        // Marked before persist runs, so that a snapshot taken inside it already leaves the item
        // out.
        item.isDestroyed = true;
        try
        {
            isPersisted = persist();
        }
        finally
        {
            // If persist returns false or throws, isPersisted is still false and the item comes
            // back into play; an exception goes on to the caller.
            item.isDestroyed = isPersisted;
        }
        return isPersisted;
    }

    public void Refresh()
    {
        // Two loops, so that no system cleans up before the last one has executed.
        foreach (var system in systems)
            system.Execute();
        foreach (var system in systems)
            system.Cleanup();
    }

    public void Tick()
    {
        var isChanged = false;
        // The operator does not short-circuit: every system ticks even after one has reported a
        // change.
        foreach (var system in systems)
            isChanged |= system.Tick();
        if (isChanged)
            actions.SimulationEnded?.Invoke();
    }

    public void Pause()
    {
        foreach (var system in systems)
            system.Pause();
        actions.SimulationEnded?.Invoke();
    }

    /// <summary>Nobody drags anything: an item that was held when the board was left must not keep the hints away.</summary>
    public void ForgetDrags()
    {
        foreach (var entity in context.GetEntities())
            entity.isDragInProgress = false;
    }

    public void ReleaseFromQueue()
    {
        requests.QueueRelease = true;
        RunSimulation();
    }

    public void TapSecondaryProducer()
    {
        requests.SecondaryProducerTap = true;
        RunSimulation();
    }

    public void RevealNextArea()
    {
        requests.AreaReveal = true;
        RunSimulation();
    }

    public void AreaRevealAnimationFinished(int areaIndex)
    {
        // Only entities of this area are released, and only from the reveal; the pass then lets
        // the rules deal with them.
        ClearAnimationPending(entity => entity.hasArea && entity.area.Index == areaIndex, AnimationPendingReason.AreaReveal);
        RunSimulation();
    }

    public void PrepareBoardScroll() => RequestScroll(BoardScrollRequest.PrepareOneRow);

    public void AdvanceBoardScroll() => RequestScroll(BoardScrollRequest.AdvanceOneRow);

    public void BoardScrollAnimationFinished(int row)
    {
        ClearAnimationPending(entity => entity.hasPosition && entity.position.Position.Row == row, AnimationPendingReason.BoardScroll);
        RunSimulation();
    }

    public void SettleBoardAnimations()
    {
        // Comes before the request, so that its pass finds no entity still waiting for an
        // animation.
        ClearAnimationPending(_ => true, AnimationPendingReason.All);
        RequestScroll(BoardScrollRequest.ApplyAllOwedRows);
    }

    /// <summary>
    /// Collectable resources are refused because the controller's snapshot keeps them even when
    /// destroyed, so consuming one would not show in what is stored. Producers and spawners are
    /// refused too.
    /// </summary>
    private static bool CanBeConsumed(MergeGameEntity item) =>
        item is { isOnBoard: true, isDestroyed: false, hasItemId: true, hasPosition: true, hasLock: true, @lock.Type: CellType.Free }
        && item is { hasProduce: false, hasSpawn: false } && !(item.isResource && item.isCollectable);

    private void RunSimulation()
    {
        Refresh();
        actions.SimulationEnded?.Invoke();
    }

    private void RequestScroll(BoardScrollRequest request)
    {
        // Holds a single value, so a new request replaces one that is still there.
        requests.BoardScroll = request;
        RunSimulation();
    }

    private void ClearAnimationPending(Func<MergeGameEntity, bool> which, AnimationPendingReason reasons)
    {
        foreach (var entity in context.GetEntities())
        {
            if (entity.hasAnimationPending && which(entity))
                entity.SetAnimationPending(reasons, isPending: false);
        }
    }
}
