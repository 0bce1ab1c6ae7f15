/*
 * Plain values that scripts and the engine exchange: vectors, turns, colours and rectangles. All
 * but the rectangle convert implicitly to and from the engine's or System.Numerics' type, which
 * lets the wrappers assign them directly and lets the maths here be handed to the library. They
 * are structs, so what a property gives is a copy, and a changed member reaches the engine only
 * when the whole value is written back.
 */
namespace Oravine.Game.Events.MiniGames.Scripted.Objects.Types;

// Scripts read and write these by their members' names, so those are part of the protocol.

/// <summary>A place or a way in the plane.</summary>
public struct HostVector2(float x, float y)
{
    public float x = x, y = y;

    public readonly float magnitude => ((Vector2)this).Length();

    /// <summary>
    /// A zero vector is returned as it is, because normalizing it would divide by 0 and give NaN.
    /// (3, 4) has a length of 5 and gives (0.6, 0.8).
    /// </summary>
    public readonly HostVector2 normalized => magnitude > 0 ? Vector2.Normalize(this) : this;

    public static float Distance(HostVector2 a, HostVector2 b) => Vector2.Distance(a, b);

    /// <summary>
    /// The part is held between 0 and 1, so the result does not run past either end: 1.5 gives b
    /// and -0.5 gives a.
    /// </summary>
    public static HostVector2 Lerp(HostVector2 a, HostVector2 b, float part) => Vector2.Lerp(a, b, Math.Clamp(part, 0, 1));

    public static float Dot(HostVector2 a, HostVector2 b) => Vector2.Dot(a, b);

    public static implicit operator Vector2(HostVector2 value) => new(value.x, value.y);

    public static implicit operator HostVector2(Vector2 value) => new(value.X, value.Y);
}

/// <summary>A place or a way in space.</summary>
public struct HostVector3(float x, float y, float z)
{
    public float x = x, y = y, z = z;

    public readonly float magnitude => ((Vector3)this).Length();

    /// <summary>
    /// Guards against a length of 0 in the same way as HostVector2.
    /// </summary>
    public readonly HostVector3 normalized => magnitude > 0 ? Vector3.Normalize(this) : this;

    public static float Distance(HostVector3 a, HostVector3 b) => Vector3.Distance(a, b);

    public static HostVector3 Lerp(HostVector3 a, HostVector3 b, float part) => Vector3.Lerp(a, b, Math.Clamp(part, 0, 1));

    public static float Dot(HostVector3 a, HostVector3 b) => Vector3.Dot(a, b);

    /// <summary>
    /// The order of the arguments counts: (1, 0, 0) with (0, 1, 0) gives (0, 0, 1), and swapped it
    /// gives (0, 0, -1).
    /// </summary>
    public static HostVector3 Cross(HostVector3 a, HostVector3 b) => Vector3.Cross(a, b);

    public static implicit operator Vector3(HostVector3 value) => new(value.x, value.y, value.z);

    public static implicit operator HostVector3(Vector3 value) => new(value.X, value.Y, value.Z);
}

/// <summary>A turn in space.</summary>
public struct HostQuaternion(float x, float y, float z, float w)
{
    public float x = x, y = y, z = z, w = w;

    /// <summary>The same turn in degrees.</summary>
    public HostVector3 eulerAngles
    {
        readonly get => Rotations.ToEuler(this);
        // Replaces all four components at once, so the turn is never left half changed.
        set => this = Rotations.FromEuler(value);
    }

    public static HostQuaternion Euler(float x, float y, float z) => Rotations.FromEuler(new(x, y, z));

    /// <summary>
    /// Turns along the arc between the two, with the part clamped as in the Lerp methods.
    /// </summary>
    public static HostQuaternion Slerp(HostQuaternion a, HostQuaternion b, float part) => Quaternion.Slerp(a, b, Math.Clamp(part, 0, 1));

    public static implicit operator Quaternion(HostQuaternion value) => new(value.x, value.y, value.z, value.w);

    public static implicit operator HostQuaternion(Quaternion value) => new(value.X, value.Y, value.Z, value.W);
}

public struct HostColor(float r, float g, float b, float a)
{
    public float r = r, g = g, b = b, a = a;

    public static implicit operator Color(HostColor value) => new(value.r, value.g, value.b, value.a);

    public static implicit operator HostColor(Color value) => new(value.R, value.G, value.B, value.A);
}

public struct HostRect(float x, float y, float width, float height)
{
    public float x = x, y = y, width = width, height = height;
}
