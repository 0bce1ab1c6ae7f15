/*
 * Sends the info line its content in each Execute, also when there is nothing to show. Describe
 * resolves a selected cell to the item lying on it and looks up whether that item ends its chain.
 */
using Oravine.Game.Events.Merge.Model;
using static Oravine.Game.Events.Merge.Model.MergeGameMatcher;

namespace Oravine.Game.Events.Merge.Rules.Systems;

/// <summary>Says after each pass what the info line speaks of: the selection, else the dragged item, else nothing.</summary>
public sealed class ItemInfoSystem(MergeGameContext context, IMergeGameEngineActions actions, IChainDataProvider chains) : MergeGameSystem
{
    private readonly MergeGameGroup _selected = context.GetGroup(AllOf(Selected, Position).NoneOf(Destroyed));
    private readonly MergeGameGroup _board = context.GetGroup(Position.NoneOf(Destroyed));
    /// <summary>
    /// Collects drags that began or ended since the last Cleanup, so a dragged item counts for one
    /// pass only.
    /// </summary>
    private readonly MergeGameCollector _dragged = MergeGameCollector.OfAdded(context.GetGroup(AnyOf(DragStarted, DragEnded).NoneOf(Destroyed)));

    public override void Initialize() => _dragged.Clear();

    public override void Execute() =>
        actions.ItemInfoUpdated?.Invoke(Describe(_selected.GetFirstElement() ?? _dragged.Entities.FirstOrDefault()));

    public override void Cleanup() => _dragged.Clear();

    private MergeGameElementInfoData Describe(MergeGameEntity? entity)
    {
        // The collector's group does not ask for a position, so it is checked here. Nothing chosen
        // and an entity out of play both give empty info.
        if (entity is not { isUnavailable: false, hasPosition: true })
            return new MergeGameElementInfoData(null, IsMaxLevel: false);

        // A selected cell stands for its item; if it is empty, the cell itself is described below.
        var item = entity.isItem ? entity : _board.GetItemAtPosition(entity.position.Position);
        return item != null
            ? new MergeGameElementInfoData(item, item.hasItemId && chains.IsMaxLevelItem(item.itemId.Id))
            : new MergeGameElementInfoData(entity, IsMaxLevel: false);
    }
}
