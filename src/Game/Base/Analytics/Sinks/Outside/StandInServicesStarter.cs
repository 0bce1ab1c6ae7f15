using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Triggers;

namespace Oravine.Game.Base.Analytics.Sinks.Outside;

/// <summary>Two of the stand-ins have no start of their own to wait for: they count as ready once the game has loaded.</summary>
public sealed class StandInServicesStarter(AppsFlyerAnalyticsWrapper attribution, StandInAdMediation adMediation) : IService
{
    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        _subscriptions.On<LoadingFinishedSignal>(Start);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    private void Start()
    {
        attribution.Initialize();
        adMediation.Start();
    }
}
