using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.Expedition.TreeOfLife;

/// <summary>Knows the assets of the running event by their names.</summary>
public interface ITreeOfLifeAssetsController
{
    IReadOnlyList<IAsset> Assets { get; }

    /// <summary>Takes the place of all that was registered before.</summary>
    void RegisterAssets(IEnumerable<LiveOpThemeAssetData>? assets);

    bool TryGetAsset(string name, [NotNullWhen(true)] out IAsset? asset);

    void Clear();
}

public sealed class TreeOfLifeAssetsController(IRemoteBundlesService remoteBundlesService, ILogger logger) : ITreeOfLifeAssetsController
{
    private readonly Dictionary<string, IAsset> _assets = [];

    public IReadOnlyList<IAsset> Assets => [.. _assets.Values];

    public void RegisterAssets(IEnumerable<LiveOpThemeAssetData>? assets)
    {
        Clear();
        foreach (var (name, url) in assets ?? [])
        {
            if (string.IsNullOrEmpty(name) || string.IsNullOrEmpty(url))
                continue;

            try
            {
                _assets[name] = remoteBundlesService.Register(url).GetAsset(name);
            }
            catch (Exception e)
            {
                logger.Error($"[{TreeOfLifeConst.ErrorTag}] Failed to register asset '{name}' from '{url}': {e}", TreeOfLifeConst.ErrorTag);
            }
        }
    }

    public bool TryGetAsset(string name, [NotNullWhen(true)] out IAsset? asset) => _assets.TryGetValue(name, out asset);

    public void Clear() => _assets.Clear();
}
