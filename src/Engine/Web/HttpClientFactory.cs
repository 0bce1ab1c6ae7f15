using System.Net;

namespace Oravine.Engine.Web;

/// <summary>Makes what carries a connection of its own, such as a socket's, through the machine's proxy.</summary>
internal static class HttpClientFactory
{
    // A redirect would take the headers, and with them the player's token, to another host.
    public static SocketsHttpHandler CreateRuntimeHttpClientHandler() => new()
    {
        AllowAutoRedirect = false,
        AutomaticDecompression = DecompressionMethods.GZip | DecompressionMethods.Deflate,
        UseCookies = false,
        Proxy = new OutwardProxy(),
    };
}
