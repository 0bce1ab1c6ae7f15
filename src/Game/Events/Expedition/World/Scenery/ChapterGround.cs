/*
 * Builds the grid of walkable ground from a chapter's layout. Make takes the area inside the
 * margins of the map and bars the footprints of the scenery, then the waters, then the cliffs;
 * Rise opens the steps of a cliff after barring its face. Points of the layout go through Place
 * before they reach the grid, so the sizes here are in units of the world.
 */
using Oravine.Game.Events.Expedition.World.Walking;

namespace Oravine.Game.Events.Expedition.World.Scenery;

/// <summary>Finds out where one can walk in a chapter.</summary>
internal static class ChapterGround
{
    private const float CellSize = 0.25f;

    // So near to the edges of the map the character would be half off the display.
    private const float Beside = 1;
    private const float Below = 0.5f;
    private const float Above = 3;

    // Of the drawn cliffs: how far the face reaches above its edge and below it, and half the width of the steps.
    private const float CliffAbove = 0.1f;
    private const float CliffBelow = 1.2f;
    private const float StepsHalfWidth = 0.8f;
    private const float StepsBelow = 2.2f;
    private const float RoadHalfWidth = 0.7f;

    /// <summary>Half of the width of what stands on the ground. Anything else can be walked over.</summary>
    private static readonly (string Name, float Radius)[] Footprints =
    [
        ("tree", 0.3f), ("fir", 0.3f), ("toy-tree", 0.3f), ("cottage", 1.3f), ("tent", 1.1f), ("windmill", 0.8f), ("carousel", 1.1f), ("fountain", 0.9f),
        ("swing", 0.9f), ("well", 0.8f), ("toy-", 0.5f), ("rock", 0.7f), ("boulder", 0.7f), ("stump", 0.4f), ("mine-cart", 0.8f), ("bush", 0.5f), ("crystals", 0.6f),
        ("blocks", 0.7f), ("beehive", 0.4f), ("bench", 0.6f), ("lamp", 0.2f), ("signpost", 0.2f), ("pencil", 0.3f), ("parasol", 0.2f), ("machine", 0.9f),
    ];

    public static WalkableGrid Make(ChapterLayout layout)
    {
        var size = layout.WorldSize;
        // A world of 40 by 30 gives an area from (1, 0.5) that is 38 wide and 26.5 high.
        var grid = new WalkableGrid(new(Beside, Below, size.X - Beside * 2, size.Y - Below - Above), CellSize);
        foreach (var thing in layout.Scenery)
            Stand(grid, layout, (string)thing[0]!, layout.Place(thing, 1), (float)thing[3]);
        foreach (var water in layout.Water)
            grid.BarGround([.. water.Select(layout.Place)]);
        // Comes last, so that steps are opened after scenery and water have been barred.
        foreach (var cliff in layout.Cliffs)
            Rise(grid, layout, cliff);
        return grid;
    }

    /// <summary>Nothing of the scenery bars a road.</summary>
    private static void Stand(WalkableGrid grid, ChapterLayout layout, string name, Vector2 foot, float scale)
    {
        // The first fitting prefix wins, so "toy-tree" has to stand before "toy-" to get 0.3 and
        // not 0.5. An unknown name finds the default entry with radius 0 and bars nothing.
        var radius = Array.Find(Footprints, footprint => name.StartsWith(footprint.Name, StringComparison.Ordinal)).Radius * scale;
        // A cottage at scale 1.5 has a radius of 1.95, so it bars ground only if it is more than
        // 2.65 from the middle of a road.
        if (radius > 0 && DistanceToRoads(layout, foot) > radius + RoadHalfWidth)
            grid.BarGround(NavMeshObstacle.Ellipse(new(radius, radius / 2), foot));
    }

    private static float DistanceToRoads(ChapterLayout layout, Vector2 point)
    {
        // Stays this large in a layout without roads, so all footprints count there.
        var nearest = float.MaxValue;
        foreach (var road in layout.Roads.Values)
        {
            for (var i = 1; i < road.Length; i++)
                nearest = MathF.Min(nearest, DistanceToLine(point, layout.Place(road[i - 1]), layout.Place(road[i])));
        }

        return nearest;
    }

    private static float DistanceToLine(Vector2 point, Vector2 from, Vector2 to)
    {
        var way = to - from;
        // The clamp keeps the nearest point between the two ends: for a line from (0, 0) to (4,
        // 0), the point (6, 0) gives 1.5, cut to 1, and so a distance of 2. Two equal ends would
        // divide by zero, hence the 0.
        var part = way == Vector2.Zero ? 0 : Math.Clamp(Vector2.Dot(point - from, way) / way.LengthSquared(), 0, 1);
        return Vector2.Distance(point, from + way * part);
    }

    private static void Rise(WalkableGrid grid, ChapterLayout layout, ChapterLayout.Cliff cliff)
    {
        Vector2 up = new(0, CliffAbove), down = new(0, -CliffBelow);
        for (var i = 1; i < cliff.Line.Length; i++)
        {
            var (a, b) = (layout.Place(cliff.Line[i - 1]), layout.Place(cliff.Line[i]));
            grid.BarGround([a + up, b + up, b + down, a + down]);
        }

        // The steps take their height from the drawn point nearest in x, not from a point between
        // two. The line needs at least one point, as MinBy gives null for an empty one.
        var edge = cliff.Line.MinBy(point => MathF.Abs(point[0] - cliff.Steps))!;
        var steps = layout.Place(cliff.Steps, edge[1]);
        // Reaches from 0.5 above the edge to 2.2 below it, beyond the barred face on both sides,
        // so the way through joins the ground above and below.
        grid.OpenGround(
        [
            steps + new Vector2(-StepsHalfWidth, 0.5f), steps + new Vector2(StepsHalfWidth, 0.5f),
            steps + new Vector2(StepsHalfWidth, -StepsBelow), steps + new Vector2(-StepsHalfWidth, -StepsBelow),
        ]);
    }
}
