namespace Oravine.Game.Base.Kits.Assets;

/// <summary>How content from the network is fetched, as the settings say.</summary>
public sealed record RemoteContentConfigModel : RemoteContentProviderOptions
{
    /// <summary>The bundles that ship with the game and that every other one may use.</summary>
    public required IReadOnlyList<string> DefaultDependencies { get; init; }
}
