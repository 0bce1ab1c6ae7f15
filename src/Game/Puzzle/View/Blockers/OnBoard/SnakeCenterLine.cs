namespace Oravine.Game.Puzzle.View.Blockers.OnBoard;

/// <summary>The middle of a snake of cells, as a line through as few points as will do.</summary>
public static class SnakeCenterLine
{
    // Points nearer to the line than this part of a cell are left out.
    private const float Tolerance = 0.6f;

    /// <param name="cells">From the snake's first cell to its last.</param>
    public static List<Vector2> Through(IReadOnlyList<GridPoint> cells, int width)
    {
        var points = new List<Vector2>();
        for (var i = 0; i < cells.Count;)
        {
            var left = cells.Count - i;
            if (left >= 4)
            {
                points.Add(IsSquare(cells, i, width) ? Mean(cells, i, 4) : FindCorner(cells, i) ?? Mean(cells, i, 4));
                i += 4;
                continue;
            }

            if (left < 2)
                break;
            // The last pair stands on its own too near to the block before it.
            points.Add(i >= 2 && left == 2 ? Mean(cells, i - 2, 4) : Mean(cells, i, 2));
            i += 2;
        }

        points = Simplify(points);
        return width == 3 ? MoveToMiddle(points) : points;
    }

    /// <summary>A snake three cells wide counts only two of them; the third lies to the left of its way up, and above its way across.</summary>
    private static List<Vector2> MoveToMiddle(List<Vector2> points)
    {
        var moved = new List<Vector2>(points);
        for (var i = 0; i < points.Count; i++)
        {
            var offset = i > 0 ? Aside(points[i] - points[i - 1]) : default;
            if (i + 1 < points.Count)
            {
                var next = Aside(points[i + 1] - points[i]);
                offset = new(next.X != 0 ? next.X : offset.X, next.Y != 0 ? next.Y : offset.Y);
            }

            moved[i] += offset;
        }

        return moved;

        static Vector2 Aside(Vector2 way) => MathF.Abs(way.X) > MathF.Abs(way.Y) ? new(0, 0.5f) : new(-0.5f, 0);
    }

    private static Vector2 Mean(IReadOnlyList<GridPoint> cells, int first, int count)
    {
        var sum = Vector2.Zero;
        for (var i = first; i < first + count; i++)
            sum += new Vector2(cells[i].X, cells[i].Y);
        return sum / count;
    }

    private static bool IsSquare(IReadOnlyList<GridPoint> cells, int first, int width)
    {
        var block = cells.Skip(first).Take(4).ToList();
        return block.Max(cell => cell.X) - block.Min(cell => cell.X) == width - 1 && block.Max(cell => cell.Y) - block.Min(cell => cell.Y) == width - 1;
    }

    /// <summary>Where two pairs of cells meet at a right angle; none when they don't.</summary>
    private static Vector2? FindCorner(IReadOnlyList<GridPoint> cells, int first)
    {
        foreach (var (a0, a1, b0, b1) in new[] { (0, 1, 2, 3), (0, 2, 1, 3), (0, 3, 1, 2) })
        {
            var (a, c, b, d) = (cells[first + a0], cells[first + a1], cells[first + b0], cells[first + b1]);
            if (a.X == c.X && b.Y == d.Y)
                return new((b.X + d.X) / 2f, (a.Y + c.Y) / 2f);
            if (a.Y == c.Y && b.X == d.X)
                return new((a.X + c.X) / 2f, (b.Y + d.Y) / 2f);
        }

        return null;
    }

    // Ramer-Douglas-Peucker.
    private static List<Vector2> Simplify(List<Vector2> points)
    {
        if (points.Count < 3)
            return points;
        var isKept = new bool[points.Count];
        isKept[0] = isKept[^1] = true;
        var ranges = new Stack<(int Start, int End)>([(0, points.Count - 1)]);
        while (ranges.TryPop(out var range))
        {
            var (farthest, distance) = (0, Tolerance);
            for (var i = range.Start + 1; i < range.End; i++)
            {
                if (DistanceToLine(points[i], points[range.Start], points[range.End]) is var own && own > distance)
                    (farthest, distance) = (i, own);
            }

            if (farthest == 0)
                continue;
            isKept[farthest] = true;
            ranges.Push((range.Start, farthest));
            ranges.Push((farthest, range.End));
        }

        return points.Where((_, i) => isKept[i]).ToList();
    }

    private static float DistanceToLine(Vector2 point, Vector2 start, Vector2 end)
    {
        var way = end - start;
        return way.LengthSquared() < 0.0001f
            ? Vector2.Distance(point, start)
            : MathF.Abs(way.X * (point.Y - start.Y) - way.Y * (point.X - start.X)) / way.Length();
    }
}
