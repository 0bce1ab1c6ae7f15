using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards;

/// <summary>Remembers the rewards that the client has granted by itself, so that each is granted once.</summary>
public interface IClaimableClientRewardsService
{
    /// <param name="ttl">When the claim may be forgotten, in milliseconds of the server's clock.</param>
    /// <param name="rewardSource">The feature's name.</param>
    void AddClaimedReward(string rewardId, long ttl, string rewardSource);

    bool IsRewardAlreadyClaimed(string rewardId);
}

public sealed class ClaimableClientRewardsService(IClaimableClientRewardsData data, IMetricsReporter metrics) : IClaimableClientRewardsService, IExpiredData
{
    public void AddClaimedReward(string rewardId, long ttl, string rewardSource)
    {
        data.AddClaimedReward(rewardId, ttl);
        metrics.Send("client_reward_claimed", [new("source", rewardSource)]);
    }

    public bool IsRewardAlreadyClaimed(string rewardId) => data.IsRewardAlreadyClaimed(rewardId);

    public void ClearExpiredData(long currentTime)
    {
        var expired = data.GetClaimedRewards().Where(claim => claim.Value <= currentTime).Select(claim => claim.Key).ToList();
        if (expired.Count == 0)
            return;

        data.RemoveClaimedRewards(expired);
        metrics.Send("client_rewards_ttl_expired", expired.Count, []);
    }
}

[RootInstaller]
public sealed class ClaimableClientRewardsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.From(_ => ClaimableClientRewardsData.Instance).As<IClaimableClientRewardsData>();
        bind.Single<ClaimableClientRewardsService>().AsInterfaces();
    }
}
