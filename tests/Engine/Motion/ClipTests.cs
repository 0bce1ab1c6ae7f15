namespace Oravine.Engine.Tests.Motion;

public class ClipTests
{
    private sealed class Listener : Component
    {
        public int Calls;

        [CallableByName]
        private void Land() => Calls++;

        private void Secret() => Calls += 100;
    }

    private static Clip Rise(string name = "Rise", float length = 1f, bool loops = false) =>
        new Clip(name, length, loops).X("Body/Head", Curve.Linear(0, 0, length, length));

    private static SceneObject Figure(Component animated) =>
        Stage.Add(new SceneObject("Figure") { new Listener(), animated, new SceneObject("Body") { new SceneObject("Head") } });

    [Fact]
    public void Clips_play_one_after_the_other_and_hold_at_speed_0()
    {
        using var host = new HeadlessHost();
        var player = new ClipPlayer().Add(Rise()).Add(new Clip("Fall", 1).X("Body/Head", Curve.Linear(0, 10, 1, 20)));
        var head = Figure(player).Find("Head")!;
        Assert.True(player.Play("Rise") && player.PlayQueued("Fall"));
        Assert.False(player.Play("Unknown"));
        host.Run(0.5);
        Assert.Equal(0.5f, head.Position.X, 3);
        player["Rise"]!.Speed = 0;
        host.Run(1);
        Assert.Equal(0.5f, head.Position.X, 3);
        player["Rise"]!.Speed = 1;
        host.Run(0.7);
        Assert.InRange(head.Position.X, 11f, 13f);
        host.Run(1);
        Assert.Equal(20f, head.Position.X);
        Assert.False(player.IsPlaying);
    }

    [Fact]
    public void A_clip_calls_only_marked_methods_and_each_once_a_round()
    {
        using var host = new HeadlessHost();
        var player = new ClipPlayer()
            .Add(Rise(loops: true).Event(0, "Land").Event(0.5f, "Land"))
            .Add(Rise("Once").Event(1, "Land").Event(0.2f, "Secret"));
        var listener = Figure(player).Get<Listener>()!;
        player.Play("Rise");
        host.Run(2.25);
        Assert.Equal(5, listener.Calls);
        player.Play("Once");
        host.Run(2);
        Assert.Equal(6, listener.Calls);
        Assert.Contains(host.Logged, line => line.Text.Contains("'Secret'"));
    }

    [Fact]
    public void An_animator_follows_triggers_and_parameters_and_keeps_its_state_while_off()
    {
        using var host = new HeadlessHost();
        var animator = new Animator().Add(Rise("Idle", loops: true)).Add(Rise("Jump"), then: "Idle").Add(Rise("Sleep"))
            .On("Jump", "Jump").When(state => state.GetInt("Tired") > 2, "Sleep", from: "Idle");
        var figure = Figure(animator);
        var entered = new List<string>();
        animator.StateEntered += entered.Add;
        host.Run(0.1);
        animator.SetTrigger("Jump");
        host.Run(0.5);
        figure.Active = false;
        host.Run(2);
        figure.Active = true;
        Assert.Equal("Jump", animator.State!.Name);
        host.Run(1);
        animator.SetInt("Tired", 3);
        host.Run(0.1);
        Assert.Equal(["Jump", "Idle", "Sleep"], entered);
    }

    [Fact]
    public void A_skeleton_queues_animations_on_its_track()
    {
        using var host = new HeadlessHost();
        var skeleton = new ClipSkeleton().Add(Rise("wave")).Add(Rise("idle"));
        Figure(skeleton);
        var ended = 0;
        skeleton.SetAnimation("wave", loops: false).Ended += () => ended++;
        skeleton.AddAnimation("idle", loops: true, delay: 0.5f).Ended += () => ended += 10;
        host.Run(1.1);
        Assert.Equal(("idle", 1), (skeleton.Current!.Name, ended));
        host.Run(2.5);
        Assert.Equal(21, ended);
    }

    [Fact]
    public void A_constrained_object_keeps_its_place_relative_to_what_it_follows()
    {
        using var host = new HeadlessHost();
        var ship = Stage.Add(new SceneObject());
        var pinned = Stage.Add(new SceneObject { Position = new(2, 0, 0) });
        var constraint = pinned.Add<ParentConstraint>();
        constraint.AddSource(ship);
        ship.Position = new(0, 5, 0);
        ship.EulerAngles = new(0, 0, 90);
        host.Step();
        Assert.Equal(2f, pinned.Position.X);
        constraint.IsOn = true;
        host.Step();
        Assert.Equal((0f, 7f), (MathF.Round(pinned.Position.X, 3), MathF.Round(pinned.Position.Y, 3)));
    }
}
