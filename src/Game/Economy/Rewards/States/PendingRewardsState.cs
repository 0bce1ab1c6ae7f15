using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Economy.Rewards.States;

/// <summary>The record of the domain "pendingRewards".</summary>
public sealed class PendingRewardsStateData : State
{
    public List<string>? PendingAckIds;
    public Dictionary<string, ClaimedClientRewardsData>? ClaimedClientRewards;
}

/// <summary>Carries which rewards were claimed already, so that no other device pays them again.</summary>
public sealed class PendingRewardsState(ILogger logger)
    : StateServiceBase<PendingRewardsStateData>(logger, typeof(PendingAcknowledgmentRewardsDataModel), typeof(ClaimableClientRewardsDataModel))
{
    public override string Domain => "pendingRewards";

    public override bool IsMigratedFromLegacy => true;

    protected override PendingRewardsStateData SerializeInternal(IDataModelProvider provider) => new()
    {
        PendingAckIds = [.. provider.Get<PendingAcknowledgmentRewardsDataModel>().RewardsIdentifiers],
        ClaimedClientRewards = provider.Get<ClaimableClientRewardsDataModel>().ClaimedClientRewards
            .ToDictionary(claim => claim.Key, claim => new ClaimedClientRewardsData { ttl = claim.Value.ttl }),
    };

    protected override void Deserialize(PendingRewardsStateData record, IDataModelProvider provider)
    {
        provider.Get<PendingAcknowledgmentRewardsDataModel>().RewardsIdentifiers = record.PendingAckIds ?? [];
        provider.Get<ClaimableClientRewardsDataModel>().ClaimedClientRewards =
            (record.ClaimedClientRewards ?? []).ToDictionary(claim => claim.Key, claim => Required(claim.Value));
    }
}
