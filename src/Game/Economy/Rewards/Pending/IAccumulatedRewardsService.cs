using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards.Pending;

/// <summary>The rewards that the backend holds for the player, as far as they are unclaimed.</summary>
public interface IAccumulatedRewardsService
{
    /// <summary>Marks them as claimed at once; the backend hears of it after the next state replication. Grant them in the same frame.</summary>
    void AcknowledgeRewards(IReadOnlyList<GenericRewardsPayloadData> rewards);

    void AcknowledgeReward(GenericRewardsPayloadData reward);

    /// <summary>Without the contents of chests.</summary>
    IReadOnlyList<GenericRewardsPayloadData> GetFilteredPendingRewardsListByMetaDataKey(string key);

    /// <summary>Without the contents of chests.</summary>
    IReadOnlyList<GenericRewardsPayloadData> GetPendingRewardsBySource(string source);

    GenericRewardsPayloadData? GetPendingRewardByRewardId(string? rewardId);
}

/// <summary>The backend has told all that it holds.</summary>
public sealed class OnGetRewardsStateSignal : Signal<List<GenericRewardsPayloadData>?>;

/// <summary>All rewards of the event with this id are to be claimed.</summary>
public sealed class OnClaimAllRewardsOfEventSignal : Signal<string>;
