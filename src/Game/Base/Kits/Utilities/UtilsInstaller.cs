/*
 * Binds shared helpers by their interfaces; registry and access must reach one
 * SerializeFieldService, since it holds the providers.
 */
using Oravine.Game.Base.Kits.Haptics;

namespace Oravine.Game.Base.Kits.Utilities;

[RootInstaller]
public sealed class UtilsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<TtlCalculator>().AsInterfaces();
        bind.Single<SerializeFieldService>().AsInterfaces();
        bind.Single<VibrationManager>().AsInterfaces();
    }
}
