using Oravine.Game.Base.Network.Messages;

namespace Oravine.Game.Base.Network;

[RootInstaller]
public sealed class NetworkInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<HttpProxyFactory>();
        bind.Transient<TimeoutPolicyHandler>().AsInterfaces();
        bind.Transient<NetworkErrorPolicyHandler>().AsInterfaces();
        bind.Transient<SoftReloadUnAuthorizedPolicyHandler>().AsInterfaces();
        bind.Single<HttpClientFactory>().AsInterfaces();
        bind.Single<HttpExceptionHandler>().AsInterfaces();
        bind.Single<EngineWebRequestExceptionHandler>();
        bind.Single<HttpCommunicationHeaderProvider>().AsInterfaces();
        bind.Single<AuthenticationHeaderProvider>().AsInterfacesAndSelf();
        bind.Single<ClientDeviceIdHeaderProvider>().AsInterfaces();
    }
}
