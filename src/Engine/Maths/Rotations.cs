namespace Oravine.Engine.Maths;

/// <summary>Rotations of the left-handed world: x right, y up, z away from the player.</summary>
public static class Rotations
{
    private const float Degrees = 180f / MathF.PI;

    /// <summary>Turns by degrees around z, then x, then y.</summary>
    public static Quaternion FromEuler(float x, float y, float z) =>
        Quaternion.CreateFromYawPitchRoll(y / Degrees, x / Degrees, z / Degrees);

    public static Quaternion FromEuler(Vector3 degrees) => FromEuler(degrees.X, degrees.Y, degrees.Z);

    /// <summary>The angles of <see cref="FromEuler(Vector3)"/>, each from 0 up to 360.</summary>
    public static Vector3 ToEuler(Quaternion rotation)
    {
        var right = Vector3.Transform(Vector3.UnitX, rotation);
        var up = Vector3.Transform(Vector3.UnitY, rotation);
        var forward = Vector3.Transform(Vector3.UnitZ, rotation);

        // Looking straight up or down leaves only one free angle: give it to y.
        if (MathF.Abs(forward.Y) > 0.99999f)
            return new(Positive(-MathF.Sign(forward.Y) * 90f), Positive(MathF.Atan2(-right.Z, right.X) * Degrees), 0f);

        return new(
            Positive(MathF.Asin(-forward.Y) * Degrees),
            Positive(MathF.Atan2(forward.X, forward.Z) * Degrees),
            Positive(MathF.Atan2(right.Y, up.Y) * Degrees));
    }

    /// <summary>The rotation that turns z to <paramref name="forward"/> and y as near to <paramref name="up"/> as it can.</summary>
    public static Quaternion Look(Vector3 forward, Vector3 up)
    {
        if (forward.LengthSquared() < 1e-12f)
            return Quaternion.Identity;

        var z = Vector3.Normalize(forward);
        if (Vector3.Cross(up, z).LengthSquared() < 1e-12f)
            up = MathF.Abs(z.Y) > 0.9f ? Vector3.UnitZ : Vector3.UnitY;
        // The framework's worlds look along their negative z.
        return Quaternion.CreateFromRotationMatrix(Matrix4x4.CreateWorld(Vector3.Zero, -forward, up));
    }

    public static Quaternion Look(Vector3 forward) => Look(forward, Vector3.UnitY);

    private static float Positive(float degrees)
    {
        var turned = degrees % 360f;
        return turned < 0f ? turned + 360f : turned;
    }
}
