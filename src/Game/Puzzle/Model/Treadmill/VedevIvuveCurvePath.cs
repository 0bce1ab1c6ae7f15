namespace Oravine.Game.Puzzle.Model.Treadmill;

/// <summary>The path of the treadmill: curves from node to node, along which everything moves at an even speed.</summary>
public sealed class VedevIvuveCurvePath
{
    /// <summary>With handles of this length a curve is as good as a quarter of a circle of radius 1.</summary>
    private const float QuarterHandle = 0.55228f;

    private CurveSegment[] _segments = [];
    private Matrix4x4 _localToWorld = Matrix4x4.Identity;
    private float _totalLength;
    private bool _isDirty = true;

    /// <summary>The nodes in the path's own space. Call <see cref="MarkDirty"/> after changing one.</summary>
    public List<CurveNode> Nodes { get; } = [];

    /// <summary>Whether the last node leads back to the first.</summary>
    public bool IsLoop { get; set; } = true;

    public Matrix4x4 LocalToWorld
    {
        get => _localToWorld;
        set
        {
            _isDirty |= _localToWorld != value;
            _localToWorld = value;
        }
    }

    public float TotalLength
    {
        get
        {
            RecalculateLengths();
            return _totalLength;
        }
    }

    public void MarkDirty() => _isDirty = true;

    public CurvePose EvaluateProgress(float progress) => Evaluate(Math.Clamp(progress, 0f, 1f) * TotalLength);

    public Vector3 EvaluatePosition(float progress)
    {
        var length = TotalLength;
        if (Nodes.Count < 2)
            return _localToWorld.Translation;
        var (index, t) = Locate(Math.Clamp(progress, 0f, 1f) * length);
        return _segments[index].PointAt(t);
    }

    public CurvePose Evaluate(float distance)
    {
        RecalculateLengths();
        if (Nodes.Count < 2)
            return new(_localToWorld.Translation, Quaternion.CreateFromRotationMatrix(_localToWorld),
                Quaternion.Identity, Quaternion.Identity, Vector3.Zero, Vector3.One);

        var (index, t) = Locate(distance);
        var segment = _segments[index];
        var from = Nodes[index];
        var to = Nodes[(index + 1) % Nodes.Count];
        return new(
            segment.PointAt(t),
            Rotations.Look(segment.DirectionAt(t)),
            Quaternion.Slerp(from.ShooterRotation, to.ShooterRotation, t),
            Quaternion.Slerp(from.TrayRotation, to.TrayRotation, t),
            Vector3.Lerp(from.TrayPositionOffset, to.TrayPositionOffset, t),
            Vector3.Lerp(from.TrayLocalScale, to.TrayLocalScale, t));
    }

    /// <summary>The rotation that looks to the side of the path: outwards when the path runs clockwise round <paramref name="upVector"/>.</summary>
    public Quaternion EvaluateRotation(float progress, Vector3 upVector)
    {
        var along = EvaluateProgress(progress).Rotation;
        var side = Vector3.Cross(Vector3.Transform(Vector3.UnitZ, along), upVector);
        return side.Length() > 0.00001f ? Rotations.Look(side, upVector) : along;
    }

    /// <summary>Lays the nodes out as a rectangle with round corners, centred on the origin.</summary>
    public void GenerateRectangle(float width, float height, float cornerRadius, PathStartPoint startPoint, PathDirection direction)
    {
        var x = width / 2f;
        var z = height / 2f;
        var r = Math.Clamp(cornerRadius, 0f, Math.Min(x, z));
        Nodes.Clear();
        IsLoop = true;

        if (r < 0.01f)
        {
            Nodes.AddRange([Node(-x, z), Node(x, z), Node(x, -z), Node(-x, -z)]);
            ShiftNodes((int)startPoint);
        }
        else
        {
            var along = new Vector3(QuarterHandle * r, 0f, 0f);
            var across = new Vector3(0f, 0f, QuarterHandle * r);
            Nodes.AddRange([
                Node(r - x, z, handleIn: -along), Node(x - r, z, handleOut: along),
                Node(x, z - r, handleIn: across), Node(x, r - z, handleOut: -across),
                Node(x - r, -z, handleIn: along), Node(r - x, -z, handleOut: -along),
                Node(-x, r - z, handleIn: -across), Node(-x, z - r, handleOut: across),
            ]);
            ShiftNodes(startPoint switch
            {
                PathStartPoint.TopRight => 1,
                PathStartPoint.BottomRight => 4,
                PathStartPoint.BottomLeft => 5,
                _ => 0,
            });
            var isAtRight = startPoint is PathStartPoint.TopRight or PathStartPoint.BottomRight;
            Nodes[0].Position += new Vector3(isAtRight ? -0.1f : 0.1f, 0f, 0f);
        }

        SetDirection(direction);
    }

    /// <summary>Lays four nodes out as a circle around the origin; the start points are its top, right, bottom and left.</summary>
    public void GenerateCircle(float radius, PathStartPoint startPoint, PathDirection direction)
    {
        var along = new Vector3(QuarterHandle * radius, 0f, 0f);
        var across = new Vector3(0f, 0f, QuarterHandle * radius);
        IsLoop = true;
        Nodes.Clear();
        Nodes.AddRange([
            Node(0f, radius, -along, along), Node(radius, 0f, across, -across),
            Node(0f, -radius, along, -along), Node(-radius, 0f, -across, across),
        ]);
        ShiftNodes((int)startPoint);
        SetDirection(direction);
    }

    /// <summary>Lets the path start at another of its nodes; the way round stays.</summary>
    public void ShiftNodes(int count)
    {
        if (count < 1 || count >= Nodes.Count)
            return;
        var skipped = Nodes.GetRange(0, count);
        Nodes.RemoveRange(0, count);
        Nodes.AddRange(skipped);
        _isDirty = true;
    }

    /// <summary>Lets the path run from its end to its start.</summary>
    public void ReverseNodes()
    {
        Nodes.Reverse();
        foreach (var node in Nodes)
            (node.HandleIn, node.HandleOut) = (node.HandleOut, node.HandleIn);
        _isDirty = true;
    }

    private static CurveNode Node(float x, float z, Vector3 handleIn = default, Vector3 handleOut = default)
        => new() { Position = new(x, 0f, z), HandleIn = handleIn, HandleOut = handleOut };

    // Generated nodes run clockwise. The other way round they still start at the same one.
    private void SetDirection(PathDirection direction)
    {
        if (direction == PathDirection.CounterClockwise)
        {
            ReverseNodes();
            ShiftNodes(Nodes.Count - 1);
        }
        _isDirty = true;
    }

    private void RecalculateLengths()
    {
        var count = Nodes.Count < 2 ? 0 : IsLoop ? Nodes.Count : Nodes.Count - 1;
        if (!_isDirty && _segments.Length == count)
            return;

        _isDirty = false;
        _segments = new CurveSegment[count];
        _totalLength = 0f;
        for (var i = 0; i < count; i++)
        {
            var from = Nodes[i];
            var to = Nodes[(i + 1) % Nodes.Count];
            _segments[i] = new CurveSegment(
                Vector3.Transform(from.Position, _localToWorld),
                Vector3.Transform(from.Position + from.HandleOut, _localToWorld),
                Vector3.Transform(to.Position + to.HandleIn, _localToWorld),
                Vector3.Transform(to.Position, _localToWorld));
            _totalLength += _segments[i].Length;
        }
    }

    // The segment at a distance, and the place on its curve. Where two segments meet, the earlier one counts.
    private (int Segment, float T) Locate(float distance)
    {
        if (IsLoop && _totalLength > 0f)
            distance -= _totalLength * MathF.Floor(distance / _totalLength);

        var last = _segments.Length - 1;
        if (!IsLoop && distance >= _totalLength)
            return (last, 1f);

        var start = 0f;
        var index = 0;
        while (index < last && start + _segments[index].Length < distance)
            start += _segments[index++].Length;
        return (index, _segments[index].ParameterAt(distance - start));
    }
}

public enum PathStartPoint
{
    TopLeft = 0,
    TopRight = 1,
    BottomRight = 2,
    BottomLeft = 3,
}

/// <summary>The way round as seen from above.</summary>
public enum PathDirection
{
    Clockwise = 0,
    CounterClockwise = 1,
}
