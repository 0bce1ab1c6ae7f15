/*
 * Gives scripts separate flat and spatial views of the engine's bodies and colliders. The engine
 * uses the same classes for both and marks each one with IsFlat, so every Find here filters by
 * that flag and every Add creates with it. A wrapper keeps no values of its own: its properties
 * read and write the engine's component, so two wrappers of one component agree. New components
 * pass through HostPhysics.Put, which attaches them before they are wrapped. Flat wrappers hide Z
 * when read and write a fixed one.
 */
using Oravine.Engine.Physics;

namespace Oravine.Game.Events.MiniGames.Scripted.Objects.Types;

/// <summary>
/// Owner is taken from the body when it is wrapped, so a new body has to be attached first. Add
/// keeps that order by wrapping what Put returns.
/// </summary>
public sealed class HostRigidbody2D(Body target) : HostComponent(target.Owner, target), IHostComponent<HostRigidbody2D>
{
    /// <summary>
    /// An object that carries only a spatial body gives null here, as if it had none.
    /// </summary>
    static HostRigidbody2D? IHostComponent<HostRigidbody2D>.Find(SceneObject owner) => owner.GetAll<Body>().FirstOrDefault(body => body.IsFlat) is { } body ? new(body) : null;

    static HostRigidbody2D IHostComponent<HostRigidbody2D>.Add(SceneObject owner) => new(HostPhysics.Put(owner, new Body(isFlat: true)));

    /// <summary>
    /// Reading drops Z and writing sets it to 0, so even assigning the value just read clears
    /// motion along Z.
    /// </summary>
    public HostVector2 velocity { get => new(target.Velocity.X, target.Velocity.Y); set => target.Velocity = new(value.x, value.y, 0); }

    /// <summary>Degrees a second.</summary>
    public float angularVelocity { get => target.Spin.Z; set => target.Spin = new(0, 0, value); }

    public float gravityScale { get => target.GravityScale; set => target.GravityScale = value; }

    public float mass { get => target.Mass; set => target.Mass = value; }

    public bool simulated { get => target.IsSimulated; set => target.IsSimulated = value; }

    public BodyKind bodyType { get => target.Kind; set => target.Kind = value; }

    public void AddForce(HostVector2 force) => target.AddForce(new(force.x, force.y, 0));

    /// <summary>
    /// The target has a Z of 0, whatever depth the object stands at.
    /// </summary>
    public void MovePosition(HostVector2 place) => target.MoveTo(new(place.x, place.y, 0));
}

/// <summary>
/// Spin is converted on the way through: 180 degrees a second in the engine reads as about 3.14
/// here, and writing that gives about 180 again. HostRigidbody2D passes the engine's degrees on
/// unchanged.
/// </summary>
public sealed class HostRigidbody(Body target) : HostComponent(target.Owner, target), IHostComponent<HostRigidbody>
{
    static HostRigidbody? IHostComponent<HostRigidbody>.Find(SceneObject owner) => owner.GetAll<Body>().FirstOrDefault(body => !body.IsFlat) is { } body ? new(body) : null;

    static HostRigidbody IHostComponent<HostRigidbody>.Add(SceneObject owner) => new(HostPhysics.Put(owner, new Body(isFlat: false)));

    public HostVector3 velocity { get => target.Velocity; set => target.Velocity = value; }

    /// <summary>Radians a second.</summary>
    public HostVector3 angularVelocity { get => target.Spin * (MathF.PI / 180); set => target.Spin = (Vector3)value * (180 / MathF.PI); }

    /// <summary>
    /// Rests on the gravity scale: a scale of 0.5 reads as true, and writing true then makes it 1,
    /// so a finer scale is lost.
    /// </summary>
    public bool useGravity { get => target.GravityScale != 0; set => target.GravityScale = value ? 1 : 0; }

    /// <summary>
    /// A kind other than Kinematic reads as false. Writing false makes the body Dynamic, whatever
    /// it was before.
    /// </summary>
    public bool isKinematic { get => target.Kind == BodyKind.Kinematic; set => target.Kind = value ? BodyKind.Kinematic : BodyKind.Dynamic; }

    public float mass { get => target.Mass; set => target.Mass = value; }

    public void AddForce(HostVector3 force) => target.AddForce(force);

    public void MovePosition(HostVector3 place) => target.MoveTo(place);
}

public sealed class HostBoxCollider2D(BoxCollider target) : HostComponent(target.Owner, target), IHostComponent<HostBoxCollider2D>
{
    static HostBoxCollider2D? IHostComponent<HostBoxCollider2D>.Find(SceneObject owner) => HostPhysics.Find<BoxCollider>(owner, isFlat: true) is { } box ? new(box) : null;

    /// <summary>
    /// Starts as large as its element: one of 200 by 50 gives a box of 200 by 50 by 1. Without an
    /// element, or when its width or height is not above 0, the box is 1 by 1 by 1.
    /// </summary>
    static HostBoxCollider2D IHostComponent<HostBoxCollider2D>.Add(SceneObject owner) =>
        new(HostPhysics.Put(owner, new BoxCollider(isFlat: true) { Size = HostPhysics.SizeOf(owner) }));

    public bool enabled { get => target.Enabled; set => target.Enabled = value; }

    public bool isTrigger { get => target.IsTrigger; set => target.IsTrigger = value; }

    public HostVector2 offset { get => new(target.Center.X, target.Center.Y); set => target.Center = new(value.x, value.y, 0); }

    /// <summary>
    /// Scripts see no depth here; each write sets it to 1, the same depth that SizeOf gives.
    /// </summary>
    public HostVector2 size { get => new(target.Size.X, target.Size.Y); set => target.Size = new(value.x, value.y, 1); }
}

public sealed class HostCircleCollider2D(SphereCollider target) : HostComponent(target.Owner, target), IHostComponent<HostCircleCollider2D>
{
    static HostCircleCollider2D? IHostComponent<HostCircleCollider2D>.Find(SceneObject owner) =>
        HostPhysics.Find<SphereCollider>(owner, isFlat: true) is { } circle ? new(circle) : null;

    /// <summary>
    /// Takes half the width and ignores the height: an element of 200 by 50 gets a radius of 100,
    /// and an object without a size gets 0.5.
    /// </summary>
    static HostCircleCollider2D IHostComponent<HostCircleCollider2D>.Add(SceneObject owner) =>
        new(HostPhysics.Put(owner, new SphereCollider(isFlat: true) { Radius = HostPhysics.SizeOf(owner).X / 2 }));

    public bool enabled { get => target.Enabled; set => target.Enabled = value; }

    public bool isTrigger { get => target.IsTrigger; set => target.IsTrigger = value; }

    public HostVector2 offset { get => new(target.Center.X, target.Center.Y); set => target.Center = new(value.x, value.y, 0); }

    public float radius { get => target.Radius; set => target.Radius = value; }
}

public sealed class HostBoxCollider(BoxCollider target) : HostComponent(target.Owner, target), IHostComponent<HostBoxCollider>
{
    static HostBoxCollider? IHostComponent<HostBoxCollider>.Find(SceneObject owner) => HostPhysics.Find<BoxCollider>(owner, isFlat: false) is { } box ? new(box) : null;

    /// <summary>
    /// Unlike the flat box, this one keeps the engine's own starting size, even on an element.
    /// </summary>
    static HostBoxCollider IHostComponent<HostBoxCollider>.Add(SceneObject owner) => new(HostPhysics.Put(owner, new BoxCollider(isFlat: false)));

    public bool enabled { get => target.Enabled; set => target.Enabled = value; }

    public bool isTrigger { get => target.IsTrigger; set => target.IsTrigger = value; }

    public HostVector3 center { get => target.Center; set => target.Center = value; }

    public HostVector3 size { get => target.Size; set => target.Size = value; }
}

public sealed class HostSphereCollider(SphereCollider target) : HostComponent(target.Owner, target), IHostComponent<HostSphereCollider>
{
    static HostSphereCollider? IHostComponent<HostSphereCollider>.Find(SceneObject owner) =>
        HostPhysics.Find<SphereCollider>(owner, isFlat: false) is { } ball ? new(ball) : null;

    static HostSphereCollider IHostComponent<HostSphereCollider>.Add(SceneObject owner) => new(HostPhysics.Put(owner, new SphereCollider(isFlat: false)));

    public bool enabled { get => target.Enabled; set => target.Enabled = value; }

    public bool isTrigger { get => target.IsTrigger; set => target.IsTrigger = value; }

    public HostVector3 center { get => target.Center; set => target.Center = value; }

    public float radius { get => target.Radius; set => target.Radius = value; }
}

internal static class HostPhysics
{
    /// <summary>
    /// Searches all colliders of the type, because one object may carry a flat and a spatial one of
    /// the same class. With several that match, the first wins.
    /// </summary>
    public static T? Find<T>(SceneObject owner, bool isFlat) where T : Collider => owner.GetAll<T>().FirstOrDefault(collider => collider.IsFlat == isFlat);

    public static T Put<T>(SceneObject owner, T component) where T : Component
    {
        // The layer is copied before the collider is attached, so it does not join the object
        // under another one. Later changes reach it through the setter of HostSceneObject.layer.
        if (component is Collider collider)
            collider.Layer = HostLayers.Of(owner);
        owner.Add(component);
        return component;
    }

    /// <summary>A collider on an element is as large as that.</summary>
    public static Vector3 SizeOf(SceneObject owner) => owner is Element { Rect: { Width: > 0, Height: > 0 } rect } ? new(rect.Width, rect.Height, 1) : Vector3.One;
}
