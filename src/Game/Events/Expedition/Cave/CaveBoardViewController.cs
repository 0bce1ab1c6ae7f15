/*
 * Lays out a square of tiles for one stage, gives each its look and state, and plays a tile when
 * the signal of its reveal comes. Initialize binds the board to an event and has to come before
 * ShowNextStage, which keeps that event's id, targets and token. Both go through ShowBoard, which
 * puts the old tiles back into pools, one for each look, before new ones are dealt. The reveal of
 * a grand prize is kept as a task, so that AwaitGrandPrizeReveal can hold back the end of the
 * stage until it has played.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.MiniGames.Cave;

namespace Oravine.Game.Events.Expedition.Cave;

/// <summary>The looks that a tile can have, each as its template.</summary>
public sealed record ExpeditionCaveTilesLibrary(IReadOnlyList<Func<SceneObject>> Tiles)
{
    // For a theme that lets its tiles come and go one after the other.
    public float MinSpawnTime { get; init; }

    public float MaxSpawnTime { get; init; }

    public int MinHideTime { get; init; }

    public int MaxHideTime { get; init; }
}

/// <summary>The square board of one stage of the cave.</summary>
public sealed class CaveBoardViewController(ExpeditionCaveTilesLibrary tilesLibrary, Grid tilesContainer, GridContentFitter gridContentFitter) : Component
{
    /// <summary>
    /// Idle tiles, keyed by the index of their look in the library, so that a tile is only used
    /// again for the look it was made with.
    /// </summary>
    private readonly Dictionary<int, Stack<CaveTileView>> _tilePools = [];
    private readonly List<CaveTileView> _activeTiles = [];
    private readonly Subscriptions _subscriptions = new();
    private List<CaveRewardEntry> _stagePool = [];
    private Container _diContainer = null!;
    private CaveRevealStateController _revealContext = null!;
    private ILogger _logger = null!;
    private SceneObject? _inventoryTarget;
    private SceneObject? _grandPrizeTarget;
    /// <summary>
    /// Completed from the start, so that waiting for it before any grand prize has been found
    /// returns at once.
    /// </summary>
    private Task _grandPrizeRevealTask = Task.CompletedTask;
    private CancellationToken _teardownToken;
    private string _eventId = "";
    private int _stageIndex;

    [Inject]
    public void Inject(ILogger logger, Container diContainer, CaveRevealStateController revealContext) =>
        (_logger, _diContainer, _revealContext) = (logger, diContainer, revealContext);

    public void Initialize(
        string eventId, int stageIndex, CaveStageConfig stageConfig, List<CaveRevealedTile> revealedTiles, List<CaveRewardEntry> stagePool, int tileSeed,
        SceneObject inventoryTarget, SceneObject grandPrizeTarget, CancellationToken teardownToken)
    {
        (_eventId, _stageIndex, _stagePool) = (eventId, stageIndex, stagePool);
        (_inventoryTarget, _grandPrizeTarget, _teardownToken) = (inventoryTarget, grandPrizeTarget, teardownToken);
        // Without this a second Initialize would leave the earlier handler in place, and each
        // reveal would be handled twice.
        _subscriptions.Clear();
        _subscriptions.On(SignalBus.Get<CaveTileRevealedSignal>(), eventId, OnTileRevealed);
        ShowBoard(stageConfig, revealedTiles, tileSeed);
    }

    /// <summary>
    /// A next stage begins with nothing dug out, hence the empty list. The subscription stays as it
    /// is, because the event's id doesn't change.
    /// </summary>
    public void ShowNextStage(int stageIndex, CaveStageConfig stageConfig, List<CaveRewardEntry> stagePool, int seed)
    {
        (_stageIndex, _stagePool) = (stageIndex, stagePool);
        ShowBoard(stageConfig, [], seed);
    }

    public Task AwaitGrandPrizeReveal() => _grandPrizeRevealTask;

    public void PlayStageEnd() => _activeTiles.ForEach(tile => tile.OnStageEnd());

    public void LockUnrevealedTiles()
    {
        foreach (var tile in _activeTiles.Where(tile => !tile.Revealed))
            tile.SetInteractable(false);
    }

    protected override void OnDestroy() => _subscriptions.Clear();

    private void ShowBoard(CaveStageConfig stageConfig, List<CaveRevealedTile> revealedTiles, int seed)
    {
        // The old tiles have to go back first, so that the new board can take them from the pools
        // instead of making more.
        ClearBoard();
        CreateBoard(stageConfig.BoardDimensions, revealedTiles, seed);
        gridContentFitter.UpdateGridFitByColumn(stageConfig.BoardDimensions);
    }

    private void ClearBoard()
    {
        foreach (var tile in _activeTiles)
        {
            tile.Owner.Active = false;
            tile.Owner.SetParent(Owner, keepWorld: false);
            tile.ResetView();
            // GetTile makes the pool of a look before its first tile, so the key is there by now.
            _tilePools[tile.PrefabVariantIndex].Push(tile);
        }

        _activeTiles.Clear();
    }

    /// <summary>
    /// Goes row by row: a side of 3 gives (0,0), (1,0), (2,0), then (0,1), nine cells in all. A
    /// side of 0 leaves the board empty.
    /// </summary>
    private void CreateBoard(int side, List<CaveRevealedTile> revealedTiles, int seed)
    {
        // Drawn for every cell, so that a board looks the same each time it is shown.
        var looks = new Random(seed);
        for (var y = 0; y < side; y++)
        {
            for (var x = 0; x < side; x++)
            {
                // The upper bound is exclusive, so four looks give 0 to 3. There is one draw for
                // each cell, revealed or not; a further draw from the same source would change the
                // look of the cells after it.
                var tile = GetTile(looks.Next(tilesLibrary.Tiles.Count));
                tilesContainer.Add(tile.Owner);
                tile.Owner.Active = true;
                tile.Owner.Name = $"Cave tile {x} {y}";
                var revealed = revealedTiles.Find(revealed => (revealed.X, revealed.Y) == (x, y));
                if (revealed != null && revealed.PoolIndex >= _stagePool.Count)
                    _logger.Error($"Revealed tile ({x},{y}) has out-of-range PoolIndex {revealed.PoolIndex} for stage pool of size {_stagePool.Count}", CaveConst.LogTag);
                // With a pool of nine, a PoolIndex of 9 is logged and the tile still counts as
                // revealed, but its prize type is null.
                tile.Initialize(
                    _eventId, _stageIndex, revealed != null, x, y, _inventoryTarget, _grandPrizeTarget,
                    revealed == null ? null : _stagePool.ElementAtOrDefault(revealed.PoolIndex)?.PrizeType);
                _activeTiles.Add(tile);
            }
        }
    }

    private CaveTileView GetTile(int variant)
    {
        if (!_tilePools.TryGetValue(variant, out var pool))
            _tilePools[variant] = pool = [];
        if (pool.TryPop(out var idle))
            return idle;
        var made = tilesLibrary.Tiles[variant]();
        // Only a new tile needs this, and it comes before the tile joins the tree, so that its
        // components have their dependencies by then. A tile from the pool was injected when it
        // was made.
        _diContainer.InjectTree(made);
        Owner.Add(made);
        var tile = made.Get<CaveTileView>()!;
        tile.SetVariant(variant);
        return tile;
    }

    private void OnTileRevealed(CaveTileRevealedPayload revealed)
    {
        if (_activeTiles.Find(tile => (tile.X, tile.Y) == (revealed.X, revealed.Y)) is not { } tile)
        {
            _logger.Error($"Failed to find tile with x:{revealed.X} y:{revealed.Y}", CaveConst.LogTag);
            return;
        }

        var prizeType = revealed.RewardEntry?.PrizeType;
        // A missing entry makes the prize type null, which matches neither constant, so the entry
        // can't be null inside.
        if (prizeType is CaveConst.GrandPrize or CaveConst.Rewards)
            tile.ShowReward(revealed.RewardEntry!.RewardData);
        // Runs up to its first wait before it returns, so the reveal has been reported as started
        // by the time the next lines run.
        var reveal = TrackRevealAsync(tile, prizeType);
        if (prizeType != CaveConst.GrandPrize)
        {
            reveal.Forget(CaveConst.LogTag);
            return;
        }

        // The grand prize ends the digging, so the other tiles are locked at once. The task is
        // kept and not forgotten, which lets a failure reach whoever awaits it.
        LockUnrevealedTiles();
        _grandPrizeRevealTask = reveal;
    }

    private async Task TrackRevealAsync(CaveTileView tile, string? prizeType)
    {
        _revealContext.OnRevealStarted();
        await tile.Reveal(prizeType, _teardownToken);
        _revealContext.OnRevealCompleted();
    }
}
