namespace Oravine.Engine.Tests.Motion;

public class TweenTests
{
    [Fact]
    public void A_tween_reads_its_start_after_the_delay_and_ends_exactly()
    {
        using var host = new HeadlessHost();
        var ball = Stage.Add(new SceneObject());
        var events = new List<string>();
        var tween = ball.MoveTo(new(10, 0, 0), 1).Delay(0.5f).Ease(Ease.Linear)
            .OnComplete(() => events.Add("complete")).OnKill(() => events.Add("kill"));

        host.Run(0.4);
        ball.Position = new(2, 0, 0);
        host.Run(0.6);
        Assert.Equal(6f, ball.Position.X, 2);
        host.Run(0.5);
        Assert.Equal(10f, ball.Position.X);
        Assert.Equal(["complete", "kill"], events);
        Assert.False(tween.IsActive);
        Assert.Empty(Tweens.Playing);
    }

    [Fact]
    public void Complete_jumps_to_the_end_inside_the_call_and_kill_stays_where_it_is()
    {
        using var host = new HeadlessHost();
        var (a, b) = (0f, 0f);
        var events = new List<string>();
        var completed = Tween.To(0f, 1f, 1, value => a = value).OnComplete(() => events.Add("a complete")).OnKill(() => events.Add("a kill"));
        var killed = Tween.To(0f, 1f, 1, value => b = value).OnComplete(() => events.Add("b complete")).OnKill(() => events.Add("b kill"));
        host.Run(0.2);
        completed.Complete();
        killed.Kill();
        host.Run(1);
        Assert.Equal(1f, a);
        Assert.InRange(b, 0.01f, 0.9f);
        Assert.Equal(["a complete", "a kill", "b kill"], events);
    }

    [Fact]
    public void Paused_tweens_and_scaled_time_stand_still()
    {
        using var host = new HeadlessHost();
        var (paused, scaled, unscaled) = (0f, 0f, 0f);
        var held = Tween.To(0f, 1f, 1, value => paused = value);
        Tween.To(0f, 1f, 1, value => scaled = value);
        Tween.To(0f, 1f, 1, value => unscaled = value).Unscaled();
        held.Pause();
        Assert.Equal(2, Tweens.Playing.Count());
        host.Clock.Scale = 0;
        host.Run(1);
        Assert.Equal((0f, 0f, 1f), (paused, scaled, unscaled));
        host.Clock.Scale = 1;
        held.Play();
        host.Run(1);
        Assert.Equal((1f, 1f), (paused, scaled));
    }

    [Fact]
    public void A_tween_ends_with_its_object_its_target_or_its_token()
    {
        using var host = new HeadlessHost();
        var ball = Stage.Add(new SceneObject());
        var linked = ball.MoveTo(Vector3.One, 1);
        var aimed = Tween.To(0f, 1f, 1, _ => { }).For("board");
        using var stop = new CancellationTokenSource();
        var awaited = Tween.To(0f, 1f, 1, _ => { });
        var task = awaited.Finished(stop.Token);
        var plain = linked.Finished();

        ball.Destroy();
        Assert.Equal(1, Tweens.Kill("board"));
        stop.Cancel();
        host.Step();
        Assert.False(linked.IsActive || aimed.IsActive || awaited.IsActive);
        Assert.True(task.IsCanceled);
        Assert.True(plain.IsCompletedSuccessfully);
    }

    [Fact]
    public void A_sequence_plays_its_parts_in_order_and_carries_time_over()
    {
        using var host = new HeadlessHost();
        var (x, y) = (0f, 0f);
        var events = new List<string>();
        new Sequence()
            .Append(Tween.To(0f, 1f, 1, value => x = value).Ease(Ease.Linear).OnComplete(() => events.Add("x there")))
            .Join(Tween.To(0f, 1f, 0.5f, value => y = value).Ease(Ease.Linear))
            .Interval(0.5f)
            .Callback(() => events.Add("pause over"))
            .Append(Tween.To(() => x, 3f, 1, value => x = value).Ease(Ease.Linear))
            .OnComplete(() => events.Add("end"));

        Assert.Single(Tweens.Playing);
        host.Step(0.1);
        Assert.Equal(0.1f, x, 3);
        Assert.Equal(0.2f, y, 3);
        host.Run(1.9);
        Assert.Equal(["x there", "pause over"], events);
        Assert.Equal(2f, x, 2);
        host.Run(0.51);
        Assert.Equal(3f, x);
        Assert.Equal("end", events[^1]);
    }

    [Fact]
    public void Loops_start_again_or_go_back()
    {
        using var host = new HeadlessHost();
        var (restart, yoyo, late) = (0f, 0f, 0f);
        var calls = 0;
        Tween.To(0f, 1f, 1, value => restart = value).Ease(Ease.Linear).Loops(2);
        var endless = new Sequence().Callback(() => calls++).Append(Tween.To(0f, 1f, 1, value => yoyo = value).Ease(Ease.Linear))
            .Loops(-1, LoopKind.Yoyo);
        new Sequence().Callback(() => calls += 100).Interval(0.5f).Append(Tween.To(0f, 1f, 0.5f, value => late = value)).Loops(2);
        host.Run(1.25);
        Assert.Equal(0.25f, restart, 2);
        Assert.Equal(0.75f, yoyo, 2);
        Assert.Equal(0f, late);
        Assert.Equal(201, calls);
        host.Run(1);
        Assert.Equal(0.25f, yoyo, 2);
        Assert.Equal(202, calls);
        Assert.Equal((1f, 1f), (restart, late));
        Assert.True(endless.IsActive);
    }

    [Fact]
    public void A_swing_that_begins_during_another_comes_to_rest_with_it()
    {
        using var host = new HeadlessHost();
        var button = Stage.Add(new SceneObject());
        for (var tap = 0; tap < 5; tap++)
        {
            button.PunchScale(new(0.2f), 0.4f, swings: 2);
            host.Run(0.1);
        }

        host.Run(1);
        Assert.Equal(Vector3.One, button.Scale);
        button.Scale = new(2);
        button.PunchScale(new(0.2f), 0.4f);
        host.Run(1);
        Assert.Equal(new Vector3(2), button.Scale);
    }

    [Fact]
    public void A_failing_tween_is_over_and_the_others_go_on()
    {
        using var host = new HeadlessHost();
        var other = 0f;
        var broken = Tween.To(0f, 1f, 1, (float _) => throw new InvalidOperationException("broken"));
        Tween.To(0f, 1f, 0.1f, value => other = value);
        host.Run(0.2);
        Assert.False(broken.IsActive);
        Assert.Equal(1f, other);
        Assert.Single(host.Logged, line => line.Text.Contains("broken"));
    }

    [Fact]
    public void Playing_tweens_make_no_garbage()
    {
        using var host = new HeadlessHost();
        var ball = Stage.Add(new SceneObject());
        ball.MoveTo(new(5, 0, 0), 100).Ease(Ease.InOutElastic);
        ball.MoveAlong([new(1, 0, 0), new(2, 5, 0), new(9, 0, 3)], 100);
        new Sequence().Append(ball.ScaleTo(2, 50)).Append(ball.TurnBy(new(0, 720, 0), 50)).Loops(-1, LoopKind.Yoyo);
        host.Run(0.1);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 1000; i++)
            host.Step();
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1000);
    }

    [Fact]
    public void Every_ease_runs_from_0_to_1()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.True(MathF.Abs(Easing.At(ease, 0f)) < 1e-3f && MathF.Abs(Easing.At(ease, 1f) - 1f) < 1e-3f, ease.ToString());
            Assert.True(MathF.Abs(Easing.At(ease, 0.4999f) - Easing.At(ease, 0.5001f)) < 0.05f, $"{ease} leaps");
        }
    }

    [Fact]
    public void Curves_follow_their_keys_and_slopes()
    {
        var curve = new Curve(new CurveKey(0, 0, 0, 2), new CurveKey(1, 1, 0, 0), new CurveKey(3, 5));
        Assert.Equal((0f, 1f, 5f, 5f), (curve.Evaluate(-1), curve.Evaluate(1), curve.Evaluate(3), curve.Evaluate(9)));
        Assert.Equal(0.75f, curve.Evaluate(0.5f), 4);
        Assert.Equal(0.25f, Curve.Linear().Evaluate(0.25f), 4);
        Assert.Equal(0.15625f, Curve.EaseInOut().Evaluate(0.25f), 4);
    }
}
