namespace Oravine.Game.Base.Network;

/// <summary>Puts together the addresses of requests to the backend.</summary>
public static class BackendAddresses
{
    /// <summary>
    /// The address of a path, <c>backend.Address($"api/v1/users/{userId}/devices")</c>. What is filled in stays one
    /// segment, whatever it holds. Without a backend this fails like a request that reached nobody.
    /// </summary>
    public static Uri Address(this IBackendConfiguration backend, FormattableString path, params (string Name, string Value)[] query)
    {
        if (string.IsNullOrEmpty(backend.ApiGatewayHostName))
            throw new BackendCommunicationException(0, null, "No backend is configured");

        var segments = Array.ConvertAll(path.GetArguments(), part => (object)Uri.EscapeDataString($"{part}"));
        return new UriBuilder(backend.ApiGatewayHostName)
        {
            Path = string.Format(path.Format, segments),
            Query = string.Join('&', query.Select(pair => $"{pair.Name}={Uri.EscapeDataString(pair.Value)}")),
        }.Uri;
    }

    /// <summary>Whether the address leads to a host that only serves files.</summary>
    internal static bool IsContentHost(this IBackendConfiguration backend, Uri address) =>
        IsHost(backend.StaticContentHostName, address) && !IsHost(backend.ApiGatewayHostName, address);

    private static bool IsHost(string? host, Uri address) =>
        Uri.TryCreate(host, UriKind.Absolute, out var known) && known.Authority == address.Authority;
}
