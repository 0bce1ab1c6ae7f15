using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Events.Expedition.Ftue;
using Oravine.Game.Events.Expedition.Interactions;
using Oravine.Game.Events.Expedition.LiveOp;

namespace Oravine.Game.Events.Expedition.Reports;

// The lessons, and the pop-ups of the event.
public sealed partial class ExpeditionAnalyticsService
{
    private (string, object?) EventId => ("event_id", data.EventId);

    private (string, object?)[] TheEvent => [EventId, ("type", data.EventType), ("sub_type", data.EventSubType)];

    private (string, object?)[] TheEnd => [.. TheEvent, ("end_date", data.EventEndTime)];

    private void ListenToPopups() => _subscriptions
        .On(SignalBus.Get<ExpeditionFtueStepCompletedAnalyticSignal>(), step =>
            Send("ftue_step_completed", data.DefaultExpeditionProperties, ("name", step.StepName)))
        .On<ExpeditionFtueCompletedSignal>(() => Send("ftue_completed", data.DefaultExpeditionProperties, ("ftue_type", "expedition")))
        .On(SignalBus.Get<ExpeditionTeleportFailedSignal>(), id => Send("teleport_failed", data.DefaultExpeditionProperties, ("origin", id)))
        .On(SignalBus.Get<ExpeditionAchievementTaskClickedSignal>(), OnAchievementTaskClicked)
        .On(SignalBus.Get<PromotionRequestToOpenSignal>(), (_, source, _) => OnPromotionRequested(source))
        .On<ExpeditionEventCompletedSignal>(() => Send("event_completed", [], TheEvent))
        .On<ExpeditionEventCompletedPopupImpressionSignal>(() => Send("event_completed_popup_impression", [], EventId))
        .On<ExpeditionEndEventPopupImpressionSignal>(() => Send("event_ended_popup_impression", [], TheEnd))
        .On<ExpeditionStartEventPopupImpressionSignal>(() => Send("event_started_popup_impression", [], TheEvent))
        .On(SignalBus.Get<ExpeditionStartPopupClickedSignal>(), button =>
            Send("event_started_popup_clicked", [], [.. TheEvent, ("clicked_button", button)]))
        .On(SignalBus.Get<ExpeditionEventCompletedPopupClickedSignal>(), button =>
            Send("event_completed_popup_impression_clicked", [], [.. TheEvent, ("clicked_button", button)]))
        .On<ExpeditionGrandPrizeClaimedSignal>(() =>
            Send("grand_prize_claimed", data.DefaultExpeditionProperties, ("sub_type", data.EventSubType), ("reward_items", data.GrandPrizeRewardsJson)))
        .On(SignalBus.Get<ExpeditionEndEventPopupClickedSignal>(), button =>
            Send("event_ended_popup_clicked", [], [.. TheEnd, ("clicked_button", button)]))
        .On<ExpeditionInfoPopupImpressionSignal>(() => ReportDefaultExpeditionProperties("expedition_info_impression"))
        .On<ExpeditionInfoPopupClickedSignal>(() => ReportDefaultExpeditionProperties("expedition_info_clicked"))
        .On<ExpeditionInteractionOfflineMessageShownSignal>(() => Send("expedition_interaction_fallback_msg_offline_mode", []));

    private void OnAchievementTaskClicked(ExpeditionAchievementTaskClickedPayload task) => Send(
        "expedition_achievement_task_clicked",
        data.DefaultExpeditionProperties,
        ("target_interaction_id", task.TargetInteractionId),
        ("navigation_triggered", task.NavigationTriggered),
        ("target_item_type", task.TargetItemType));

    private void OnPromotionRequested(string source)
    {
        if (source == NonLinearInteractionPushAchievementPopupPhase.Source)
            ReportDefaultExpeditionProperties("expedition_achievement_popup_auto_open");
    }
}
