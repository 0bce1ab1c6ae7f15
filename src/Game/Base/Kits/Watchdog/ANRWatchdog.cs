using System.Diagnostics;

namespace Oravine.Game.Base.Kits.Watchdog;

/// <summary>Called on the watchdog's own thread, while the main thread stands still: it must not wait for that one.</summary>
public interface IANRListener
{
    void OnAppNotResponding(ANRError error);
}

/// <summary>Asks the main thread again and again whether it is there, and tells once each time it stays silent for too long.</summary>
public sealed class ANRWatchdog : IDisposable
{
    private readonly CancellationTokenSource _end = new();
    private readonly TimeSpan _timeout;
    private readonly IANRListener _listener;

    private ANRWatchdog(TimeSpan timeout, IANRListener listener)
    {
        _timeout = timeout;
        _listener = listener;
        new Thread(Watch) { Name = "ANR watchdog", IsBackground = true }.Start();
    }

    /// <summary>Watches until the result is disposed.</summary>
    public static ANRWatchdog StartWatchdog(float anrTimeoutSeconds, IANRListener listener) =>
        new(TimeSpan.FromMilliseconds((int)(anrTimeoutSeconds * 1000)), listener);

    public void Dispose() => _end.Cancel();

    private void Watch()
    {
        try
        {
            while (!_end.Token.WaitHandle.WaitOne(_timeout))
            {
                var answer = new TaskCompletionSource();
                MainThread.Post(answer.SetResult);
                if (answer.Task.Wait(_timeout, _end.Token))
                    continue;

                // A minimised window may get no frames, and a debugger stops them on purpose.
                if (!Platform.IsPaused && !Debugger.IsAttached)
                    Report();
                answer.Task.Wait(_end.Token);
            }
        }
        catch (OperationCanceledException)
        {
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
