using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Home.Social.Debugging;

public sealed record RemoveUserHttpResponse(bool IsSuccessful, ErrorType ErrorType, string? ErrorInfo);

public sealed record DeleteInviteProgressHttpResponse(bool IsSuccessful, ErrorType ErrorType, string? ErrorInfo);

/// <summary>
/// For developers who try the invitations from scratch: has the backend forget the player or their invitations. It talks to the
/// backend's gateway for cheats, and nothing in the game uses it.
/// </summary>
public sealed class PlayerService(ILogger logger, IUserInfo userInfo, IBackendConfiguration backendConfiguration, HttpProxyFactory proxies)
{
    private readonly HttpProxy _httpProxy = proxies.Create();

    public async Task<RemoveUserHttpResponse> RemoveUser()
    {
        var (errorType, errorInfo) = await Delete("user", nameof(RemoveUser));
        return new(errorInfo == null, errorType, errorInfo);
    }

    public async Task<DeleteInviteProgressHttpResponse> DeleteInviteProgress()
    {
        var (errorType, errorInfo) = await Delete("progress", nameof(DeleteInviteProgress));
        return new(errorInfo == null, errorType, errorInfo);
    }

    public Uri GetCheatsUri(string path) => new UriBuilder(backendConfiguration.CheatsApiGatewayHostName!) { Path = path }.Uri;

    public Uri GetUri(string path) => new UriBuilder(backendConfiguration.ApiGatewayHostName!) { Path = path }.Uri;

    /// <returns>No text after a success.</returns>
    private async Task<(ErrorType ErrorType, string? ErrorInfo)> Delete(string what, string operation)
    {
        try
        {
            await _httpProxy.Delete(GetCheatsUri($"/cheats-api/users/{Uri.EscapeDataString(userInfo.UserId!)}/{what}"));
            logger.Info($"{operation} response is valid.");
            return (ErrorType.Empty, null);
        }
        catch (BackendCommunicationException e)
        {
            HttpMigrationUtilities.GetErrorTypeAndMessage(e.Details, out var errorType, out var message);
            logger.Info($"{operation} response's not valid - {message}.");
            return (errorType, message);
        }
    }
}
