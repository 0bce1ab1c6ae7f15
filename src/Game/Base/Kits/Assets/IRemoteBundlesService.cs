namespace Oravine.Game.Base.Kits.Assets;

/// <summary>Knows the bundles that events bring along. Their assets are then loaded like any others.</summary>
public interface IRemoteBundlesService
{
    /// <summary>As the other one, with the address as the key.</summary>
    RemoteBundleHandle Register(string bundleUrl, IReadOnlyList<string>? additionalDependencies = null);

    /// <summary>
    /// The address may be relative to that of the game's content. What a bundle lacks is looked for in those it depends
    /// on. A key that is known already keeps its first address.
    /// </summary>
    RemoteBundleHandle Register(string bundleKey, string bundleUrl, IReadOnlyList<string>? additionalDependencies = null);
}

public readonly record struct RemoteBundleHandle(string BundleKey)
{
    public RemoteAsset GetAsset(string assetKey) => new(BundleKey, assetKey);
}

/// <summary>Something inside a registered bundle.</summary>
public sealed record RemoteAsset(string BundleKey, string AssetKey) : IAsset
{
    public override string ToString() => $"(Bundle:{BundleKey}, Asset:{AssetKey})";
}
