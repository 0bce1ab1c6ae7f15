using Oravine.Engine.Injection;
using Oravine.Game.Base.Analytics.Sinks;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Analytics;

/// <summary>Hands each event to the sinks that it names.</summary>
public sealed class AnalyticsWrapperSender(Container container) : IAnalyticsWrapperSender
{
    private IAnalyticsWrapper[]? _analyticsWrappers;

    public static AnalyticsWrapperSender Instance => QiroApplication.RootContainer.Resolve<AnalyticsWrapperSender>();

    /// <summary>The player's data can be read; until then events say nothing of it.</summary>
    public bool IsLocalDataLoaded { get; set; }

    public void SendEvent(IAnalyticsEvent analyticsEvent)
    {
        foreach (var sink in _analyticsWrappers ??= container.ResolveAll<IAnalyticsWrapper>())
            sink.SendEvent(analyticsEvent);
    }
}
