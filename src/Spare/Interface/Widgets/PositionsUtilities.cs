namespace Oravine.Game.Interface.Widgets;

/// <summary>Reckons with places.</summary>
public static class PositionsUtilities
{
    /// <summary>The mean of the points, without their depth; of no points it is not a number.</summary>
    public static Vector2 GetCenter(IReadOnlyList<Vector3> points)
    {
        var sum = points.Aggregate(Vector3.Zero, (sum, point) => sum + point);
        return new Vector2(sum.X, sum.Y) / points.Count;
    }
}
