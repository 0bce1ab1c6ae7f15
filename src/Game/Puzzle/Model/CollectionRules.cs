/*
 * Tests whether a collectable can leave the board, from the positions of its group's members and
 * the cells around them. The rule first has CollectableBlock.From fold the group into one bounding
 * rectangle with a covered flag, then walks outward from that rectangle's sides. Nothing is stored
 * between calls, so each answer reflects the world as it is at that moment.
 */
namespace Oravine.Game.Puzzle.Model;

/// <summary>Decides when a collectable comes free.</summary>
public interface ICollectionRule
{
    CollectionMethod Method { get; }

    bool IsSatisfied(Entity collectable, VedevIvuveWorld world);
}

/// <summary>An uncovered collectable is free when some row or column leads from it to the board's edge past nothing at all.</summary>
public sealed class ClearLineToEdgeCollectionRule : ICollectionRule
{
    public CollectionMethod Method => CollectionMethod.ClearLineToEdge;

    public bool IsSatisfied(Entity collectable, VedevIvuveWorld world)
    {
        var block = CollectableBlock.From(collectable, world);
        if (block.IsCovered)
            return false;

        // One clear column is enough, even for a wider block: with Left 2, Right 3 and Top 5,
        // column 2 is tried upwards from y = 6, then downwards from below Bottom, then column 3.
        for (var x = block.Left; x <= block.Right; x++)
            if (IsLineClear(world, x, block.Top, 0, 1) || IsLineClear(world, x, block.Bottom, 0, -1))
                return true;
        for (var y = block.Bottom; y <= block.Top; y++)
            if (IsLineClear(world, block.Right, y, 1, 0) || IsLineClear(world, block.Left, y, -1, 0))
                return true;
        return false;
    }

    private static bool IsLineClear(VedevIvuveWorld world, int x, int y, int stepX, int stepY)
    {
        // Steps before the first test, so the block's own edge cell does not obstruct it; a block
        // already at the board's edge has a clear line at once.
        for (x += stepX, y += stepY; world.IsOnBoard(x, y); x += stepX, y += stepY)
            if (world.GetCellAt(x, y, GridLayer.Layer1) != null || world.GetCellAt(x, y, GridLayer.Layer2) != null)
                return false;
        return true;
    }
}

/// <summary>The cells that a collectable spans, and whether anything still covers one of them.</summary>
public readonly record struct CollectableBlock(int Left, int Bottom, int Right, int Top, bool IsCovered)
{
    public static CollectableBlock From(Entity collectable, VedevIvuveWorld world)
    {
        // Inverted bounds let the first member set all four sides. With no members they stay
        // inverted, so the loops in IsSatisfied do not run and the collectable is not free.
        var block = new CollectableBlock(int.MaxValue, int.MaxValue, int.MinValue, int.MinValue, false);
        foreach (var member in world.GetEntitiesInGroup(collectable.GetComponent<GroupComponent>().GroupId) ?? [])
        {
            var position = member.GetComponent<PositionComponent>();
            // A member awaiting its reveal still counts as covered although its Layer2 cell is
            // gone, and one covered member covers the whole block.
            block = new CollectableBlock(
                Math.Min(block.Left, position.X),
                Math.Min(block.Bottom, position.Y),
                Math.Max(block.Right, position.X),
                Math.Max(block.Top, position.Y),
                block.IsCovered
                    || world.GetCellAt(position.X, position.Y, GridLayer.Layer2) != null
                    || member.HasComponent<OverlayRevealPendingComponent>());
        }
        return block;
    }
}
