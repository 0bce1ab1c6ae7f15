using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Triggers;

namespace Oravine.Game.Home.Startup;

/// <summary>Tells analytics of the steps of the start that come after the boot chain's own.</summary>
public sealed class StartupReports(IAppCycleAnalyticsService analytics) : IService
{
    private const int EventsStartedStep = 2;
    private const int GameStandsStep = 3;

    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        _subscriptions.On<GameDataLoadedSignal>(() => EventManager.InvokeOnStartupFunnelStepOpened(EventsStartedStep)).On<LoadingFinishedSignal>(OnLoadingFinished);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    private void OnLoadingFinished()
    {
        analytics.SendAppLoadedStat();
        EventManager.InvokeOnStartupFunnelStepOpened(GameStandsStep);
    }
}
