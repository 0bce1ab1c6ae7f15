using Oravine.Game.Base.Analytics;
using Oravine.Game.Events.League.Reports;

namespace Oravine.Game.Events.Expedition.Reports;

/// <summary>The expedition has nothing to add to the events of others.</summary>
public sealed class ExpeditionLiveOpDecorator : ILiveOpDecorator
{
    public void DecorateEvent(IAnalyticsEvent analyticsEvent)
    {
    }
}
