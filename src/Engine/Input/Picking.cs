using Oravine.Engine.Graphics;
using Oravine.Engine.Scenes;

namespace Oravine.Engine.Input;

/// <summary>One object met by a ray.</summary>
public readonly record struct RayHit(SceneObject Target, float Distance, Vector3 Point);

/// <summary>Finds the objects of the world that something points at, by their hit shapes.</summary>
public static class Picking
{
    private static readonly List<HitShape> Shapes = [];

    static Picking() => Stage.Closed += Shapes.Clear;

    /// <summary>What a ray meets of one sight, nearest first; equal ones in the order in which they came to the world.</summary>
    public static IReadOnlyList<RayHit> RaycastAll(Ray ray, string sight, int most = 128)
    {
        var hits = new List<RayHit>();
        foreach (var shape in Shapes)
        {
            if (Enter(shape, ray, sight) is { } distance)
                hits.Add(new(shape.Owner, distance, ray.At(distance)));
        }

        return hits.OrderBy(hit => hit.Distance).Take(most).ToList();
    }

    /// <summary>The nearest object that a ray meets. It leaves no garbage, so it may be asked in every frame.</summary>
    public static SceneObject? Nearest(Ray ray, string sight)
    {
        (SceneObject? Target, float Distance) nearest = (null, float.MaxValue);
        foreach (var shape in Shapes)
        {
            if (Enter(shape, ray, sight) is { } distance && distance < nearest.Distance)
                nearest = (shape.Owner, distance);
        }

        return nearest.Target;
    }

    /// <summary>The nearest object whose shape covers a point of the flat world, seen along z.</summary>
    public static SceneObject? At(Vector2 world, string sight = SceneObject.DefaultSight)
    {
        var hits = RaycastAll(new(new(world, -10000), Vector3.UnitZ), sight, most: 1);
        return hits.Count > 0 ? hits[0].Target : null;
    }

    /// <summary>The camera that shows an object.</summary>
    public static Camera CameraOf(SceneObject target) => target is Interface.Element
        ? Drawing.Main
        : Stage.FindAll<Camera>().FirstOrDefault(camera => camera.Sees.Contains(target.SightInWorld)) ?? Drawing.Main;

    internal static void Add(HitShape shape) => Shapes.Add(shape);

    internal static void Remove(HitShape shape) => Shapes.Remove(shape);

    // The direction keeps its length in the object's space, so distances come out in the world's.
    private static float? Enter(HitShape shape, Ray ray, string sight) =>
        shape.Owner.SightInWorld == sight && Matrix4x4.Invert(shape.Owner.LocalToWorld, out var toLocal)
            ? shape.Enter(Vector3.Transform(ray.Origin, toLocal), Vector3.TransformNormal(ray.Direction, toLocal))
            : null;
}
