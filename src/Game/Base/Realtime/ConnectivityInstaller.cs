namespace Oravine.Game.Base.Realtime;

[RootInstaller]
public sealed class ConnectivityInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<InternetReachabilityCheckStrategyIFactory>();
        bind.Single<ConnectionCheckService>().AsInterfacesAndSelf().Eager();
        bind.Single<InternetReachabilityService>().AsInterfaces().Eager();
    }
}
