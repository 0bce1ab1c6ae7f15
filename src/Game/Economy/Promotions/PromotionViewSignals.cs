using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Promotions;

/// <param name="UnlockingOfferIndex">The offer whose claim has unlocked it; -1 for none.</param>
public sealed record PromotionOfferUnlockedPayload(PromotionViewData PromotionViewData, int OfferIndex, int UnlockingOfferIndex, string? Reason);

public sealed record PromotionAnimationStatePayload(PromotionViewData PromotionViewData, int OfferIndex);

public sealed record PromotionLockOfferClickedPayload(string PromotionId, string OfferId);

public sealed record PromotionTooltipDisplayedPayload(PromotionOfferViewData? PromotionOfferViewData, int Step);

public sealed record PromotionTooltipDisplayedAnalyticsPayload(PromotionOfferViewData? PromotionOfferViewData, PromotionViewData? PromotionViewData, int Step);

public sealed record PromotionTabClickedSignalData(int TabIndex, bool DisplayEntranceAnimation);

public sealed record PromotionTabUnlockedSignalPayload(int TabIndex);

/// <param name="EventName">"stage_completed" or "stage_unlocked".</param>
public sealed record TabAnalyticSignalData(
    string EventName, string PromotionId, int TabIndex, PromotionLiveOpConfig PromotionLiveOpConfig, PromotionViewData PromotionViewData);

/// <summary>The view data of the promotion with this id has been refreshed.</summary>
public sealed class PromotionOfferViewUpdatedSignal : Signal<string>;

public sealed class PromotionOfferUnlockedSignal : Signal<PromotionOfferUnlockedPayload>;

/// <summary>After a claim, the offers begin to move up.</summary>
public sealed class PromotionAnimationStartedSignal : Signal<PromotionAnimationStatePayload>;

public sealed class PromotionAnimationFinishedSignal : Signal<PromotionAnimationStatePayload>;

/// <summary>The player has pressed an offer that can't be had now.</summary>
public sealed class PromotionLockOfferClickedSignal : Signal<PromotionLockOfferClickedPayload>;

/// <summary>The key is the promotion's id.</summary>
public sealed class PromotionInfoClickedSignal : IdentitySignal<string>;

public sealed class PromotionInfoPopupOpenedSignal : Signal<PromotionViewData>;

public sealed class PromotionInfoPopupClickedSignal : Signal<PromotionViewData, string>;

public sealed class PromotionInfoPopupClosedSignal : Signal<PromotionViewData>;

/// <summary>A mission of the promotion with this id shows its tooltip.</summary>
public sealed class PromotionTooltipDisplayedSignal : Signal<string, PromotionTooltipDisplayedPayload>;

public sealed class PromotionTooltipDisplayedAnalyticsSignal : Signal<string, PromotionTooltipDisplayedAnalyticsPayload>;

/// <summary>The key is the promotion's id.</summary>
public sealed class PromotionTabClickedSignal : IdentitySignal<string, PromotionTabClickedSignalData>;

/// <summary>The key is the promotion's id.</summary>
public sealed class PromotionTabUnlockedSignal : IdentitySignal<string, PromotionTabUnlockedSignalPayload>;

/// <summary>A tab was completed or unlocked.</summary>
public sealed class StageAnalyticSignal : Signal<TabAnalyticSignalData>;
