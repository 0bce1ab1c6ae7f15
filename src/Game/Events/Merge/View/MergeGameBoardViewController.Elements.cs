/*
 * Keeps _boardElements, which maps each place to the item view standing there, in step with the
 * cells. CreateBoardElement takes a view from the pool, hangs it in its cell, registers it and
 * sets up its components. Leaving takes two steps, so that a view can still be animated:
 * TryUnregisterBoardElement moves the element to _leavingBoardElements, and ReleaseBoardElement
 * returns it to the pool. DeleteBoardElement does both at once. Whenever an item comes, moves or
 * goes, InitializeInput must tell the cell which view it now drags.
 */
using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.View.Items;

namespace Oravine.Game.Events.Merge.View;

/// <content>How the views of items come, move and go.</content>
public sealed partial class MergeGameBoardViewController
{
    /// <param name="position">Where the item's view appears, if the item itself may have moved on.</param>
    public void CreateBoardElement(MergeGameEntity entity, BoardElementPosition? position = null)
    {
        if (!entity.hasPosition)
        {
            LogError("Failed to create board element: entity has no position");
            return;
        }

        var place = position ?? entity.position.Position;
        // Registering over another element would drop it from the map, and its view would never
        // find its way back to the pool.
        if (_boardElements.ContainsKey(place))
        {
            LogError($"Failed to create board element: board position {place} is occupied");
            return;
        }

        if (!TryGetCellElement(place, out var cellView))
        {
            LogError($"Failed to create board element: cell view for position {place} not found");
            return;
        }

        var assetKey = entity.hasAsset ? entity.asset.AssetKey : null;
        // The pool is asked last, after the other checks, so no view is taken out and then left
        // unused.
        if (assetKey == null || pool.Get<MergeGameItemView>(assetKey) is not { } itemView)
        {
            LogError($"Failed to create board element: view item for asset key {assetKey} not found");
            return;
        }

        var item = itemView.RectTransform;
        // With keepWorld off the view keeps its local values, and a pooled one may still carry
        // those of its last use, so scale, position and rotation are set anew.
        item.SetParent(cellView.ItemHolder, keepWorld: false);
        (item.Scale, item.Position, item.Rotation) = (Vector3.One, Vector3.Zero, Quaternion.Identity);
        var element = new BoardElement(cellView, itemView, entity);
        AddBoardElement(element, place);
        InitializeElement(entity, element, place);
        // Has to follow InitializeElement, which adds the MaskableComponentView on a scrollable
        // board; without that component the masking would be skipped.
        RefreshMaskable(place, element);
        _arrivedItems.Remove(entity);
        ItemVisualsChanged?.Invoke();
    }

    /// <summary>
    /// For items that vanish without an animation. Does nothing if the entity's element is not
    /// registered at its place.
    /// </summary>
    public void DeleteBoardElement(MergeGameEntity entity)
    {
        if (TryUnregisterBoardElement(entity, out var element))
            ReleaseBoardElement(element);
    }

    /// <summary>Takes an item's view off the grid. It stays to be seen until <see cref="ReleaseBoardElement"/>.</summary>
    public bool TryUnregisterBoardElement(MergeGameEntity entity, [NotNullWhen(true)] out BoardElement? boardElement)
    {
        boardElement = null;
        if (!IsInitialized)
            return false;
        if (!entity.hasPosition)
        {
            LogError("Failed to delete board element: entity has no position");
            return false;
        }

        var position = entity.position.Position;
        // The place may by now belong to another entity, whose view must not be taken away. An
        // element without an entity is accepted for any caller.
        if (!_boardElements.TryGetValue(position, out var found) || (found.Entity != null && found.Entity != entity))
            return false;
        _boardElements.Remove(position);
        // The cell would otherwise go on dragging the view that is leaving.
        EmptyCell(found.CellView, position);
        found.ItemView.Reset();
        // From here on the element is found only through this collection, so the caller has to
        // pass it to ReleaseBoardElement in the end.
        _leavingBoardElements.Add(found);
        boardElement = found;
        return true;
    }

    public void ReleaseBoardElement(BoardElement boardElement)
    {
        // Only an element that is still leaving is released, so a second call cannot put the same
        // view into the pool twice.
        if (_leavingBoardElements.Remove(boardElement))
            Release(boardElement);
    }

    /// <summary>
    /// Frees the old place and takes the new one. Whatever is registered at the new place is
    /// replaced without being released, so the caller must have cleared it first.
    /// </summary>
    public void MoveBoardElement(BoardElement? boardElement, BoardElementPosition oldPosition, BoardElementPosition newPosition)
    {
        if (boardElement == null)
        {
            LogError("Board element is null");
            return;
        }

        _boardElements.Remove(oldPosition);
        if (!TryGetCellElement(newPosition, out var cellView))
        {
            LogError($"Failed to get cell view for position {newPosition}");
            return;
        }

        // Must come before SetCell, while CellView is still the old cell.
        EmptyCell(boardElement.CellView, oldPosition);
        boardElement.SetCell(cellView);
        InitializeInput(cellView, newPosition, boardElement.ItemView.RectTransform, isDragDisabled: false);
        AddBoardElement(boardElement, newPosition);
    }

    /// <summary>
    /// Unlike MoveBoardElement, this neither removes the entry at the old place nor empties the old
    /// cell; the caller has to see to both. A missing element or position is passed over silently.
    /// </summary>
    public void SetBoardElementPosition(BoardElement? boardElement, BoardElementPosition? position)
    {
        if (boardElement == null || position is not { } place)
            return;
        AddBoardElement(boardElement, place);
        if (!TryGetCellElement(place, out var cellView))
        {
            LogError($"Failed to get cell view for position {place} not found");
            return;
        }

        boardElement.SetCell(cellView);
        InitializeInput(cellView, place, boardElement.ItemView.RectTransform, isDragDisabled: false);
    }

    /// <summary>Tells an item's view which rewards it stands for.</summary>
    public void ShowWorth(MergeGameEntity entity, MergeGameItemView item)
    {
        // The view is left as it is unless the item is collectable, its view can show resources
        // and its data has an enabled ResourceCapability.
        if (entity is { isCollectable: true, hasItemId: true } && item.TryGetComponentView<ResourceComponentView>(out var resource) &&
            ItemDataProvider.TryGetBoardItemData(entity.itemId.Id)?.ResourceCapability is { Enabled: true } capability)
            resource.Initialize(MergeGameEngineViewUtils.ToGenericRewardsData(capability));
    }

    /// <summary>
    /// Replaces any element already at the position, without releasing that one's view.
    /// </summary>
    public void AddBoardElement(BoardElement boardElement, BoardElementPosition position) => _boardElements[position] = boardElement;

    /// <summary>
    /// Drops the entry only; the view is neither reset nor returned to the pool.
    /// </summary>
    public void RemoveBoardElement(BoardElementPosition position) => _boardElements.Remove(position);

    private void Release(BoardElement element)
    {
        // Reset before it goes back, so the next item to use the view does not inherit this one's
        // state.
        element.ItemView.Reset();
        pool.Release(element.ItemView);
    }

    /// <summary>
    /// Sets up the cell itself from its entity, apart from any item in it. The lock type goes to
    /// two components, one that shows the lock and one that UnlockRowAsync uses to open it.
    /// </summary>
    private void InitializeCell(MergeGameEntity cell)
    {
        if (!cell.hasPosition)
        {
            LogError("Failed initialize cell: entity has no position");
            return;
        }

        var position = cell.position.Position;
        if (!TryGetCellElement(position, out var cellView))
        {
            LogError($"Failed to initialize cell: cell view for position {position} not found");
            return;
        }

        if (cell.hasId && cellView.TryGetComponentView<IdComponentView>(out var id))
            id.Initialize(cell.id.Id);
        if (cell.hasLock && cellView.TryGetComponentView<LockComponentView>(out var lockView))
            lockView.Initialize(cell.@lock.Type);
        if (cell.hasLock && cellView.TryGetComponentView<UnlockComponentView>(out var unlock))
            unlock.Initialize(cell.@lock.Type);
        // No item is given yet; InitializeElement or a move calls InitializeInput again with the
        // view to drag.
        InitializeInput(cellView, position, item: null, IsDragDisabled(cell));
        if (cellView.TryGetComponentView<SortingOrderComponentView>(out var sorting))
            sorting.Initialize(mergeGameVisualsConfig.SortingOrderVisualsConfig);
    }

    /// <summary>
    /// Each component is set up only if the view has it and, where a condition is given, the entity
    /// calls for it, so one method serves all kinds of items.
    /// </summary>
    private void InitializeElement(MergeGameEntity entity, BoardElement element, BoardElementPosition place)
    {
        var item = element.ItemView;
        // Only items on a scrollable board can lie outside the window, so only their views get
        // this component. It is reused if a pooled view already has it.
        if (isBoardScrollable)
            item.GetOrAddComponentView<MaskableComponentView>();
        if (entity.hasLock && item.TryGetComponentView<LockComponentView>(out var lockView))
            lockView.Initialize(entity.@lock.Type);
        InitializeInput(element.CellView, place, item.RectTransform, IsDragDisabled(entity));
        if (entity.hasId && item.TryGetComponentView<IdComponentView>(out var id))
            id.Initialize(entity.id.Id);
        if (entity.isRemovable && item.TryGetComponentView<RemovableComponentView>(out var removable))
            removable.Initialize();
        if (entity.hasInteractionConstraint && item.TryGetComponentView<InteractionComponentView>(out var interaction))
            interaction.Initialize(mergeGameVisualsConfig.MoveVisualsConfig);
        ShowWorth(entity, item);
        if (item.TryGetComponentView<GlitterEffectComponentView>(out var glitter) && Glitters(entity))
            glitter.Play().Forget();
        if (item.TryGetComponentView<HintComponentView>(out var hint))
            hint.Initialize(item.RectTransform, mergeGameVisualsConfig.HintVisualsConfig);
        if (entity.hasId && item.TryGetComponentView<SortingOrderComponentView>(out var sorting))
            sorting.Initialize(mergeGameVisualsConfig.SortingOrderVisualsConfig);
    }

    /// <summary>
    /// Anything that spawns or produces glitters. A resource does so only at the top level of its
    /// chain and if it is no box: in a chain of 5 levels, level 5 glitters and level 4 does not.
    /// </summary>
    private bool Glitters(MergeGameEntity entity) => entity.hasSpawn || entity.hasProduce ||
        (entity is { isResource: true, hasItemId: true } && ChainDataProvider.IsMaxLevelItem(entity.itemId.Id) && !entity.IsBox());

    /// <summary>A cell without an item still takes clicks.</summary>
    private void EmptyCell(MergeGameCellView? cellView, BoardElementPosition position) =>
        InitializeInput(cellView, position, item: null, isDragDisabled: false);

    private void InitializeInput(MergeGameCellView? cellView, BoardElementPosition position, Element? item, bool isDragDisabled)
    {
        // Comparing with true covers both a missing cell view, which gives null, and a cell
        // without an input component, which gives false. Past this line input is set.
        if (cellView?.TryGetComponentView<InputComponentView>(out var input) != true)
            return;
        // Position and item are fixed values here, so this has to be called again each time an
        // item changes its cell.
        input!.Initialize(new InputComponentViewData
        {
            EngineId = EngineId,
            Position = position,
            BoardRectTransform = _boardRecTransform,
            DragRecTransform = item,
            NumberOfRows = NumberOfRows,
            NumberOfColumns = NumberOfColumns,
            IsDragDisabled = isDragDisabled,
            MoveVisualsConfig = mergeGameVisualsConfig.MoveVisualsConfig,
            Logger = logger,
        });
    }

    /// <summary>
    /// An entity without an interaction constraint can be dragged.
    /// </summary>
    private static bool IsDragDisabled(MergeGameEntity entity) => entity is { hasInteractionConstraint: true, interactionConstraint.DisabledDragging: true };
}
