using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.Chapters;

namespace Oravine.Game.Events.Expedition.LiveOp;

/// <param name="Action">What has happened.</param>
/// <param name="Source">To what: a chapter, a stage or an interaction.</param>
public sealed record ExpeditionMetricsPayload(string Action, string? Source);

/// <summary>Counts something that happened in a run.</summary>
public sealed class ReportExpeditionMetricSignal : Signal<ExpeditionMetricsPayload>;

/// <param name="TargetInteractionId">What the task is about; none when it is nowhere on the map.</param>
public readonly record struct ExpeditionAchievementTaskClickedPayload(string? TargetInteractionId, bool NavigationTriggered, string? TargetItemType);

public sealed class ExpeditionAchievementTaskClickedSignal : Signal<ExpeditionAchievementTaskClickedPayload>;

/// <summary>The chapter that is played now, with all that is in it.</summary>
public sealed class ChapterDataUpdatedSignal : Signal<NonLinearCurrentChapterData>;

/// <summary>The event and all that lives with it are ready.</summary>
public sealed class ExpeditionLiveOpInitializedSignal : Signal;

/// <summary>The player has got what the event begins with.</summary>
public sealed class InitialExpeditionCurrencyGrantedSignal : Signal;

/// <summary>The player goes in.</summary>
public sealed class ExpeditionStartedSignal : Signal;

/// <summary>The player was shown a chapter.</summary>
public sealed class ExpeditionChapterEnteredSignal : Signal;

public sealed class ExpeditionStageCompletedSignal : Signal;

public sealed class ExpeditionChapterCompletedSignal : Signal;

public sealed class ExpeditionGrandPrizeClaimedSignal : Signal;

/// <summary>Closes the tooltip over the map.</summary>
public sealed class CloseExpeditionToolTipSignal : Signal;

/// <summary>A tooltip over the map was set up; the value is its interaction.</summary>
public sealed class ExpeditionToolTipOpenedSignal : Signal<string>;

/// <summary>The scene of a chapter stands.</summary>
public sealed class ExpeditionChapterPopupInitializedSignal : Signal;

public sealed class ExpeditionBadgeShownSignal : Signal;

public sealed class ExpeditionBadgeClickedSignal : Signal;

/// <summary>The player goes into the expedition; the value says from where.</summary>
public sealed class ExpeditionMainScreenOpenedSignal : Signal<string>;

/// <summary>The value is the chapter's id.</summary>
public sealed class ExpeditionNewChapterStartedSignal : Signal<string>;

/// <summary>The value is the stage's id.</summary>
public sealed class ExpeditionNewStageStartedSignal : Signal<string>;

/// <summary>The points of a stage have changed; the value is the chapter's id.</summary>
public sealed class ExpeditionStageDataChangedSignal : Signal<string>;

public sealed class ExpeditionFogRemovedSignal : Signal;

public sealed class ExpeditionNavigationBarClickedSignal : Signal;

public sealed class ExpeditionNavigationButtonClickedSignal : Signal;

public sealed class ExpeditionRecenterButtonClickedSignal : Signal;

/// <summary>The value says from where.</summary>
public sealed class ExpeditionExitButtonClickedSignal : Signal<string>;

/// <summary>The value says from where.</summary>
public sealed class ExpeditionHudOpenedSignal : Signal<string?>;

public sealed class ExpeditionStartEventPopupImpressionSignal : Signal;

public sealed class ExpeditionEndEventPopupImpressionSignal : Signal;

public sealed class ExpeditionEventCompletedPopupImpressionSignal : Signal;

/// <summary>The value names the button.</summary>
public sealed class ExpeditionEventCompletedPopupClickedSignal : Signal<string>;

/// <summary>The value is the interaction that costs too much.</summary>
public sealed class OutOfExpeditionCurrencySignal : Signal<string>;

public sealed class OpenExpeditionHudSignal : Signal<bool>;

/// <summary>The amount of one thing in the run's inventory, by its id.</summary>
public sealed class ExpeditionInventoryUpdatedSignal : IdentitySignal<string, int>;

public sealed class ExpeditionInventoryChangedSignal : Signal<InventoryData>;
