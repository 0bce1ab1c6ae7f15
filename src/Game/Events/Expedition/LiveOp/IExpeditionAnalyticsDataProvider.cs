using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Events.Expedition.Ftue;

namespace Oravine.Game.Events.Expedition.LiveOp;

/// <summary>Describes the run to analytics. Every set is a new one, which the caller may change.</summary>
public interface IExpeditionAnalyticsDataProvider : IExpeditionDataProviderBase
{
    Dictionary<string, object?> DefaultExpeditionProperties { get; }

    Dictionary<string, object?> ExpeditionMainScreenOpenedAnalyticsProperties { get; }

    Dictionary<string, object?> ExpeditionChapterStartedAnalyticsProperties { get; }

    Dictionary<string, object?> ExpeditionStageStartedAnalyticsProperties { get; }

    Dictionary<string, object?> ExpeditionInteractionAnalyticProperties { get; }

    Dictionary<string, object?> OutOfExpeditionCurrencyAnalyticProperties { get; }

    Dictionary<string, object?> OutOfExpeditionKeysAnalyticProperties { get; }

    Dictionary<string, object?> ExpeditionWorldMapOpenedAnalyticsProperties { get; }

    Dictionary<string, object?> ExpeditionKeyStorageOpenedAnalyticsProperties { get; }

    Dictionary<string, object?> ExpeditionKeyStorageClosedAnalyticsProperties { get; }

    Dictionary<string, object?> SpecialEventActivatedAnalyticProperties { get; }

    Dictionary<string, object?> ExpeditionButtonClickedAnalyticsProperties { get; }

    Dictionary<string, object?> ExpeditionBadgeInAnalyticsProperties { get; }

    string? GrandPrizeRewardsJson { get; }

    /// <summary>What the player had of the chapter's currencies when they changed last.</summary>
    string? ExpeditionItemsJson { get; }

    string? CurrentBonusKeysJson { get; }

    int ExpeditionCurrencyAmount { get; }

    /// <summary>The points of the current stage.</summary>
    int CurrentCollectedFlagsAmount { get; }

    int CurrentStepTarget { get; }

    // The numbers in the id of the interaction at which the player stands.
    int CurrentChapterNumber { get; }

    int CurrentStageNumber { get; }

    int CurrentRoadNumber { get; }

    int CurrentInteractionNumber { get; }

    int CurrentInteractionDepthNumber { get; }

    string CurrentLocation { get; }

    int TotalInteractionsMade { get; }

    int TotalFlagsCollected { get; }

    int TotalExpeditionCurrencyUsed { get; }

    /// <summary>Nobody counts them: 0.</summary>
    int TotalBonusKeysUsed { get; }

    int MaxChapterNumber { get; }

    int FinalStage { get; }

    int MaxDepth { get; }

    /// <summary>1 when the event's icon calls for attention.</summary>
    int IsRedDotShown { get; }

    int TimeLeftInMinutes { get; }

    FtueUserType InitialFtueUserType { get; }

    Dictionary<string, object?> GetExpeditionAchievementPopupProperties(PromotionViewData promotion);

    Dictionary<string, object?> GetInteractionProperties(string interactionId);

    /// <param name="tooltipType">The name of the tooltip's type.</param>
    Dictionary<string, object?> GetInteractionTooltipProperties(string interactionId, string tooltipType, bool isAutoOpened);

    /// <summary>How many interactions of each type the player has done in the current chapter.</summary>
    Dictionary<string, object?> GetCurrentChapterInteractionsAmount();

    string? GetChapterRequiredPayTable(string chapterId);

    string? GetStageRequiredPayTable(string stageId);

    string? GetStageInteractionRewards(string stageId);

    string? GetStageGrandPrize(string stageId);

    long? GetInteractionRequiredAmount(string interactionId);

    string? GetInteractionCostJson(string interactionId);

    string? GetInteractionRewardJson(string interactionId);

    /// <summary>What the player owns has changed.</summary>
    void UpdateExpeditionItems();

    /// <summary>Adds where in the expedition the goods come from.</summary>
    InventoryUpdatePayload EnrichInventoryUpdatePayload(string sourceId, InventoryUpdatePayload inventoryUpdatePayload);
}
