using System.Diagnostics;
using System.Text;
using Oravine.Scripts;

namespace Oravine.Game.Events.MiniGames.Scripted.Runtime;

/// <summary>
/// Owns one run of the script library, and is the only one to talk to it. After a call that took too long it refuses
/// all others; a disposal from inside a call waits for the end of the outermost one.
/// </summary>
public sealed class ScriptRuntime : IDisposable
{
    private const int MaxCodeBytes = 0x100000;
    private const int MaxNameBytes = 1024;

    private readonly IScriptHost _host;
    private readonly int _thread = Environment.CurrentManagedThreadId;
    private ScriptLibrary? _native;
    private int _depth;
    private bool _disposeRequested;
    private bool _failed;

    // Once in a program. Each game waits for it by itself, since no task outlives the game that began it.
    private static readonly Lazy<bool> IsPrepared = new(static () =>
    {
        ScriptLibrary.Prepare();
        return true;
    });

    public ScriptRuntime(IScriptHost host, int heapMegabytes)
    {
        ArgumentNullException.ThrowIfNull(host);
        _host = host;
        if (ScriptLibrary.AbiVersion != 1)
            throw new InvalidOperationException("Mini game native ABI mismatch.");
        _native = new(OnHost, heapMegabytes, Dice.Apart.NextDouble);
    }

    /// <summary>Has the library read what it needs of the machine, which would hold up a frame for half a second.</summary>
    public static Task Prepare() => Wait.OnWorker(static () => IsPrepared.Value);

    public void Evaluate(string code, string sourceName, int budgetMilliseconds)
    {
        if (!IsBounded(code, MaxCodeBytes))
            throw new ArgumentException("Script must be valid, bounded text.", nameof(code));
        if (string.IsNullOrEmpty(sourceName) || !IsBounded(sourceName, MaxNameBytes))
            throw new ArgumentException("Invalid script source name.", nameof(sourceName));
        Enter(native => native.Evaluate(code, sourceName, budgetMilliseconds));
    }

    /// <summary>Grants a new budget to what runs until the next call of this.</summary>
    public void BeginFrame(int budgetMilliseconds) => Enter(budgetMilliseconds, static (native, budget) => native.BeginFrame(budget));

    public void Tick(double deltaSeconds) => Enter(deltaSeconds, static (native, seconds) => native.Tick(seconds));

    public void Dispatch(string view, string name, string? json) => Enter(native => native.Dispatch(view, name, json));

    public void Update(string view, float deltaSeconds) => Enter(native => native.Update(view, deltaSeconds));

    public void Dispose()
    {
        CheckThread();
        if (_native == null)
            return;
        if (_depth > 0)
        {
            _disposeRequested = true;
            return;
        }

        _native.Dispose();
        _native = null;
    }

    /// <summary>What a failure is called where a script or a report reads of it: its kind, its message and where it arose.</summary>
    public static string Describe(Exception failure)
    {
        var place = new StackTrace(failure).GetFrame(0)?.GetMethod();
        return $"{failure.GetType().Name}: {failure.Message}{(place == null ? "" : $" at {place.DeclaringType?.Name}.{place.Name}")}";
    }

    private void Complete(ulong request, string? result, string? error)
    {
        CheckThread();
        // The script that has asked for it is gone.
        if (_native == null || _disposeRequested || _failed)
            return;
        Enter(native => native.Complete(request, result, error));
    }

    private void Enter(Func<ScriptLibrary, int> call) => Enter(call, static (native, call) => call(native));

    private void Enter<T>(T with, Func<ScriptLibrary, T, int> call)
    {
        CheckThread();
        if (_failed)
            throw new TimeoutException("Mini game runtime exceeded its execution budget.");
        ObjectDisposedException.ThrowIf(_native == null, this);
        _depth++;
        try
        {
            CheckStatus(call(_native, with));
        }
        finally
        {
            if (--_depth == 0 && _disposeRequested)
                Dispose();
        }
    }

    private void CheckStatus(int status)
    {
        if (status == ScriptLibrary.Success)
            return;
        var error = _native?.Error;
        if (status == ScriptLibrary.BudgetExceeded)
        {
            _failed = true;
            throw new TimeoutException(error);
        }

        throw new InvalidOperationException(string.IsNullOrEmpty(error) ? "Mini game native call rejected." : error);
    }

    private void CheckThread()
    {
        if (Environment.CurrentManagedThreadId != _thread)
            throw new InvalidOperationException("Mini game runtime must be used on its owner thread.");
    }

    // A failure must not unwind through the script library: it becomes the answer.
    private void OnHost(int kind, ulong request, string? operation, string? payload, ReadOnlyMemory<byte> bytes, int elementType)
    {
        try
        {
            _native!.Reply(Answer(kind, request, operation, payload, bytes, elementType), isError: false);
        }
        catch (Exception e)
        {
            _native!.Reply(Describe(e), isError: true);
        }
    }

    private string Answer(int kind, ulong request, string? operation, string? payload, ReadOnlyMemory<byte> bytes, int elementType)
    {
        switch (kind)
        {
            case 0:
                return _host.Call(operation, payload);
            case 1:
                _host.StartOperation(operation, payload, (result, error) => Complete(request, result, error));
                return "null";
            case 2:
                _host.ReportError(payload);
                return "null";
            case 3:
                if (elementType is < 1 or > 3 || elementType > 1 && bytes.Length % 4 != 0)
                    throw new ArgumentException("Invalid binary payload.");
                return _host.Binary(operation, payload, new(bytes), elementType);
            default:
                throw new ArgumentException("Unknown native bridge call.");
        }
    }

    private static bool IsBounded(string? text, int maxBytes) => text != null && !text.Contains('\0') && Encoding.UTF8.GetByteCount(text) <= maxBytes;
}
