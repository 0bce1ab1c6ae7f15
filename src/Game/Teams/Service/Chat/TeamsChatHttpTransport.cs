using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Network;
using Oravine.Game.Teams.Service.Http;

namespace Oravine.Game.Teams.Service.Chat;

/// <summary>Reads a chat's history, and sends messages and reports.</summary>
public interface ITeamsChatTransport
{
    /// <summary>Without a start offset it asks for the newest messages, as many as the limit says.</summary>
    Task<TeamOperationResult<JObject>> GetHistoryAsync(
        string channelId, CancellationToken cancellationToken, int initialLimit, int? startOffset = null, int? endOffset = null);

    /// <param name="action">"add" or "report".</param>
    Task<TeamOperationResult<bool>> SendAsync(string action, JObject payload, CancellationToken cancellationToken);
}

public sealed class TeamsChatHttpTransport(HttpProxyFactory proxies, IBackendConfiguration backend, IUserInfo user, TeamsConfiguration configuration)
    : ITeamsChatTransport
{
    internal const string LoadFailed = "Chat could not be loaded. Please try again.";

    private readonly TeamsHttpClient _http = new(proxies, backend, user, configuration);

    public async Task<TeamOperationResult<JObject>> GetHistoryAsync(
        string channelId, CancellationToken cancellationToken, int initialLimit, int? startOffset = null, int? endOffset = null)
    {
        FormattableString range = (startOffset, endOffset) switch
        {
            (null, _) => (FormattableString)$"initialLimit={Math.Clamp(initialLimit, 1, 1000)}",
            (_, null) => (FormattableString)$"startOffset={startOffset}",
            _ => (FormattableString)$"startOffset={startOffset}&endOffset={endOffset}",
        };
        var path = $"history?channelId={Uri.EscapeDataString(channelId)}&{FormattableString.Invariant(range)}";
        var reply = await AsOneAccount(() => _http.Get(_http.ChatAddress(path), cancellationToken), cancellationToken);

        return !reply.Success || (reply.Data is { } page && page["stats"] is JObject && page["messages"] is JArray && page["sync"] is JObject)
            ? reply
            : TeamOperationResult<JObject>.Failed(TeamError.InvalidResponse, LoadFailed);
    }

    public async Task<TeamOperationResult<bool>> SendAsync(string action, JObject payload, CancellationToken cancellationToken) =>
        action is "add" or "report"
            ? await AsOneAccount(() => _http.Tell(_http.ChatAddress(action), payload, cancellationToken), cancellationToken)
            : throw new ArgumentOutOfRangeException(nameof(action));

    // The player may sign in with another account while a request is on its way.
    private async Task<TeamOperationResult<T>> AsOneAccount<T>(Func<Task<TeamOperationResult<T>>> exchange, CancellationToken cancellationToken)
    {
        cancellationToken.ThrowIfCancellationRequested();
        var identity = user.UserId;
        if (string.IsNullOrEmpty(identity))
            return TeamOperationResult<T>.Failed(TeamError.Offline, "Connect to use chat.");

        var result = await exchange();
        cancellationToken.ThrowIfCancellationRequested();
        return result.Success && identity != user.UserId ? TeamOperationResult<T>.Failed(TeamError.Offline, "Account changed. Please reopen chat.") : result;
    }
}
