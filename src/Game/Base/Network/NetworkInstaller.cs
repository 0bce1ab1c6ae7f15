namespace Oravine.Game.Base.Network;

[RootInstaller]
public sealed class NetworkInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<HttpProxyFactory>();
        bind.Single<EngineWebRequestExceptionHandler>();
        bind.Single<HttpCommunicationHeaderProvider>().AsInterfaces();
        bind.Single<AuthenticationHeaderProvider>().AsInterfacesAndSelf();
        bind.Single<ClientDeviceIdHeaderProvider>().AsInterfaces();
    }
}
