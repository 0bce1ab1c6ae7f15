using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Commands;
using Oravine.Game.Economy.Ads;
using Oravine.Game.Home.Startup.Sdks;

namespace Oravine.Game.Home.Startup;

/// <summary>Binds what the start itself is made of. The services that it calls are bound by their own features.</summary>
[RootInstaller]
public sealed class CommandsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Component<ServiceLocatorBootstrapper>(nameof(ServiceLocatorBootstrapper), InjectionExtension.SharedOravineRoot).Eager();
        BindCommandServices(bind);
        bind.Single<StartUpCommandSequence>().As<IStartUpCommandSequence>().UnlessBound();
    }

    private static void BindCommandServices(Container bind)
    {
        bind.Single<ImpressionCounter>().AsInterfaces().Eager();
        bind.Single<StaggeredSDKInitializer>();
        bind.Single<StartupConfiguration>();
        bind.Single<LocalDataUpkeep>();
        bind.Single<UserLoginEventHandler>();
        bind.Single<StartupReports>().AsInterfaces();
    }
}
