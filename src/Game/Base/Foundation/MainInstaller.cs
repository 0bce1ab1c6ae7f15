using Oravine.Engine.Injection;

namespace Oravine.Game.Base.Foundation;

[RootInstaller]
public sealed class MainInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<TickableMainThreadDispatcher>().AsInterfacesAndSelf().Eager();
        bind.Single<VelmoraLogger>().As<ILogger>();
    }
}
