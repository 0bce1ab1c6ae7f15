using Oravine.Engine.Injection;

namespace Oravine.Game.Base.Kits.Utilities;

[RootInstaller]
public sealed class UtilsInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<TtlCalculator>().AsInterfaces();
}
