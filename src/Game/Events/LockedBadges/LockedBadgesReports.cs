using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.StreakQuest;

namespace Oravine.Game.Events.LockedBadges;

/// <summary>Reports which locked badges players see and tap.</summary>
public sealed class LockedBadgesAnalyticsService(IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator, ILogger logger)
    : AnalyticsServiceBase(sender, decorator), IListener
{
    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<LockedBadgeIconShownSignal>(), badge => Report("badge_in", badge, "OnLockedBadgesIconShown"))
        .On(SignalBus.Get<LockedBadgeIconClickedSignal>(), badge => Report("badge_clicked", badge, "OnLockedBadgesIconClicked"));

    private void Report(string name, LockedBadgesLiveOpData badge, string occasion)
    {
        try
        {
            CreateEvent(name)
                .AddParam("event_id", badge.EventId)
                .AddParam("group_type", "live_op")
                .AddParam("type", badge.LockedBadgeInfo.LockedType)
                .AddParam("sub_type", badge.LockedBadgeInfo.LockedSubType)
                .AddParam("target", badge.LockedBadgeInfo.LockedTarget)
                .AddParam("unlock_level", badge.LockedBadgeInfo.UnlockLevel)
                .AddParam("start_date", badge.StartDate)
                .AddParam("end_date", badge.EndDate)
                .AddParam("theme_id", badge.Theme?.Id)
                .AddParam("priority", badge.Priority)
                .AddParam("state", "locked")
                .Send();
        }
        catch (Exception e)
        {
            logger.Error($"Error reporting {occasion}. {e}", LockedBadgesConst.LogTag);
        }
    }
}

/// <summary>Counts the locked badges that come into the lobby, that of the golden tile quest too.</summary>
public sealed class LockedBadgesMetricsService(IMetricsReporter metrics) : IListener
{
    private const string GoldenTiles = "GAE";

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<LockedBadgeIconShownSignal>(), badge => Count(badge.LockedBadgeInfo.LockedType, badge.LockedBadgeInfo.LockedSubType))
        .On<GoldenTileLockedStateShownSignal>(() => Count(GoldenTiles, GoldenTiles));

    private void Count(string? type, string? reason) => metrics.Send("client_locked_badge_in", [new("type", type), new("reason", reason)]);
}
