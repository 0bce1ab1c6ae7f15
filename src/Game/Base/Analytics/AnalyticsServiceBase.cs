using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Analytics;

/// <summary>Brings events to where they go.</summary>
public interface IAnalyticsWrapperSender
{
    void SendEvent(IAnalyticsEvent analyticsEvent);
}

/// <summary>Adds to every new event what all events tell.</summary>
public interface IAnalyticsEventDecorator
{
    void DecorateEvent(IAnalyticsEvent analyticsEvent);
}

/// <summary>The base of what reports a feature's events. Without a sender they are made and forgotten.</summary>
public abstract class AnalyticsServiceBase(ILogger logger, IAnalyticsWrapperSender? sender = null, IAnalyticsEventDecorator? eventDecorator = null)
{
    public virtual IAnalyticsEvent CreateEvent(string name, AnalyticsSdkIdFlags toSdks = AnalyticsSdkIdFlags.Default) =>
        RegisterEvent(new AnalyticsEvent(name, flushImmediately: false, toSdks));

    public IAnalyticsEvent RegisterEvent(IAnalyticsEvent analyticsEvent)
    {
        analyticsEvent.ReadyToSend += SendEvent;
        try
        {
            eventDecorator?.DecorateEvent(analyticsEvent);
        }
        catch (Exception error)
        {
            logger.Error($"Failed to decorate event, event: {analyticsEvent.Name} Error: {error}", ErrorTags.Analytics);
        }

        return analyticsEvent;
    }

    private void SendEvent(IAnalyticsEvent analyticsEvent)
    {
        // Sending it again does nothing.
        analyticsEvent.ReadyToSend -= SendEvent;
        sender?.SendEvent(analyticsEvent);
    }
}
