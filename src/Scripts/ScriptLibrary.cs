using Jint;
using Jint.Native;
using Jint.Native.Function;
using Jint.Runtime;
using Jint.Runtime.Interop;

namespace Oravine.Scripts;

/// <summary>What a script asks of its host. The host answers by one <see cref="ScriptLibrary.Reply"/> before it returns.</summary>
/// <param name="kind">0 a call, 1 an operation that is completed later, 2 a report of an error, 3 a call with bytes.</param>
/// <param name="request">Of an operation: the number with which it is completed.</param>
/// <param name="bytes">Valid until the callback returns.</param>
/// <param name="elementType">1 bytes, 2 32-bit integers, 3 32-bit floats.</param>
public delegate void HostCallback(int kind, ulong request, string? operation, string? payload, ReadOnlyMemory<byte> bytes, int elementType);

/// <summary>
/// Runs one script apart from everything else: it sees the language, and the host through the global
/// "__miniGameNative" alone. That object has these functions:
/// <list type="bullet">
/// <item>call(operation, json) returns the answer as JSON, or throws;</item>
/// <item>start(operation, json) returns the number of a request that is completed later;</item>
/// <item>binary(operation, json, typedArray) is a call that carries bytes;</item>
/// <item>reportError(text) ends the game with that text.</item>
/// </list>
/// The script gives it the functions onTick(seconds), onUpdate(view, seconds), onEvent(view, name, json) and
/// onComplete(request, json, error). Promises go on when the outermost of these has returned.
/// </summary>
public sealed class ScriptLibrary : IDisposable
{
    public const int AbiVersion = 1;

    public const int Success = 0;
    public const int BudgetExceeded = 2;
    public const int Failed = 3;

    private const int MaxCalls = 2000;
    private const int StartMilliseconds = 5000;

    private static readonly JsString OnTick = new("onTick");

    private readonly Engine _engine;
    private readonly Limits _limits;
    private readonly HostCallback _callback;
    private readonly JsObject _native;
    private readonly HashSet<ulong> _starting = [];
    private readonly Queue<JsValue[]> _completed = [];
    private ulong _lastRequest;
    private int _depth;
    private string? _reply;
    private bool _isReplyError;

    /// <param name="chance">Answers the script's Math.random: from 0 up to, not including, 1.</param>
    public ScriptLibrary(HostCallback callback, int heapMegabytes, Func<double> chance)
    {
        _callback = callback;
        _limits = new(heapMegabytes * 1024L * 1024);
        _engine = new(options =>
        {
            options.Constraint(_limits);
            options.LimitMemory(heapMegabytes * 1024L * 1024);
            options.LimitRecursion(MaxCalls);
            options.Constraints.StackOverflowGuard = true;
            options.Constraints.RegexTimeout = TimeSpan.FromMilliseconds(250);
            options.Constraints.PromiseTimeout = TimeSpan.FromMilliseconds(1);
            options.Constraints.MaxArraySize = (uint)(heapMegabytes * 1024 * 1024 / 16);
            options.Strict = true;
            options.DisableStringCompilation();
        });
        _engine.Global.Get("Math").AsObject().Set("random", new ClrFunction(_engine, "random", (_, _) => chance()));
        _native = new(_engine);
        Give("call", arguments => Ask(0, 0, arguments));
        Give("start", arguments =>
        {
            var request = ++_lastRequest;
            _starting.Add(request);
            try
            {
                Ask(1, request, arguments);
            }
            finally
            {
                _starting.Remove(request);
            }

            return (double)request;
        });
        Give("reportError", arguments => Ask(2, 0, [JsValue.Null, arguments.At(0)]));
        Give("binary", arguments =>
        {
            var (bytes, elementType) = Bytes(arguments.At(2));
            return Ask(3, 0, arguments, bytes, elementType);
        });
        _engine.Global.FastSetProperty("__miniGameNative", new(_native, writable: false, enumerable: false, configurable: false));
        if (Evaluate(Guards.Source(heapMegabytes * 1024 * 1024), "guards.js", StartMilliseconds) != Success)
            throw new InvalidOperationException(Error);
    }

    /// <summary>The first engine of a program looks through all time zones and compiles its own code. Any thread.</summary>
    public static void Prepare() => new Engine().Execute("0").Dispose();

    /// <summary>What went wrong when a call last gave another status than <see cref="Success"/>.</summary>
    public string? Error { get; private set; }

    /// <summary>Grants a new budget to all that runs until the next call of this; only the time inside the script counts.</summary>
    public int BeginFrame(int budgetMilliseconds)
    {
        _limits.GrantFrame(TimeSpan.FromMilliseconds(budgetMilliseconds));
        return Success;
    }

    /// <summary>Runs a source text under a budget of its own.</summary>
    public int Evaluate(string code, string sourceName, int budgetMilliseconds) =>
        Run(() => _engine.Execute(code, sourceName), TimeSpan.FromMilliseconds(budgetMilliseconds));

    public int Dispatch(string view, string name, string? json) => Tell("onEvent", view, name, json ?? JsValue.Null);

    public int Update(string view, double seconds) => Tell("onUpdate", view, seconds);

    // Few scripts follow the frames, and a resting game must leave no garbage. This look runs nothing of the script's own.
    public int Tick(double seconds) => _completed.Count == 0 && !_native.HasOwnProperty(OnTick) ? Success : Tell(OnTick, seconds);

    public int Complete(ulong request, string? result, string? error)
    {
        JsValue[] arguments = [(double)request, result ?? JsValue.Null, error ?? JsValue.Null];
        if (!_starting.Contains(request))
            return Tell("onComplete", arguments);

        // The script does not know the number yet.
        _completed.Enqueue(arguments);
        return Success;
    }

    /// <summary>Answers the callback that is under way.</summary>
    public void Reply(string? result, bool isError) => (_reply, _isReplyError) = (result, isError);

    public void Dispose() => _engine.Dispose();

    private int Tell(JsValue function, params JsValue[] arguments) => Run(() => Call(function, arguments));

    private void Call(JsValue function, JsValue[] arguments)
    {
        if (_native.Get(function) is Function listener)
            _engine.Call(listener, _native, arguments);
    }

    private int Run(Action action, TimeSpan? ownBudget = null)
    {
        _depth++;
        _limits.Enter(ownBudget);
        try
        {
            action();
            if (_depth == 1)
                FinishTurn();

            // What the last statement took has not been looked at yet.
            _limits.Check();
            _limits.CheckTime();
            return Success;
        }
        catch (Exception e) when (e is not AccessViolationException)
        {
            Error = Describe(e);
            return _limits.IsOverTime || e is TimeoutException ? BudgetExceeded : Failed;
        }
        finally
        {
            _limits.Leave();
            _depth--;
        }
    }

    private void FinishTurn()
    {
        do
        {
            while (_completed.TryDequeue(out var arguments))
                Call("onComplete", arguments);
            _engine.Advanced.ProcessTasks();
        }
        while (_completed.Count > 0);
    }

    private void Give(string name, Func<JsValue[], JsValue> answer) =>
        _native.FastSetProperty(name, new(new ClrFunction(_engine, name, (_, arguments) => answer(arguments)), writable: false, enumerable: true, configurable: false));

    private JsValue Ask(int kind, ulong request, JsValue[] arguments, ReadOnlyMemory<byte> bytes = default, int elementType = 0)
    {
        var (operation, payload) = (Text(arguments.At(0)), Text(arguments.At(1)));
        (_reply, _isReplyError) = (null, false);
        _limits.PauseForHost();
        try
        {
            _callback(kind, request, operation, payload, bytes, elementType);
        }
        finally
        {
            _limits.ResumeAfterHost(_reply?.Length ?? 0);
        }

        var (reply, isError) = (_reply, _isReplyError);
        _reply = null;
        if (isError)
            throw new JavaScriptException(_engine.Intrinsics.Error, reply ?? "The host refused the call.");
        return reply == null ? JsValue.Null : new JsString(reply);
    }

    private static string? Text(JsValue value) => value.IsNull() || value.IsUndefined() ? null : value.ToString();

    private static (ReadOnlyMemory<byte> Bytes, int ElementType) Bytes(JsValue value)
    {
        if (value.IsUint8Array())
            return (value.AsUint8Array(), 1);
        if (value.IsFloat32Array())
            return (ToBytes(value.AsFloat32Array()), 3);
        return value.IsInt32Array() ? (ToBytes(value.AsInt32Array()), 2) : (default, 0);

        static byte[] ToBytes<T>(T[] values) where T : unmanaged => System.Runtime.InteropServices.MemoryMarshal.AsBytes<T>(values).ToArray();
    }

    private static string Describe(Exception failure) => failure switch
    {
        JavaScriptException script => $"{script.Error}\n{script.JavaScriptStackTrace}".TrimEnd(),
        _ => $"{failure.GetType().Name}: {failure.Message}",
    };
}
