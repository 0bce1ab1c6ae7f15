/*
 * Loads sprites through the asset manager and holds them until Release hands them back. Successive
 * Warmup calls add to one list; Release empties it and cancels the calls still waiting, which then
 * return their own sprites.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Base.Common;

/// <summary>Loads pictures ahead of need and keeps them until it is told to let go.</summary>
public sealed class AssetWarmup(IAssetManager assetManager, ILogger logger)
{
    private readonly List<Sprite> _loadedSprite = [];
    private CancellationTokenSource? _cts;

    public async Task Warmup(IReadOnlyList<IAsset?>? assets)
    {
        // The local outlives the field: Release nulls the field, so a later Warmup starts a new
        // source while this call still sees its own cancelled.
        var warmup = _cts ??= new();
        if (assets == null)
        {
            logger.Error("Assets list is null", nameof(AssetWarmup));
            return;
        }

        var loads = new List<Task<LoadResult<Sprite>>>();
        foreach (var asset in assets)
        {
            if (asset == null)
                logger.Error("Assets list contains null assets", nameof(AssetWarmup));
            else
                loads.Add(assetManager.LoadAssetAsync<Sprite>(asset, new(nameof(AssetWarmup))));
        }

        var sprites = (await Task.WhenAll(loads)).Select(load => load.Result).OfType<Sprite>().ToList();
        // The loads get no token, so a Release during the await takes effect only here.
        if (!warmup.IsCancellationRequested)
            _loadedSprite.AddRange(sprites);
        else
            sprites.ForEach(assetManager.Release);
    }

    public void Release()
    {
        _cts?.Cancel();
        _cts = null;
        _loadedSprite.ForEach(assetManager.Release);
        _loadedSprite.Clear();
    }
}
