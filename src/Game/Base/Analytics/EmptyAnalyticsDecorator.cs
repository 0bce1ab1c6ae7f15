namespace Oravine.Game.Base.Analytics;

/// <summary>For events that must carry nothing but their own parameters.</summary>
public sealed class EmptyAnalyticsDecorator : IAnalyticsEventDecorator
{
    public void DecorateEvent(IAnalyticsEvent analyticsEvent)
    {
    }
}
