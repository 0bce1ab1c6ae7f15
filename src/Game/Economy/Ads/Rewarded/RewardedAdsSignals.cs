using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Ads.Network;

namespace Oravine.Game.Economy.Ads.Rewarded;

/// <summary>An advert is about to be looked for.</summary>
/// <param name="Reason">What the player had done just before.</param>
public sealed record AdTriggeredSignalPayload(string Type, string Reason);

public sealed class AdTriggeredSignal : Signal<AdTriggeredSignalPayload>;

public sealed record AdSlotCreatedSignalPayload(string Type, string ImpressionSource);

/// <summary>There is a place at which an advert is offered.</summary>
public sealed class AdSlotCreatedSignal : Signal<AdSlotCreatedSignalPayload>;

public sealed class AdWatchButtonClickedSignal : Signal<AdSlotCreatedSignalPayload>;

/// <summary>The button of a placement was pressed.</summary>
public sealed class RewardedAdsButtonClickSignal : Signal<string>;

/// <summary>No advert is ready yet for a placement; the player waits.</summary>
public sealed class RewardedAdsLoadingSignal : Signal<string>;

/// <summary>The wait is over, whether there is an advert now or not.</summary>
public sealed class RewardedAdsFinishedLoadingSignal : Signal;

public sealed record RewardedAdsErrorAnalyticsPayload(string PlacementName, string Type);

/// <summary>The player was told why there is no advert.</summary>
public sealed class RewardedAdsErrorTooltipShownSignal : Signal<RewardedAdsErrorAnalyticsPayload>;

/// <summary>The mediation is about to be asked to show one at a placement.</summary>
public sealed class RewardedAdsDisplayRequestSignal : Signal<AdInfo?, string>;

/// <summary>An advert covers the game; the text names its placement.</summary>
public sealed class RewardedAdsStartedSignal : Signal<AdInfo, string>;

/// <summary>The player has earned the reward of a placement.</summary>
public sealed class RewardedAdFinishedSignal : Signal<AdInfo, string>;

/// <param name="IsCompleted">Whether the reward was earned.</param>
public sealed record RewardedAdsHiddenPayload(bool IsCompleted, AdInfo Info, string Placement);

/// <summary>The advert is out of sight.</summary>
public sealed class RewardedAdsHiddenSignal : Signal<RewardedAdsHiddenPayload>;
