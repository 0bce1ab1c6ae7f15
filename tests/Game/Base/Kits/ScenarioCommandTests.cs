/*
 * Runs single scenario commands inside a scenario on the stage: a tweened move, a frozen position,
 * pooled particles and an animator clip. A test builds the object tree, starts the scenario,
 * advances the headless host and compares positions, children and tasks just before and just after
 * the expected moment. Besides the visible effect, the tests check what is left behind: authored
 * values, temporary objects and pooled copies.
 */
using Oravine.Game.Base.Kits.Animation;
using Oravine.Game.Base.Kits.Pools;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Tests.Base.Kits;

public class ScenarioCommandTests
{
    /// <summary>
    /// A duration of 1 s at time scale 2 lasts 0.5 s, so the run is open at 0.45 s and complete at
    /// 0.55 s. The configuration must read 1 again afterwards, or the next run would scale an
    /// already scaled value.
    /// </summary>
    [Fact]
    public void A_move_follows_the_scale_and_gives_the_authored_time_back()
    {
        using var host = new HeadlessHost();
        var (moved, end) = (new SceneObject("Moved"), new SceneObject("End") { Position = new(4, 0, 0) });
        var configuration = new TweenMoveCommandConfiguration { End = end, Duration = 1 };
        var scenario = new Scenario { new TweenMoveCommand { Configuration = configuration, WaitForComplete = true } };
        scenario.TimeScale = 2;
        Stage.Add(new SceneObject { configuration, scenario, moved, end });
        scenario.MuteWarmUpIgnoreCommands();
        // The configuration names only the end point. The object to move comes in as the
        // scenario's parameter, so it is set before the run starts.
        scenario.SetParameter(moved);
        var run = scenario.ExecuteCommands();
        host.Run(0.45);
        Assert.False(run.IsCompleted);
        host.Run(0.1);
        Assert.True(run.IsCompletedSuccessfully);
        Assert.Equal(4f, moved.WorldPosition.X);
        Assert.Equal(1f, configuration.Duration);
    }

    [Fact]
    public void A_frozen_object_stays_and_is_let_go()
    {
        using var host = new HeadlessHost();
        var constraint = new ParentConstraint();
        var pinned = new SceneObject("Pinned") { constraint };
        var carrier = Stage.Add(new SceneObject { pinned });
        var scenario = new Scenario { new FreezePositionCommand { ParentConstraint = constraint, UseDefaultParent = true, Release = true, ReleaseDelay = 0.5f, ResetYPosition = 3 } };
        carrier.Add(scenario);
        scenario.Execute();
        // The pinned object is a child of the carrier and would normally move along to x = 9. The
        // constraint has to hold it at zero until the release after 0.5 s.
        carrier.Position = new(9, 0, 0);
        host.Run(0.4);
        Assert.Equal(Vector3.Zero, pinned.WorldPosition);
        host.Run(0.2);
        // Once released, it follows its parent again in x, while y takes the 3 from
        // ResetYPosition. The helper object and the constraint's source must both be gone by then.
        Assert.Equal(new Vector3(9, 3, 0), pinned.WorldPosition);
        Assert.Null(Stage.Find("TemporaryParent - FreezePositionCommand"));
        Assert.Equal(0, constraint.SourceCount);
    }

    private sealed class Paint : Component, IParticleColorProvider
    {
        public Color GetColor() => new(1, 0, 0);
    }

    [Fact]
    public void Pooled_particles_are_tinted_and_go_back_when_they_have_died()
    {
        using var host = new HeadlessHost();
        var context = new ObjectPoolContextConfiguration
        {
            Id = "effects", PoolElements = [new() { Id = "Spark", UseParentColor = true, Template = new("Spark", MakeSpark) }],
        };
        var pool = new ObjectPoolImpl(new RecordingLogger(), [context], new Container());
        host.Finish(pool.InitializeAsync());
        var (original, paint, anchor) = (MakeSpark(), new Paint(), new SceneObject("Anchor"));
        // The command refers to this object's particle system, but what plays is a copy from the
        // pool, found under the anchor.
        original.Active = false;
        var command = new EmitColoredParticlesCommand
        {
            ParticleSystem = original.Get<ParticleSystem>(), IsPooled = true, PooledParticleAnchor = anchor,
            PoolContextConfiguration = context, ColorProvider = paint,
        };
        // Hands the command the pool it borrows from, before the scenario first executes.
        command.Construct(pool);
        var scenario = new Scenario { command };
        var view = Stage.Add(new SceneObject { paint, scenario, anchor, original });

        scenario.Execute();
        host.Run(0.1);
        var copy = Assert.Single(anchor.Children);
        Assert.Equal(new Color(1, 0, 0), copy.Get<ParticleSystem>()!.Particles[0].Color);
        // The system lasts 0.1 s and its particles live 0.5 s, so they are dead well before this
        // second ends.
        host.Run(1);
        Assert.Empty(anchor.Children);
        // Getting the same copy proves that it was returned and not destroyed. It is then given
        // back, so the pool is whole for the next part.
        Assert.Same(copy, pool.Get<SceneObject>("effects", "Spark"));
        pool.Return("effects", copy);

        scenario.Execute();
        scenario.Execute();
        Assert.Equal(2, anchor.Children.Count);
        // Two copies are still playing. Switching the view off must clear the anchor at once, as
        // no frame is run before the check.
        view.Active = false;
        Assert.Empty(anchor.Children);
    }

    private static SceneObject MakeSpark() =>
        new("Spark") { new ParticleSystem { Duration = 0.1f, Life = 0.5f, Bursts = [new(0, 4)] } };

    /// <summary>
    /// The one-second clip lasts 1 / scale seconds, so 0.5 s at scale 2. A scale of 0 counts as
    /// normal speed and does not stop the clip. Halfway through, x is about 0.5, because the curve
    /// is linear.
    /// </summary>
    [Theory]
    [InlineData(2f, 0.5)]
    [InlineData(1f, 1)]
    [InlineData(0f, 1)]
    public void A_views_clip_plays_at_the_scenarios_speed(float scale, double seconds)
    {
        using var host = new HeadlessHost();
        var animator = new VelmAnimator { Animations = { ["Intro"] = new Clip("Intro", 1).X("", Curve.Linear()) } };
        var scenario = new Scenario { new PlayVelmAnimation { Animator = animator, AnimationName = "Intro", WaitForComplete = true } };
        scenario.TimeScale = scale;
        var view = Stage.Add(new SceneObject { new ClipPlayer(), animator, scenario });
        var run = scenario.ExecuteCommands();
        host.Run(seconds / 2);
        Assert.Equal(0.5f, view.Position.X, 1);
        Assert.False(run.IsCompleted);
        host.Run(seconds / 2 + 0.05);
        Assert.True(run.IsCompletedSuccessfully);
    }
}
