/*
 * Finds out whether the backend can be reached by requesting a small probe from its file host.
 * Tick counts down and starts a probe, IsAnswered turns the outcome into yes or no, and Probe
 * stores the verdict and raises the event when it is the first or differs from the last. Probes
 * never overlap, because the countdown stands still while one is running.
 */
using System.Net;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Realtime;

/// <summary>Asks the backend's file host for a sign of life, a few seconds after each answer.</summary>
public sealed class HttpInternetReachabilityCheckStrategy(HttpProxyFactory proxies, IBackendConfiguration backend) : IInternetReachabilityCheckStrategy
{
    private const float TimeInterval = 5;

    private readonly HttpProxy _proxy = proxies.Create(new() { RetryAttempts = 0, Timeout = 2, VerboseLogging = false });
    private float _timer;
    private bool _freezeTimer;

    public event Action<bool>? OnConnectionStateChanged;

    public bool IsConnected { get; private set; }

    public bool IsDetermined { get; private set; }

    public void Tick()
    {
        if (_freezeTimer)
            return;

        // Unscaled time keeps the probes coming while the game's time is slowed or stopped. The
        // timer starts at 0, so the first tick probes at once.
        _timer -= Stage.Clock.UnscaledDelta;
        if (_timer > 0)
            return;

        _timer = TimeInterval;
        Probe().Forget(ErrorTags.Network);
    }

    public void Dispose()
    {
    }

    private async Task Probe()
    {
        // Set before the first await, so the next tick already sees it and the five seconds run
        // only from the answer.
        _freezeTimer = true;
        var isConnected = await IsAnswered();
        _freezeTimer = false;
        // The first verdict is reported even when it is false, which IsConnected already holds by
        // default.
        if (IsDetermined && isConnected == IsConnected)
            return;

        (IsConnected, IsDetermined) = (isConnected, true);
        // Raised after both properties are set, so handlers that read them see the new verdict.
        OnConnectionStateChanged?.Invoke(isConnected);
    }

    private async Task<bool> IsAnswered()
    {
        // Without a valid absolute address there is nothing to ask, which counts as not connected.
        if (!Uri.TryCreate(backend.StaticContentHostName, UriKind.Absolute, out var host))
            return false;

        try
        {
            await _proxy.Get<string>(new Uri(host, "/client-liveness-probe"));
            return true;
        }
        catch (BackendCommunicationException e)
        {
            // A refusal is an answer too; a time-out or a server in trouble is none.
            return e.StatusCode is > 0 and < HttpStatusCode.RequestTimeout;
        }
        catch (OperationCanceledException)
        {
            CoreLogger.LogError("This should never happen", ErrorTags.Global);
            // Drops the five-second wait, so the next tick probes again.
            _timer = 0;
            return false;
        }
        catch (Exception)
        {
            return false;
        }
    }
}
