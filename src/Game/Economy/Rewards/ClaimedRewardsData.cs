using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Rewards;

public sealed class PendingAcknowledgmentRewardsDataModel : DataModel
{
    /// <summary>In the order in which they were claimed.</summary>
    public List<string> RewardsIdentifiers = [];
}

/// <summary>The claimed rewards of which the backend has not yet heard. Each change is saved at once.</summary>
public interface IPendingAcknowledgmentRewardsData
{
    /// <summary>The live list.</summary>
    List<string> GetPendingAcknowledgmentRewards();

    void SetPendingAcknowledgmentRewards(List<string> rewardIds);

    void AddPendingAcknowledgmentRewards(IEnumerable<string> rewardIds);

    void AddPendingAcknowledgmentReward(string rewardId);

    bool IsRewardAcknowledged(string rewardId);
}

public sealed class PendingAcknowledgmentRewardsData
    : CloudSavedData<PendingAcknowledgmentRewardsDataModel, PendingAcknowledgmentRewardsData>, IPendingAcknowledgmentRewardsData
{
    public List<string> GetPendingAcknowledgmentRewards() => Model.RewardsIdentifiers;

    public void SetPendingAcknowledgmentRewards(List<string> rewardIds)
    {
        Model.RewardsIdentifiers = rewardIds;
        SaveData();
    }

    public void AddPendingAcknowledgmentRewards(IEnumerable<string> rewardIds)
    {
        Model.RewardsIdentifiers.AddRange(rewardIds);
        SaveData();
    }

    public void AddPendingAcknowledgmentReward(string rewardId) => AddPendingAcknowledgmentRewards([rewardId]);

    public bool IsRewardAcknowledged(string rewardId) => Model.RewardsIdentifiers.Contains(rewardId);
}

public sealed class ClaimableClientRewardsDataModel : DataModel
{
    public Dictionary<string, ClaimedClientRewardsData> ClaimedClientRewards = [];
}

public sealed class ClaimedClientRewardsData
{
    /// <summary>When this may be forgotten, in milliseconds of the server's clock.</summary>
    public long ttl;
}

/// <summary>The rewards that this client has claimed, so that none is given twice.</summary>
public interface IClaimableClientRewardsData
{
    /// <summary>A copy: each id with the moment when it may be forgotten.</summary>
    Dictionary<string, long> GetClaimedRewards();

    void AddClaimedReward(string rewardId, long ttl);

    void RemoveClaimedReward(string rewardId);

    void RemoveClaimedRewards(IReadOnlyList<string> rewardIds);

    bool IsRewardAlreadyClaimed(string rewardId);
}

public sealed class ClaimableClientRewardsData : BaseData<ClaimableClientRewardsDataModel, ClaimableClientRewardsData>, IClaimableClientRewardsData
{
    public Dictionary<string, long> GetClaimedRewards() => Model.ClaimedClientRewards.ToDictionary(claim => claim.Key, claim => claim.Value.ttl);

    public void AddClaimedReward(string rewardId, long ttl)
    {
        Model.ClaimedClientRewards[rewardId] = new() { ttl = ttl };
        SaveData();
    }

    public void RemoveClaimedReward(string rewardId) => RemoveClaimedRewards([rewardId]);

    public void RemoveClaimedRewards(IReadOnlyList<string> rewardIds)
    {
        if (rewardIds.Count(Model.ClaimedClientRewards.Remove) > 0)
            SaveData();
    }

    public bool IsRewardAlreadyClaimed(string rewardId) => Model.ClaimedClientRewards.ContainsKey(rewardId);
}
