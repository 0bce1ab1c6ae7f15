using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards;

/// <summary>The player sees that a reward could not be claimed; the values describe which.</summary>
public sealed class RewardClaimFailedPopupViewSignal : Signal<Dictionary<string, object?>>;

public sealed class RewardClaimFailedPopupClosedSignal : Signal<Dictionary<string, object?>>;

/// <summary>Grant these items at once.</summary>
public sealed class ClaimImmediateRewardsSignal : Signal<List<IGenericRewardData>, InventoryUpdatePayload>;

/// <summary>Play the opening of these items now.</summary>
public sealed class ImmediateClaimPlayableRewardsSignal : Signal<List<IGenericRewardData>>;

/// <summary>The rewards that the backend holds for the player have changed.</summary>
public sealed class PendingRewardsReceivedSignal : Signal;

public enum FailedClaimReward
{
    Card = 0,
    Pack = 1,
}

/// <summary>A claim has failed; the text is the reward's name or the queued pack's id.</summary>
public sealed class ClaimQueuedRewardFaildSignal : Signal<FailedClaimReward, string>;

public sealed record TapToClaimClickedPayload(string rewardId, Dictionary<string, object?> extraData);

/// <summary>The player closed the pop-up of an opened pack.</summary>
public sealed class TapToClaimClickedSignal : Signal<TapToClaimClickedPayload>;
