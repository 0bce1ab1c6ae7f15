using System.Net;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using static Oravine.Game.Base.Realtime.WebSocketConst;

namespace Oravine.Game.Base.Realtime;

/// <summary>Asks the backend whether this device's login still holds.</summary>
public interface IWebSocketSessionValidatorService
{
    /// <summary>False for whatever goes wrong.</summary>
    Task<bool> VerifySession();
}

/// <summary>Asks over HTTP, where a refused token restarts the game; a refused handshake would only be tried again.</summary>
public sealed class WebSocketSessionValidatorService(ILogger logger, HttpProxyFactory proxies, IBackendConfiguration backend, IUserInfo userInfo)
    : IWebSocketSessionValidatorService
{
    private readonly HttpProxy _httpProxy = proxies.Create(new() { RetryAttempts = 0, Timeout = 2, VerboseLogging = false });

    public async Task<bool> VerifySession()
    {
        try
        {
            await _httpProxy.Get<string>(backend.Address($"api/v1/session-probe/{userInfo.UserId}"));
            return true;
        }
        catch (BackendCommunicationException e) when (e.StatusCode == HttpStatusCode.Unauthorized)
        {
            logger.Warning("Failed to verify session token due to multiple devices.", WebSocket);
        }
        catch (BackendCommunicationException e)
        {
            logger.Warning($"Failed to verify session token {(int)e.StatusCode}, {e.Details}", WebSocket);
        }
        catch (Exception e)
        {
            logger.Error($"Unexpected error when trying to verify session token {e}", WebSocket);
        }

        return false;
    }
}
