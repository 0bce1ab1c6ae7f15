using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Triggers;

namespace Oravine.Game.Home.Startup;

/// <summary>Tells analytics of the steps of the start that come after the boot chain's own.</summary>
public sealed class StartupReports(IAppCycleAnalyticsService analytics) : IListener
{
    private const int EventsStartedStep = 2;
    private const int GameStandsStep = 3;

    public void Listen(Subscriptions signals) =>
        signals.On<GameDataLoadedSignal>(() => EventManager.InvokeOnStartupFunnelStepOpened(EventsStartedStep)).On<LoadingFinishedSignal>(OnLoadingFinished);

    private void OnLoadingFinished()
    {
        analytics.SendAppLoadedStat();
        EventManager.InvokeOnStartupFunnelStepOpened(GameStandsStep);
    }
}
