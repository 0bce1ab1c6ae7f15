using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Economy.Promotions.Reports;
using Oravine.Game.Home.Social.InvitePartner.Tutorials;

namespace Oravine.Game.Home.Social.InvitePartner;

/// <summary>Counts the partners that come and go.</summary>
public sealed class InvitePartnerMetricsService(IMetricsReporter metricsReporter) : IListener
{
    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<PartnerAddedToPartnerListSignal>(), (viewData, _) => Send("partner_added", viewData))
        .On(SignalBus.Get<PartnerRemovedSignal>(), viewData => Send("partner_deleted", viewData));

    private void Send(string action, PromotionViewData viewData)
    {
        metricsReporter.Send(
            "client_invite_partner",
            [new("action", action), new("event_id", viewData.Id), new("event_type", Text("type")), new("event_sub_type", Text("sub_type")), new("status", "OK")]);

        string? Text(string name) => viewData.AnalyticsPayload.GetValueOrDefault(name) as string;
    }
}

/// <summary>Reports each new partner, and the steps of the event's tutorial.</summary>
public sealed class InvitePartnerAnalyticsService(IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator, ILogger logger)
    : AnalyticsServiceBase(sender, decorator), IListener
{
    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<PartnerAddedToPartnerListSignal>(), (viewData, groupId) =>
            Reporting.Try(() => OnPartnerAddedToPartnerList(viewData, groupId), e => Log($"Error reporting {nameof(OnPartnerAddedToPartnerList)}. {e}")))
        .On(SignalBus.Get<InvitePartnerTutorialStepSignal>(), step =>
            Reporting.Try(() => StepEvent(step), e => Log($"Error reporting {nameof(StepEvent)}. {e.Message}")));

    private void OnPartnerAddedToPartnerList(PromotionViewData viewData, string groupId)
    {
        var fields = new Dictionary<string, object?>(viewData.AnalyticsPayload);
        PromotionAnalyticUtilities.AddGroupsPromotionFields(fields, viewData);
        if (viewData.ProgressBar is { MilestoneGoals: { Count: > 0 } milestones, Progress: { Value: var progress } })
        {
            var milestone = milestones.Find(goal => goal.Target >= progress) ?? milestones[^1];
            (fields["current_mission_index"], fields["mission_target"], fields["current_points_in_mission"]) = (milestone.Index, milestone.Target, progress);
        }

        var added = CreateEvent("partner_added_to_partner_list").AddParam("group_id", groupId).AddParam("impression_source", viewData.ImpressionSource);
        foreach (var (name, value) in fields)
            added.AddParam(name, value);
        added.Send();
    }

    private void StepEvent(InvitePartnerTutorialStepData step) => CreateEvent(step.Started ? "tutorial_step_started" : "tutorial_step_completed")
        .AddParam("event_id", step.EventId)
        .AddParam("type", InvitePartnerConstants.InvitePartnerTag)
        .AddParam("sub_type", InvitePartnerConstants.InvitePartnerTag)
        .AddParam("name", step.StepDescription)
        .AddParam("step", step.StepIndex)
        .Send();

    private void Log(string message) => logger.Error(message, InvitePartnerConstants.InvitePartnerTag);
}
