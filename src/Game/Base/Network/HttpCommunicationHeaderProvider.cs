/*
 * Gives the same two headers, platform and app version, for any address; one dictionary, filled at
 * construction, is handed out at each call.
 */
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Network;

/// <summary>Tells the backend which program asks.</summary>
public sealed class HttpCommunicationHeaderProvider : IHttpHeaderProvider
{
    private readonly Dictionary<string, string?> _headers = new()
    {
        ["X-Platform"] = PlatformApplication.PlatformName,
        ["X-App-Version"] = PlatformApplication.Version,
    };

    public IReadOnlyDictionary<string, string?> GetHeadersForUri(Uri uri) => _headers;
}
