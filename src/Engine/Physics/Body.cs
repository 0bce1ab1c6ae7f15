using Oravine.Engine.Scenes;

namespace Oravine.Engine.Physics;

public enum BodyKind
{
    /// <summary>Falls, and is pushed by others.</summary>
    Dynamic = 0,

    /// <summary>Goes its own way, and pushes others.</summary>
    Kinematic = 1,

    /// <summary>Never moves.</summary>
    Static = 2,
}

/// <summary>Moves its object, with all colliders below it, by the laws of the simple worlds.</summary>
public class Body(bool isFlat = false) : Component
{
    private Vector3 _force;
    private Vector3? _goal;

    public Body() : this(false) { }

    public bool IsFlat => isFlat;

    public BodyKind Kind { get; set; }

    /// <summary>Whether it takes part at all.</summary>
    public bool IsSimulated { get; set; } = true;

    public float Mass { get; set => field = MathF.Max(value, 0.0001f); } = 1;

    /// <summary>How strongly the world pulls it down.</summary>
    public float GravityScale { get; set; } = 1;

    /// <summary>Units a second.</summary>
    public Vector3 Velocity { get; set; }

    /// <summary>Degrees a second around each axis; flat bodies turn around z.</summary>
    public Vector3 Spin { get; set; }

    /// <summary>How much of its speed a blow gives back.</summary>
    public float Bounce { get; set; } = 0.3f;

    /// <summary>How much of its sideways speed a touch takes.</summary>
    public float Friction { get; set; } = 0.2f;

    internal float InverseMass => Kind == BodyKind.Dynamic && IsSimulated ? 1 / Mass : 0;

    /// <summary>Pushes during the next step.</summary>
    public void AddForce(Vector3 force) => _force += force;

    /// <summary>Goes there in the next step, and pushes away what stands in between.</summary>
    public void MoveTo(Vector3 place) => _goal = place;

    internal void Move(float seconds, Vector3 gravity)
    {
        if (!IsSimulated || Kind == BodyKind.Static)
            return;
        if (Kind == BodyKind.Dynamic)
            Velocity += (gravity * GravityScale + _force / Mass) * seconds;
        _force = Vector3.Zero;
        var place = Owner.WorldPosition;
        if (_goal is { } goal)
            place = isFlat ? goal with { Z = place.Z } : goal;
        else
            place += isFlat ? Velocity with { Z = 0 } * seconds : Velocity * seconds;
        _goal = null;
        if (place != Owner.WorldPosition)
            Owner.WorldPosition = place;
        if (Spin != Vector3.Zero)
            Owner.EulerAngles += (isFlat ? new(0, 0, Spin.Z) : Spin) * seconds;
    }

    protected override void OnEnable() => PhysicsWorld.Add(this);

    protected override void OnDisable() => PhysicsWorld.Remove(this);
}

/// <summary>On an object with a collider or above it: hears what touches that.</summary>
public interface IContactListener
{
    /// <param name="isTrigger">One of the two lets bodies pass.</param>
    /// <param name="begins">False when they part.</param>
    void OnContact(SceneObject other, bool isFlat, bool isTrigger, bool begins);
}
