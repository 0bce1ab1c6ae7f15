using Oravine.Engine.Scenes;

namespace Oravine.Engine.Physics;

/// <summary>
/// A simple solid around its object. Flat ones live in the x-y plane and meet only their like. Without a body above it,
/// a collider stands still.
/// </summary>
public abstract class Collider(bool isFlat) : Component
{
    public bool IsFlat => isFlat;

    /// <summary>Whether bodies pass through, and only tell that they do.</summary>
    public bool IsTrigger { get; set; }

    /// <summary>The middle, seen from the object.</summary>
    public Vector3 Center { get; set; }

    /// <summary>From 0 to 31, for those who ask only for some.</summary>
    public int Layer { get; set; }

    /// <summary>What moves it, if anything does.</summary>
    public Body? Body => Owner.GetAbove<Body>(inactive: true) is { } body && body.IsFlat == isFlat ? body : null;

    internal Vector3 WorldCenter => Flat(Owner.ToWorld(Center));

    /// <summary>How the solid fills the world now.</summary>
    internal abstract Solid Solid { get; }

    protected Vector3 Flat(Vector3 place) => isFlat ? place with { Z = 0 } : place;

    protected override void OnEnable() => PhysicsWorld.Add(this);

    protected override void OnDisable() => PhysicsWorld.Remove(this);
}

/// <summary>A ball, or a disc in the flat world.</summary>
public class SphereCollider(bool isFlat = false) : Collider(isFlat)
{
    public SphereCollider() : this(false) { }

    public float Radius { get; set; } = 0.5f;

    internal override Solid Solid
    {
        get
        {
            var scale = Vector3.Abs(Owner.WorldScale);
            return new(WorldCenter, Quaternion.Identity, Vector3.Zero, Radius * MathF.Max(scale.X, IsFlat ? scale.Y : MathF.Max(scale.Y, scale.Z)));
        }
    }
}

/// <summary>A box, or a rectangle in the flat world, turned like its object.</summary>
public class BoxCollider(bool isFlat = false) : Collider(isFlat)
{
    public BoxCollider() : this(false) { }

    public Vector3 Size { get; set; } = Vector3.One;

    internal override Solid Solid => new(WorldCenter, Owner.WorldRotation, Flat(Vector3.Abs(Size * Owner.WorldScale) / 2), 0);
}

/// <summary>A box with rounded edges: a ball is one without a box in it, a plain box one without rounding.</summary>
internal readonly record struct Solid(Vector3 Center, Quaternion Turn, Vector3 Half, float Radius)
{
    public float Reach => Half.Length() + Radius;

    public Vector3 ToLocal(Vector3 world) => Vector3.Transform(world - Center, Quaternion.Inverse(Turn));
}
