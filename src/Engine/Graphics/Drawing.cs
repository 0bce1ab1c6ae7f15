using Oravine.Engine.Scenes;

namespace Oravine.Engine.Graphics;

/// <summary>How the numbers of colours relate to light where colours are mixed.</summary>
public enum ColorSpace { Gamma = 0, Linear = 1 }

/// <summary>Draws the running world: each camera in turn, and for each camera everything it sees in the one order.</summary>
public static class Drawing
{
    private static readonly List<Renderer> Renderers = [];
    private static readonly List<Camera> Cameras = [];
    private static Renderer[] _seen = [];
    private static ulong[] _keys = [];
    private static int _placedAt = -1;
    private static Painter? _painter;
    private static IGraphicsDevice? _device;

    /// <summary>Raised after a frame was drawn, before it is shown.</summary>
    public static event Action? Drawn;

    /// <summary>Where the world is drawn; without one, as in most tests, nothing is.</summary>
    public static IGraphicsDevice? Device
    {
        get => _device;
        set
        {
            if (_device == null && value != null)
                Phases.Draw.Add(Draw);
            if (_device != null && value == null)
                Phases.Draw.Remove(Draw);
            _device = value;
            _painter = value == null ? null : new Painter(value);
        }
    }

    /// <summary>The frame runs, but nobody will see it.</summary>
    internal static bool IsPaused { get; set; }

    /// <summary>Colours are mixed as they are written.</summary>
    public static ColorSpace ColorSpace => ColorSpace.Gamma;

    /// <summary>The camera that shows the interface: the uppermost flat one that looks at it, or a stand-in. Flat worlds lie below it.</summary>
    public static Camera Main
    {
        get
        {
            Camera? main = null;
            foreach (var camera in Cameras)
            {
                if (!camera.IsPerspective && camera.Sees.Contains(SceneObject.DefaultSight) && (main == null || camera.Depth > main.Depth))
                    main = camera;
            }

            return main ?? StandIn;
        }
    }

    private static Camera StandIn { get; } = MakeFlatCamera().Get<Camera>()!;

    /// <summary>An object with a camera that shows the interface's world. It stands back, so that a card may turn over.</summary>
    public static SceneObject MakeFlatCamera(string name = "Main camera") => new(name)
    {
        Position = new(0, 0, -1000),
        Content = [new Camera { Near = 0, Far = 2000, Clears = ClearFlags.Depth }],
    };

    internal static void Add(Renderer renderer)
    {
        renderer.ListIndex = Renderers.Count;
        Renderers.Add(renderer);
        _placedAt = -1;
    }

    internal static void Remove(Renderer renderer)
    {
        var last = Renderers[^1];
        Renderers[renderer.ListIndex] = last;
        last.ListIndex = renderer.ListIndex;
        renderer.ListIndex = -1;
        Renderers.RemoveAt(Renderers.Count - 1);
    }

    internal static void Add(Camera camera) => Cameras.Add(camera);

    internal static void Remove(Camera camera) => Cameras.Remove(camera);

    private static void Draw()
    {
        if (_painter is not { } painter || IsPaused)
            return;

        NumberPlaces();
        var area = new Rect(0, 0, Display.PixelWidth, Display.PixelHeight);
        painter.Look(new(Matrix4x4.Identity, Matrix4x4.Identity, area));
        painter.Clear(Color.Black);
        Cameras.Sort(static (a, b) => a.Depth.CompareTo(b.Depth));
        foreach (var camera in Cameras)
            Draw(camera, painter, area);
        if (Main == StandIn)
            Draw(StandIn, painter, area);
        painter.EndFrame();
        Drawn?.Invoke();
    }

    private static void Draw(Camera camera, Painter painter, Rect area)
    {
        painter.Look(new(camera.View, camera.Projection, area));
        painter.DepthTest = camera.IsPerspective;
        if (camera.Clears != ClearFlags.Nothing)
            painter.Clear(camera.Clears == ClearFlags.SolidColor ? camera.Background : null);

        var count = Collect(camera);
        Array.Sort(_keys, _seen, 0, count);
        for (var i = 0; i < count; i++)
        {
            try
            {
                _seen[i].Draw(painter);
            }
            catch (Exception e)
            {
                Log.Exception(e, "Graphics");
                painter.Recover(clips: 0);
            }
        }

        painter.Flush();
        Array.Clear(_seen, 0, count);
    }

    /// <summary>Finds what the camera sees, with a number for each that puts them in order.</summary>
    private static int Collect(Camera camera)
    {
        if (_seen.Length < Renderers.Count)
        {
            _seen = new Renderer[Renderers.Count * 2];
            _keys = new ulong[_seen.Length];
        }

        var view = camera.View;
        var depth = new Vector4(view.M13, view.M23, view.M33, view.M43);
        var count = 0;
        foreach (var renderer in Renderers)
        {
            if (!Sees(camera, renderer.Owner.SightInWorld))
                continue;

            // Layer, order, solid or not, far to near, place in the hierarchy. A flat camera knows no depth.
            var (layer, order) = renderer.Rank;
            var key = (ulong)layer << 60 | (ulong)(order - short.MinValue) << 44;
            if (camera.IsPerspective && !renderer.IsSolid)
            {
                var distance = Vector4.Dot(depth, new(renderer.Owner.LocalToWorld.Translation, 1)) / camera.Far;
                key |= 1UL << 43 | (ulong)((1 - Math.Clamp(distance, 0, 1)) * 0x1FFFFF) << 22;
            }

            _keys[count] = key | (uint)renderer.Place & 0x3FFFFF;
            _seen[count++] = renderer;
        }

        return count;
    }

    private static bool Sees(Camera camera, string sight)
    {
        for (var i = 0; i < camera.Sees.Count; i++)
        {
            if (camera.Sees[i] == sight)
                return true;
        }

        return false;
    }

    /// <summary>Counts through the hierarchy, but only after it changed.</summary>
    internal static void NumberPlaces()
    {
        if (_placedAt == SceneObject.TreeChanges)
            return;
        _placedAt = SceneObject.TreeChanges;
        var place = 0;
        foreach (var scene in Stage.Scenes.Loaded)
            NumberPlaces(scene, ref place);
    }

    private static void NumberPlaces(SceneObject sceneObject, ref int place)
    {
        if (!sceneObject.IsActive)
            return;
        for (var i = 0; i < sceneObject.Components.Count; i++)
        {
            if (sceneObject.Components[i] is Renderer renderer)
                renderer.Place = ++place;
        }

        for (var i = 0; i < sceneObject.Children.Count; i++)
            NumberPlaces(sceneObject.Children[i], ref place);
    }
}
