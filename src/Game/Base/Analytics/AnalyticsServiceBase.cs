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

/// <summary>Says whether a new event is to go at once, and not with the next batch.</summary>
public interface IAnalyticsFlushImmediate
{
    bool FlushImmediately { get; }
}

/// <summary>Makes a feature's events: each has the common parameters first, and is sent once.</summary>
public class AnalyticsServiceBase(IAnalyticsWrapperSender sender, IAnalyticsEventDecorator eventDecorator)
{
    private IAnalyticsFlushImmediate FlushPolicy => field ??= QiroApplication.RootContainer.Resolve<IAnalyticsFlushImmediate>();

    public virtual IAnalyticsEvent CreateEvent(string name, AnalyticsSdkIdFlags toSdks = AnalyticsSdkIdFlags.Default) =>
        RegisterEvent(new AnalyticsEvent(name, FlushPolicy.FlushImmediately, toSdks));

    /// <summary>Takes on an event that was built elsewhere. If the common parameters fail, it goes with those that it has got.</summary>
    public IAnalyticsEvent RegisterEvent(IAnalyticsEvent analyticsEvent)
    {
        analyticsEvent.ReadyToSend += SendEvent;
        try
        {
            eventDecorator.DecorateEvent(analyticsEvent);
        }
        catch (Exception error)
        {
            CoreLogger.LogError($"Failed to decorate event, event: {analyticsEvent.Name} Error: {error}", ErrorTags.Analytics);
        }

        return analyticsEvent;
    }

    private void SendEvent(IAnalyticsEvent analyticsEvent)
    {
        // Sending it again does nothing.
        analyticsEvent.ReadyToSend -= SendEvent;
        sender.SendEvent(analyticsEvent);
    }
}
