using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Milestones;

/// <summary>Reports the way along a mini-game's progress bar.</summary>
public sealed class MilestoneProgressBarAnalyticsService(IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator)
    : AnalyticsServiceBase(sender, decorator), IListener
{
    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<MilestoneProgressBarProgressAnalyticSignal>(), OnProgress)
        .On(SignalBus.Get<MilestoneProgressBarMilestoneCompletedAnalyticSignal>(), OnMilestoneCompleted)
        .On(SignalBus.Get<AccumulatedPointsReceivedAnalyticsSignal>(), OnAccumulatedPointsReceived);

    private void OnProgress(MilestoneAnalyticsData data) => CreateEvent("liveop_progress_bar", data).Send();

    private void OnMilestoneCompleted(MilestoneAnalyticsData data) => CreateEvent("liveop_progress_bar_completed", data).Send();

    private void OnAccumulatedPointsReceived(AccumulatedPointsReceivedAnalyticsPayload points) => CreateEvent("earned")
        .AddParam("reason", points.EventData.EventType)
        .AddParam("amount", points.AccumulatedPoints)
        .AddParam("event_id", points.EventData.EventId)
        .AddParam("status", 1)
        .AddParam("type", "accumulated_points")
        .AddParam("sub_type", points.EventData.EventSubType)
        .AddParam("source", points.EventData.EventSubType)
        .AddParam("step", points.SourceId)
        .Send();

    private IAnalyticsEvent CreateEvent(string eventName, MilestoneAnalyticsData data) => CreateEvent(eventName)
        .AddParam("index", data.MilestoneData.Index)
        .AddParam("reward_items", Json.Write(data.MilestoneData.Rewards is { } bundle ? new { bundle.Rewards } : null))
        .AddParam("unclaimed_mission_items", Json.Write(data.UnclaimedMilestones))
        .AddParams(data.ExtraPayload);
}

[RootInstaller]
public sealed class MilestoneProgressBarInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<MilestoneProgressBarAnalyticsService>().AsInterfaces();
}
