using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Kits.Assets;

/// <summary>How content from the network is fetched, as the settings say.</summary>
public sealed record RemoteContentConfigModel : RemoteContentProviderOptions
{
    /// <summary>The bundles that ship with the game and that every other one may use.</summary>
    public required IReadOnlyList<string> DefaultDependencies { get; init; }
}

internal static class StaticContent
{
    /// <summary>What relative addresses begin with; empty without a backend, so that only what was fetched earlier is found.</summary>
    public static string StaticContentUrl(this IBackendConfiguration backend) =>
        string.IsNullOrEmpty(backend.StaticContentHostName) ? "" : backend.StaticContentHostName.TrimEnd('/') + '/';
}
