/*
 * Finds an item's asset by key and takes from it the view factory or one of two sprites. Each
 * lookup goes through TryGetAsset first, then picks its part of the asset. An empty key fails
 * without a log entry; an unknown key or an absent part logs one error.
 */
using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.View.Items;

namespace Oravine.Game.Events.MergeGames.Assets;

/// <summary>The looks of an event's items by their asset keys. What is missing is logged.</summary>
public sealed class MergeChainPreloadedAssetsProvider(ILogger logger)
{
    /// <summary>
    /// Null until Initialize has been given a map, which is what IsInitialized tells; an empty map
    /// counts as initialized.
    /// </summary>
    private Dictionary<string, MergeGameItemAsset>? _preloadedAssets;

    public int Count => _preloadedAssets?.Count ?? 0;

    public List<MergeGameItemAsset> Assets => [.. _preloadedAssets?.Values ?? Enumerable.Empty<MergeGameItemAsset>()];

    public bool IsInitialized => _preloadedAssets != null;

    /// <summary>
    /// The map is copied, so entries the caller adds or removes later don't show here, and Clear
    /// leaves the caller's map whole. Null puts this back to uninitialized.
    /// </summary>
    public void Initialize(IReadOnlyDictionary<string, MergeGameItemAsset>? preloadedAssets) => _preloadedAssets = preloadedAssets == null ? null : new(preloadedAssets);

    public bool TryGetAsset(string? key, [NotNullWhen(true)] out MergeGameItemAsset? asset)
    {
        asset = null;
        return !string.IsNullOrEmpty(key) && (_preloadedAssets?.TryGetValue(key, out asset) == true || Complain($"Failed to load scriptable object with key {key}."));
    }

    /// <summary>What makes the item's views.</summary>
    public bool TryGetItem(string? key, [NotNullWhen(true)] out Func<MergeGameItemView>? template) => TryGet(key, asset => asset.Item, "item asset", out template);

    public bool TryGetSprite(string? key, [NotNullWhen(true)] out Sprite? sprite) => TryGet(key, asset => asset.ItemTexture, "item texture", out sprite);

    public bool TryGetLowResolutionSprite(string? key, [NotNullWhen(true)] out Sprite? sprite) =>
        TryGet(key, asset => asset.LowResolutionItemTexture, "low resolution item texture", out sprite);

    public void Clear() => _preloadedAssets?.Clear();

    private bool TryGet<T>(string? key, Func<MergeGameItemAsset, T?> choose, string what, [NotNullWhen(true)] out T? found) where T : class
    {
        found = TryGetAsset(key, out var asset) ? choose(asset) : null;
        // Complains only if the asset was there but lacks the part, since TryGetAsset has already
        // logged an unknown key.
        return found != null || asset != null && Complain($"Failed to load {what} with key {key} from scriptable object.");
    }

    private bool Complain(string text)
    {
        logger.Error(text, MergeChainLiveOpConst.Tag);
        // The constant false lets a failed lookup log and give its result in one expression.
        return false;
    }
}
