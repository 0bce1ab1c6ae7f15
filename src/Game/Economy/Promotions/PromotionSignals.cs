using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Economy.Promotions;

public sealed record PromotionRegistrationData(PromotionLiveOpConfig Config, string Id);

public sealed record PromotionTriggeredPayload(PromotionViewData PromotionViewData);

public sealed record PromotionImpressionPayload(PromotionViewData PromotionViewData, PromotionOfferViewData[] VisibleOffers);

public sealed record PromotionClosePopupPayload(string PromotionId);

public sealed record PromotionConsumedPayload(string PromotionId);

public sealed record PromotionTutorialAssetsAvailablePayload(string? EventType, RemoteBundleHandle RemoteBundleHandle);

/// <summary>A promotion has come or changed; the key is its type.</summary>
public sealed class PromotionRegisterSignal : IdentitySignal<string, PromotionRegistrationData>;

/// <summary>A promotion is no longer listed; the key is its type.</summary>
public sealed class PromotionRemoveSignal : IdentitySignal<string, PromotionRegistrationData>;

/// <summary>A promotion is about to show its pop-up. <see cref="PromotionPopupClosedSignal"/> always follows, once.</summary>
public sealed class PromotionTriggeredSignal : Signal<PromotionTriggeredPayload>;

/// <summary>The scene object of a promotion's pop-up stands.</summary>
public sealed class PromotionViewInitializedSignal : Signal<SceneObject>;

public sealed class PromotionDisplayedSignal : Signal<PromotionImpressionPayload>;

public sealed class PromotionPopupClosedSignal : Signal<PromotionImpressionPayload>;

/// <summary>Asks a promotion's pop-up to close.</summary>
public sealed class PromotionClosePopupSignal : Signal<PromotionClosePopupPayload>;

/// <summary>Asks the info pop-up of the promotion whose id is the key to close.</summary>
public sealed class PromotionClosePopupIdentitySignal : IdentitySignal<string>;

/// <summary>A promotion ends because the player has got everything in it.</summary>
public sealed class PromotionConsumedSignal : Signal<PromotionConsumedPayload>;

/// <summary>Asks a promotion to open: its id, the source for the reports, and where.</summary>
public sealed class PromotionRequestToOpenSignal : Signal<string, string, SequenceKind>;

public sealed class PromotionIconClickedSignal : Signal<string, PromotionLiveOpConfig, PromotionViewData>;

public sealed class PromotionIconShownSignal : Signal<string, PromotionLiveOpConfig, PromotionViewData>;

/// <summary>A button of the pop-up that belongs to no offer was pressed.</summary>
public sealed class PromotionButtonClickedSignal : Signal<PromotionViewData, string>;

public sealed class PromotionEventCompletedSignal : Signal<PromotionViewData>;

/// <summary>The promotion with this id has got a new configuration.</summary>
public sealed class PromotionDataUpdatedSignal : Signal<string>;

/// <summary>How many rewards wait in the promotion whose id is the key.</summary>
public sealed class PromotionClaimableRewardsAmountSignal : IdentitySignal<string, int>;

/// <summary>A promotion's theme has a bundle with the pictures of a tutorial.</summary>
public sealed class PromotionTutorialAssetsAvailableSignal : Signal<PromotionTutorialAssetsAvailablePayload>;
