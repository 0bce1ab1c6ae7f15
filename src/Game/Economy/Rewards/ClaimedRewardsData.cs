using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Rewards;

public sealed class PendingAcknowledgmentRewardsDataModel : DataModel
{
    /// <summary>In the order in which they were claimed.</summary>
    public List<string> RewardsIdentifiers = [];
}

/// <summary>The claimed rewards of which the backend has not yet heard.</summary>
public sealed class PendingAcknowledgmentRewardsData : CloudSavedData<PendingAcknowledgmentRewardsDataModel, PendingAcknowledgmentRewardsData>;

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
public sealed class ClaimableClientRewardsData : BaseData<ClaimableClientRewardsDataModel, ClaimableClientRewardsData>;
