/*
 * Registers each of the store's states as a single instance, found through its interfaces rather
 * than its class.
 */
namespace Oravine.Game.Economy.Store.States;

[RootInstaller]
public sealed class StoreStatesInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<PiggyBankState>().AsInterfaces();
        bind.Single<StoreCoinState>().AsInterfaces();
        bind.Single<StoreHistoryState>().AsInterfaces();
        bind.Single<StoreSaleState>().AsInterfaces();
    }
}
