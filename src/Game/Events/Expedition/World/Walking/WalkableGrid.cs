namespace Oravine.Game.Events.Expedition.World.Walking;

/// <summary>The ground of a chapter in small squares, each free or barred. It needs no scene.</summary>
public sealed class WalkableGrid
{
    private readonly Rect _area;
    private readonly float _cell;
    private readonly bool[] _isGroundBarred;
    private readonly bool[] _isBarred;
    private readonly short[] _region;
    private readonly int[] _open;
    private readonly List<float> _crossings = [];
    private bool _hasRegions;

    public WalkableGrid(Rect area, float cellSize = 0.25f)
    {
        (_area, _cell) = (area, cellSize);
        Columns = Math.Max(1, (int)MathF.Round(area.Width / cellSize));
        Rows = Math.Max(1, (int)MathF.Round(area.Height / cellSize));
        _isGroundBarred = new bool[Columns * Rows];
        _isBarred = new bool[Columns * Rows];
        _region = new short[Columns * Rows];
        _open = new int[Columns * Rows];
    }

    public int Columns { get; }

    public int Rows { get; }

    public int Count => _isBarred.Length;

    /// <summary>Bars a part of the ground for good.</summary>
    public void BarGround(IReadOnlyList<Vector2> outline) => Fill(outline, _isGroundBarred, isBarred: true);

    /// <summary>Opens a part that was barred, such as a bridge.</summary>
    public void OpenGround(IReadOnlyList<Vector2> outline) => Fill(outline, _isGroundBarred, isBarred: false);

    /// <summary>Frees the ground of everything that stands on it.</summary>
    public void Clear()
    {
        _isGroundBarred.CopyTo(_isBarred, 0);
        _hasRegions = false;
    }

    /// <summary>Bars the ground under something, until the next <see cref="Clear"/>.</summary>
    public void Bar(IReadOnlyList<Vector2> outline)
    {
        Fill(outline, _isBarred, isBarred: true);
        _hasRegions = false;
    }

    public bool IsBarred(int cell) => _isBarred[cell];

    /// <summary>Whether one can walk from one square to the other at all.</summary>
    public bool IsSameRegion(int one, int other) => RegionOf(one) == RegionOf(other) && _region[one] != 0;

    /// <summary>The square at a point, or the one nearest to it at the edge.</summary>
    public int CellAt(Vector2 point) =>
        Math.Clamp((int)MathF.Floor((point.Y - _area.Y) / _cell), 0, Rows - 1) * Columns + Math.Clamp((int)MathF.Floor((point.X - _area.X) / _cell), 0, Columns - 1);

    public Vector2 CenterOf(int cell) => new(_area.X + (cell % Columns + 0.5f) * _cell, _area.Y + (cell / Columns + 0.5f) * _cell);

    /// <summary>The free point nearest to another one; none within the distance.</summary>
    /// <param name="sameRegionAs">Only what can be reached from this square counts; -1 for all.</param>
    public Vector2? FindNearest(Vector2 point, float maxDistance, int sameRegionAs = -1)
    {
        var own = CellAt(point);
        if (_area.Contains(point) && !_isBarred[own] && (sameRegionAs < 0 || IsSameRegion(own, sameRegionAs)))
            return point;

        var (column, row) = (own % Columns, own / Columns);
        Vector2? nearest = null;
        var best = maxDistance * maxDistance;
        var rings = Math.Max(Columns, Rows);
        for (var ring = 0; ring < rings; ring++)
        {
            // Squares of a ring are at least this far away.
            var least = MathF.Max(0, (ring - 1) * _cell);
            if (least * least > best)
                break;
            for (var y = Math.Max(0, row - ring); y <= Math.Min(Rows - 1, row + ring); y++)
            {
                var step = Math.Abs(y - row) == ring ? 1 : Math.Max(1, 2 * ring);
                for (var x = column - ring; x <= column + ring; x += step)
                {
                    if (x < 0 || x >= Columns)
                        continue;
                    var cell = y * Columns + x;
                    if (_isBarred[cell] || (sameRegionAs >= 0 && !IsSameRegion(cell, sameRegionAs)))
                        continue;
                    var inside = Clamp(point, cell);
                    if (Vector2.DistanceSquared(inside, point) is var distance && (distance > best || (nearest != null && distance == best)))
                        continue;
                    (nearest, best) = (inside, distance);
                }
            }
        }

        return nearest;
    }

    /// <summary>Whether nothing stands on the straight line between two points.</summary>
    public bool IsClear(Vector2 from, Vector2 to)
    {
        // Walks from square to square along the line; through a corner it looks at both squares beside it.
        Vector2 a = (from - new Vector2(_area.X, _area.Y)) / _cell, b = (to - new Vector2(_area.X, _area.Y)) / _cell;
        int x = (int)MathF.Floor(a.X), y = (int)MathF.Floor(a.Y), lastX = (int)MathF.Floor(b.X), lastY = (int)MathF.Floor(b.Y);
        var way = b - a;
        int stepX = Math.Sign(way.X), stepY = Math.Sign(way.Y);
        var perX = way.X == 0 ? float.MaxValue : MathF.Abs(1 / way.X);
        var perY = way.Y == 0 ? float.MaxValue : MathF.Abs(1 / way.Y);
        var nextX = way.X == 0 ? float.MaxValue : (way.X > 0 ? x + 1 - a.X : a.X - x) * perX;
        var nextY = way.Y == 0 ? float.MaxValue : (way.Y > 0 ? y + 1 - a.Y : a.Y - y) * perY;
        for (var left = Math.Abs(lastX - x) + Math.Abs(lastY - y); ; left--)
        {
            if (IsBarredAt(x, y))
                return false;
            if (left <= 0)
                return true;
            if (MathF.Abs(nextX - nextY) < 1e-4f)
            {
                if (IsBarredAt(x + stepX, y) || IsBarredAt(x, y + stepY))
                    return false;
                (x, y, nextX, nextY) = (x + stepX, y + stepY, nextX + perX, nextY + perY);
                left--;
            }
            else if (nextX < nextY)
            {
                (x, nextX) = (x + stepX, nextX + perX);
            }
            else
            {
                (y, nextY) = (y + stepY, nextY + perY);
            }
        }
    }

    private bool IsBarredAt(int x, int y) => x >= 0 && y >= 0 && x < Columns && y < Rows && _isBarred[y * Columns + x];

    private Vector2 Clamp(Vector2 point, int cell)
    {
        // A point on an edge would count to the next square.
        var half = new Vector2(_cell * 0.499f);
        var center = CenterOf(cell);
        return Vector2.Clamp(point, center - half, center + half);
    }

    private short RegionOf(int cell)
    {
        if (!_hasRegions)
            FindRegions();
        return _region[cell];
    }

    private void FindRegions()
    {
        _hasRegions = true;
        Array.Clear(_region);
        short region = 0;
        for (var first = 0; first < Count; first++)
        {
            if (_isBarred[first] || _region[first] != 0)
                continue;
            _region[first] = ++region;
            _open[0] = first;
            for (var (next, end) = (0, 1); next < end; next++)
            {
                var cell = _open[next];
                var column = cell % Columns;
                if (column > 0)
                    Take(cell - 1, region, ref end);
                if (column < Columns - 1)
                    Take(cell + 1, region, ref end);
                if (cell >= Columns)
                    Take(cell - Columns, region, ref end);
                if (cell < Count - Columns)
                    Take(cell + Columns, region, ref end);
            }
        }
    }

    private void Take(int cell, short region, ref int end)
    {
        if (_isBarred[cell] || _region[cell] != 0)
            return;
        _region[cell] = region;
        _open[end++] = cell;
    }

    /// <summary>Every square whose middle lies inside the outline.</summary>
    private void Fill(IReadOnlyList<Vector2> outline, bool[] cells, bool isBarred)
    {
        float low = float.MaxValue, high = float.MinValue;
        for (var i = 0; i < outline.Count; i++)
            (low, high) = (MathF.Min(low, outline[i].Y), MathF.Max(high, outline[i].Y));
        var firstRow = Math.Max(0, (int)MathF.Ceiling((low - _area.Y) / _cell - 0.5f));
        var lastRow = Math.Min(Rows - 1, (int)MathF.Floor((high - _area.Y) / _cell - 0.5f));
        for (var row = firstRow; row <= lastRow; row++)
        {
            var y = _area.Y + (row + 0.5f) * _cell;
            _crossings.Clear();
            for (var i = 0; i < outline.Count; i++)
            {
                var (a, b) = (outline[i], outline[(i + 1) % outline.Count]);
                if (a.Y <= y != b.Y <= y)
                    _crossings.Add(a.X + (b.X - a.X) * (y - a.Y) / (b.Y - a.Y));
            }

            _crossings.Sort();
            for (var i = 0; i + 1 < _crossings.Count; i += 2)
            {
                var first = Math.Max(0, (int)MathF.Ceiling((_crossings[i] - _area.X) / _cell - 0.5f));
                var last = Math.Min(Columns - 1, (int)MathF.Floor((_crossings[i + 1] - _area.X) / _cell - 0.5f));
                for (var column = first; column <= last; column++)
                    cells[row * Columns + column] = isBarred;
            }
        }
    }
}
