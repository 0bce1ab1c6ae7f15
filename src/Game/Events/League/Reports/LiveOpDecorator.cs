using Oravine.Game.Base.Analytics;

namespace Oravine.Game.Events.League.Reports;

/// <summary>A live op's own share of an event.</summary>
public interface ILiveOpDecorator
{
    void DecorateEvent(IAnalyticsEvent analyticsEvent);
}

/// <summary>Has live ops add to an event after the common parameters.</summary>
public sealed class LiveOpDecorator(IAnalyticsEventDecorator decorator, IReadOnlyList<ILiveOpDecorator> liveOpDecorators) : IAnalyticsEventDecorator
{
    public void DecorateEvent(IAnalyticsEvent analyticsEvent)
    {
        decorator.DecorateEvent(analyticsEvent);
        foreach (var liveOp in liveOpDecorators)
            liveOp.DecorateEvent(analyticsEvent);
    }
}
