/*
 * Tests the order, grouping and clipping of what is drawn, and how cameras map the world to the
 * screen. A RecordingDevice takes the place of the real one and keeps each batch, and every thing
 * gets a texture with its own name, so that a test can read the drawing order as a list of names.
 * Draw clears the record and runs one step of the host. Drawing.Device and Display are shared by
 * the whole process, so tests that change them put them back.
 */
namespace Oravine.Engine.Tests.Graphics;

public sealed class DrawingTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly RecordingDevice _device = new();

    /// <summary>
    /// The host is made by the field initialiser, so the device is set only after it exists.
    /// </summary>
    public DrawingTests() => Drawing.Device = _device;

    public void Dispose()
    {
        Drawing.Device = null;
        _host.Dispose();
    }

    [Fact]
    public void Everything_stands_in_one_order_of_layer_order_and_hierarchy()
    {
        // The layer counts before the order: -100 in Curtain still comes after everything in
        // Popups and Default.
        Add("last", SortingLayers.Curtain, -100);
        Add("second", SortingLayers.Default, 0);
        Add("fourth", SortingLayers.Popups, -5);
        Add("third", SortingLayers.Default, 0);
        Add("first", SortingLayers.Default, -32768);

        Assert.Equal(["first", "second", "third", "fourth", "last"], Draw());

        // With equal layer and order the place in the hierarchy decides, so the moved one now
        // comes before "second".
        Stage.Find("third")!.SiblingIndex = 0;
        Assert.Equal(["first", "third", "second", "fourth", "last"], Draw());
    }

    [Fact]
    public void A_flat_camera_draws_solid_things_at_their_place_in_the_hierarchy()
    {
        Add("page", SortingLayers.Popups, 3);
        // The solid body shares layer and order with "page" and so stands by its place in the
        // hierarchy. Its name in the result is that of its texture, in lower case.
        Stage.Add(new SceneObject("Body") { new SolidRenderer { Layer = SortingLayers.Popups, Order = 3 } });
        Add("next page", SortingLayers.Popups, 4);

        Assert.Equal(["page", "body", "next page"], Draw());
    }

    [Fact]
    public void A_perspective_camera_draws_far_things_first()
    {
        Stage.Add(new SceneObject("Camera") { new Camera { IsPerspective = true, Sees = ["World"] } });
        AddTo("near", 0, 10);
        AddTo("far", 0, 50);
        // The farthest of the three, yet drawn last, because order counts before distance. Only
        // "far" and "near", with equal order, are sorted by depth.
        AddTo("above", 1, 90);

        Assert.Equal(["far", "near", "above"], Draw());

        void AddTo(string name, int order, float depth)
        {
            var thing = Add(name, SortingLayers.Default, order);
            (thing.Sight, thing.Position) = ("World", new(0, 0, depth));
        }
    }

    [Fact]
    public void Each_camera_draws_only_what_it_sees_wherever_that_hangs()
    {
        // The greater depth makes this camera draw second, so "block" follows "label".
        Stage.Add(new SceneObject("Camera") { new Camera { Sees = ["Board"], Depth = 5 } });
        Stage.Add(new SceneObject("Camera") { new Camera { Sees = ["Default"] } });
        var board = Stage.Add(new SceneObject("Board") { Sight = "Board" });
        // The block sets no Sight of its own; hanging below the board is what makes the board's
        // camera see it.
        board.Add(Add("block", SortingLayers.Default, 0));
        Add("label", SortingLayers.Default, 0);

        Assert.Equal(["label", "block"], Draw());
    }

    [Fact]
    public void What_fails_to_draw_is_logged_and_hides_nothing_else()
    {
        Stage.Add(new SceneObject("Broken") { new BrokenRenderer() });
        Add("whole", SortingLayers.Default, 0);

        Assert.Equal(["whole"], Draw());
        Assert.Contains(_host.Logged, line => line.Text.Contains("out of ink"));
    }

    [Fact]
    public void An_element_that_fails_to_draw_leaves_its_neighbours_as_they_are()
    {
        // The broken element leaves a clip and tones behind when it throws, and the picture after
        // it must be drawn with neither.
        Stage.Add(new Element("Screen")
        {
            new BrokenElement("Broken"),
            new Picture(name: "Whole") { Size = new(100), Sprite = new Sprite(new Texture(4, 4, "whole")) },
        });
        _host.Step();

        var drawn = Assert.Single(_device.Batches);
        Assert.Equal(("whole", null, null), (drawn.State.Texture.Name, drawn.State.Clip, drawn.State.Tones));
        Assert.Contains(_host.Logged, line => line.Text.Contains("'Broken'") && line.Text.Contains("out of ink"));
    }

    [Fact]
    public void An_element_can_escape_the_clip_it_lies_in_and_keeps_its_place_in_the_order()
    {
        // The toys are larger than the clip area of 100, so each would be cut if its clip applied.
        Element Toy(string name, bool isClipped) =>
            new Picture(name: name) { Size = new(300), IsClipped = isClipped, Sprite = new Sprite(new Texture(4, 4, name)) };
        Stage.Add(new ClipArea { Size = new(100), Content = [Toy("first", true), Toy("free", false), Toy("last", true)] });
        _host.Step();

        Assert.Equal(["first", "free", "last"], _device.Batches.Select(batch => batch.State.Texture.Name));
        // Three batches are expected, as the change of clip parts the toys; only the middle one
        // has no clip.
        Assert.Equal([false, true, false], _device.Batches.Select(batch => batch.State.Clip == null));
    }

    [Fact]
    public void Equal_bodies_become_one_batch_and_their_own_settings_lie_over_the_material()
    {
        var mesh = Meshes.RoundedBox(Vector3.One, 0.1f);
        var (red, blue) = (new Material("red", Color.Hex("#FF0000")), new Material("blue", Color.Hex("#0000FF")));
        var tones = new Texture(2, 1, "tones");
        // Three renderers but four bodies, since the last has two materials and so draws the mesh
        // twice.
        MeshRenderer[] renderers = [new(mesh, red), new(mesh, blue), new(mesh, red, red)];
        // Overrides the colour for this renderer alone; the material stays red for the others.
        renderers[0].Properties.Set("_Color", Color.White);
        renderers[2].PropertiesOf(1).Set("_ShooterToneMap", tones);
        foreach (var renderer in renderers)
            Stage.Add(new SceneObject { renderer });
        _host.Step();

        // Colours differ within a batch, so red, blue and overridden white lie together. Only the
        // body with a tone texture needs a batch of its own.
        Assert.Equal([3, 1], _device.MeshBatches.Select(batch => batch.InstanceCount));
        Assert.Equal([Color.White, blue.Color, red.Color], _device.InstancesOf(_device.MeshBatches[0]).ToArray().Select(body => body.Color));
        Assert.Same(tones, _device.MeshBatches[1].State.Tones);

        _device.Forget();
        renderers[2].PropertiesOf(1).Set("_ShooterToneMap", (Texture?)null);
        // Changing the material reaches the third body, which has no colour of its own, but not
        // the first, whose white lies over it.
        red.Color = Color.Black;
        _host.Step();
        Assert.Equal([Color.White, blue.Color, Color.Black], _device.InstancesOf(_device.MeshBatches[0]).ToArray().Select(body => body.Color));
        Assert.Null(_device.MeshBatches[1].State.Tones);
    }

    [Fact]
    public void Shapes_of_one_texture_become_one_batch_and_clips_lie_inside_each_other()
    {
        var painter = new Painter(_device);
        // The view is 200 by 100 units on a screen of 400 by 200, so each unit is 2 pixels and the
        // world's centre lies at (200, 100).
        painter.Look(new(Matrix4x4.Identity, Matrix4x4.CreateOrthographicLeftHanded(200, 100, 0, 1), new(0, 0, 400, 200)));
        painter.Quad(new(0, 0, 1, 1), Color.White);
        painter.Quad(new(5, 0, 1, 1), Color.Black);
        painter.PushClip(new(-50, -50, 100, 100));
        // Together the two clips leave x from 0 to 50 and y from 0 to 10, which is 100 by 20
        // pixels from the centre.
        painter.PushClip(new(0, 0, 100, 10));
        painter.Quad(new(0, 0, 1, 1), Color.White);
        painter.PopClip();
        painter.PopClip();
        painter.Quad(new(0, 0, 1, 1), Color.White);
        painter.Flush();

        // The first two quads share a batch in spite of their colours and give 4 triangles; the
        // clip parts the other two, with 2 each.
        Assert.Equal([4, 2, 2], _device.Batches.Select(batch => batch.TriangleCount));
        Assert.Equal([null, new Rect(200, 100, 100, 20), null], _device.Batches.Select(batch => batch.State.Clip));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_point_of_the_world_is_found_again_under_its_place_on_the_screen(bool isPerspective)
    {
        var camera = new Camera { IsPerspective = isPerspective, Height = 40 };
        Stage.Add(new SceneObject("Camera") { Position = new(0, 30, -10), Rotation = Rotations.Look(new(0, -3, 1)), Content = [camera] });
        var point = new Vector3(3, 2, 4);

        // The result holds the depth beside the place on the screen, which is why ScreenToWorld
        // can find the very point again. The ray has no depth and finds it by its height instead.
        var seen = camera.WorldToScreen(point);
        var ray = camera.ScreenToRay(new(seen.X, seen.Y));

        Assert.True(seen.X > Display.Size.X / 2, "what lies to the right is seen on the right");
        Assert.True(camera.WorldToScreen(point + Vector3.UnitZ).Y > seen.Y, "what lies farther away is seen higher up");
        Assert.True(Vector3.Distance(point, camera.ScreenToWorld(seen)) < 0.01f);
        Assert.True(Vector3.Distance(point, ray.AtHeight(point.Y)!.Value) < 0.01f);
    }

    [Fact]
    public void A_narrow_window_does_not_cut_a_composed_view_at_its_sides()
    {
        var camera = new Camera { IsPerspective = true, ComposedFor = 0.5f };
        Stage.Add(new SceneObject("Camera") { camera });
        try
        {
            Display.Resize(1000, 2000);
            // The middle of the right edge, 10 units away, in a window of exactly the composed
            // ratio of 0.5.
            var edge = camera.ViewportToWorld(new(1, 0.5f, 10));
            Display.Resize(500, 2000);
            // At a ratio of 0.25 the same point must still lie on the right edge, so the view has
            // grown in height and not lost width.
            Assert.Equal(1, camera.WorldToViewport(edge).X, 0.001f);
        }
        finally
        {
            // The size is shared by all tests, so it is put back even when an assertion fails.
            Display.Resize(1125, 2436);
        }
    }

    /// <summary>
    /// The texture is named like the object, which is how Draw can tell what was drawn.
    /// </summary>
    private static SceneObject Add(string name, string layer, int order) => Stage.Add(new SceneObject(name)
    {
        new SpriteRenderer(new Sprite(new Texture(4, 4, name))) { Layer = layer, Order = order },
    });

    private string[] Draw()
    {
        // Without this the batches of an earlier step would be listed again.
        _device.Forget();
        _host.Step();
        return _device.Batches.Select(batch => batch.State.Texture.Name).ToArray();
    }

    private sealed class BrokenElement(string name) : Element(name)
    {
        protected override void Draw(Painter painter)
        {
            // Clip and tones are set and not taken back before the exception, so that the test
            // sees whether the caller restores them.
            painter.PushClip(new(0, 0, 1, 1));
            painter.Tones = (Color.Black, Color.White);
            throw new InvalidOperationException("out of ink");
        }
    }

    private sealed class SolidRenderer : Renderer
    {
        private readonly Sprite _look = new(new Texture(4, 4, "body"));

        /// <summary>
        /// Marks the renderer as solid, although it draws a plain sprite that shows up among the
        /// recorded batches.
        /// </summary>
        protected override bool IsSolid => true;

        public override void Draw(Painter painter) => painter.Sprite(_look, new(0, 0, 1, 1), Color.White);
    }

    private sealed class BrokenRenderer : Renderer
    {
        public override void Draw(Painter painter) => throw new InvalidOperationException("out of ink");
    }
}
