using Oravine.Game.Base.Common;

namespace Oravine.Game.Tests.Base.Common;

public sealed class SignalTests
{
    private readonly List<string> _heard = [];

    private void Hear() => _heard.Add("called");

    private void Hear(int value) => _heard.Add($"{value}");

    [Fact]
    public void The_bus_hands_out_one_instance_of_each_signal()
    {
        Assert.Same(SignalBus.Get<Plain>(), SignalBus.Get(typeof(Plain)));
        Assert.Same(SignalBus.Get(typeof(Asked)), SignalBus.Get<Asked>());

        var error = Assert.Throws<InvalidCastException>(() => SignalBus.Get(typeof(Uri)));
        Assert.Equal("invalid signal type (Uri), needs to inherit ISignal", error.Message);
    }

    [Fact]
    public void A_handler_made_anew_unsubscribes_one_subscription_a_time()
    {
        var signal = new Plain();
        signal.Subscribe(Hear);
        signal.Subscribe(Hear);
        signal.Unsubscribe(Hear);
        signal.Invoke();
        Assert.Single(_heard);

        signal.Unsubscribe(Hear);
        signal.Unsubscribe(Hear);
        signal.Invoke();
        Assert.Single(_heard);
    }

    [Fact]
    public void Typed_handlers_hear_first_then_base_then_generic_listeners()
    {
        var signal = new Two();
        Action<ISignal, object?[]?> onBase = (sender, args) => _heard.Add($"base {sender == signal} {args![0]} {args[1]}");
        signal.Subscribe(sender => _heard.Add($"generic {sender == signal}"));
        signal.Subscribe(onBase);
        signal.Subscribe(onBase);
        signal.Subscribe((number, text) => _heard.Add($"typed {number} {text}"));

        signal.Invoke(7, "seven");

        Assert.Equal(["typed 7 seven", "base True 7 seven", "generic True"], _heard);
    }

    [Fact]
    public void A_raise_runs_through_the_handlers_it_began_with()
    {
        var signal = new Plain();
        Action late = () => _heard.Add("late");
        Action leaving = () => _heard.Add("leaving");
        signal.Subscribe(() => { signal.Subscribe(late); signal.Unsubscribe(leaving); });
        signal.Subscribe(leaving);

        signal.Invoke();
        Assert.Equal(["leaving"], _heard);
        signal.Invoke();
        Assert.Equal(["leaving", "late"], _heard);
    }

    [Fact]
    public void A_nested_raise_leaves_the_outer_value_to_the_other_listeners()
    {
        var signal = new Number();
        signal.Subscribe(value => { if (value == 1) signal.Invoke(2); });
        signal.Subscribe(Hear);
        signal.Subscribe((_, args) => _heard.Add($"base {args![0]}"));

        signal.Invoke(1);

        Assert.Equal(["2", "base 2", "1", "base 1"], _heard);
        Assert.Equal(2, signal.GetLast(0));
    }

    [Fact]
    public void A_throwing_handler_ends_the_raise_but_the_value_is_kept()
    {
        var signal = new Number();
        signal.Subscribe(_ => throw new InvalidOperationException());
        signal.Subscribe(Hear);

        Assert.Throws<InvalidOperationException>(() => signal.Invoke(5));
        Assert.Empty(_heard);
        Assert.Equal(5, signal.GetLast(0));
    }

    [Fact]
    public void Numbers_always_have_a_last_value_and_objects_only_when_raised()
    {
        var number = new Number();
        number.SubscribeInvokeLast(Hear);
        Assert.Equal(["0"], _heard);
        Assert.Equal(0, number.GetLast(9));

        var text = new Text();
        text.SubscribeInvokeLast(_heard.Add);
        Assert.Equal("default", text.GetLast("default"));
        text.Invoke("new");
        text.SubscribeInvokeLast(_heard.Add);
        Assert.Equal(["0", "new", "new"], _heard);
    }

    [Fact]
    public void Phases_are_read_when_they_begin()
    {
        var signal = new Phased();
        Action late = () => _heard.Add("late");
        signal.Subscribe(late, SignalCallbackPhase.Late);
        signal.Subscribe(() =>
        {
            _heard.Add("early");
            signal.Subscribe(() => _heard.Add("post"), SignalCallbackPhase.PostLate);
            signal.Unsubscribe(late);
        }, SignalCallbackPhase.Early);
        signal.Subscribe(() => _heard.Add("default"), (SignalCallbackPhase)7);

        signal.Invoke();
        Assert.Equal(["early", "default", "post"], _heard);
        _heard.Clear();
        signal.Invoke();
        Assert.Equal(["early", "default", "post", "post"], _heard);
    }

    [Fact]
    public void A_phased_signal_reuses_its_argument_array()
    {
        var signal = new PhasedNumber();
        var arrays = new List<object?[]?>();
        signal.Subscribe((_, args) => arrays.Add(args));

        signal.Invoke(5);
        signal.Invoke(6);

        Assert.Same(arrays[0], arrays[1]);
        Assert.Equal([6], arrays[0]!);
    }

    [Fact]
    public void Only_the_named_thing_is_heard()
    {
        var signal = new Keyed();
        var arrays = new List<object?[]?>();
        signal.Subscribe((_, args) => arrays.Add(args));
        signal.Subscribe("a", Hear);
        signal.Subscribe("A", value => _heard.Add($"other {value}"));
        signal.Subscribe(null, Hear);

        signal.Invoke("a", 1);
        signal.Invoke(null, 2);
        signal.Unsubscribe("a", Hear);
        signal.Invoke("a", 3);

        Assert.Equal(["1"], _heard);
        Assert.Equal([["a", 1], [null, 2], ["a", 3]], arrays);
    }

    [Fact]
    public void A_raise_with_ten_listeners_leaves_no_garbage()
    {
        var (plain, number, phased, keyed) = (new Plain(), new Number(), new PhasedNumber(), new Keyed());
        var sum = 0;
        for (var i = 0; i < 10; i++)
        {
            plain.Subscribe(() => sum++);
            number.Subscribe(value => sum += value);
            phased.Subscribe(value => sum += value, (SignalCallbackPhase)(i % 4));
            keyed.Subscribe("key", value => sum += value);
        }

        RaiseAll();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 1000; i++)
            RaiseAll();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.Equal(40 * 1001, sum);

        void RaiseAll()
        {
            plain.Invoke();
            number.Invoke(1);
            phased.Invoke(1);
            keyed.Invoke("key", 1);
        }
    }

    private sealed class Plain : Signal;

    private sealed class Asked : Signal;

    private sealed class Number : Signal<int>;

    private sealed class Text : Signal<string>;

    private sealed class Two : Signal<int, string>;

    private sealed class Phased : PhaseSignal;

    private sealed class PhasedNumber : PhaseSignal<int>;

    private sealed class Keyed : IdentitySignal<string, int>;
}
