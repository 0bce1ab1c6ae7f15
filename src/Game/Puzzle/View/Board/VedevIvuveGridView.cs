/*
 * Keeps the board on screen in step with the level: it creates the views at the start, takes them
 * off as signals report hits, and returns them to the pool. InitializeGrid first makes the group
 * views, which tell what cells they cover, and then single blocks for the rest. Bullet hits lead
 * to DestroyCell or DestroyGroup, which free the board's slots before they wait for an animation.
 * The shadow is updated along with the cells, and UnloadLevel ends the subscriptions and clears
 * everything.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Board;

/// <summary>
/// The picture: a view for every cell, and one for every group that is drawn as a whole. All of them stand below this
/// view's object, the board's middle on its origin.
/// </summary>
public sealed class VedevIvuveGridView : Component
{
    // These lie over the cells, which keep their own views.
    private static readonly HashSet<string> Overlays =
        [ViewTypeIds.Chain, ViewTypeIds.Bomb, ViewTypeIds.BlockedArea, ViewTypeIds.CupcakeTrayBlocker];

    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// Holds the views in the order of their creation, which is also the order of the activation
    /// handlers. An entry stays while its destroy animation plays, so ClearGrid can still reach the
    /// view.
    /// </summary>
    private readonly OrderedDictionary<int, IGridGroupView> _gridGroupViews = [];
    /// <summary>
    /// Blocks of the second layer, by group. They have no slot in _cellViews, so GetCellView does
    /// not find them and they go only with their group or the board.
    /// </summary>
    private readonly Dictionary<int, List<VedevIvuveCellView>> _overlayGroupCellViews = [];
    /// <summary>
    /// The cells of groups that stand in place of blocks, kept so that their shadow can be cleared
    /// when the group is destroyed.
    /// </summary>
    private readonly Dictionary<int, List<GridPoint>> _cellsOfStandingGroups = [];
    /// <summary>
    /// Row after row: with a width of 10, cell (3, 2) is at 3 + 2 * 10 = 23. Null means that no
    /// single block stands there.
    /// </summary>
    private VedevIvuveCellView?[] _cellViews = [];
    private LevelContext? _level;
    private BoardShadow? _shadow;

    public required BlockBursts Bursts { get; init; }

    /// <summary>The edge of one cell.</summary>
    public float CalculatedCellSize => _level?.Track.CellSize ?? 0;

    public Vector3 GridCenterWorldPosition => Owner.WorldPosition;

    public void InitializeGrid(LevelContext level)
    {
        // Comes before _level changes, because the old views go back to the old level's pool. It
        // does not end subscriptions; UnloadLevel does, and has to run before another level is set
        // up, or hits would be handled twice.
        ClearGrid();
        _level = level;
        _cellViews = new VedevIvuveCellView?[level.State.GridWidth * level.State.GridHeight];
        _shadow = new BoardShadow(level.State.GridWidth, level.State.GridHeight) { CellSize = CalculatedCellSize };
        // The shadow must exist before the views are made, as both steps below mark their cells in
        // it.
        Owner.Add(new SceneObject("Shadow") { _shadow });

        var covered = CreateGroupViews(level);
        CreateCellViews(level, covered);
        _subscriptions
            .On(SignalBus.Get<VedevIvuveBulletHitSignal>(), OnBulletHit)
            .On(SignalBus.Get<VedevIvuveTailCellDestroyedSignal>(), OnTailCellDestroyed)
            .On(SignalBus.Get<VedevIvuveCollectableCollectedSignal>(), OnCollectableCollected);
    }

    public void UnloadLevel()
    {
        _subscriptions.Clear();
        ClearGrid();
    }

    /// <summary>The middle of a cell, relative to the grid.</summary>
    public Vector3 GetCellPosition(int x, int y) => _level?.Track.CellPosition(x, y) ?? Vector3.Zero;

    public Vector3 GetCellWorldPosition(int x, int y) => Owner.ToWorld(GetCellPosition(x, y));

    public IGridGroupView? GetGridGroupView(int groupId) => _gridGroupViews.GetValueOrDefault(groupId);

    public Vector3? GetGridGroupViewPosition(int groupId) => (GetGridGroupView(groupId) as Component)?.Owner.WorldPosition;

    /// <summary>
    /// The board test has to precede the index: with a width of 10, x = 10 in row 0 would otherwise
    /// give the first cell of row 1.
    /// </summary>
    public VedevIvuveCellView? GetCellView(int x, int y)
        => _level?.World.IsOnBoard(x, y) == true ? _cellViews[x + y * _level.State.GridWidth] : null;

    public List<IBoardActivationHandler> GetBoardActivationHandlers()
        => _gridGroupViews.Values.OfType<IBoardActivationHandler>().Where(handler => !handler.IsReturnedToPool).ToList();

    protected override void OnDestroy() => _subscriptions.Clear();

    private HashSet<GridPoint> CreateGroupViews(LevelContext level)
    {
        var factory = new VedevIvuveGridGroupViewFactory(this, level);
        var covered = new HashSet<GridPoint>();
        var done = new HashSet<int>();
        foreach (var entity in level.World.GetEntitiesWithComponent<GroupComponent>())
        {
            var groupId = entity.GetComponent<GroupComponent>().GroupId;
            var viewType = VedevIvuveGridGroupViewFactory.GetGridGroupViewType(entity);
            // done.Add stands last, so a group is ticked off only by an entity that names a view
            // type. If its first entity names none, a later one can still bring the view.
            if (entity.HasComponent<QueueItemComponent>() || viewType == ViewTypeIds.None || !done.Add(groupId))
                continue;

            var cells = PositionsOf(level.World.GetEntitiesInGroup(groupId));
            if (cells.Count == 0)
                continue;
            if (!Overlays.Contains(viewType))
            {
                // Done before the view is made and whatever comes of it, so these cells get no
                // single block even if the factory returns null.
                covered.UnionWith(cells);
                _cellsOfStandingGroups[groupId] = cells;
                cells.ForEach(cell => _shadow!.Set(cell.X, cell.Y, true));
            }

            // The view gets the cells that the group began with, while cover and shadow use those
            // left. If 4 of 6 remain, the view is laid out for 6 and 4 are shaded.
            var whole = level.State.GroupsAtStart.TryGetValue(groupId, out var atStart) ? atStart.Cells : cells;
            if (factory.CreateGridGroupView(viewType, groupId, whole) is { } view)
                _gridGroupViews[groupId] = view;
        }

        return covered;
    }

    private static List<GridPoint> PositionsOf(List<Entity>? entities)
    {
        var cells = new List<GridPoint>();
        foreach (var entity in entities ?? [])
        {
            if (entity.TryGetComponent<PositionComponent>(out var position))
                cells.Add(new(position.X, position.Y));
        }

        return cells;
    }

    private void CreateCellViews(LevelContext level, HashSet<GridPoint> covered)
    {
        foreach (var entity in level.World.GetEntitiesWithComponent<ColorComponent>())
        {
            if (entity.HasComponent<QueueItemComponent>() || !entity.TryGetComponent<PositionComponent>(out var position))
                continue;

            var viewType = VedevIvuveGridGroupViewFactory.GetGridGroupViewType(entity);
            // Cells of the second layer lie over others, so they go to their group's list and cast
            // no shadow of their own. Those without a group, or of a chain or blocked area, get no
            // block here.
            if (entity.TryGetComponent<GridLayerComponent>(out var layer) && layer.Layer == GridLayer.Layer2)
            {
                if (entity.TryGetComponent<GroupComponent>(out var group) && viewType is not (ViewTypeIds.Chain or ViewTypeIds.BlockedArea)
                    && CreateCellView(level, entity, position) is { } overlay)
                {
                    if (!_overlayGroupCellViews.TryGetValue(group.GroupId, out var views))
                        _overlayGroupCellViews[group.GroupId] = views = [];
                    views.Add(overlay);
                }
            }
            else if (viewType != ViewTypeIds.RemovableWall && !covered.Contains(new(position.X, position.Y)))
            {
                // The slot is null if the pool gives nothing; the shadow is set all the same.
                _cellViews[position.X + position.Y * level.State.GridWidth] = CreateCellView(level, entity, position);
                _shadow!.Set(position.X, position.Y, true);
            }
        }
    }

    private VedevIvuveCellView? CreateCellView(LevelContext level, Entity entity, PositionComponent position)
    {
        if (level.Pool.Take("CellView") is not { } pooled)
            return null;
        var colorIndex = entity.GetComponent<ColorComponent>().ColorIndex;
        var color = level.Configuration.ColorConfiguration.GetPixelColorDefinition(level.ColorIdOf(colorIndex));
        // The parent comes first because the position that follows is relative to the grid.
        pooled.SetParent(Owner, keepWorld: false);
        pooled.Position = GetCellPosition(position.X, position.Y);
        var view = pooled.Get<VedevIvuveCellView>()!;
        view.Initialize(new(entity, new(position.X, position.Y, colorIndex), color.Material, CalculatedCellSize));
        return view;
    }

    private void OnBulletHit(VedevIvuveBulletHitPayload hit)
    {
        // A destroyed group takes precedence over the single target. With a negative group id the
        // hit is treated as one on a single cell.
        if (hit is { GroupDestroyed: true, GroupId: >= 0 })
            DestroyGroup(hit.GroupId, hit.GroupCellsDestroyed ?? []).Forget();
        else if (hit.Destroyed)
            DestroyCell(hit.Target.X, hit.Target.Y).Forget();
    }

    private async Task DestroyCell(int x, int y)
    {
        if (TakeOffBoard(x, y) is not { } view)
            return;
        Bursts.Pop(view.Owner.WorldPosition, view.Color, CalculatedCellSize);
        await view.PlayDestroyAnimation();
        ReturnToPool(view);
    }

    private async Task DestroyGroup(int groupId, IReadOnlyList<VedevIvuveCellData> cells)
    {
        // Blocks, overlays and shadow vanish at once, with bursts for the blocks on the board but
        // without their own animations. Only the group's view is waited for, at the end.
        if (_overlayGroupCellViews.Remove(groupId, out var overlays))
            overlays.ForEach(ReturnToPool);
        foreach (var cell in cells)
        {
            if (TakeOffBoard(cell.X, cell.Y) is not { } view)
                continue;
            Bursts.Pop(view.Owner.WorldPosition, view.Color, CalculatedCellSize);
            ReturnToPool(view);
        }

        if (_cellsOfStandingGroups.Remove(groupId, out var ground))
            ground.ForEach(cell => OnTailCellDestroyed(cell.X, cell.Y));
        if (GetGridGroupView(groupId) is not { } group)
            return;
        await group.PlayDestroyAnimation();
        // The next board may have a group of the same number by now.
        if (GetGridGroupView(groupId) == group)
            _gridGroupViews.Remove(groupId);
    }

    // Groups draw themselves; only their shadow is part of the board's.
    private void OnTailCellDestroyed(int x, int y) => _shadow!.Set(x, y, false);

    private void OnCollectableCollected(VedevIvuveCollectableCollectedPayload collected)
    {
        foreach (var cell in collected.ClearedCells)
            OnTailCellDestroyed(cell.X, cell.Y);
    }

    // Emptied before anything is played, so a second hit on the cell finds nothing.
    private VedevIvuveCellView? TakeOffBoard(int x, int y)
    {
        if (GetCellView(x, y) is not { } view)
            return null;
        _cellViews[x + y * _level!.State.GridWidth] = null;
        _shadow!.Set(x, y, false);
        return view;
    }

    private void ReturnToPool(VedevIvuveCellView view)
    {
        // Lets a view be passed in twice: a second return would put the same object in the pool
        // two times, and two cells could then share it.
        if (view.IsReturnedToPool || !view.Exists())
            return;
        view.Cleanup();
        _level?.Pool.GiveBack(view.Owner);
    }

    private void ClearGrid()
    {
        foreach (var view in _cellViews)
        {
            if (view != null)
                ReturnToPool(view);
        }

        foreach (var view in _gridGroupViews.Values)
        {
            // Some group views go back to the pool by themselves and may still be listed here, so
            // those are skipped.
            if (view is not Component component || view is ICleanable { IsReturnedToPool: true })
                continue;
            (view as ICleanable)?.Cleanup();
            _level!.Pool.GiveBack(component.Owner);
        }

        foreach (var views in _overlayGroupCellViews.Values)
            views.ForEach(ReturnToPool);
        _cellViews = [];
        _gridGroupViews.Clear();
        _overlayGroupCellViews.Clear();
        _cellsOfStandingGroups.Clear();
        // The shadow is not pooled but made anew for a board. _level is dropped last because the
        // returns above need its pool; on the first call it is null, but then the collections are
        // empty.
        _shadow?.Owner.Destroy();
        (_shadow, _level) = (null, null);
    }
}
