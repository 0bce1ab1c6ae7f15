using Oravine.Game.Economy.Rewards.Views.Generic;

namespace Oravine.Game.Economy.Rewards.Views;

[RootInstaller]
public sealed class RewardsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<GenericRewardAssetsService>().AsInterfaces();
        bind.From(_ => RewardTemplates.Registry());
        bind.Single<RewardsPoolController>();
        bind.Single<RewardsFactory<RewardItemView>>();
        bind.Single<RewardsFactory<RewardChestView>>();
        bind.Single<RewardsFactory<ContainerGenericRewardView>>();
        bind.Single<RewardsFactory<BaseContainerView>>();
    }
}
