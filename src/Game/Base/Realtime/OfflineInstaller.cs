/*
 * Registers the offline storage, the mode switching and the floating message handler as eager
 * singles, each under its interfaces and own type.
 */
namespace Oravine.Game.Base.Realtime;

[RootInstaller]
public sealed class OfflineInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<OfflineStorageService>().AsInterfacesAndSelf().Eager();
        bind.Single<OfflineService>().AsInterfacesAndSelf().Eager();
        bind.Single<OfflineFloatingMessageHandler>().AsInterfacesAndSelf().Eager();
    }
}
