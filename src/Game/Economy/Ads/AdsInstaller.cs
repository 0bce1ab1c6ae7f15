using Oravine.Game.Economy.Ads.Interstitials;
using Oravine.Game.Economy.Ads.Network;
using Oravine.Game.Economy.Ads.Rewarded;

namespace Oravine.Game.Economy.Ads;

[RootInstaller]
public sealed class AdsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<OwnAds>().As<IAdNetwork>().UnlessBound();
        bind.Single<UserAdsInfoService>().AsInterfaces();
        bind.Single<AdConditions>();
        bind.Single<VLMAds>();
        bind.Single<AdsManager>().AsInterfacesAndSelf();
        bind.Single<AdsListener>().AsInterfaces();

        bind.From(_ => RewardedAdsV2Data.Instance).As<IRewardedAdsData>();
        bind.From(_ => RewardedAdsV2InLevelData.Instance).As<IRewardedAdsInLevelData>();
        bind.Single<RewardedAdsInLevelDataService>().AsInterfaces();
        bind.Single<RewardedAdsService>().AsInterfaces();

        bind.From(_ => InterstitialAdsState.Instance).As<IInterstitialAdsState>();
        bind.Single<InterstitialAdsTransition>();
        bind.Single<InterstitialAdsService>().AsInterfaces();
        bind.Single<AdsReports>().AsInterfaces();
    }
}
