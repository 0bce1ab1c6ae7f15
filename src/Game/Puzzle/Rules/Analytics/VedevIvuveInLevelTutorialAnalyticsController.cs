using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Tutorials;

namespace Oravine.Game.Puzzle.Rules.Analytics;

/// <summary>Sends the events that the steps of tutorials name.</summary>
public sealed class VedevIvuveInLevelTutorialAnalyticsController(
    ILogger logger, IAnalyticsWrapperSender sender, IAnalyticsEventDecorator eventDecorator)
    : AnalyticsServiceBase(sender, eventDecorator), IListener
{
    private readonly ILogger _logger = logger;

    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<VedevIvuveInLevelAnalyticsTutorialAnalyticsSignal>(), Report);

    private void Report(string eventName, IReadOnlyList<VedevIvuveTutorialAnalyticsProperty> properties)
    {
        try
        {
            var report = CreateEvent(eventName);
            foreach (var property in properties)
                report.AddParam(property.PropertyName, property.PropertyValue);
            report.Send();
        }
        catch (Exception error)
        {
            _logger.Error($"Error reporting {eventName}: {error}", "VedevIvuveTutorialAnalytics");
        }
    }
}
