using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData.Currencies.Refill;
using Oravine.Game.Economy.Milestones;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.LiveOp;

namespace Oravine.Game.Events.Expedition.Reports;

/// <summary>Makes an event of each thing that happens in the expedition, while one runs.</summary>
public sealed partial class ExpeditionAnalyticsService(
    IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator, IExpeditionAnalyticsDataProvider data, ILogger logger)
    : AnalyticsServiceBase(sender, decorator), IExpeditionScopedService
{
    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        _subscriptions.Clear();
        ListenToRun();
        ListenToPopups();
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public void OnEventActivated() => Send("special_event_activated", data.SpecialEventActivatedAnalyticProperties);

    public void OnExpeditionButtonClicked(string clickedButton) =>
        Send("expedition_button_clicked", data.ExpeditionButtonClickedAnalyticsProperties, ("clicked_button", clickedButton));

    public void ReportDefaultExpeditionProperties(string eventName) => Send(eventName, data.DefaultExpeditionProperties);

    public void ReportExpeditionAchievementPopupProperties(string eventName, PromotionViewData promotion)
    {
        if (PromotionUtilities.IsExpeditionAchievement(promotion.EventSubType))
            Send(eventName, data.GetExpeditionAchievementPopupProperties(promotion));
    }

    /// <summary>The bars of other features raise the same signals.</summary>
    public void OnAchievementProgression(string eventName, MilestoneAnalyticsData milestone)
    {
        if (milestone.ExtraPayload?.TryGetValue("sub_type", out var subType) != true)
        {
            logger.Error($"[{GetType().Name}] {eventName} event does not contain sub_type in ExtraPayload, can not determine if it's an expedition event");
            return;
        }

        if (PromotionUtilities.IsExpeditionAchievement(subType?.ToString()))
            Send(eventName, data.DefaultExpeditionProperties, ("event_id", milestone.ExtraPayload["event_id"]));
    }

    private void ListenToRun() => _subscriptions
        .On(SignalBus.Get<ExpeditionMainScreenOpenedSignal>(), source =>
            Send("expedition_main_screen_opened", data.ExpeditionMainScreenOpenedAnalyticsProperties, ("impression_source", source)))
        .On(SignalBus.Get<ExpeditionNewChapterStartedSignal>(), chapter =>
            Send("expedition_chapter_started", data.ExpeditionChapterStartedAnalyticsProperties, ("pay_table", data.GetChapterRequiredPayTable(chapter))))
        .On(SignalBus.Get<ExpeditionNewStageStartedSignal>(), OnStageStarted)
        .On<ExpeditionRecenterButtonClickedSignal>(() => ReportDefaultExpeditionProperties("recenter_button_clicked"))
        .On(SignalBus.Get<ExpeditionExitButtonClickedSignal>(), source =>
            Send("expedition_exit", data.DefaultExpeditionProperties, ("impression_source", source)))
        .On<ExpeditionBadgeShownSignal>(() => Send("badge_in", data.ExpeditionBadgeInAnalyticsProperties))
        .On<ExpeditionBadgeClickedSignal>(() => ReportDefaultExpeditionProperties("badge_clicked"))
        .On(SignalBus.Get<ExpeditionHudOpenedSignal>(), OnHudOpened)
        .On(SignalBus.Get<PromotionDisplayedSignal>(), shown =>
            ReportExpeditionAchievementPopupProperties("expedition_achievement_opened", shown.PromotionViewData))
        .On(SignalBus.Get<PromotionPopupClosedSignal>(), shown =>
            ReportExpeditionAchievementPopupProperties("expedition_achievement_closed", shown.PromotionViewData))
        .On(SignalBus.Get<MilestoneProgressBarProgressAnalyticSignal>(), milestone => OnAchievementProgression("liveop_progress_bar", milestone))
        .On(SignalBus.Get<MilestoneProgressBarMilestoneCompletedAnalyticSignal>(), milestone =>
            OnAchievementProgression("liveop_progress_bar_completed", milestone))
        .On(SignalBus.Get<InteractionToolTipClickedSignal>(), id => Send("interaction_tooltip_clicked", data.GetInteractionProperties(id)))
        .On(SignalBus.Get<ExpeditionInteractionCompleted>(), id => Send("expedition_interaction", data.GetInteractionProperties(id)))
        .On<WorldMapClosedSignal>(() => ReportDefaultExpeditionProperties("expedition_world_map_closed"))
        .On<WorldMapOpenedSignal>(() => Send("expedition_world_map_opened", data.ExpeditionWorldMapOpenedAnalyticsProperties))
        .On(SignalBus.Get<TeleportSignal>(), origin => Send("teleport", data.DefaultExpeditionProperties, ("origin", origin)))
        .On(SignalBus.Get<OutOfExpeditionCurrencySignal>(), OnOutOfCurrency)
        .On<ExpeditionStageCompletedSignal>(OnStageCompleted)
        .On<ExpeditionChapterCompletedSignal>(() => Send("expedition_chapter_completed", [], ("has_unclaimed_achievements", data.HasUnclaimedAchRewards())))
        .On<ExpeditionFogRemovedSignal>(() => ReportDefaultExpeditionProperties("fog_removed"))
        .On<ExpeditionNavigationBarClickedSignal>(() => ReportDefaultExpeditionProperties("navigation_bar_clicked"))
        .On<ExpeditionNavigationButtonClickedSignal>(() => ReportDefaultExpeditionProperties("navigation_button_clicked"))
        .On<ExpeditionStageDataChangedSignal>(() => ReportDefaultExpeditionProperties("liveop_progress_bar"))
        .On<ExpeditionChapterEnteredSignal>(OnChapterEntered)
        .On(SignalBus.Get<CurrencyRefilledSignal>(), OnRefilled)
        .On(SignalBus.Get<OutOfExpeditionKeysSignal>(), OnOutOfKeys)
        .On<ExpeditionKeyStorageOpenedSignal>(() => Send("expedition_key_storage_opened", data.ExpeditionKeyStorageOpenedAnalyticsProperties))
        .On<ExpeditionKeyStorageClosedSignal>(() => ReportDefaultExpeditionProperties("expedition_key_storage_closed"));

    private void OnStageStarted(string stageId) => Send(
        "expedition_stage_started",
        data.ExpeditionChapterStartedAnalyticsProperties,
        ("pay_table", data.GetStageRequiredPayTable(stageId)),
        ("reward_items", data.GetStageInteractionRewards(stageId)),
        ("grand_prize", data.GetStageGrandPrize(stageId)),
        ("stage", InteractionInfoHelper.ToStageIdNumeric(stageId)));

    private void OnHudOpened(string? source)
    {
        if (!string.IsNullOrEmpty(source))
            OnExpeditionButtonClicked(source);
    }

    private void OnOutOfCurrency(string interactionId) => Send(
        "out_of_expedition_currency",
        data.OutOfExpeditionCurrencyAnalyticProperties,
        ("required_amount", data.GetInteractionRequiredAmount(interactionId)),
        ("interaction_cost", data.GetInteractionCostJson(interactionId)),
        ("reward_items", data.GetInteractionRewardJson(interactionId)));

    private void OnOutOfKeys(string interactionId) => Send(
        "out_of_expedition_keys",
        data.OutOfExpeditionKeysAnalyticProperties,
        ("interaction_cost", data.GetInteractionCostJson(interactionId)),
        ("reward_items", data.GetInteractionRewardJson(interactionId)));

    private void OnStageCompleted()
    {
        ReportDefaultExpeditionProperties("expedition_stage_completed");
        ReportDefaultExpeditionProperties("liveop_progress_bar_completed");
    }

    private void OnChapterEntered() => Send(
        "expedition_chapter_entered", data.DefaultExpeditionProperties, [.. data.GetCurrentChapterInteractionsAmount().Select(entry => (entry.Key, entry.Value))]);

    private void OnRefilled(string currencyName, int amount)
    {
        if (currencyName == data.ExpeditionCurrencyName)
            Send("refill", data.DefaultExpeditionProperties, ("amount", amount));
    }

    // What is told beside a set counts before what the set says.
    private void Send(string eventName, Dictionary<string, object?> properties, params (string Key, object? Value)[] more)
    {
        foreach (var (key, value) in more)
            properties[key] = value;
        CreateEvent(eventName).AddParams(properties).Send();
    }
}
