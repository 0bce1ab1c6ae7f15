using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;

namespace Oravine.Game.Economy.Rewards.Unclaimed;

/// <summary>A feature has rewards that the player earned and did not take.</summary>
public sealed class ShowUnclaimedRewardsSignal : Signal<UnclaimedRewardsPayloadData>;

public sealed class UnclaimedRewardsPopUpDisplayedSignal : Signal<UnclaimedRewardsViewData>;

public sealed class UnclaimedRewardsPopUpClickedSignal : Signal<UnclaimedRewardsViewData>;

public sealed class UnclaimedRewardsPopUpClosedSignal : Signal<UnclaimedRewardsViewData>;

/// <summary>Asks for unclaimed rewards to be shown and granted.</summary>
/// <param name="RewardId">An id that was claimed once is never shown again.</param>
/// <param name="OnComplete">Called in the end, also when nothing was shown.</param>
/// <param name="OnRewardsQueued">Called when the rewards are granted, or when the filter has left none.</param>
/// <param name="ClaimSilently">Nothing flies or opens after the pop-up.</param>
/// <param name="RewardsPreClaimed">The backend has credited them already.</param>
public sealed record UnclaimedRewardsPayloadData(
    UnclaimedRewardsEventData EventData, InventoryUpdateReason Reason, string RewardId, IReadOnlyList<UnclaimedRewardsDataModel> UnclaimedRewardsData,
    SequenceKind SequenceKind, IReadOnlyDictionary<string, object?>? ExtraInfo = null, Action? OnComplete = null, Action? OnRewardsQueued = null,
    bool ClaimSilently = false, bool RewardsPreClaimed = false);

/// <summary>The event that unclaimed rewards come from.</summary>
/// <param name="RewardsTtl">Until when the claim is remembered, in milliseconds of the server's clock.</param>
/// <param name="ExtraPayload">For analytics.</param>
public sealed record UnclaimedRewardsEventData(
    string EventId, string EventType, string EventSubType, long RewardsTtl, UnclaimedRewardsEventKeys EventKeys,
    IReadOnlyDictionary<string, object?>? ExtraPayload = null, IUnclaimedRewardsFilter? Filter = null)
{
    internal List<IGenericRewardData> Filtered(List<IGenericRewardData> rewards) => Filter?.FilterRewards(rewards) ?? rewards;
}

/// <summary>The texts of the pop-up for one source of rewards.</summary>
public sealed record UnclaimedRewardsEventKeys(string titleKey, string fallbackTitle, string subTitleKey, string fallbackSubTitle);

/// <summary>What the pop-up shows.</summary>
public sealed record UnclaimedRewardsViewData(UnclaimedRewardsEventData EventData, List<IGenericRewardData> Rewards);

/// <summary>What a promotion has still to pay, and for which missions and milestones.</summary>
public sealed record PromotionUnclaimedRewardsData(List<GenericRewardsData> Rewards, List<int> UnclaimedMissionsIds, List<int> UnclaimedMilestonesIds);

/// <summary>One bundle of unclaimed rewards, with what analytics should know about it.</summary>
public sealed class UnclaimedRewardsDataModel(GenericRewardsData? genericRewardsData, Dictionary<string, object?>? analyticsPayload = null)
{
    public GenericRewardsData? GenericRewardsData { get; set; } = genericRewardsData;

    public Dictionary<string, object?> AnalyticsPayload { get; } = analyticsPayload ?? [];
}

/// <summary>Takes out rewards that must be neither shown nor granted, such as the currency of an event that is over.</summary>
public interface IUnclaimedRewardsFilter
{
    /// <summary>Null keeps them all.</summary>
    List<IGenericRewardData>? FilterRewards(List<IGenericRewardData> rewards);
}
