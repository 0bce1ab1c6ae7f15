/*
 * Turns the view type of a group into a ready view: it finds the pool's name for the type, takes
 * an object, hangs it below the grid, injects its services and initializes it. The result is null
 * when the type is unknown, the pool gives nothing or the object has no group view.
 */
using Oravine.Game.Puzzle.Model;

namespace Oravine.Game.Puzzle.View.Board;

/// <summary>Takes the view of a group from the pool, by the view type that its entities name.</summary>
public sealed class VedevIvuveGridGroupViewFactory(VedevIvuveGridView grid, LevelContext level)
{
    /// <summary>
    /// A type missing here gets no view, yet VedevIvuveGridView still withholds single blocks from
    /// its cells unless the type is an overlay.
    /// </summary>
    private static readonly Dictionary<string, string> ViewTypeToPoolId = new()
    {
        [ViewTypeIds.Gate] = "GateBlockerView",
        [ViewTypeIds.Chain] = "ChainBlockerView",
        [ViewTypeIds.BlockedArea] = "BlockedAreaBlockerView",
        [ViewTypeIds.Bomb] = "PreBoosterBombView",
        [ViewTypeIds.MergedPixel] = "MergedPixelBlockerView",
        [ViewTypeIds.RemovableWall] = "RemovableWallBlockerView",
        [ViewTypeIds.ColorChangingBlocker] = "ColorChangingBlockerView",
        [ViewTypeIds.CupcakeTrayBlocker] = "CupcakeTrayBlockerView",
        [ViewTypeIds.Accordion] = "AccordionBlockerView",
        [ViewTypeIds.CollectableUfo] = "CollectableUfoView",
    };

    public static string GetGridGroupViewType(Entity entity)
        => entity.TryGetComponent<ViewComponent>(out var view) ? view.ViewTypeId : ViewTypeIds.None;

    public IGridGroupView? CreateGridGroupView(string viewTypeId, int groupId, IReadOnlyList<GridPoint> cells)
    {
        if (!ViewTypeToPoolId.TryGetValue(viewTypeId, out var poolId) || level.Pool.Take(poolId) is not { } pooled)
            return null;

        pooled.SetParent(grid.Owner, keepWorld: false);
        if (pooled.Get<IGridGroupView>() is not { } view)
        {
            // Handed back, as nobody else holds the object and the pool would lose it.
            level.Pool.GiveBack(pooled);
            return null;
        }

        level.Container.InjectTree(pooled);
        view.Initialize(groupId, cells, grid, level);
        return view;
    }
}
