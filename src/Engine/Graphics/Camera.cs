using Oravine.Engine.Scenes;

namespace Oravine.Engine.Graphics;

/// <summary>What a camera wipes before it draws.</summary>
public enum ClearFlags { Nothing, Depth, SolidColor }

/// <summary>
/// Looks along its object's z axis. Points on the screen count in display units from the lower left corner.
/// The flat camera shows the interface: one unit of the world is one display unit, the origin is the middle.
/// </summary>
public sealed class Camera : Component
{
    /// <summary>Cameras draw in the order of their depth, later ones over earlier ones.</summary>
    public int Depth { get; set; }

    public ClearFlags Clears { get; set; } = ClearFlags.SolidColor;

    public Color Background { get; set; } = Color.Black;

    /// <summary>The sights of the objects that it draws.</summary>
    public IReadOnlyList<string> Sees { get; set; } = [SceneObject.DefaultSight];

    public bool IsPerspective { get; set; }

    /// <summary>How much world a flat camera shows from bottom to top; as much as the display is high unless it is set.</summary>
    public float Height { get => field > 0 ? field : Display.Size.Y; set; }

    /// <summary>Degrees from bottom to top.</summary>
    public float FieldOfView { get; set; } = 40;

    /// <summary>
    /// The shape of window (width by height) for which the picture was composed. A perspective camera widens its view
    /// in a narrower one, so that nothing is cut off at the sides. 0 leaves it.
    /// </summary>
    public float ComposedFor { get; set; }

    public float Near { get; set; } = 1;

    public float Far { get; set; } = 1000;

    public Matrix4x4 View
    {
        get
        {
            var position = Owner.WorldPosition;
            return Matrix4x4.CreateLookToLeftHanded(position, Owner.Forward, Owner.Up);
        }
    }

    public Matrix4x4 Projection
    {
        get
        {
            var aspect = Display.Size.X / Display.Size.Y;
            if (!IsPerspective)
                return Matrix4x4.CreateOrthographicLeftHanded(Height * aspect, Height, Near, Far);

            var slope = MathF.Tan(FieldOfView * MathF.PI / 360);
            if (aspect < ComposedFor)
                slope *= ComposedFor / aspect;
            return Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(2 * MathF.Atan(slope), aspect, Near, Far);
        }
    }

    /// <summary>A point of the world on the screen; z is its distance in front of the camera.</summary>
    public Vector3 WorldToScreen(Vector3 point)
    {
        var viewport = WorldToViewport(point);
        return new(viewport.X * Display.Size.X, viewport.Y * Display.Size.Y, viewport.Z);
    }

    /// <summary>As <see cref="WorldToScreen"/>, but from 0 to 1.</summary>
    public Vector3 WorldToViewport(Vector3 point)
    {
        var seen = Vector3.Transform(point, View);
        var clip = Vector4.Transform(seen, Projection);
        return new((clip.X / clip.W + 1) / 2, (clip.Y / clip.W + 1) / 2, seen.Z);
    }

    /// <summary>The point of the world that lies under a point of the screen, z in front of the camera.</summary>
    public Vector3 ScreenToWorld(Vector3 point) =>
        ViewportToWorld(new(point.X / Display.Size.X, point.Y / Display.Size.Y, point.Z));

    public Vector3 ViewportToWorld(Vector3 point)
    {
        var projection = Projection;
        var reach = IsPerspective ? point.Z : 1;
        var seen = new Vector3(
            (point.X * 2 - 1) * reach / projection.M11, (point.Y * 2 - 1) * reach / projection.M22, point.Z);
        return Matrix4x4.Invert(View, out var back) ? Vector3.Transform(seen, back) : Owner.WorldPosition;
    }

    /// <summary>The line of sight through a point of the screen.</summary>
    public Ray ScreenToRay(Vector2 point)
    {
        var near = ScreenToWorld(new(point, Near));
        var far = ScreenToWorld(new(point, Far));
        return new(near, Vector3.Normalize(far - near));
    }

    protected override void OnEnable() => Drawing.Add(this);

    protected override void OnDisable() => Drawing.Remove(this);
}
