/*
 * Completes the merges that InteractionSystem has marked earlier in the pass. Execute looks for
 * pairs whose MergeProcessing marks name each other, and Merge destroys both, frees their cells,
 * opens the neighbours, creates the result and reports it all in one event. Cleanup removes marks
 * that led to no merge, so none is tried again in the next pass.
 */
using Oravine.Game.Events.Merge.Model;
using static Oravine.Game.Events.Merge.Model.MergeGameMatcher;

namespace Oravine.Game.Events.Merge.Rules.Systems;

/// <summary>Turns two items that name each other into the next one of their chain. That frees their cells, and opens the boxes beside it.</summary>
public sealed class MergeSystem(
    MergeGameContext context, IMergeGameEngineActions actions, IMergeController mergeController, MergeGameBoardElementFactory elements,
    IPositionProvider positionProvider) : MergeGameSystem
{
    private readonly MergeGameGroup _board = context.GetGroup(Position.NoneOf(Destroyed));
    private readonly MergeGameGroup _merging = context.GetGroup(AllOf(MergeProcessing, Item).NoneOf(Destroyed, UpgradeItem));

    public override void Execute()
    {
        if (_merging.Count == 0)
            return;

        // The list holds both halves of a pair. If items 7 and 9 name each other, the visit to 7
        // merges them, and the visit to 9 finds it destroyed and moves on.
        foreach (var item in _merging.GetEntitiesList())
        {
            var partner = _merging.GetFirstElement(other => other.id.Id == item.mergeProcessing.EntityId);
            if (item.isDestroyed || partner == null || partner.mergeProcessing.EntityId != item.id.Id)
                continue;

            // The chain of the dragged item decides what comes out.
            if (partner.hasDragEnded)
                Merge(partner, item);
            else
                Merge(item, partner);
        }
    }

    public override void Cleanup()
    {
        while (_merging.Count > 0)
            _merging[0].RemoveMergeProcessing();
    }

    public override void Pause() => Cleanup();

    private void Merge(MergeGameEntity item, MergeGameEntity target)
    {
        // Leaves before anything is changed, so without a result both items stay.
        if (mergeController.GetMergeResult(item, target) is not { } resultId)
            return;

        var place = item.mergeProcessing.Position;
        // Destroyed before the neighbours are opened: _board leaves destroyed entities out, so a
        // dragged item that came from the next cell is not taken for a neighbour to unlock.
        item.isDestroyed = true;
        target.isDestroyed = true;
        // The dragged item's position is still its origin, so this frees the cell it left, and the
        // next line the one it was dropped on.
        Free(_board.GetCellAtPosition(item.position.Position));
        Free(_board.GetCellAtPosition(target.position.Position));
        var unlocked = OpenNeighbours(place);

        var result = elements.CreateItem(resultId, CellType.Free, place, item.id.Id);
        // One such parent is enough to pass the mark on. It later keeps an upgrade from raising
        // the main producer's tier.
        result.isSecondaryProducerOrigin = item.isSecondaryProducerOrigin || target.isSecondaryProducerOrigin;
        actions.EntitiesMerged?.Invoke(new MergeData(item, target, result, unlocked));
    }

    private static void Free(MergeGameEntity? cell)
    {
        cell?.ReplaceLock(CellType.Free);
        cell?.ReplaceInteractionConstraint(false);
    }

    private List<MergeGameEntity> OpenNeighbours(BoardElementPosition place)
    {
        var unlocked = new List<MergeGameEntity>();
        foreach (var neighbour in positionProvider.GetPositions(place, PositionProviderStrategyType.Orthogonal))
        {
            // Neighbours that are covered, outside the window or still awaiting their animation
            // keep their locks.
            if (_board.IsPositionUnavailable(neighbour))
                continue;

            // The cell and the item on it have locks of their own, so both are tried.
            Open(_board.GetCellAtPosition(neighbour));
            Open(_board.GetItemAtPosition(neighbour));
        }
        return unlocked;

        // The view is told of each lock, also of those that stay as they are.
        void Open(MergeGameEntity? entity)
        {
            if (!entity.TryToUnlock())
                return;
            entity.TryToSetInteractionConstraint();
            unlocked.Add(entity!);
        }
    }
}
