using Oravine.Game.Base.Common;
using Oravine.Game.Events.SeasonPass.Badge;
using Oravine.Game.Events.SeasonPass.Rewards;

namespace Oravine.Game.Events.SeasonPass;

// The key of every keyed signal is the pass's event id, so that passes which run together never hear each other's.

public sealed record QiroPassActivationFailedData(string EventId, string? EventType, string? Error);

public sealed class QiroPassActivationFailedSignal : Signal<QiroPassActivationFailedData>;

public sealed record QiroPassActivationSucceededData(string EventId, QiroPassLiveOpData Data, int UnclaimedRewardsCount);

public sealed class QiroPassActivationSucceededSignal : Signal<QiroPassActivationSucceededData>;

/// <summary>The backend has sent the player's progress in all passes.</summary>
public sealed class QiroPassStateUpdateSignal : Signal<QiroPassServerStateData>;

/// <summary>Opens the pass's main pop-up. The value says from where.</summary>
public sealed class QiroPassShowMainPopupSignal : IdentitySignal<string, string>;

public sealed class QiroPassShowInfoPopupSignal : Signal<string>;

// The end of a pass waits for these.
public sealed class QiroPassEndPopupClosedSignal : IdentitySignal<string>;

public sealed class QiroPassBonusVaultPopupClosedSignal : IdentitySignal<string>;

public sealed class QiroPassClaimRewardsPopupClosedSignal : IdentitySignal<string>;

/// <summary>One reward on the path.</summary>
public sealed record QiroPassRewardClaimData(int MissionIndex, QiroPassRewardType QiroPassRewardType);

/// <summary>A claim button was pressed.</summary>
public sealed class QiroPassRewardClaimSignal : IdentitySignal<string, QiroPassRewardClaimData>;

/// <summary>The claimed reward has flown away, and its packs can be opened.</summary>
public sealed class QiroPassRewardPlaySignal : IdentitySignal<string, QiroPassRewardClaimData>;

/// <summary>The claim buttons of new missions have appeared.</summary>
public sealed class QiroPassClaimRewardAppearedSignal : Signal;

/// <summary>The badge's data were made anew. Each badge keeps only those of its own pass.</summary>
public sealed class QiroPassBadgeUpdatedSignal : Signal<QiroPassIconViewData>;

public sealed record QiroPassRewardClaimedPayloadMetricData(QiroPassRewardClaimType RewardType, int RewardTypeClaimedCount, bool isFinalClaim);

public sealed class QiroPassRewardClaimedMetricSignal : Signal<QiroPassRewardClaimedPayloadMetricData>;

/// <summary>A pass has ended; true when its time was over.</summary>
public sealed class QiroPassCompletedMetricSignal : Signal<bool>;
