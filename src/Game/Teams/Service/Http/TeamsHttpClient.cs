using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Teams.Service.Http;

/// <summary>What all transports of the teams share: one attempt for each request, and a failed exchange as a result.</summary>
internal sealed class TeamsHttpClient(HttpProxyFactory proxies, IBackendConfiguration backend, IUserInfo user, TeamsConfiguration configuration)
{
    public string Host => backend.ApiGatewayHostName?.TrimEnd('/') ?? "";

    // Made at the first request, when the configuration has arrived.
    public HttpProxy Proxy =>
        field ??= proxies.Create(new() { RetryAttempts = 0, Timeout = configuration.RequestTimeoutSeconds, VerboseLogging = false });

    private string UserPart => $"/users/{Uri.EscapeDataString(user.UserId ?? "")}";

    /// <summary>The id of the operation that hangs on a payload, or a new one.</summary>
    public static Guid RequestIdOf(JObject? payload) => Guid.Parse((payload?.Annotation<TeamsAnalyticsOperation>() ?? new()).Id);

    /// <summary>Reads a document that is valid only with a server time and all of its lists; else null.</summary>
    public static T? ReadDocument<T>(JObject? reply, params string[] lists) where T : class
    {
        try
        {
            return Member("serverTime") is { } time && (long?)time > 0 && lists.All(list => Member(list) is JArray items && items.All(item => item is JObject))
                ? reply!.ToObject<T>()
                : null;
        }
        catch (Exception e) when (TeamsResponseParser.IsMalformed(e))
        {
            return null;
        }

        JToken? Member(string name) => reply?.GetValue(name, StringComparison.OrdinalIgnoreCase);
    }

    public Uri TeamsAddress(string path) => new($"{Host}{UserPart}/teams/{path}");

    public Uri ChatAddress(string path) => new($"{Host}/{configuration.ChatApiPath.Trim('/')}{UserPart}/{path}");

    public Task<TeamOperationResult<JObject>> Get(Uri address, CancellationToken token) =>
        Run(() => Proxy.Get<JObject>(address), Guid.Empty, token);

    public Task<TeamOperationResult<JObject>> Post(
        Uri address, JObject? body, Guid requestId, CancellationToken token, IReadOnlyDictionary<string, string>? headers = null) =>
        Run(() => Proxy.SendRequest<JObject>(HttpMethod.Post, address, body, requestId, headers), Guid.Empty, token);

    /// <summary>For a call whose answer says nothing. It is read all the same: the proxy's deaf send succeeds without a connection.</summary>
    public async Task<TeamOperationResult<bool>> Tell(Uri address, JObject body, CancellationToken token)
    {
        var result = await Run(() => Proxy.Post<string>(address, body, Guid.NewGuid()), Guid.Empty, token);
        return result.Success ? TeamOperationResult<bool>.Succeeded(true) : result.AsFailure<bool>();
    }

    /// <param name="expectedId">The id that the body of a failure must bear if it has one; empty for any.</param>
    public static Task<TeamOperationResult<T>> Run<T>(Func<Task<T?>> exchange, Guid expectedId, CancellationToken token)
    {
        token.ThrowIfCancellationRequested();
        return Guarded().WaitAsync(token);

        async Task<TeamOperationResult<T>> Guarded()
        {
            try
            {
                return TeamOperationResult<T>.Succeeded(await exchange());
            }
            catch (Exception e) when (e is BackendCommunicationException or AggregateException)
            {
                return TeamsHttpRequestTransport.ParseFailure(e, expectedId).AsFailure<T>();
            }
        }
    }
}
