using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Utilities;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.Ftue;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Lobby;
using Oravine.Game.Events.Expedition.Progress;
using Oravine.Game.Events.Expedition.Utilities;

namespace Oravine.Game.Events.Expedition.Reports;

/// <summary>The sets of parameters. What they say of single interactions and stages stands in the other part.</summary>
public sealed partial class ExpeditionAnalyticsDataProvider(
    IExpeditionProgressBarDataHandler progressBarDataHandler, IJsonSerializer jsonSerializer, IDynamicCurrencyService dynamicCurrencyService,
    IExpeditionTutorialDataModel tutorialDataModel, IMetaBadgeNotificationsController badgeNotifications, IGameStateManager gameStateManager,
    IExpeditionMediatorController mediator, ITtlCalculator ttlCalculator, ITimeProvider timeProvider)
    : ExpeditionDataProviderBase(progressBarDataHandler, mediator, ttlCalculator), IExpeditionAnalyticsDataProvider
{
    public Dictionary<string, object?> DefaultExpeditionProperties => new()
    {
        ["type"] = EventType,
        ["event_id"] = EventId,
        ["chapter"] = CurrentChapterNumber,
        ["stage"] = CurrentStageNumber,
        ["road"] = CurrentRoadNumber,
        ["interaction"] = CurrentInteractionNumber,
        ["depth"] = CurrentInteractionDepthNumber,
        ["expedition_currency"] = ExpeditionCurrencyAmount,
        ["bonus_keys"] = CurrentBonusKeysJson,
        ["expedition_items"] = ExpeditionItemsJson,
        ["tot_expedition_currency_used"] = TotalExpeditionCurrencyUsed,
        ["tot_flags_collected"] = TotalFlagsCollected,
        ["location"] = CurrentLocation,
        ["expedition_event_id"] = EventId,
        ["expedition_flags"] = CurrentCollectedFlagsAmount,
        ["current_step_target"] = CurrentStepTarget,
        ["time_left"] = TimeLeftInMinutes,
    };

    public Dictionary<string, object?> ExpeditionMainScreenOpenedAnalyticsProperties => DefaultAnd(("max_chapter", MaxChapterNumber));

    public Dictionary<string, object?> ExpeditionChapterStartedAnalyticsProperties => DefaultExpeditionProperties;

    public Dictionary<string, object?> ExpeditionStageStartedAnalyticsProperties => DefaultExpeditionProperties;

    public Dictionary<string, object?> ExpeditionInteractionAnalyticProperties =>
        DefaultAnd(("max_chapter", MaxChapterNumber), ("max_depth", MaxDepth));

    public Dictionary<string, object?> OutOfExpeditionCurrencyAnalyticProperties =>
        DefaultAnd(("final_stage", FinalStage), ("total_interactions", TotalInteractionsMade));

    public Dictionary<string, object?> OutOfExpeditionKeysAnalyticProperties => DefaultAnd(
        ("final_stage", FinalStage), ("total_interactions", TotalInteractionsMade), ("max_depth", MaxDepth));

    public Dictionary<string, object?> ExpeditionWorldMapOpenedAnalyticsProperties => DefaultAnd(("is_red_dot_shown", IsRedDotShown));

    // Nobody sells keys yet, so there are no products to list.
    public Dictionary<string, object?> ExpeditionKeyStorageOpenedAnalyticsProperties => DefaultAnd(("products", null), ("is_red_dot_shown", IsRedDotShown));

    public Dictionary<string, object?> ExpeditionKeyStorageClosedAnalyticsProperties => ExpeditionKeyStorageOpenedAnalyticsProperties;

    public Dictionary<string, object?> SpecialEventActivatedAnalyticProperties => new(LobbyProperties) { ["location"] = CurrentLocation };

    public Dictionary<string, object?> ExpeditionButtonClickedAnalyticsProperties => new(LobbyProperties) { ["is_red_dot_shown"] = IsRedDotShown };

    public Dictionary<string, object?> ExpeditionBadgeInAnalyticsProperties => DefaultExpeditionProperties.Take(14).ToDictionary();

    /// <summary>What the player has of the chapter's currencies, as it was when they changed last.</summary>
    public string? ExpeditionItemsJson { get; private set; }

    public int ExpeditionCurrencyAmount => dynamicCurrencyService.GetCurrencyAmount(ExpeditionCurrencyName);

    public string? CurrentBonusKeysJson =>
        LiveOpData.Config.Settings.BonusKeys.OfType<string>().ToDictionary(key => key, dynamicCurrencyService.GetCurrencyAmount).ToJson();

    public int CurrentCollectedFlagsAmount => ProgressBarDataHandler.GetProgressBarDataById(CurrentChapterId).MissionPoints;

    public int CurrentStepTarget => ProgressBarDataHandler.GetProgressBarDataById(CurrentChapterId).MissionTargetPoints;

    public int CurrentChapterNumber => InteractionInfoHelper.ToChapterIdNumeric(CurrentChapterId);

    public int CurrentStageNumber => InteractionInfoHelper.ToStageIdNumeric(CurrentStageId);

    public int CurrentRoadNumber => InteractionInfoHelper.ToRoadIdNumeric(CurrentInteractionId);

    public int CurrentInteractionNumber => InteractionInfoHelper.ToInteractionIdNumeric(CurrentInteractionId);

    public int CurrentInteractionDepthNumber => InteractionInfoHelper.ToDepthIdNumeric(CurrentInteractionId);

    public string CurrentLocation => CurrentInteractionId;

    public int TotalInteractionsMade => PlayerDataModel.TotalInteractionMade;

    public int TotalFlagsCollected => PlayerDataModel.TotalPointsCount;

    public int TotalExpeditionCurrencyUsed => PlayerDataModel.TotalCurrencyUsed;

    public int TotalBonusKeysUsed => 0;

    public FtueUserType InitialFtueUserType => tutorialDataModel.InitialFtueUserType;

    public int MaxDepth => GetMaxDepth(CurrentInteractionId);

    public int MaxChapterNumber => InteractionInfoHelper.ToChapterIdNumeric(LiveOpData.Config.Chapters[^1].ChapterId!);

    public int FinalStage => CurrentChapterData.Stages![^1].Index;

    public int IsRedDotShown => badgeNotifications.BadgeIndicatorEnabled.Value ? 1 : 0;

    public int TimeLeftInMinutes => (int)Math.Max(0, (EventEndTime - timeProvider.ServerTimeInMilliseconds) / 60_000);

    public Dictionary<string, object?> GetInteractionTooltipProperties(string interactionId, string tooltipType, bool isAutoOpened) => DefaultAnd(
        ("tooltip_interaction_id", interactionId), ("page_name", tooltipType), ("impression_source", isAutoOpened ? "next_interaction" : "user_clicked"),
        ("is_in_level", gameStateManager.IsInLevel));

    public Dictionary<string, object?> GetExpeditionAchievementPopupProperties(PromotionViewData promotion)
    {
        var offers = PromotionUtilities.RemovePlaceHolderOffers(promotion.OffersData).ToList();
        return DefaultAnd(
            ("step", offers.Count(offer => offer.MissionData is { } mission && mission.Progress >= mission.TargetProgress)),
            ("mission_target", offers.Count),
            ("progression", jsonSerializer.Serialize(offers.ConvertAll(offer => new
            {
                mission = offer.OfferIndex, progression = offer.MissionData?.Progress ?? 0, required_amount = offer.MissionData?.TargetProgress ?? 0,
            }))),
            ("event_id", promotion.Id));
    }

    public void UpdateExpeditionItems() => ExpeditionItemsJson = ExpeditionUtil.GetInventoryJson(Interactions, dynamicCurrencyService);

    public InventoryUpdatePayload EnrichInventoryUpdatePayload(string sourceId, InventoryUpdatePayload inventoryUpdatePayload)
    {
        foreach (var (key, value) in DefaultExpeditionProperties.Where(property => property.Key != "type"))
            inventoryUpdatePayload.AddExtraInfoStreaming(key, value);
        inventoryUpdatePayload.AddExtraInfoStreaming("source_type", sourceId);
        inventoryUpdatePayload.AddExtraInfoStreaming("group_type", "MiniGameCurrency");
        return inventoryUpdatePayload;
    }

    // What is known before the player stands anywhere.
    private Dictionary<string, object?> LobbyProperties => new()
    {
        ["type"] = EventType,
        ["event_id"] = EventId,
        ["expedition_currency"] = ExpeditionCurrencyAmount,
        ["bonus_keys"] = CurrentBonusKeysJson,
        ["expedition_flags"] = CurrentCollectedFlagsAmount,
        ["expedition_items"] = ExpeditionItemsJson,
        ["expedition_event_id"] = EventId,
    };

    private Dictionary<string, object?> DefaultAnd(params ReadOnlySpan<(string Key, object? Value)> more)
    {
        var properties = DefaultExpeditionProperties;
        foreach (var (key, value) in more)
            properties[key] = value;
        return properties;
    }
}
