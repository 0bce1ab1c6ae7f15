using System.Diagnostics;

namespace Oravine.Game.Base.Kits.Watchdog;

/// <summary>Called on another thread, while the main thread stands still: it must not wait for that one.</summary>
public interface IANRListener
{
    void OnAppNotResponding(ANRError error);
}

/// <summary>Asks the main thread again and again whether it is there, and tells once each time it stays silent for too long.</summary>
public sealed class ANRWatchdog : IDisposable
{
    private readonly TimeSpan _timeout;
    private readonly IANRListener _listener;
    private readonly ITimer _timer;

    // The turns of the timer since the main thread was asked; its answer sets them back to none.
    private int _silentTurns;

    private ANRWatchdog(TimeSpan timeout, IANRListener listener, TimeProvider time)
    {
        _timeout = timeout;
        _listener = listener;
        _timer = time.CreateTimer(_ => Watch(), null, timeout, timeout);
    }

    /// <summary>Watches until the result is disposed.</summary>
    /// <param name="time">The machine's own unless another is given: the game's clocks stand still in a frame that hangs.</param>
    public static ANRWatchdog StartWatchdog(float anrTimeoutSeconds, IANRListener listener, TimeProvider? time = null) =>
        new(TimeSpan.FromMilliseconds((int)(anrTimeoutSeconds * 1000)), listener, time ?? TimeProvider.System);

    public void Dispose() => _timer.Dispose();

    private void Watch()
    {
        switch (Interlocked.Increment(ref _silentTurns))
        {
            case 1:
                MainThread.Post(() => Interlocked.Exchange(ref _silentTurns, 0));
                break;
            // A minimised window may get no frames, and a debugger stops them on purpose.
            case 2 when !Platform.IsPaused && !Debugger.IsAttached:
                Report();
                break;
        }
    }

    private void Report()
    {
        try
        {
            _listener.OnAppNotResponding(new ANRError($"The main thread has not answered for {_timeout.TotalSeconds} s", Describe(Stage.Running)));
        }
        catch (Exception e)
        {
            Log.Error($"Exception in ANR listener callback: {e.Message}\n{e.StackTrace}");
        }
    }

    // No thread can read the stack of another, but the frame knows whom it has called.
    private static string Describe(object? running) => running switch
    {
        null => "",
        Delegate { Method: var method } => $"   at {method.DeclaringType}.{method.Name}()",
        _ => $"   at {running.GetType()}",
    };
}
