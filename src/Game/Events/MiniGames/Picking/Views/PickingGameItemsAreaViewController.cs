using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Pools;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.MiniGames.Picking.Views;

/// <summary>Where the box of the current stage stands, and fills.</summary>
/// <param name="collectionBoxControllers">The stages take them in turn.</param>
/// <param name="itemsMovementHolder">Lies over the board, for what flies to the box.</param>
public sealed class PickingGameItemsAreaViewController(
    IReadOnlyList<Func<PickingGameCollectionBoxController>> collectionBoxControllers, SceneObject boxContainer, SceneObject itemsMovementHolder) : Component
{
    private readonly List<PickingGameCollectionItemComponent> _collectionItems = [];
    private PickingGameCollectionBoxController? _selectedBox;
    private PickingGameViewData? _viewData;
    private ILogger _logger = null!;
    private IObjectPool _objectPool = null!;
    private string _eventId = "";

    public ScenarioBase? ItemsAreaTooltipAppear { get; init; }

    public ScenarioBase? ItemsAreaTooltipDisappear { get; init; }

    [Inject]
    public void Inject(ILogger logger, IObjectPool objectPoolService) => (_logger, _objectPool) = (logger, objectPoolService);

    public void Initialize(string eventId, int stageIndex, PickingGameViewData pickingGameViewData)
    {
        (_eventId, _viewData) = (eventId, pickingGameViewData);
        ShowCollectionBox(stageIndex, pickingGameViewData.RevealedItemsId, isFirstInit: true).Forget(MiniGameUtils.LogTag);
    }

    /// <summary>Ends when the item lies in the box.</summary>
    public async Task RevealItem(PickingGameBoardItemComponent boardItem, float delayBeforeRevealItem)
    {
        if (_collectionItems.Find(item => item.Id == boardItem.Id) is not { } place)
        {
            _logger.Error($"Failed to find item with id {boardItem.Id}", MiniGameUtils.LogTag);
            return;
        }

        await Wait.Seconds(delayBeforeRevealItem);
        if (IsDestroyed)
            return;
        boardItem.Owner.SetParent(itemsMovementHolder);
        await place.RevealItem(boardItem);
        if (IsDestroyed)
            return;
        boardItem.Owner.Active = false;
        _objectPool.Return(PickingGameUtils.GetBoardItemPoolId(_eventId), boardItem);
        if (_selectedBox.Exists())
            await _selectedBox.CollectItem();
    }

    /// <summary>Closes the full box, and opens the next one if there is a next stage.</summary>
    public async Task CompleteStage(int stageIndex, bool isCompleteAllStages)
    {
        if (_selectedBox.Exists())
            await _selectedBox.CompleteStage(isCompleteAllStages);
        if (isCompleteAllStages || IsDestroyed)
            return;
        ClearCollectionBox();
        await ShowCollectionBox(stageIndex, [], isFirstInit: false);
    }

    public void ShowItemsAreaTooltip() => ItemsAreaTooltipAppear.ExecuteSafe();

    public void HideItemsAreaTooltip() => ItemsAreaTooltipDisappear.ExecuteSafe();

    private async Task ShowCollectionBox(int stageIndex, List<string>? revealedItemsId, bool isFirstInit)
    {
        _selectedBox = collectionBoxControllers[stageIndex % collectionBoxControllers.Count]();
        boxContainer.Add(_selectedBox.Owner);
        foreach (var placed in _viewData!.BoardsConfig[stageIndex].StageItemDataList ?? [])
        {
            if (_objectPool.Get<PickingGameCollectionItemComponent>(PickingGameUtils.GetCollectionItemPoolId(_eventId), placed.Id) is not { } item)
            {
                _logger.Error($"Failed to get collection item from pool, {placed.Id}", MiniGameUtils.LogTag);
            }
            else if (_viewData.ItemsConfig.Find(kind => kind.Id == placed.Id) is not { } kind)
            {
                _logger.Error($"Failed to find item config with id {placed.Id}", MiniGameUtils.LogTag);
                _objectPool.Return(PickingGameUtils.GetCollectionItemPoolId(_eventId), item);
            }
            else
            {
                _collectionItems.Add(item);
                item.Initialize(placed, kind, revealedItemsId?.Contains(placed.UniqueId) == true);
            }
        }

        await _selectedBox.Initialize(_collectionItems, isFirstInit);
    }

    private void ClearCollectionBox()
    {
        foreach (var item in _collectionItems)
        {
            item.Owner.Active = false;
            _objectPool.Return(PickingGameUtils.GetCollectionItemPoolId(_eventId), item);
        }

        _collectionItems.Clear();
        if (_selectedBox.Exists())
            _selectedBox.Clear();
    }
}
