namespace Oravine.Game.Base.Kits.Paths;

/// <summary>An anchor of a curve with its two handles, which are kept as offsets and move along.</summary>
public sealed class BezierPoint
{
    private Vector3 _tangentOut;
    private Vector3 _tangentIn;

    public BezierPoint() { }

    /// <param name="tangentOut">Relative to the anchor; the incoming handle mirrors it.</param>
    public BezierPoint(Vector3 point, Vector3 tangentOut = default) => (Point, _tangentOut) = (point, tangentOut);

    public Vector3 Point { get; set; }

    /// <summary>The incoming handle goes its own way.</summary>
    public bool IsBrokenTangent { get; set; }

    public Vector3 TangentOut
    {
        get => Point + _tangentOut;
        set => _tangentOut = value - Point;
    }

    public Vector3 TangentIn
    {
        get => IsBrokenTangent ? Point + _tangentIn : Point - _tangentOut;
        set
        {
            if (IsBrokenTangent)
                _tangentIn = value - Point;
            else
                _tangentOut = Point - value;
        }
    }

    public void FlipTangentsX()
    {
        _tangentOut.X = -_tangentOut.X;
        _tangentIn.X = -_tangentIn.X;
    }

    public BezierPoint Clone() => (BezierPoint)MemberwiseClone();

    public bool IsEquals(BezierPoint other) =>
        IsBrokenTangent == other.IsBrokenTangent && AreNear(Point, other.Point) && AreNear(_tangentOut, other._tangentOut) &&
        (!IsBrokenTangent || AreNear(_tangentIn, other._tangentIn));

    private static bool AreNear(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < 1e-10f;
}
