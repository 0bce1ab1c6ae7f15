using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Pools;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.MiniGames.Picking.Views;

/// <summary>The pieces at which the tutorial inside the pop-up points.</summary>
public sealed record PickingGameTutorialItemsData(PickingGameBoardItemComponent Item, PickingGameBoardTileComponent? FirstTile, PickingGameBoardTileComponent? SecondTile);

/// <summary>The board of the current stage. It knows no rules: it shows what they have decided.</summary>
/// <param name="tile">Makes a slab, as <paramref name="placement"/> makes a cell under it.</param>
public sealed class PickingGameBoardViewController(Func<SceneObject> tile, Func<SceneObject> placement) : Component
{
    private readonly List<PickingGameBoardTileComponent> _tiles = [];
    private readonly List<PickingGameBoardItemPlacementComponent> _placements = [];
    private readonly List<PickingGameBoardItemComponent> _items = [];
    private readonly Pool<PickingGameBoardTileComponent> _tilePool = new(new BaseComponentGenerator<PickingGameBoardTileComponent>(tile), initialSize: 0);
    private readonly Pool<PickingGameBoardItemPlacementComponent> _placementPool = new(new BaseComponentGenerator<PickingGameBoardItemPlacementComponent>(placement), initialSize: 0);
    private IObjectPool _objectPool = null!;
    private ILogger _logger = null!;
    private PickingGameViewData _viewData = null!;
    private string _eventId = "";
    private int _currentStageIndex;
    private int _tileSize;

    public required PickingGameItemsAreaViewController ItemsAreaViewController { get; init; }

    public required PickingGameHammerViewController HammerViewController { get; init; }

    public required Grid TilesContainer { get; init; }

    /// <summary>Lies under the slabs, cell for cell.</summary>
    public required Grid ItemsContainer { get; init; }

    public ScenarioBase? ShowBoardScenario { get; init; }

    public ScenarioBase? CompleteBoard { get; init; }

    public ScenarioBase? CompleteAllStages { get; init; }

    public ScenarioBase? CompleteStageDarkenBgOn { get; init; }

    public ScenarioBase? CompleteStageDarkenBgOff { get; init; }

    public ScenarioBase? ItemReveal { get; init; }

    public int MaxTileSize { get; init; } = PickingGameBoardItemComponent.TileSide;

    public int MaxBoardSize { get; init; } = 1000;

    public float DelayBeforeRevealItem { get; init; } = 0.15f;

    public float DelayBeforeRevealLastItem { get; init; } = 0.3f;

    public float DelayBeforeBreakRemainingTiles { get; init; } = 0.3f;

    [Inject]
    public void Inject(ILogger logger, IObjectPool objectPoolService) => (_logger, _objectPool) = (logger, objectPoolService);

    public Task Initialize(string eventId, int stageIndex, PickingGameViewData pickingGameViewData)
    {
        (_eventId, _currentStageIndex, _viewData) = (eventId, stageIndex, pickingGameViewData);
        ItemsAreaViewController.Initialize(eventId, stageIndex, pickingGameViewData);
        return ShowBoard(pickingGameViewData.BoardsConfig[stageIndex], pickingGameViewData.RevealedItemsId);
    }

    /// <param name="revealedItemsId">What now lies open and goes into the box; null for nothing.</param>
    /// <param name="shouldAnimateBreak">With a hammer.</param>
    public async Task BreakTile(int x, int y, string? revealedItemsId, bool shouldAnimateBreak)
    {
        if (FindTile(x, y) is not { } broken)
        {
            _logger.Error($"Failed to find tile with x:{x} y:{y}", MiniGameUtils.LogTag);
            return;
        }

        if (shouldAnimateBreak)
            await HammerViewController.BreakTile(broken, withHammer: true);
        broken.BreakTile();
        _items.ForEach(Show);
        if (string.IsNullOrEmpty(revealedItemsId) || IsDestroyed)
            return;
        if (_items.Find(item => item.Id == revealedItemsId) is not { } found)
        {
            _logger.Error($"Failed to find item with id {revealedItemsId}", MiniGameUtils.LogTag);
            return;
        }

        _items.Remove(found);
        ItemReveal.ExecuteSafe();
        if (_items.Count > 0)
            await ItemsAreaViewController.RevealItem(found, DelayBeforeRevealItem);
        else
            await RevealLastItem(found);
    }

    /// <param name="stageIndex">The next stage.</param>
    public async Task CompleteStage(int stageIndex, bool isCompleteAllStages)
    {
        _currentStageIndex = stageIndex;
        if (IsDestroyed)
            return;
        await ItemsAreaViewController.CompleteStage(stageIndex, isCompleteAllStages);
        if (IsDestroyed)
            return;
        await CompleteBoard.ExecuteCommandsSafe();
        if (IsDestroyed)
            return;
        if (isCompleteAllStages)
        {
            CompleteAllStages.ExecuteSafe();
            return;
        }

        _viewData.BrokenTiles.Clear();
        CompleteStageDarkenBgOff.ExecuteSafe();
        ShowBoard(_viewData.BoardsConfig[stageIndex], []).Forget(MiniGameUtils.LogTag);
    }

    /// <summary>Something that lies under two slabs, one above the other.</summary>
    public PickingGameTutorialItemsData? GetItemForTutorial()
    {
        var kind = _viewData.ItemsConfig.Find(item => item is { Width: 1, Height: 2 });
        if (_items.Find(item => item.StageItemData.Id == kind?.Id) is { } found)
            return new(found, FindTile(found.StageItemData.X, found.StageItemData.Y), FindTile(found.StageItemData.X, found.StageItemData.Y + 1));
        _logger.Error($"Failed to find item with id {kind?.Id} for tutorial. event id: {_eventId}", MiniGameUtils.LogTag);
        return null;
    }

    private PickingGameBoardTileComponent? FindTile(int x, int y) => _tiles.Find(tile => (tile.X, tile.Y) == (x, y));

    private async Task RevealLastItem(PickingGameBoardItemComponent found)
    {
        await Wait.Seconds(DelayBeforeBreakRemainingTiles);
        if (IsDestroyed)
            return;
        foreach (var left in _tiles.Where(tile => !tile.IsTileBroken))
        {
            HammerViewController.BreakTile(left, withHammer: false).Forget(MiniGameUtils.LogTag);
            left.BreakTile();
        }

        CompleteStageDarkenBgOn.ExecuteSafe();
        await ItemsAreaViewController.RevealItem(found, DelayBeforeRevealLastItem);
    }

    private Task ShowBoard(PickingGameStageData stage, List<string> revealedItemsId)
    {
        ClearBoard();
        _tileSize = Math.Min(MaxTileSize, Math.Min(MaxBoardSize / stage.Width, MaxBoardSize / stage.Height));
        foreach (var grid in (Grid[])[TilesContainer, ItemsContainer])
            (grid.Cell, grid.Columns) = (new(_tileSize), stage.Width);

        for (var y = 0; y < stage.Height; y++)
        {
            for (var x = 0; x < stage.Width; x++)
                AddCell(x, y);
        }

        foreach (var placed in stage.StageItemDataList ?? [])
        {
            if (!revealedItemsId.Contains(placed.UniqueId))
                AddItem(placed);
        }

        return ShowBoardScenario.ExecuteCommandsSafe();
    }

    private void AddCell(int x, int y)
    {
        var slab = _tilePool.Get();
        slab.Owner.Name = $"Slab {x} {y}";
        TilesContainer.Add(slab.Owner);
        slab.Initialize(_eventId, _currentStageIndex, _viewData.BrokenTiles.Contains(new(x, y)), x, y, onClickAction: null);
        _tiles.Add(slab);
        var cell = _placementPool.Get();
        ItemsContainer.Add(cell.Owner);
        cell.Initialize(x, y);
        _placements.Add(cell);
    }

    private void AddItem(PickingGameStageItemData placed)
    {
        if (_placements.Find(cell => (cell.X, cell.Y) == (placed.X, placed.Y)) is not { } cell)
        {
            _logger.Error($"Item {placed.UniqueId} lies outside of the board", MiniGameUtils.LogTag);
            return;
        }

        if (_objectPool.Get<PickingGameBoardItemComponent>(PickingGameUtils.GetBoardItemPoolId(_eventId), placed.Id) is not { } item)
        {
            _logger.Error($"Failed to get board item from pool with id {placed.Id}", MiniGameUtils.LogTag);
            return;
        }

        _items.Add(item);
        item.Initialize(placed, cell.Owner, MaxTileSize == 0 ? 0 : (float)_tileSize / MaxTileSize);
        Show(item);
    }

    /// <summary>Only what lies at least partly open can be seen: a joint between whole slabs, or one that is lifted, gives nothing away.</summary>
    private void Show(PickingGameBoardItemComponent item)
    {
        var placed = item.StageItemData;
        var kind = _viewData.ItemsConfig.Find(kind => kind.Id == placed.Id);
        var isOpen = _tiles.Exists(tile => tile.IsTileBroken &&
            tile.X >= placed.X && tile.X < placed.X + kind?.Width && tile.Y >= placed.Y && tile.Y < placed.Y + kind?.Height);
        ((Element)item.Owner).Alpha = isOpen ? 1 : 0;
    }

    private void ClearBoard()
    {
        // The items first: they lie in the cells.
        foreach (var item in _items)
        {
            item.Owner.Active = false;
            _objectPool.Return(PickingGameUtils.GetBoardItemPoolId(_eventId), item);
        }

        Release(_tiles, _tilePool);
        Release(_placements, _placementPool);
        _items.Clear();
    }

    private void Release<T>(List<T> parts, Pool<T> pool) where T : Component
    {
        foreach (var part in parts)
        {
            part.Owner.Active = false;
            part.Owner.SetParent(Owner, keepWorld: false);
            pool.Return(part);
        }

        parts.Clear();
    }
}
