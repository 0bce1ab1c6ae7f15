/*
 * Collects small tests for helpers that have little to do with one another: number parsing, a
 * registry of field providers, vibration, random names, set comparison and a state machine. The
 * private classes at the end are recording doubles: Motor notes the presets played, Holder offers
 * one string, and the Step states write their transitions into a shared list.
 */
using Oravine.Game.Base.Kits.Haptics;
using Oravine.Game.Base.Kits.StateMachines;
using Oravine.Game.Base.Kits.Utilities;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Tests.Base.Kits;

public class UtilityTests
{
    /// <summary>
    /// One bad entry spoils the whole list: "1,,2" gives null, not the two readable numbers. Empty
    /// text gives null as well, not an empty list.
    /// </summary>
    [Theory]
    [InlineData("-50, 50, 5, 5, 20", new[] { -50, 50, 5, 5, 20 })]
    [InlineData("1,,2", null)]
    [InlineData("", null)]
    public void Comma_lists_hold_only_numbers(string text, int[]? numbers) => Assert.Equal(numbers, UtilityFunctions.StringToIntList(text));

    [Fact]
    public void Numbers_are_read_and_written_in_their_own_ways()
    {
        Assert.Equal(("3.0", "1.5"), (UtilityFunctions.GetSecondsString(3.96f), UtilityFunctions.GetSecondsString(1.5f)));
        Assert.True(UtilityFunctions.TryParseAppVersion("1.23.4", out var version));
        // The parts are joined by their digits, so 1.23.4 reads as 1234.
        Assert.Equal(1234, version);
        // 5 lies halfway between 0 and 10, which is 150 between 100 and 200.
        Assert.Equal(150, 5f.Remap(0, 10, 100, 200));
    }

    [Fact]
    public void Whoever_waits_for_a_scene_object_is_called_once()
    {
        var (service, calls) = (new SerializeFieldService(new Container()), 0);
        Action callback = () => calls++;
        Assert.Null(service.GetField<Holder, string>());
        service.SubscribeToProviderRegistration<Holder>(callback);
        // The same callback is given twice but kept once, and the second provider does not call it
        // again, so the count is 1.
        service.SubscribeToProviderRegistration<Holder>(callback);
        service.RegisterProvider(new Holder());
        service.RegisterProvider(new Holder());
        Assert.Equal((1, "camera"), (calls, service.GetField<Holder, string>()));
        // A provider is already there, so the callback runs during the subscription and the count
        // becomes 2.
        service.SubscribeToProviderRegistration<Holder>(callback);
        Assert.Equal(2, calls);
        // This is a different instance from those registered, so removal goes by the provider's
        // type.
        service.UnregisterProvider(new Holder());
        Assert.Null(service.GetField<Holder, string>());
    }

    [Fact]
    public void The_device_vibrates_only_for_players_who_want_it()
    {
        using var host = new HeadlessHost();
        VibrationData.LoadData();
        var motor = new Motor();
        var vibration = new VibrationManager(motor);
        // Twelve ids lead to nine presets, so three of them play nothing and must not throw.
        for (var id = 0; id <= 11; id++)
            vibration.VibrateWithId(id);
        Assert.Equal("LightImpact MediumImpact HeavyImpact SoftImpact MediumImpact Failure Selection Success Warning", string.Join(' ', motor.Played));

        motor.Played.Clear();
        // There are two separate switches. First the manager's own flag silences the motor; then
        // the flag is on again and the player's VibrationMode of 2 does it alone. Dynamic haptics
        // are then refused too, although the motor says it supports patterns.
        vibration.IsVibrating = false;
        vibration.VibrateHard();
        vibration.IsVibrating = true;
        VibrationData.VibrationMode = 2;
        vibration.VibrateHard();
        Assert.False(vibration.SupportsDynamicHaptics());
        Assert.Empty(motor.Played);
    }

    [Fact]
    public void Made_up_players_have_short_names_of_their_own()
    {
        using var host = new HeadlessHost();
        var names = NameListUtils.GetRandomUserNames(100);
        Assert.Equal(100, names.Count);
        Assert.All(names, name => Assert.InRange(name.Length, 2, 10));
        // A request for 1000 names is refused with an exception, not answered with a shorter list.
        Assert.Throws<ArgumentException>(() => NameListUtils.GetRandomUserNames(1000));
        Assert.Equal(200, NameListUtils.GetRandomNames(200).Distinct().Count());
    }

    /// <summary>
    /// Order does not matter. Without countSensitive it is enough that the list's items are in the
    /// set, so "a" matches "a b". With it the sizes must agree as well, and equal sizes alone do
    /// not help, as "a c" shows.
    /// </summary>
    [Theory]
    [InlineData("a b", "b a", true, true)]
    [InlineData("a", "a b", false, true)]
    [InlineData("a", "a b", true, false)]
    [InlineData("a c", "a b", true, false)]
    public void Lists_are_compared_with_sets(string list, string set, bool countSensitive, bool isEqual) =>
        Assert.Equal(isEqual, list.Split(' ').HashSetCompare(set.Split(' ').ToHashSet(), countSensitive));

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
        // States are looked up by their exact type, so the shared base class is not found although
        // both states derive from it. The lookup fails before any state is left, which is why the
        // list below has no second exit.
        Assert.Throws<KeyNotFoundException>(machine.ChangeStateTo<Step>);
        // The first entry ends in a blank because there is no previous state.
        Assert.Equal(["enter First after ", "exit First for Second", "enter Second after First"], calls);
    }

    private sealed class Motor : IHaptics
    {
        public List<HapticPreset> Played { get; } = [];

        public bool SupportsPatterns => true;

        public void Play(HapticPreset preset) => Played.Add(preset);

        /// <summary>
        /// Noted as a preset, so that playing a pattern would also break the check for an empty
        /// list.
        /// </summary>
        public void Play(float amplitude, float frequency, float duration) => Played.Add(HapticPreset.Selection);
    }

    private sealed class Holder : ISerializeFieldProvider
    {
        /// <summary>
        /// Matches when T is string or a type that string converts to; any other request gets the
        /// default value.
        /// </summary>
        public T? GetField<T>() => "camera" is T field ? field : default;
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
