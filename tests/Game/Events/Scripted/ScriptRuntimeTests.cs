/*
 * Checks the runtime that executes mini game scripts: its traffic with the host, its limits on
 * time, memory and text, and its end. Scripts reach the host through `__miniGameNative`, behind
 * which `FakeScriptHost` answers as the test tells it and records reports for the assertions.
 * `BeginFrame` grants a time budget that the following calls draw on, so tests about time set
 * their own after the constructor's. Running out of time ends the runtime for good, while other
 * script errors end only the current call.
 */
using Oravine.Game.Events.MiniGames.Scripted.Runtime;

namespace Oravine.Game.Tests.Events.Scripted;

public sealed class ScriptRuntimeTests : IDisposable
{
    private const string Listen = "const n = __miniGameNative; ";

    private readonly FakeScriptHost _host = new();
    private readonly ScriptRuntime _runtime;

    public ScriptRuntimeTests()
    {
        _runtime = new(_host, heapMegabytes: 64);
        _runtime.BeginFrame(5000);
    }

    public void Dispose() => _runtime.Dispose();

    [Fact]
    public void A_script_calls_its_host_and_hears_of_events()
    {
        _host.Answer = (operation, payload) => $$"""{"asked":"{{operation}}","with":{{payload}}}""";
        Run(Listen + """
            n.onEvent = (view, name, json) => n.reportError([view, name, JSON.parse(json).at, JSON.parse(n.call('where', json)).asked].join());
            n.onTick = seconds => n.reportError('tick ' + seconds);
            n.onUpdate = (view, seconds) => n.reportError(view + ' ' + seconds);
            """);
        _runtime.Dispatch("7", "moved", """{"at":3}""");
        _runtime.Tick(0.5);
        _runtime.Update("8", 0.25f);

        Assert.Equal(["7,moved,3,where", "tick 0.5", "8 0.25"], _host.Reports);
    }

    [Fact]
    public void What_the_host_refuses_is_an_error_that_the_script_can_catch()
    {
        // The exception is thrown in the host and must arrive in the script as an ordinary error,
        // with the .NET type name at the front of its message.
        _host.Answer = (_, _) => throw new TimeoutException("too late");
        Run(Listen + "try { n.call('x') } catch (e) { n.reportError(e.message) }");

        Assert.StartsWith("TimeoutException: too late at ", Assert.Single(_host.Reports), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_operation_ends_the_promise_that_waits_for_it(bool isAtOnce)
    {
        // Here the host completes before `n.start` has returned, when the script has not yet
        // stored `done` under the id. The runtime must hold the completion back until then, or
        // `waiting[id]` would be undefined.
        if (isAtOnce)
            _host.Started = complete => complete("5", null);
        Run(Listen + """
            const waiting = {};
            n.onComplete = (id, result, error) => waiting[id](error ?? result);
            const start = () => new Promise(done => { waiting[n.start('wait', '{}')] = done; });
            start().then(first => { n.reportError('first ' + first); return start(); }).then(second => n.reportError('second ' + second));
            """);
        // Completing the first operation lets the script start the second, which joins the queue
        // during the loop. When operations complete at once, the queue stays empty.
        while (_host.Waiting.TryDequeue(out var complete))
            complete("5", null);

        Assert.Equal(["first 5", "second 5"], _host.Reports);
    }

    [Fact]
    public void Numbers_cross_as_bytes()
    {
        Run(Listen + "n.binary('write', '{}', new Float32Array([1.5, -2]))");
        Assert.Equal([1.5f, -2f], _host.Floats);

        // A payload may have 262,144 bytes, which is 256 KiB, and one more is refused. The size is
        // put in by `Replace` because the script has braces of its own.
        var most = Listen + "try { n.binary('write', '{}', new Uint8Array({0})) } catch (e) { n.reportError(e.message) }";
        Run(most.Replace("{0}", "262144"));
        Assert.Empty(_host.Reports);
        Run(most.Replace("{0}", "262145"));
        Assert.StartsWith("ArgumentException: Invalid binary payload. at ", Assert.Single(_host.Reports), StringComparison.Ordinal);
    }

    /// <summary>
    /// The loops sit where a simple check might miss them: in a `finally` block, in a promise
    /// callback, and inside the regular expression engine, where the missing `y` causes endless
    /// backtracking.
    /// </summary>
    [Theory]
    [InlineData("for (;;) {}")]
    [InlineData("try { for (;;) {} } catch { } finally { for (;;) {} }")]
    [InlineData("Promise.resolve().then(() => { for (;;) {} })")]
    [InlineData("/(x+x+)+y/.exec('x'.repeat(1000))")]
    public void A_script_without_end_is_ended_for_good(string code)
    {
        _runtime.BeginFrame(100);
        Assert.Throws<TimeoutException>(() => _runtime.Evaluate(code, "game.js", 100));

        // The runtime stays closed after a timeout, even though no `onTick` handler is set.
        var refusal = Assert.Throws<TimeoutException>(() => _runtime.Tick(1));
        Assert.Equal("Mini game runtime exceeded its execution budget.", refusal.Message);
    }

    [Fact]
    public void A_machine_that_keeps_the_game_waiting_takes_no_time_from_a_script()
    {
        _host.Answer = (_, _) =>
        {
            Thread.Sleep(3000);
            return "{}";
        };
        // Both ticks share this budget of 2000 ms, while the host sleeps 3000 ms in each. They
        // pass only if time spent in the host is not counted.
        _runtime.BeginFrame(2000);
        _runtime.Evaluate(Listen + "n.onTick = () => { n.call('x', '{}'); for (let i = 0; i < 100; i++); n.reportError('done'); }", "game.js", 2000);
        _runtime.Tick(1);
        _runtime.Tick(1);

        Assert.Equal(["done", "done"], _host.Reports);
    }

    /// <summary>
    /// The exact exception type matters: a `TimeoutException` would not satisfy the assertion, so
    /// these scripts must fail by depth, memory or their own error before 5000 ms are over. Some
    /// need little code for much text: replacing each of 100,000 letters by all the text before it
    /// would give about 5 billion characters.
    /// </summary>
    [Theory]
    [InlineData("function f() { f() } f()")]
    [InlineData("let o = { get x() { return this.x } }; o.x")]
    [InlineData("let a = []; for (let i = 0; i < 100000; i++) a = [a]; JSON.stringify(a)")]
    [InlineData("let o = { toString() { return '' + this } }; '' + o")]
    [InlineData("const kept = []; for (;;) kept.push(new Float64Array(10000))")]
    [InlineData("let s = 'a'; for (;;) s += s")]
    [InlineData("new Float64Array(1e9)")]
    [InlineData("new (new Uint8Array(1).constructor)(1e9)")]
    [InlineData("'a'.repeat(1e9)")]
    [InlineData("'a'.repeat(1e5).replaceAll('a', '$`')")]
    [InlineData("Array(4e6).join('x'.repeat(1000))")]
    [InlineData("throw new Error('own')")]
    public void Endless_depth_too_much_memory_and_errors_end_the_call_alone(string code)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Throws<InvalidOperationException>(() => _runtime.Evaluate(code, "game.js", 5000));

        // This counts all that the thread allocated, freed or not, so a huge temporary buffer
        // would show as well. The bound is 150 MiB.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 150 << 20);
        Run(Listen + "n.reportError('alive')");
        Assert.Equal("alive", Assert.Single(_host.Reports));
    }

    [Theory]
    [InlineData("eval('1')")]
    [InlineData("new Function('return 1')()")]
    [InlineData("(() => {}).constructor('return 1')()")]
    [InlineData("import('file:///etc/passwd')")]
    [InlineData("require('fs')")]
    [InlineData("fetch('http://127.0.0.1')")]
    [InlineData("System.IO.File.Exists('x')")]
    [InlineData("importNamespace('System')")]
    [InlineData("Atomics.wait(new Int32Array(new SharedArrayBuffer(4)), 0, 0)")]
    [InlineData("__miniGameNative.call.GetType()")]
    [InlineData("__miniGameNative = null")]
    public void A_script_reaches_nothing_but_the_language_and_its_host(string code) =>
        Assert.Throws<InvalidOperationException>(() => _runtime.Evaluate(code, "game.js", 1000));

    [Fact]
    public void Only_time_inside_the_script_counts()
    {
        // The pause of 150 ms outlasts the budget of 100 ms but lies between calls, so the
        // dispatch must still run. An exception from it would fail the test.
        Run(Listen + "n.onEvent = () => { for (let i = 0; i < 1000; i++); }");
        _runtime.BeginFrame(100);
        Thread.Sleep(150);

        _runtime.Dispatch("", "click", null);
    }

    [Fact]
    public void A_disposal_from_inside_a_call_waits_for_its_end()
    {
        _host.Answer = (_, _) =>
        {
            // The runtime is still executing the script that made this call, so the disposal only
            // takes effect once the script has finished. `Dispose` of the test class later
            // disposes it again, which must do no harm.
            _runtime.Dispose();
            return "null";
        };
        Run(Listen + "n.call('leave'); n.reportError('still here')");

        Assert.Equal("still here", Assert.Single(_host.Reports));
        Assert.Throws<ObjectDisposedException>(() => _runtime.Tick(1));
    }

    [Fact]
    public void Texts_are_bounded()
    {
        Assert.Throws<ArgumentException>("code", () => Run(new string(' ', 0x100001)));
        Assert.Throws<ArgumentException>("code", () => Run("a\0"));
        Assert.Throws<ArgumentException>("sourceName", () => _runtime.Evaluate("1", new string('n', 1025), 100));
        // The longest allowed texts go to `Evaluate` directly, because `Run` adds two braces and
        // would exceed the limit of 1,048,576 characters.
        _runtime.Evaluate(new string(' ', 0x100000), new string('n', 1024), 1000);

        Exception? refusal = null;
        // The exception is recorded on the other thread, where it would otherwise go unhandled and
        // end the process. `Join` makes sure it is there before it is read.
        var other = new Thread(() => refusal = Record.Exception(() => _runtime.Tick(1)));
        other.Start();
        other.Join();
        Assert.Equal("Mini game runtime must be used on its owner thread.", refusal?.Message);
    }

    /// <summary>
    /// The braces make a block, so the `const n` from `Listen` stays local and several runs in one
    /// runtime do not declare it twice.
    /// </summary>
    private void Run(string code) => _runtime.Evaluate("{" + code + "}", "game.js", 5000);
}

/// <summary>Answers as a test tells it.</summary>
internal sealed class FakeScriptHost : IScriptHost
{
    public Func<string?, string?, string> Answer { get; set; } = (_, _) => "null";

    public Action<Action<string?, string?>>? Started { get; set; }

    public Queue<Action<string?, string?>> Waiting { get; } = [];

    public List<string?> Reports { get; } = [];

    public float[] Floats { get; private set; } = [];

    public string Call(string? operation, string? payload) => Answer(operation, payload);

    public void StartOperation(string? operation, string? payload, Action<string?, string?> complete)
    {
        // Without `Started`, the completion waits in the queue until the test calls it.
        if (Started != null)
            Started(complete);
        else
            Waiting.Enqueue(complete);
    }

    public void ReportError(string? error) => Reports.Add(error);

    public string Binary(string? operation, string? payload, ScriptBinaryData bytes, int elementType)
    {
        // A `Float32Array` arrives with element type 3 and is copied at 4 bytes per number; other
        // types leave `Floats` as it was.
        if (elementType != 3)
            return "null";
        Floats = new float[bytes.Length / 4];
        bytes.CopyTo(Floats, 0);
        return "null";
    }
}
