using System.Collections.Concurrent;
using System.Net;
using Oravine.Engine.Scenes;

namespace Oravine.Engine.Web;

/// <summary>Lends clients for messages of one's own making, one for each host.</summary>
public interface IHttpClientFactory
{
    /// <param name="requireFreshInstance">Makes a new client, which the next ones who ask get too.</param>
    HttpClient Get(Uri uri, bool requireFreshInstance = false);
}

public sealed class HttpClientFactory : IHttpClientFactory
{
    // A host may move; a client that is kept for ever would not hear of it.
    private static readonly TimeSpan Lifetime = TimeSpan.FromMinutes(15);

    private readonly ConcurrentDictionary<string, (DateTime ExpireTime, HttpClient Client)> _clients = new();

    /// <summary>What carries a connection, such as a socket's, through the machine's proxy.</summary>
    public static SocketsHttpHandler CreateRuntimeHttpClientHandler() => new()
    {
        // A redirect would take the headers, and with them the player's token, to another host.
        AllowAutoRedirect = false,
        AutomaticDecompression = DecompressionMethods.GZip | DecompressionMethods.Deflate,
        UseCookies = false,
        Proxy = new OutwardProxy(),
    };

    public HttpClient Get(Uri uri, bool requireFreshInstance = false)
    {
        var host = uri.GetLeftPart(UriPartial.Authority);
        if (!requireFreshInstance && _clients.TryGetValue(host, out var known) && known.ExpireTime >= Stage.Clock.UtcNow)
            return known.Client;

        var client = new HttpClient(CreateRuntimeHttpClientHandler()) { BaseAddress = new(host) };
        _clients[host] = (Stage.Clock.UtcNow + Lifetime, client);
        return client;
    }
}
