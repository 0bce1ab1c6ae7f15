/*
 * Binds the rewarded advert service and the state that it counts in. The two data objects come
 * from static instances, while the services are created as singles.
 */
namespace Oravine.Game.Economy.Ads.Rewarded;

[RootInstaller]
public sealed class RewardedAdsServiceInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<RewardedAdsService>().AsInterfaces();
}

[RootInstaller]
public sealed class RewardedAdsStateDataInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.From(_ => RewardedAdsV2Data.Instance).As<IRewardedAdsData>();
        bind.From(_ => RewardedAdsV2InLevelData.Instance).As<IRewardedAdsInLevelData>();
        bind.Single<RewardedAdsInLevelDataService>().AsInterfaces();
    }
}
