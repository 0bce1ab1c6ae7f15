using Oravine.Engine.Injection;
using Oravine.Game.Economy.Ads.Network;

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
    }
}
