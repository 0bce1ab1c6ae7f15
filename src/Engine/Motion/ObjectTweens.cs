using System.Runtime.CompilerServices;
using Oravine.Engine.Maths;
using Oravine.Engine.Scenes;

namespace Oravine.Engine.Motion;

/// <summary>Tweens of a scene object. They carry the object as their target and end with it.</summary>
public static class ObjectTweens
{
    // The latest of each object, by which the next one knows where to come to rest.
    private static readonly ConditionalWeakTable<SceneObject, Swing> Swings = new();

    /// <summary>Moves to a place relative to the parent.</summary>
    public static Tween MoveTo(this SceneObject moved, Vector3 to, float seconds) =>
        Tween.To(() => moved.Position, to, seconds, value => moved.Position = value).Of(moved);

    public static Tween MoveToWorld(this SceneObject moved, Vector3 to, float seconds) =>
        Tween.To(() => moved.WorldPosition, to, seconds, value => moved.WorldPosition = value).Of(moved);

    public static Tween ScaleTo(this SceneObject scaled, Vector3 to, float seconds) =>
        Tween.To(() => scaled.Scale, to, seconds, value => scaled.Scale = value).Of(scaled);

    public static Tween ScaleTo(this SceneObject scaled, float to, float seconds) => scaled.ScaleTo(new Vector3(to), seconds);

    /// <summary>Turns the shorter way round to a rotation relative to the parent.</summary>
    public static Tween RotateTo(this SceneObject turned, Quaternion to, float seconds) =>
        Tween.To(() => turned.Rotation, to, seconds, value => turned.Rotation = value).Of(turned);

    public static Tween RotateTo(this SceneObject turned, Vector3 degrees, float seconds) =>
        turned.RotateTo(Rotations.FromEuler(degrees), seconds);

    /// <summary>Turns on by so many degrees; more than a full turn is possible.</summary>
    public static Tween TurnBy(this SceneObject turned, Vector3 degrees, float seconds)
    {
        var start = Quaternion.Identity;
        return Tween.To(Vector3.Zero, degrees, seconds, value => turned.Rotation = start * Rotations.FromEuler(value))
            .OnStart(() => start = turned.Rotation).Of(turned);
    }

    /// <summary>Moves through points in the world, at an even speed before easing.</summary>
    public static Tween MoveAlong(this SceneObject moved, IReadOnlyList<Vector3> points, float seconds, PathKind kind = PathKind.Smooth)
    {
        MotionPath? path = null;
        return Tween.To(0f, 1f, seconds, value => moved.WorldPosition = (path ??= new([moved.WorldPosition, .. points], kind)).At(value))
            .Of(moved);
    }

    /// <summary>Swings the scale by so much and lets it come to rest where it was. What is tapped again meanwhile doesn't grow.</summary>
    public static Tween PunchScale(this SceneObject punched, Vector3 by, float seconds, int swings = 10)
    {
        var swing = new Swing();
        return Tween.To(0f, 1f, seconds, t => punched.Scale = swing.Shown = swing.Rest + by * (MathF.Sin(t * swings * MathF.PI / 2f) * (1f - t)))
            .OnStart(() =>
            {
                swing.Rest = Swings.TryGetValue(punched, out var last) && last.Shown == punched.Scale ? last.Rest : punched.Scale;
                Swings.AddOrUpdate(punched, swing);
            })
            .Ease(Ease.Linear).Of(punched);
    }

    /// <summary>Makes the object the tween's target and its life the tween's.</summary>
    public static T Of<T>(this T tween, object owner) where T : Tween => tween.For(owner).LinkTo(owner);

    private sealed class Swing
    {
        public Vector3 Rest { get; set; } = Vector3.One;

        public Vector3 Shown { get; set; }
    }
}
