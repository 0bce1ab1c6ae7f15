/*
 * Binds the advert SDK and the layers above it. VLMAds and AdsManager are bound as themselves too,
 * because AdsManager and AdsManagerWrapper ask for those classes in their constructors.
 */
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads.Network;
using Oravine.Game.Economy.Ads.Network.StandIn;

namespace Oravine.Game.Economy.Ads;

[RootInstaller]
public sealed class AdsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        // A build with an advertiser binds its own mediation.
        bind.Single<StandInAdSdk>().AsInterfacesAndSelf().UnlessBound();
        bind.Single<OwnAdDisplay>();

        bind.Single<UserAdsInfoService>().AsInterfaces();
        bind.Single<VLMAds>().AsInterfacesAndSelf();
        bind.Single<AdsManager>().AsInterfacesAndSelf();
        bind.Single<AdsManagerWrapper>().AsInterfaces();
        bind.Single<AdsListener>().AsInterfaces();
        // Hands out the existing static instance instead of building one.
        bind.From(_ => DailyPuzzleAdsData.Instance);
    }
}
