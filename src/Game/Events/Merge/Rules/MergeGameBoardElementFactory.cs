/*
 * Creates the entities of a board in its context, both cells and items. AddPlace gives either kind
 * the same base: id, lock, position and interaction constraint. An item then takes on the
 * capabilities of its definition in a fixed order; the overload with an item id looks that
 * definition up and passes it on to the one with parameters.
 */
using Oravine.Game.Events.Merge.Model;

namespace Oravine.Game.Events.Merge.Rules;

/// <summary>Makes the cells and the items of one board.</summary>
public sealed class MergeGameBoardElementFactory(MergeGameContext context, IItemDataProvider itemDataProvider, IIdProvider idProvider)
{
    public MergeGameEntity CreateCell(CellType type, BoardElementPosition position)
    {
        var cell = context.CreateEntity();
        cell.isCell = true;
        cell.isOnBoard = true;
        AddPlace(cell, type, position);
        return cell;
    }

    public bool Knows(string itemId) => itemDataProvider.TryGetBoardItemData(itemId) != null;

    /// <summary>Fails for an item that isn't defined.</summary>
    public MergeGameEntity CreateItem(string itemId, CellType type, BoardElementPosition position, int sourceEntityId, bool isOnBoard = true) =>
        CreateItem(new CreateEntityParams(type, position, itemDataProvider.GetBoardItemData(itemId), isOnBoard, sourceEntityId));

    /// <summary>
    /// Uses the definition it is handed and checks neither for a cell at the position nor for
    /// another item there, so that is up to the caller.
    /// </summary>
    public MergeGameEntity CreateItem(CreateEntityParams entityParams)
    {
        var definition = entityParams.ItemData;
        var item = context.CreateEntity();
        item.isItem = true;
        AddPlace(item, entityParams.Type, entityParams.Position);
        item.AddAnalytics(entityParams.SourceEntityId);

        // The later ones decide over the earlier: whether an item can be collected is said by up to three of them.
        item.TryAddComponent(definition.ItemIdCapability);
        item.TryAddComponent(definition.NameCapability);
        item.TryAddComponent(definition.AssetCapability);
        item.TryAddComponent(definition.LocalizationCapability);
        item.TryAddComponent(definition.RemoveCapability);
        item.TryAddComponent(definition.MergeCapability);
        item.TryAddComponent(definition.ResourceCapability);
        item.TryAddComponent(definition.CollectableCapability);
        item.TryAddComponent(definition.SpawnCapability);
        item.TryAddComponent(definition.ProduceCapability);
        item.TryAddComponent(definition.UpgradeItemCapability);
        // Comes from the parameters, not the definition: an item can have a position and still be
        // off the board.
        item.isOnBoard = entityParams.IsOnBoard;
        return item;
    }

    /// <summary>
    /// Cells and items draw from one id sequence, so a cell and an item on the same position have
    /// different ids. The constraint follows from the type at creation: Free gives false, Locked
    /// gives true.
    /// </summary>
    private void AddPlace(MergeGameEntity entity, CellType type, BoardElementPosition position)
    {
        entity.AddId(idProvider.GetNextId());
        entity.AddLock(type);
        entity.AddPosition(position);
        entity.AddInteractionConstraint(type != CellType.Free);
    }
}
