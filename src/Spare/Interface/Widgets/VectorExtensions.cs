namespace Oravine.Game.Interface.Widgets;

/// <summary>Changes single components of vectors.</summary>
public static class VectorExtensions
{
    /// <summary>The vector with the given components in place of its own.</summary>
    public static Vector3 But(this Vector3 v, float? x = null, float? y = null, float? z = null) => new(x ?? v.X, y ?? v.Y, z ?? v.Z);

    public static Vector2 But(this Vector2 v, float? x = null, float? y = null) => new(x ?? v.X, y ?? v.Y);

    public static Vector3 Add(this Vector3 v, float x = 0, float y = 0, float z = 0) => v + new Vector3(x, y, z);

    public static Vector2 Add(this Vector2 v, float x = 0, float y = 0) => v + new Vector2(x, y);

    public static Vector3 Subtract(this Vector3 v, float x = 0, float y = 0, float z = 0) => v - new Vector3(x, y, z);

    public static Vector3 Divide(this Vector3 a, Vector3 b) => a / b;

    /// <summary>The nearest point of a grid; halves go to the even line.</summary>
    public static Vector3 Snap(this Vector3 v, float snapInterval) => Vector3.Round(v / snapInterval) * snapInterval;

    /// <summary>The distance on the ground.</summary>
    public static float DistanceXZ(this Vector3 a, Vector3 b) => Vector2.Distance(new(a.X, a.Z), new(b.X, b.Z));
}
