using Oravine.Game.Base.Kits;

namespace Oravine.Game.Base.Analytics;

/// <summary>The base of a catalogue of events that the whole game reaches through its one instance.</summary>
public abstract class AnalyticsServiceBaseSingleton<T>(IAnalyticsWrapperSender sender, IAnalyticsEventDecorator eventDecorator) : AutoSingleton<T>
    where T : AnalyticsServiceBaseSingleton<T>
{
    private readonly AnalyticsServiceBase _analyticsServiceBase = new(sender, eventDecorator);

    public IAnalyticsEvent CreateEvent(string name, AnalyticsSdkIdFlags toSdks = AnalyticsSdkIdFlags.Default) =>
        _analyticsServiceBase.CreateEvent(name, toSdks);

    public IAnalyticsEvent RegisterEvent(IAnalyticsEvent analyticsEvent) => _analyticsServiceBase.RegisterEvent(analyticsEvent);
}
