/*
 * Checks small helpers: a list parser that gives null for the whole text if any part is no number,
 * a source of player names, and a state machine whose states write their calls into one shared
 * list.
 */
using Oravine.Engine.Hosting;
using Oravine.Engine.Injection;
using Oravine.Game.Base.Kits.StateMachines;
using Oravine.Game.Base.Kits.Utilities;
using Xunit;

namespace Oravine.Game.Tests.Base;

public class UtilityTests
{
    [Theory]
    [InlineData("-50, 50, 5, 5, 20", new[] { -50, 50, 5, 5, 20 })]
    [InlineData("1,,2", null)]
    [InlineData("", null)]
    public void Comma_lists_hold_only_numbers(string text, int[]? numbers) => Assert.Equal(numbers, UtilityFunctions.StringToIntList(text));

    [Fact]
    public void Made_up_players_have_short_names_of_their_own()
    {
        using var host = new HeadlessHost();
        var names = NameListUtils.GetRandomUserNames(100);
        Assert.Equal(100, names.Count);
        Assert.All(names, name => Assert.InRange(name.Length, 2, 10));
        // Asking for more names than can be had throws and does not return a shorter list.
        Assert.Throws<ArgumentException>(() => NameListUtils.GetRandomUserNames(1000));
    }

    [Fact]
    public void States_leave_before_the_next_one_enters()
    {
        var calls = new List<string>();
        var machine = new StateMachine<Step>(new Container());
        var (first, second) = (new First(calls), new Second(calls));
        machine.AddState(first);
        machine.AddState(second);
        machine.Initialize(first);
        first.Go();
        Assert.Same(second, machine.CurrentState);
        // Step itself was never added as a state. The lookup fails before any state is left, so
        // the list of calls below does not grow.
        Assert.Throws<KeyNotFoundException>(machine.ChangeStateTo<Step>);
        // The first state has no predecessor, so its line ends in a blank after "after".
        Assert.Equal(["enter First after ", "exit First for Second", "enter Second after First"], calls);
    }

    private abstract class Step(List<string> calls) : State
    {
        public override void OnEnter(State? previousState) => calls.Add($"enter {GetType().Name} after {previousState?.GetType().Name}");

        public override void OnExit(State nextState) => calls.Add($"exit {GetType().Name} for {nextState.GetType().Name}");
    }

    private sealed class First(List<string> calls) : Step(calls)
    {
        public void Go() => StateMachine.ChangeStateTo<Second>();
    }

    private sealed class Second(List<string> calls) : Step(calls);
}
