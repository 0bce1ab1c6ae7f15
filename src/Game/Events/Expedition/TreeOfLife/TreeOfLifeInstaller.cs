using Oravine.Game.Base.Kits;
using Oravine.Game.Events.Expedition.TreeOfLife.Popup;

namespace Oravine.Game.Events.Expedition.TreeOfLife;

[RootInstaller]
public sealed class TreeOfLifeInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<TreeOfLifeConfigService>().AsInterfaces();
        bind.Single<TreeOfLifeLiveOpRegistry>().AsInterfaces();
        bind.Single<TreeOfLifeCurrencyRegistrar>();
        bind.Single<TreeOfLifeAllDataModel>().AsInterfacesAndSelf().With(nameof(TreeOfLifeAllDataModel));
        bind.Single<CachedFactory<string, TreeOfLifeDataModel>>();
        bind.Single<CachedFactory<string, TreeOfLifeProductionHandler>>();
        bind.Single<TreeOfLifeAssetsController>().AsInterfacesAndSelf();
        bind.Single<TreeOfLifePopupController>().AsInterfacesAndSelf();
        bind.Single<TreeOfLifeProgressController>().AsInterfacesAndSelf();
        bind.Single<TreeOfLifeBadgeController>().AsInterfacesAndSelf();
        bind.Single<TreeOfLifeFtueController>().AsInterfacesAndSelf();
        bind.Single<TreeOfLifeImmediateExpeditionRewardProvider>().AsInterfacesAndSelf();
    }
}

[RootInstaller]
public sealed class TreeOfLifeBalanceInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<TreeOfLifeStateService>().AsInterfaces();
}
