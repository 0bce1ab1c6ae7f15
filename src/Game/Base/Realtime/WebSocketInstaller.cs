/*
 * Binds the services of the socket channel, each offered through its interfaces and not as its
 * class. The one WebSocketService stands behind both IWebSocketService and IWebSocketEvents, so
 * WebSocketMetricsService hears the object through which others send. The two transports are not
 * bound, because WebSocketService creates the one it needs.
 */
namespace Oravine.Game.Base.Realtime;

[RootInstaller]
public sealed class WebSocketInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<WebsocketMessageEnrichmentService>().AsInterfaces();
        bind.Single<WebSocketConfiguration>().AsInterfaces();
        bind.Single<WebSocketService>().AsInterfaces();
        bind.Single<WebSocketChannelService>().AsInterfaces();
        bind.Single<WebSocketConnectionService>().AsInterfaces();
        bind.Single<WebSocketDeliveryGuaranteeService>().AsInterfaces();
        bind.Single<WebsocketRequestService>().AsInterfaces();
        bind.Single<WebSocketMetricsService>().AsInterfaces();
        bind.Single<WebSocketErrorHandling>().AsInterfaces();
        bind.Single<WebSocketSessionValidatorService>().AsInterfaces();
        bind.Single<OfflineBufferProvider>().AsInterfaces();
        bind.Single<OfflineBufferSaveLoad>().AsInterfaces();
        bind.Single<OfflineBufferStateHandler>().AsInterfaces();
        bind.Single<BufferStorageManager>().AsInterfaces();
    }
}
