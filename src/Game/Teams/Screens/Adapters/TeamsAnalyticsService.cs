using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Adapters;

/// <summary>Hands what the teams report to analytics, with only the fields that may leave the game.</summary>
public sealed class TeamsAnalyticsService(ILogger logger, TeamsConfiguration configuration, IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator)
    : AnalyticsServiceBase(sender, decorator), IListener
{
    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<TeamsAnalyticsSignal>(), Send);

    private void Send(TeamsAnalyticsEvent data)
    {
        if (!configuration.IsEnabled)
            return;

        try
        {
            CreateEvent(data.Name).AddParams(TeamsAnalytics.ReportingProperties(data)).Send();
        }
        catch (Exception e)
        {
            logger.Error(e.ToString(), "TeamsAnalytics");
        }
    }
}
