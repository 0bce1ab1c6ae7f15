/*
 * Binds the model provider, registry and metrics service of the generic pop-ups, a single instance
 * of each, by their interfaces.
 */
namespace Oravine.Game.LiveOps.GenericPopup;

[RootInstaller]
public sealed class GenericPopupInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<LiveOpModelProvider<GenericPopupLiveOpModel>>().AsInterfaces();
        bind.Single<GenericPopupLiveOpRegistry>().AsInterfaces();
        bind.Single<GenericPopupMetricsService>().AsInterfaces();
    }
}
