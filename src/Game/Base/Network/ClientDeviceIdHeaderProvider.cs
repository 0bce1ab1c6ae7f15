namespace Oravine.Game.Base.Network;

/// <summary>Names the installation when the client configuration is asked for, which happens before any login.</summary>
public sealed class ClientDeviceIdHeaderProvider(IUserInfo userInfo) : IHttpHeaderProvider
{
    public IReadOnlyDictionary<string, string?>? GetHeadersForUri(Uri uri) =>
        uri.LocalPath.Contains("client/config", StringComparison.Ordinal) && userInfo.ClientDeviceId is { Length: > 0 } id
            ? new Dictionary<string, string?> { ["x-client-device-id"] = id }
            : null;
}
