namespace Oravine.Game.Economy.Rewards.Pending;

[RootInstaller]
public sealed class PendingRewardsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.From(_ => PendingAcknowledgmentRewardsData.Instance).As<IPendingAcknowledgmentRewardsData>();
        bind.Single<AccumulatedRewardsService>().AsInterfaces();
        bind.Single<RewardsRequestHandler>().AsInterfaces();
        bind.Single<PendingRewardsServerState>().AsInterfaces();
    }
}
