/*
 * Covers the scenario runner: commands stored as JSON text, commands listed in code, time scale,
 * cancellation, holding, looping and outside tokens. Most tests build a scenario through Stored,
 * run it on the headless host and read Target.Calls to learn which commands got through. Stored
 * references work by key: the scenario keeps an object under a guid, and the JSON names that guid.
 */
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Tests.Base.Kits;

public class ScenarioTests
{
    /// <summary>
    /// Hit adds 1, while the methods that must not be reached add 100, so a wrong call cannot pass
    /// for a right one. Hit and Wrong carry the attribute that opens them to data; Secret does not.
    /// </summary>
    public sealed class Target : Component
    {
        public int Calls;

        [CallableByName]
        public void Hit() => Calls++;

        public void Secret() => Calls += 100;

        [CallableByName]
        public void Wrong(int _) => Calls += 100;
    }

    private static (Scenario Scenario, Target Target) Stored(params string[] commands)
    {
        var (scenario, target) = (new Scenario { CommandsJson = [.. commands] }, new Target());
        Stage.Add(new SceneObject("View") { scenario, target, new SceneObject("Panel") { new SceneObject("Glow") } });
        // Ties the key "t" to the target. The Call text looks for this guid, so without this step
        // it would have no object to call.
        scenario.Save("t", target);
        return (scenario, target);
    }

    /// <summary>
    /// The namespace and assembly in the type name are made up, yet the command is found. Stored
    /// text thus keeps working when a command class moves, as long as its short name stays.
    /// </summary>
    private const string Delay = """{"$type":"Any.Old.Place.DelayCommand, Somewhere","_secondsToWait":1.0,"WaitForComplete":true}""";
    private const string Call = """{"$type":"CallMethod","_methodName":"Hit","_script":{"$type":"ProxyObjectSaver`1[[X]]","guid":"t"}}""";

    [Fact]
    public void Stored_commands_follow_the_time_scale_of_each_run()
    {
        using var host = new HeadlessHost();
        var (scenario, target) = Stored(Delay, Call);
        // Scale 2 comes twice on purpose: the 1 s delay must take 0.5 s both times. If the scaled
        // value were kept, the second run would end after 0.25 s. The last run shows that the full
        // second is still there.
        foreach (var (scale, seconds) in new[] { (2f, 0.5), (2f, 0.5), (1f, 1.0) })
        {
            var calls = target.Calls;
            scenario.TimeScale = scale;
            scenario.Execute();
            host.Run(seconds - 0.05);
            Assert.Equal(calls, target.Calls);
            host.Run(0.1);
            Assert.Equal(calls + 1, target.Calls);
        }
    }

    [Fact]
    public void A_cancelled_run_does_not_come_back_to_life_with_the_next_one()
    {
        using var host = new HeadlessHost();
        var (scenario, target) = Stored(Delay, Call);
        scenario.Execute();
        host.Run(0.2);
        scenario.CancelExecution();
        // This run starts while the token is still cancelled and must do nothing. Only the run
        // after RestoreCancelToken reaches Hit, so three seconds, enough for all the delays, give
        // one call.
        scenario.Execute();
        scenario.RestoreCancelToken();
        scenario.Execute();
        host.Run(3);
        Assert.Equal(1, target.Calls);
    }

    /// <summary>
    /// The rows are a type that is no command, an open method whose parameter does not fit, and
    /// broken JSON. Stored is called outside the assertion, so the failure has to come from the run
    /// and not from setting up the scenario.
    /// </summary>
    [Theory]
    [InlineData("""{"$type":"System.Diagnostics.Process, System"}""")]
    [InlineData("""{"$type":"CallMethod","_methodName":"Wrong","_script":{"guid":"t"}}""")]
    [InlineData("""{"$type":"Delay""")]
    public void Text_that_names_no_command_or_no_fitting_method_fails_the_run(string command)
    {
        using var host = new HeadlessHost();
        var (scenario, target) = Stored(command);
        Assert.ThrowsAny<Exception>(() => host.Finish(scenario.ExecuteCommands()));
        Assert.Equal(0, target.Calls);
    }

    [Fact]
    public void Data_reach_only_methods_that_are_open_to_them()
    {
        using var host = new HeadlessHost();
        // Secret is passed over without an exception, and the next command still runs: the total
        // is 1, neither 0 nor 101.
        var (scenario, target) = Stored(Call.Replace("Hit", "Secret"), Call);
        host.Finish(scenario.ExecuteCommands());
        Assert.Equal(1, target.Calls);
    }

    [Fact]
    public void A_written_command_reads_back_with_its_references()
    {
        using var host = new HeadlessHost();
        var (scenario, _) = Stored();
        var glow = scenario.Owner.Find("Glow")!;
        var written = new SetSceneObjectActiveCommand(glow, isActive: false) { Muted = true };
        // Files the reference to Glow with the scenario, so it must come before writing. OnRestore
        // later looks it up there.
        written.OnSave(scenario);
        var read = Assert.IsType<SetSceneObjectActiveCommand>(ScenarioJson.Read(ScenarioJson.Write(written)));
        read.OnRestore(scenario);
        Assert.Same(glow, read.SceneObject.Value);
        Assert.True(read.Muted);
        // Drops the stored reference, so restoring once more finds nothing and gives null.
        read.ReleaseResources(scenario);
        read.OnRestore(scenario);
        Assert.Null(read.SceneObject.Value);
    }

    [Fact]
    public void Templates_list_steps_in_code()
    {
        using var host = new HeadlessHost();
        var lines = new List<string>();
        // Four kinds of step: a command with a path below the view, a tween that is waited for, a
        // tween marked false that is not, and a plain action. "end" therefore comes after the 0.5
        // s growth, while the 5 s move is still the one tween playing.
        var entrance = new Scenario
        {
            new SetSceneObjectActiveCommand("Panel/Glow", isActive: false),
            view => view.ScaleTo(2, 0.5f).OnComplete(() => lines.Add("grown")),
            { view => view.MoveTo(new(9, 0, 0), 5), false },
            _ => lines.Add("end"),
        };
        entrance.PlayOnStart = true;
        var view = Stage.Add(new SceneObject { entrance, new SceneObject("Panel") { new SceneObject("Glow") } });
        host.Run(0.45);
        Assert.False(view.Find("Glow")!.Active);
        Assert.Empty(lines);
        host.Run(0.2);
        Assert.Equal(["grown", "end"], lines);
        Assert.Single(Tweens.Playing);
    }

    [Fact]
    public void A_held_scenario_waits_before_its_next_command_and_an_empty_loop_leaves_the_frame_free()
    {
        using var host = new HeadlessHost();
        var (scenario, target) = Stored(Call, Call);
        scenario.LoopScenario = true;
        var held = true;
        // The hold is static and shared by scenarios outside this test, which is why the last line
        // sets it back to null.
        Scenario.ExecutionHold = _ => held;
        scenario.Execute();
        host.Run(0.5);
        Assert.Equal(0, target.Calls);
        held = false;
        host.Run(0.5);
        // A round makes two calls, so this range means 25 to 31 rounds in half a second. That fits
        // one round per frame at 60 frames a second, and not a loop spinning inside one frame.
        Assert.InRange(target.Calls, 50, 62);
        scenario.Owner.Destroy();
        host.Step();
        var calls = target.Calls;
        host.Run(0.5);
        Assert.Equal(calls, target.Calls);
        Scenario.ExecutionHold = null;
    }

    [Fact]
    public void A_token_from_outside_ends_the_wait_and_cancels_the_scenario()
    {
        using var host = new HeadlessHost();
        var (scenario, target) = Stored(Delay, Call);
        using var stop = new CancellationTokenSource();
        var run = scenario.ExecuteScenarioWithToken(stop.Token);
        host.Run(0.1);
        stop.Cancel();
        host.Step();
        // The caller's wait ends normally and not as cancelled. The delay would be over within the
        // next two seconds, so zero calls show that the scenario stopped, too.
        Assert.True(run.IsCompletedSuccessfully);
        host.Run(2);
        Assert.Equal(0, target.Calls);
        // ExecuteCommandsSafe accepts a missing scenario and hands back a finished task.
        Assert.True(((ScenarioBase?)null).ExecuteCommandsSafe().IsCompletedSuccessfully);
    }
}
