/*
 * Runs interface effects on a headless host and measures what they leave behind: mesh corners,
 * draw batches, alphas, positions, shown text and opened links. A test builds its elements, puts
 * them on the static Stage, advances time with Step, Run or RunUntil, and then reads the result.
 * xUnit makes a new instance for each case, so the host field starts afresh and Dispose ends it.
 * Drawing.Device, ServiceLocator and Localisation.Override are static, so what a test sets there
 * outlives the instance.
 */
using System.Reflection;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Home.Consent;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Effects;
using Oravine.Game.Tests.Base.Analytics;

namespace Oravine.Game.Tests.Interface;

public sealed class EffectTests : IDisposable
{
    private readonly HeadlessHost _host = new();

    public void Dispose() => _host.Dispose();

    /// <summary>
    /// The radius is 50, half the shorter side of 100 by 200. Fill origin 2 starts at the top, so a
    /// clockwise quarter ends at (50, 0) and an anticlockwise one at (-50, 0). An amount of 0.03 is
    /// 10.8 degrees, whose sine and cosine are 0.187 and 0.982. Without a sprite the counts fit 2 +
    /// 128 × amount: 34 for a quarter, 130 for a full turn.
    /// </summary>
    [Theory]
    [InlineData(0, false, true, 0, 0, 0)]
    [InlineData(1, false, true, 130, 0, 50)]
    [InlineData(1, true, true, 903, 0, 50)]
    [InlineData(0.03f, true, true, 42, 50 * 0.187f, 50 * 0.982f)]
    [InlineData(0.25f, false, true, 34, 50, 0)]
    [InlineData(0.25f, false, false, 34, -50, 0)]
    public void A_slice_grows_round_its_disc(float amount, bool hasSprite, bool clockwise, int corners, float endX, float endY)
    {
        var sprite = new Sprite(new Texture(8, 8));
        var slice = hasSprite ? new RadialSlice(sprite) : new RadialSlice();
        (slice.Size, slice.FillOrigin, slice.FillAmount, slice.FillClockwise) = (new(100, 200), 2, amount, clockwise);
        // Has to be attached before the step, because it receives the mesh only while the slice is
        // being built.
        var built = new BuiltMesh();
        slice.Add(built);
        Stage.Add(slice);
        Drawing.Device = new RecordingDevice();
        _host.Step();
        // The device is static, so it is taken away as soon as the one step is drawn.
        Drawing.Device = null;
        Assert.Equal(corners, built.Corners.Length);
        // An amount of zero builds no corners, and indexing the last one would throw.
        if (corners > 0)
            Assert.True(Vector3.Distance(new(endX, endY, 0), built.Corners[^1].Position) < 0.2f, built.Corners[^1].ToString());
    }

    [Fact]
    public void A_shine_lies_on_sprites_and_pictures_while_it_is_switched_on()
    {
        var sprite = new Sprite(new Texture(8, 8));
        // One shine sits beside a SpriteRenderer, the other inside a Picture, so both kinds of
        // host are covered by one count.
        SpriteSpecularHelper[] shines = [new(), new()];
        Stage.Add(new SceneObject { new SpriteRenderer(sprite), shines[0] });
        Stage.Add(new Picture(sprite) { Size = new(100), Content = [shines[1]] });
        var device = new RecordingDevice();
        Drawing.Device = device;
        // Tuple parts are evaluated from left to right: first both shines on, then both off on the
        // same scene.
        Assert.Equal((2, 0), (CountShines(), CountShines(isOn: false)));
        Drawing.Device = null;

        int CountShines(bool isOn = true)
        {
            Array.ForEach(shines, shine => shine.Enabled = isOn);
            // Drops the batches of the previous call, so that the count covers a single step.
            device.Forget();
            _host.Step();
            return device.Batches.Count(batch => batch.State.Glows);
        }
    }

    [Fact]
    public void Particles_fade_before_the_elements_around_them()
    {
        var particles = new ParticleElement(new()) { Alpha = 0.8f };
        var opacity = new InheritedParticleOpacity();
        var root = Stage.Add(new Slot { Alpha = 0.5f, Content = [new Slot { Content = [particles, opacity] }] });
        _host.Step();
        // Plain inheritance would give 0.8 × 0.5 = 0.4. The expected 0.2 equals 0.8 × 0.5 × 0.5,
        // which is why particles vanish sooner than their surroundings.
        Assert.Equal(0.2f, particles.Alpha, 4);
        root.Alpha = 1;
        _host.Step();
        // A return to exactly 0.8 shows that the particles' own alpha is remembered and not
        // multiplied again at each step.
        Assert.Equal(0.8f, particles.Alpha, 4);
        root.Alpha = 0.1f;
        _host.Step();
        opacity.Enabled = false;
        // No step lies between switching off and this check, so disabling itself must restore the
        // alpha.
        Assert.Equal(0.8f, particles.Alpha, 4);
    }

    [Fact]
    public void A_count_ends_once_also_when_it_is_broken_off()
    {
        var (number, ends) = (new Label("?"), 0);
        var counting = new UpdateTextAmountAnimation(0.5f);
        var counter = Stage.Add(new Slot { Content = [number, counting] });
        counting.UpdateTextAmount(100, 50, number, () => ends++);
        _host.Run(0.25);
        // Halfway through the half second the number must have passed the middle, 75, without
        // having reached 50.
        Assert.InRange(int.Parse(number.Shown), 51, 74);
        _host.Run(0.5);
        Assert.Equal(("50", 1), (number.Shown, ends));

        counting.UpdateTextAmount(0, 9, number, () => ends++);
        _host.Step();
        // Destroyed after one step of a half-second count. The end callback must still come, once,
        // which raises the total from 1 to 2.
        counter.Destroy();
        _host.Run(0.1);
        Assert.Equal(2, ends);
    }

    [Fact]
    public void A_badge_flies_to_its_target_and_bursts_there()
    {
        var (source, target) = (new Slot { Size = new(300, 80), Offset = new(-200, 100) }, new Slot { Offset = new(200, -300) });
        // With PlaysOnEnable off, activating the object alone would not start the particles, so
        // IsPlaying at the end proves an explicit start.
        var explosion = new ParticleSystem { PlaysOnEnable = false };
        var bursts = new SceneObject("Burst") { explosion };
        // Starts inactive, so the controller has to activate it when the badge arrives.
        bursts.Active = false;
        var controller = new MultiplicationAnimationController(MultiplicationAnimation.Template, source, target, explosion);
        var screen = Stage.Add(new Slot { Content = [source, target, bursts, controller] });
        controller.SpawnAnimation();
        _host.Step();
        var badge = screen.Find("Multiplication")!;
        Assert.True(Vector3.Distance(source.WorldPosition, badge.WorldPosition) < 0.1f);
        var last = Vector3.Zero;
        _host.RunUntil(() =>
        {
            // The badge is destroyed on arrival, so its last position is kept while it still
            // exists. That sample precedes the landing, hence the tolerance of 30 below.
            last = badge.Exists() ? badge.WorldPosition : last;
            return !badge.Exists();
        }, 5);
        Assert.True(Vector3.Distance(target.WorldPosition, last) < 30, last.ToString());
        Assert.True(explosion.IsPlaying && bursts.Active);
    }

    [Fact]
    public void Particles_are_fitted_to_their_sprite()
    {
        var renderer = new SpriteRenderer(new Sprite(new Texture(100, 100))) { Fit = SpriteFit.Sliced, Size = new(2, 1) };
        var (ball, box) = (new ParticleSystem { Shape = new SphereShape(9) }, new ParticleSystem { Shape = new BoxShape(Vector3.One, Vector3.UnitY) });
        // Only the ball asks for a dynamic maximum; the box keeps its 200.
        var constraint = new ParticleSpriteRectConstraint(renderer, [new(ball) { DynamicMaxParticles = true, SpriteAreaRange = (0, 4) }, new(box)]);
        Stage.Add(new SceneObject { Scale = new(2), Content = [renderer, constraint] });
        constraint.UpdateEmitterSize();
        constraint.UpdateMaxParticles();
        // Size (2, 1) under scale 2 covers 4 by 2. The sphere gets half the shorter side, 1, in
        // place of 9, and the box gets (4, 2) with its depth of 1 kept.
        Assert.Equal([new SphereShape(1), new BoxShape(new(4, 2, 1), Vector3.UnitY)], new[] { ball.Shape, box.Shape });
        Assert.Equal((55, 200), (ball.Maximum, box.Maximum));
    }

    /// <summary>
    /// The jump to (10, 0) takes no time, and the remaining 5 units are done at ten a second, so a
    /// loop lasts 0.5 s. At 0.75 s Restart is halfway again at y 2.5, while Incremental has added
    /// one whole path of (10, 5). Yoyo at 0.6 s has come back by one unit, to 4.
    /// </summary>
    [Theory]
    [InlineData(WaypointLoop.Restart, true, 0.25f, 10, 2.5f)]
    [InlineData(WaypointLoop.Restart, true, 0.75f, 10, 2.5f)]
    [InlineData(WaypointLoop.Yoyo, true, 0.6f, 10, 4)]
    [InlineData(WaypointLoop.Incremental, true, 0.75f, 20, 7.5f)]
    [InlineData(WaypointLoop.Restart, false, 5, 10, 2.5f)]
    public void A_chain_of_waypoints_is_followed(WaypointLoop loop, bool isConsistent, float seconds, float x, float y)
    {
        Waypoint At(float wayX, float wayY, bool jumps = false) => new(Stage.Add(new SceneObject { Position = new(wayX, wayY, 0) }), jumps);
        var moved = Stage.Add(new SceneObject { new TweenWaypoints(At(0, 0), At(10, 0, jumps: true), At(10, 5)) { ConsistentSpeed = isConsistent, LoopType = loop } });
        _host.Run(seconds);
        Assert.True(Vector3.Distance(new(x, y, 0), moved.Position) < 0.4f, moved.Position.ToString());
        var place = moved.Position;
        // An inactive object must stay where it was while time goes on.
        moved.Active = false;
        _host.Run(0.3);
        Assert.Equal(place, moved.Position);
    }

    [Fact]
    public void Rewards_have_a_place_for_each_number()
    {
        var root = Stage.Add(TargetTransformsContainer.Build());
        var container = root.Get<TargetTransformsContainer>()!;
        for (var count = 1; count <= 9; count++)
        {
            var places = container.GetPositions(count).Select(target => target.Position).ToList();
            Assert.Equal(count, places.Distinct().Count());
            // Sorted, the reveal order must be 0 to count - 1, so no place is skipped or revealed
            // twice.
            Assert.Equal(Enumerable.Range(0, count), container.GetRevealOrder(count).Order());
        }

        // Ten exceeds the nine arrangements checked above, and the answer is then the arrangement
        // asked for last. This call makes that 4 instead of the loop's 9.
        container.GetPositions(4);
        Assert.Equal(4, container.GetPositions(10).Count);
    }

    [Theory]
    [InlineData("https://oravine.example/news", "https://oravine.example/news")]
    [InlineData("", "https://oravine.example/legal/privacy.html?lang=en")]
    [InlineData("file:///bin/sh", null)]
    [InlineData("calculator", null)]
    public void Links_in_texts_lead_only_to_web_pages(string link, string? opened)
    {
        var analytics = DispatchProxy.Create<IAppCycleAnalyticsService, RemoteContentLogListenerTests.CallRecorder>();
        // Emptied before and after, because the locator is shared with other tests.
        ServiceLocator.Clear();
        ServiceLocator.Add(analytics);
        ServiceLocator.Add<ITermsAndConditionsService>(new TermsAndConditionsService(null!, null!, new() { Site = "https://oravine.example", Support = "" }));
        Oravine.Engine.Text.Localisation.Override = key => key == "LINKED" ? $"<link=\"{link}\">Read this</link>" : null;
        Stage.Add(new Label(name: "Text") { Size = new(400, 100), Content = [new LinkPointer("LINKED")] });
        _host.Step();
        _host.Press("Text");
        // Stands for leaving for the browser and coming back. Focus is gained twice, yet the
        // analytics may be called only once.
        Platform.Focus(false);
        Platform.Focus(true);
        Platform.Focus(true);
        _host.Step();
        // SingleOrDefault throws on a second opened link, so this also checks that one press opens
        // no more than one.
        Assert.Equal(opened, _host.OpenedLinks.SingleOrDefault()?.ToString());
        Assert.Equal(opened == null ? 0 : 1, ((RemoteContentLogListenerTests.CallRecorder)(object)analytics).Calls.Count);
        ServiceLocator.Clear();
    }

    /// <summary>Keeps what a picture was built of.</summary>
    private sealed class BuiltMesh : Component, IPictureModifier
    {
        /// <summary>
        /// Stays empty if no mesh is built, which the zero case relies on.
        /// </summary>
        public Vertex2D[] Corners { get; private set; } = [];

        /// <summary>
        /// Copies the vertices, so later changes to the mesh do not reach the test.
        /// </summary>
        public void Modify(PictureMesh mesh) => Corners = mesh.Vertices.ToArray();
    }
}
