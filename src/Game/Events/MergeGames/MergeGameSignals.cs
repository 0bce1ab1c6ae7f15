using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.MergeGames.Data;

namespace Oravine.Game.Events.MergeGames;

// The key of every keyed signal is the event's id. Those of the tutorials lie with them, in Merge/Tutorials.

public sealed class MergeBoardOpenedSignal : IdentitySignal<string>;

/// <summary>The text says what has closed the board.</summary>
public sealed class MergeBoardClosedSignal : IdentitySignal<string, string>;

/// <summary>The player has seen how a multiplier is unlocked.</summary>
public sealed class MergeChainMultiplierTutorialSeen : IdentitySignal<string>;

/// <summary>The player wants the reward of a completed order.</summary>
public sealed class MergeChainRewardClaimSignal : IdentitySignal<string, OrderData>;

public sealed class MergeChainOrderRewardClaimedSignal : IdentitySignal<string, OrderData>;

/// <summary>All is done: the grand prize comes, and then the board closes.</summary>
public sealed class MergeEventCompletedFlowStartedSignal : IdentitySignal<string>;

/// <summary>The player has taken the grand prize; the board can close.</summary>
public sealed class MergeEventCompletedFlowEndedSignal : IdentitySignal<string>;

public sealed class MergeEventMilestoneCompletedSignal : IdentitySignal<string, GenericRewardsData>;

/// <summary>With the rewards of the order that is the next goal.</summary>
public sealed class MergeEventMilestoneStartedSignal : IdentitySignal<string, GenericRewardsData?>;

public sealed class MergeEventRewardMapClickedSignal : IdentitySignal<string>;

public sealed class OnEnergyGainedSignal : IdentitySignal<string, EnergyGainedSignalPayload>;

/// <summary>The main producer has made something.</summary>
public sealed class OnEnergySpendSignal : IdentitySignal<string>;

/// <summary>The reward of a completed order has flown to the button of the reward map.</summary>
public sealed class OrderCompleteReachRewardsMapButtonSignal : IdentitySignal<string>;

/// <summary>The main producer has come into view.</summary>
public sealed class ProducerCreatedAnalyticsSignal : IdentitySignal<string>;

public sealed class SecondaryProducerStateChangedSignal : IdentitySignal<string, SecondaryProducerStateChangedPayload>;

/// <summary>The secondary producer still holds a charge, and takes no other.</summary>
public sealed class SecondaryProducerFeedBlockedSignal : IdentitySignal<string>;

public sealed class SecondaryProducerBoardFullSignal : IdentitySignal<string>;

/// <summary>The event ends: whatever moves on its board stops.</summary>
public sealed class StopMergeChainBoardPresentationSignal : IdentitySignal<string>;

/// <summary>How much energy a tap takes, for a higher item.</summary>
public static class MergeGameMultiplierSignal
{
    public sealed class MultiplierChanged : IdentitySignal<string, int>;

    public sealed class MultiplierUnlocked : IdentitySignal<string, int>;

    /// <summary>The player wants the next one.</summary>
    public sealed class SetNextMultiplier : IdentitySignal<string>;
}

/// <param name="Name">Of the event's energy.</param>
/// <param name="Reason">As the inventory gives it.</param>
public sealed record EnergyGainedSignalPayload(string Name, int Amount, string Reason);

/// <param name="ChargeRemaining">How many taps it still gives.</param>
/// <param name="IsFirstTapPending">It was fed, and not yet tapped.</param>
public sealed record SecondaryProducerStateChangedPayload(bool IsActive, int ChargeRemaining, bool IsFirstTapPending);
