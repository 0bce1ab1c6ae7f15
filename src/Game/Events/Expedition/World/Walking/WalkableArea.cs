namespace Oravine.Game.Events.Expedition.World.Walking;

/// <summary>Something that the character has to walk round, by its outline on the ground.</summary>
public sealed class NavMeshObstacle(params IReadOnlyList<Vector2> outline) : Component
{
    private readonly List<Vector2> _placed = [];

    private WalkableArea? _area;

    public static Vector2[] Ellipse(Vector2 radius, Vector2 center = default)
    {
        const int corners = 12;
        return [.. Enumerable.Range(0, corners).Select(i => center + radius * new Vector2(MathF.Cos(i * MathF.Tau / corners), MathF.Sin(i * MathF.Tau / corners)))];
    }

    /// <summary>The outline where the object stands now.</summary>
    internal IReadOnlyList<Vector2> Place()
    {
        _placed.Clear();
        foreach (var corner in outline)
        {
            var place = Owner.ToWorld(new(corner, 0));
            _placed.Add(new(place.X, place.Y));
        }

        return _placed;
    }

    protected override void OnEnable()
    {
        _area = GetAbove<WalkableArea>(inactive: true);
        _area?.Add(this);
    }

    protected override void OnDisable() => _area?.Remove(this);
}

/// <summary>The ground of the chapter that is shown. What stands on it is looked at again when somebody asks for a way.</summary>
public sealed class WalkableArea : Component
{
    private readonly List<NavMeshObstacle> _obstacles = [];
    private readonly WalkableGrid _grid;
    private readonly PathSearch _search;
    private long _seen = -1;

    public WalkableArea(WalkableGrid grid) => (_grid, _search) = (grid, new(grid));

    internal void Add(NavMeshObstacle obstacle)
    {
        _obstacles.Add(obstacle);
        _seen = -1;
    }

    internal void Remove(NavMeshObstacle obstacle)
    {
        _obstacles.Remove(obstacle);
        _seen = -1;
    }

    internal Vector2? FindNearest(Vector2 point, float maxDistance)
    {
        Refresh();
        return _grid.FindNearest(point, maxDistance);
    }

    /// <summary>The way to a point, or as near to it as one can come. None when the start lies off the ground.</summary>
    internal NavMeshPathStatus FindWay(Vector2 from, Vector2 to, float startDistance, List<Vector3> corners)
    {
        Refresh();
        corners.Clear();
        if (_grid.FindNearest(from, startDistance) is not { } start)
            return NavMeshPathStatus.PathInvalid;

        var first = _grid.CellAt(start);
        var end = _grid.FindNearest(to, float.MaxValue, first) ?? start;
        _search.Find(start, end, corners);
        return Vector2.DistanceSquared(end, to) <= NavMesh.Touch * NavMesh.Touch ? NavMeshPathStatus.PathComplete : NavMeshPathStatus.PathPartial;
    }

    protected override void OnEnable() => NavMesh.Area = this;

    protected override void OnDisable()
    {
        if (NavMesh.Area == this)
            NavMesh.Area = null;
    }

    private void Refresh()
    {
        long seen = _obstacles.Count;
        foreach (var obstacle in _obstacles)
        {
            // Reading the place makes the object count its next move.
            _ = obstacle.Owner.LocalToWorld;
            seen = seen * 31 + obstacle.Owner.Moves;
        }

        if (seen == _seen)
            return;
        _seen = seen;
        _grid.Clear();
        foreach (var obstacle in _obstacles)
            _grid.Bar(obstacle.Place());
    }
}
