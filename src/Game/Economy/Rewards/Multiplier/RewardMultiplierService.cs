using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Economy.Rewards.Multiplier;

public sealed class RewardMultiplierService(ITimeProvider time, Lazy<ILevelAnalyticsService> analytics) : IRewardMultiplierService
{
    private bool _shouldMultiplyRewards;

    public void ApplyMultiplier(TimeSpan duration)
    {
        var now = time.ServerTimeDate;
        var end = (RewardMultiplierData.IsRunning(now) ? RewardMultiplierData.End : now) + duration;
        RewardMultiplierData.Grant(now, end);
        analytics.Value.SendClaimRewardMultiplierStat(duration, end);
        SignalBus.Get<MultiplierRewardClaimedSignal>().Invoke();
    }

    public int GetMultiplier() => _shouldMultiplyRewards ? 2 : 1;

    public void StartLevel() => _shouldMultiplyRewards = RewardMultiplierData.IsRunning(time.ServerTimeDate);

    public void EndLevel() => _shouldMultiplyRewards = false;

    public bool TryGetRemainingSeconds(out TimeSpan remaining)
    {
        var now = time.ServerTimeDate;
        var isRunning = RewardMultiplierData.IsRunning(now);
        remaining = isRunning ? RewardMultiplierData.End - now : TimeSpan.Zero;
        return isRunning;
    }
}

[RootInstaller]
public sealed class RewardMultiplierServiceInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<RewardMultiplierService>().AsInterfaces();
}
