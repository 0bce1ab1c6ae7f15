namespace Oravine.Game.Events.Expedition.World.Walking;

/// <summary>Finds the shortest way over a grid. It keeps its memory, so a search leaves no garbage but the way.</summary>
public sealed class PathSearch(WalkableGrid grid)
{
    // Distances in tenths of a square, so that they can be compared exactly.
    private const int Straight = 10;
    private const int Diagonal = 14;

    private readonly int[] _cost = new int[grid.Count];
    private readonly int[] _from = new int[grid.Count];
    private readonly int[] _search = new int[grid.Count];
    private readonly PriorityQueue<int, int> _open = new();
    private readonly List<Vector2> _steps = [];
    private int _number;

    /// <summary>Adds the corners of the way to a list, both ends included. The ends must lie in one region.</summary>
    public void Find(Vector2 from, Vector2 to, List<Vector3> corners)
    {
        if (grid.IsClear(from, to))
        {
            corners.Add(new(from, 0));
            corners.Add(new(to, 0));
            return;
        }

        var (first, last) = (grid.CellAt(from), grid.CellAt(to));
        Search(first, last);
        _steps.Clear();
        _steps.Add(to);
        for (var cell = _from[last]; cell != first && cell != last; cell = _from[cell])
            _steps.Add(grid.CenterOf(cell));
        _steps.Add(from);
        Straighten(corners);
    }

    private void Search(int first, int last)
    {
        _number++;
        _open.Clear();
        (_cost[first], _from[first], _search[first]) = (0, first, _number);
        _open.Enqueue(first, Guess(first, last));
        while (_open.TryDequeue(out var cell, out var total))
        {
            if (cell == last)
                return;
            if (total > _cost[cell] + Guess(cell, last))
                continue;
            var (column, row) = (cell % grid.Columns, cell / grid.Columns);
            bool left = column > 0, right = column < grid.Columns - 1, down = row > 0, up = row < grid.Rows - 1;
            left = left && Reach(cell, cell - 1, Straight, last);
            right = right && Reach(cell, cell + 1, Straight, last);
            down = down && Reach(cell, cell - grid.Columns, Straight, last);
            up = up && Reach(cell, cell + grid.Columns, Straight, last);

            // No squeezing past a corner.
            if (left && down)
                Reach(cell, cell - 1 - grid.Columns, Diagonal, last);
            if (right && down)
                Reach(cell, cell + 1 - grid.Columns, Diagonal, last);
            if (left && up)
                Reach(cell, cell - 1 + grid.Columns, Diagonal, last);
            if (right && up)
                Reach(cell, cell + 1 + grid.Columns, Diagonal, last);
        }
    }

    private bool Reach(int from, int cell, int distance, int last)
    {
        if (grid.IsBarred(cell))
            return false;
        var cost = _cost[from] + distance;
        if (_search[cell] == _number && _cost[cell] <= cost)
            return true;
        (_cost[cell], _from[cell], _search[cell]) = (cost, from, _number);
        _open.Enqueue(cell, cost + Guess(cell, last));
        return true;
    }

    private int Guess(int cell, int last)
    {
        var across = Math.Abs(cell % grid.Columns - last % grid.Columns);
        var along = Math.Abs(cell / grid.Columns - last / grid.Columns);
        return Straight * Math.Max(across, along) + (Diagonal - Straight) * Math.Min(across, along);
    }

    /// <summary>Leaves out every step that can be passed in a straight line. The steps lead back from the end.</summary>
    private void Straighten(List<Vector3> corners)
    {
        var at = _steps.Count - 1;
        corners.Add(new(_steps[at], 0));
        while (at > 0)
        {
            var next = at - 1;
            for (var tried = 0; tried < next; tried++)
            {
                if (!grid.IsClear(_steps[at], _steps[tried]))
                    continue;
                next = tried;
            }

            at = next;
            corners.Add(new(_steps[at], 0));
        }
    }
}
