namespace Oravine.Engine.Tests.Scenes;

public class StageTests
{
    private sealed class Diary(List<string> lines, string name) : Component, IUpdate, ILateUpdate
    {
        protected override void OnCreate() => lines.Add($"{name} create");
        protected override void OnEnable() => lines.Add($"{name} enable");
        protected override void OnStart() => lines.Add($"{name} start");
        protected override void OnDisable() => lines.Add($"{name} disable");
        protected override void OnDestroy() => lines.Add($"{name} destroy");
        public void Update() => lines.Add($"{name} update");
        public void LateUpdate() => lines.Add($"{name} late");
    }

    [Fact]
    public void Hooks_run_parent_first_once_the_tree_is_in_the_world()
    {
        using var host = new HeadlessHost();
        var lines = new List<string>();
        var root = new SceneObject("root") { new Diary(lines, "root"), new SceneObject("child") { new Diary(lines, "child") } };
        Assert.Empty(lines);

        Stage.Add(root);
        host.Step();
        root.Destroy();
        Assert.False(root.Children[0].Exists());
        host.Step();

        Assert.Equal(
            ["root create", "child create", "root enable", "child enable", "root start", "child start",
             "root update", "child update", "root late", "child late",
             "root disable", "root destroy", "child disable", "child destroy"], lines);
    }

    [Fact]
    public void An_inactive_object_is_created_when_it_is_first_switched_on()
    {
        using var host = new HeadlessHost();
        var lines = new List<string>();
        var root = Stage.Add(new SceneObject { new Diary(lines, "a") });
        root.Active = false;
        root.Active = true;
        var hidden = new SceneObject { Active = false };
        hidden.Add(new Diary(lines, "b"));
        root.Add(hidden);
        Assert.DoesNotContain("b create", lines);
        hidden.Active = true;
        Assert.Equal(["a create", "a enable", "a disable", "a enable", "b create", "b enable"], lines);
    }

    private sealed class Broken : Component, IUpdate
    {
        public void Update() => throw new InvalidOperationException("broken");
    }

    [Fact]
    public void One_failing_component_stops_neither_the_frame_nor_the_others()
    {
        using var host = new HeadlessHost();
        var lines = new List<string>();
        Stage.Add(new SceneObject { new Broken(), new Diary(lines, "a") });
        host.Step();
        Assert.Contains("a update", lines);
        Assert.Contains(host.Logged, line => line.Text.Contains("broken"));
    }

    [Fact]
    public void Those_behind_one_that_goes_are_called_on()
    {
        using var host = new HeadlessHost();
        var lines = new List<string>();
        var first = Stage.Add(new SceneObject { new Diary([], "first") });
        Stage.Add(new SceneObject { new Diary(lines, "second") });
        host.Step();
        first.DestroyNow();
        host.Step();
        lines.Clear();
        host.Step();
        Assert.Equal(["second update", "second late"], lines);
    }

    [Fact]
    public void Waits_end_in_the_order_in_which_they_began_and_never_in_the_frame_of_the_call()
    {
        using var host = new HeadlessHost();
        var ended = new List<string>();
        async Task Note(string name, Task wait)
        {
            await wait;
            ended.Add(name);
        }

        Note("condition", Wait.Until(() => true)).Forget();
        Note("zero", Wait.Seconds(0)).Forget();
        Note("two frames", Wait.Frames(2)).Forget();
        Assert.Empty(ended);
        host.Step();
        Assert.Equal(["condition", "zero"], ended);
        host.Step();
        Assert.Equal(["condition", "zero", "two frames"], ended);
    }

    [Fact]
    public void Game_time_stands_still_at_scale_zero_while_the_other_clocks_run()
    {
        using var host = new HeadlessHost();
        host.Clock.Scale = 0;
        var game = Wait.Seconds(0.1);
        var unscaled = Wait.UnscaledSeconds(0.1);
        host.Run(0.5);
        Assert.False(game.IsCompleted);
        Assert.True(unscaled.IsCompleted);
        Assert.Equal(0.5, host.Clock.RealTime, 3);
    }

    [Fact]
    public void Local_times_are_those_of_the_clocks_zone()
    {
        // Sydney's clocks jump from 2:00 to 3:00 on 4 October, so that 2:30 never comes.
        var clock = new Clock(followsMachine: false) { Zone = TimeZoneInfo.FindSystemTimeZoneById("Australia/Sydney") };
        Assert.Equal(clock.UtcNow, clock.ToUtc(clock.LocalNow));
        Assert.Equal(new(2026, 10, 3, 16, 30, 0), clock.ToUtc(new(2026, 10, 4, 2, 30, 0)));
        Assert.Equal(DateTime.MinValue, clock.ToUtc(DateTime.MinValue));
        Assert.Equal((clock.UtcNow, DateTimeKind.Utc), (clock.ToUtc(clock.UtcNow), clock.ToUtc(clock.LocalNow).Kind));
        Assert.Equal(clock.LocalNow, clock.ToLocal(clock.LocalNow));
    }

    [Fact]
    public void Work_on_another_thread_returns_to_the_main_thread()
    {
        using var host = new HeadlessHost();
        async Task<bool> Work()
        {
            var wasMain = await Wait.OnWorker(() => MainThread.IsCurrent);
            return !wasMain && MainThread.IsCurrent;
        }

        Assert.True(host.Finish(Work()));
    }

    [Fact]
    public void Re_parenting_keeps_the_place_in_the_world()
    {
        using var host = new HeadlessHost();
        var turned = Stage.Add(new SceneObject { Position = new(1, 2, 3), Scale = new(2), EulerAngles = new(0, 90, 0) });
        var thing = Stage.Add(new SceneObject { Position = new(5, 0, 0) });
        thing.SetParent(turned);
        Assert.True(Vector3.Distance(new(5, 0, 0), thing.WorldPosition) < 1e-4f);
        turned.Position = new(2, 2, 3);
        Assert.True(Vector3.Distance(new(6, 0, 0), thing.WorldPosition) < 1e-4f);
    }

    [Theory]
    [InlineData(0, 90, 0, 1, 0, 0)]
    [InlineData(90, 0, 0, 0, -1, 0)]
    [InlineData(30, 250, 10, -0.8138f, -0.5f, -0.2962f)]
    public void Rotations_are_left_handed_and_read_back(float x, float y, float z, float forwardX, float forwardY, float forwardZ)
    {
        var rotation = Rotations.FromEuler(x, y, z);
        var forward = Vector3.Transform(Vector3.UnitZ, rotation);
        Assert.True(Vector3.Distance(new(forwardX, forwardY, forwardZ), forward) < 1e-3f, forward.ToString());
        var again = Vector3.Transform(Vector3.UnitX, Rotations.FromEuler(Rotations.ToEuler(rotation)));
        Assert.True(Vector3.Distance(Vector3.Transform(Vector3.UnitX, rotation), again) < 1e-3f);
    }

    [Fact]
    public void Work_of_other_threads_comes_back_a_frame_later_and_in_the_order_in_which_it_was_begun()
    {
        using var host = new HeadlessHost();
        var lines = new List<string>();
        var ownThreads = BusyThreads();
        using var second = new ManualResetEventSlim();
        var works = new[]
        {
            Tell("first", () => second.Wait()),
            Tell("second", second.Set),
            Tell("broken", () => throw new InvalidDataException()),
        };
        Assert.True(SpinWait.SpinUntil(() => ThreadPool.PendingWorkItemCount == 0 && BusyThreads() <= ownThreads, TimeSpan.FromSeconds(60)));
        Assert.Empty(lines);

        host.RunUntil(() => works.All(work => work.IsCompleted));
        Assert.Equal(["first", "second", "broken failed"], lines);

        static int BusyThreads()
        {
            ThreadPool.GetMaxThreads(out var most, out _);
            ThreadPool.GetAvailableThreads(out var free, out _);
            return most - free;
        }

        async Task Tell(string name, Action work)
        {
            try
            {
                await Wait.OnWorker(work);
                lines.Add(name);
            }
            catch (InvalidDataException)
            {
                lines.Add($"{name} failed");
            }
        }
    }
}
