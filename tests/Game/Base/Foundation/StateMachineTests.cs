/*
 * Tries three state machines: one over enum values, one over state objects with registered
 * transitions, and one that is told its next state directly. States and transitions return tasks,
 * which the tests complete by hand to look at a machine in the middle of a switch. What the states
 * do is noted in _steps, in one order for all of them, and failures are looked up in the host's
 * log.
 */
using Oravine.Game.Base.Foundation.StateMachines;

namespace Oravine.Game.Tests.Base.Foundation;

public sealed class StateMachineTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly List<string> _steps = [];

    public void Dispose() => _host.Dispose();

    private enum Light
    {
        Red,
        Green,
        Yellow,
    }

    [Fact]
    public void Values_change_by_the_first_open_transition()
    {
        var machine = new EnumDrivenComplexStateMachine<Light>(Light.Green);
        // Comes first but is closed by its condition, so the next transition from Green is taken.
        machine.RegisterTransition(Light.Green, Light.Red).SetCondition(() => false);
        // The callback already sees Yellow and may start the next transition itself, so one call
        // from outside leads through Yellow to Red.
        machine.RegisterTransition(Light.Green, Light.Yellow).SetOnComplete(() =>
        {
            _steps.Add($"{machine.CurrentStateValue}");
            machine.TryPerformTransition();
        });
        machine.RegisterTransition(Light.Yellow, Light.Red);

        Assert.Equal(Light.Green, machine.CurrentStateValue);
        Assert.True(machine.TryPerformTransition());
        Assert.Equal(["Yellow"], _steps);
        Assert.Equal(Light.Red, machine.CurrentStateValue);
        // No transition leads out of Red.
        Assert.False(machine.TryPerformTransition());

        machine.Reset();
        Assert.Equal(Light.Green, machine.CurrentStateValue);
        // The way from Green to Yellow was open before, so a reset machine has lost its
        // transitions and needs them registered anew.
        Assert.False(machine.TryPerformTransition());
        Assert.Empty(_host.Logged);
    }

    [Fact]
    public void A_failed_transition_is_logged_and_keeps_the_machine_busy_until_it_is_reset()
    {
        var machine = new EnumDrivenComplexStateMachine<Light>(Light.Red);
        machine.RegisterTransition(Light.Red, Light.Green).SetOnRun(_ => throw new InvalidOperationException("broken"));

        // True says that a transition was begun, not that it went well.
        Assert.True(machine.TryPerformTransition());
        Assert.Contains(_host.Logged, line => line.Text.Contains("broken"));
        Assert.True(machine.IsInTransition);
        machine.Reset();
        Assert.Equal(Light.Red, machine.CurrentStateValue);
        Assert.False(machine.IsInTransition);
    }

    [Fact]
    public void A_state_is_entered_runs_and_is_left()
    {
        using var machine = new ComplexStateMachine();
        var (home, away) = (new Home(_steps), new Away(_steps));
        machine.RegisterState(home);
        machine.RegisterState(away);
        machine.RegisterTransition<Home, Away>().SetOnComplete(() => _steps.Add("complete"));
        machine.RegisterTransition<Away, Home>().SetOnRun((_, _, _) => home.Entered.Task);

        // Nothing can happen before Initialize has given the machine a state.
        Assert.False(machine.TryPerformTransition());
        // The transition back to Home waits for this task. Completing it now lets the last switch
        // go through at once.
        home.Entered.SetResult();
        machine.Initialize<Home>();
        Assert.True(machine.TryPerformTransition());
        Assert.Same(away, machine.CurrentState);
        // "complete" is still missing, because Away runs until its Done is set.
        Assert.Equal(["enter Home", "run Home", "exit Home", "enter Away", "run Away"], _steps);

        // Ends Away's run, and the transition's callback follows directly, without a frame
        // between.
        away.Done.SetResult();
        Assert.Equal("complete", _steps[^1]);
        Assert.True(machine.TryPerformTransition());
        Assert.Same(home, machine.CurrentState);
    }

    [Fact]
    public void An_interruption_ends_the_switch_that_is_going_on()
    {
        var machine = new SimpleStateMachine();
        var home = new SlowHome();
        machine.RegisterState(home);
        machine.RegisterState<Shed>();

        // Accepted although Home is still being entered; that open task is what makes the machine
        // busy for Shed.
        Assert.True(machine.TrySetState<SlowHome>());
        Assert.False(machine.TrySetState<Shed>());
        Assert.Contains(_host.Logged, line => line.Text.StartsWith("State Machine is busy. Couldn't change state to "));

        machine.Interrupt();
        Assert.True(home.Token.IsCancellationRequested);
        // Home finishes entering only after the interruption, and must not become the current
        // state any more.
        home.Entered.SetResult();
        Assert.Null(machine.CurrentState);

        Assert.True(machine.TrySetState<Shed>());
        // Shed is the current state already, so setting it again is refused.
        Assert.False(machine.TrySetState<Shed>());
        Assert.Same(machine.GetState<Shed>(), machine.CurrentState);
    }

    private abstract class Place(List<string> steps) : ComplexBaseState
    {
        protected override Task OnEnter(CancellationToken cancelToken) => Note("enter");

        protected override Task OnRun(CancellationToken cancelToken) => Note("run");

        protected override Task OnExit() => Note("exit");

        private Task Note(string step)
        {
            // Takes the name of the derived class, so that Home and Away can share this code.
            steps.Add($"{step} {GetType().Name}");
            return Task.CompletedTask;
        }
    }

    private sealed class Home(List<string> steps) : Place(steps)
    {
        public TaskCompletionSource Entered { get; } = new();
    }

    private sealed class Away(List<string> steps) : Place(steps)
    {
        public TaskCompletionSource Done { get; } = new();

        protected override async Task OnRun(CancellationToken cancelToken)
        {
            // Notes the run before it waits, so the test sees "run Away" while Away is still
            // running.
            await base.OnRun(cancelToken);
            await Done.Task;
        }
    }

    private sealed class SlowHome : SimpleBaseState
    {
        public TaskCompletionSource Entered { get; } = new();

        /// <summary>
        /// Kept so that the test can see the interruption cancel it.
        /// </summary>
        public CancellationToken Token { get; private set; }

        protected override Task OnEnter(CancellationToken cancelToken)
        {
            Token = cancelToken;
            return Entered.Task;
        }
    }

    private sealed class Shed : SimpleBaseState;
}
