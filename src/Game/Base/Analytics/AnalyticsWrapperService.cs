namespace Oravine.Game.Base.Analytics;

/// <summary>Sends an event that no service has made, just as it is.</summary>
public interface IAnalyticsWrapperService
{
    void SendEvent(IAnalyticsEvent analyticsEvent);
}

public sealed class AnalyticsWrapperService(IAnalyticsWrapperSender sender) : IAnalyticsWrapperService
{
    public void SendEvent(IAnalyticsEvent analyticsEvent) => sender.SendEvent(analyticsEvent);
}
