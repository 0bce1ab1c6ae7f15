using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Realtime;

/// <summary>Runs the check that the player's configuration asks for, and announces its verdicts.</summary>
public sealed class InternetReachabilityService(InternetReachabilityCheckStrategyIFactory strategies)
    : IInternetReachabilityService, IInternetConnection, IService, ITickable
{
    private readonly Subscriptions _subscriptions = new();
    private IInternetReachabilityCheckStrategy? _strategy;

    public bool IsConnected => _strategy?.IsConnected ?? false;

    public Task InitializeAsync()
    {
        _subscriptions.On<OnProfileFetchedSignal>(ReplaceStrategy);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        DropStrategy();
        return Task.CompletedTask;
    }

    public void Tick() => _strategy?.Tick();

    private static void Announce(bool isConnected)
    {
        SignalBus.Get<InternetStatusChangedSignal>().Invoke(isConnected);
        SignalBus.Get<InternetConnectivityChangedSignal>().Invoke(isConnected);
    }

    private void ReplaceStrategy()
    {
        DropStrategy();
        _strategy = strategies.Create();
        _strategy.OnConnectionStateChanged += Announce;
    }

    private void DropStrategy()
    {
        _strategy?.OnConnectionStateChanged -= Announce;
        _strategy?.Dispose();
        _strategy = null;
    }
}
