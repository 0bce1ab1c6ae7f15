namespace Oravine.Game.Base.Analytics;

/// <summary>Adds what all events of one live event tell.</summary>
public interface IAnalyticsEnricher
{
    IAnalyticsEvent Enrich(IAnalyticsEvent analyticsEvent);
}

/// <summary>The base of what reports a live event: its parameters follow the common ones.</summary>
public abstract class LiveOpAnalyticsServiceBase(IAnalyticsEnricher dataProvider, IAnalyticsWrapperSender sender, IAnalyticsEventDecorator eventDecorator)
    : AnalyticsServiceBase(sender, eventDecorator)
{
    public override IAnalyticsEvent CreateEvent(string name, AnalyticsSdkIdFlags toSdks = AnalyticsSdkIdFlags.Default) =>
        dataProvider.Enrich(base.CreateEvent(name, toSdks));
}
