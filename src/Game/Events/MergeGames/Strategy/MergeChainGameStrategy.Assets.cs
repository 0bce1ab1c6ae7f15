/*
 * Loads the views of the board, items, flights and orders and fills the pool with them ahead of
 * use. TryPreloadAssets loads everything first, then, unless the event has ended meanwhile,
 * prewarms the pools and checks the board against the config's size. The config, engine and orders
 * must be initialized before it, because the keys and amounts come from them. Failures are logged
 * and answered with false. Item assets are kept in the preloaded assets provider, through which
 * ReleasePreloadedAssets gives them back.
 */
using Oravine.Game.Events.Merge.View;
using Oravine.Game.Events.Merge.View.Flights;
using Oravine.Game.Events.Merge.View.Items;
using Oravine.Game.Events.MergeGames.Assets;
using Oravine.Game.Events.MergeGames.Guidance;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.MergeGames.Strategy;

/// <content>Makes the views of the board before the player opens it.</content>
public partial class MergeChainGameStrategy
{
    public async Task<bool> TryPreloadAssets()
    {
        try
        {
            if (await LoadAsset<MergeGameBoardAsset>(MergeChainLiveOpConst.BundleKeys.Board) is not { } board)
                return Fail("Failed to get board data in MergeChainGameStrategy.");
            if (await GetItemPools() is not { } items)
                return Fail("Failed to get asset pool data in MergeChainGameStrategy.");
            if (await LoadVisuals() is not { } visuals)
                return Fail("Failed to get AToB pool data in MergeChainGameStrategy.");
            if (visuals.OrdersVisualsConfig.OrderViewPrefab is not { } orderView)
                return Fail("Failed to get Orders pool data in MergeChainGameStrategy.");
            // The event may end during the awaits above, and Deinitialize then removes the pool.
            // Nothing may be prewarmed after that, and as this is no failure, nothing is logged.
            if (_isOver)
                return false;

            Prewarm<MergeGameBoardView>([new(MergeChainLiveOpConst.BundleKeys.Board, board.Create, 1)]);
            Prewarm(items);
            // A tier with 2 items per tap and 3 bonus items can send 2 * (3 + 1) = 8 items flying
            // at once, so 8 views are made on top of the base amount.
            var flights = GetMaxProducerItemsPerTap() + MergeChainLiveOpConst.BaseProducerAToBPoolAmount;
            Prewarm<MergeGameBoardElementAToB>([new(MergeChainLiveOpConst.BundleKeys.ProducerAToB, visuals.ProducerVisualsConfig.AToBPrefab!, flights)]);
            Prewarm<MergeChainOrderView>([new(MergeChainLiveOpConst.BundleKeys.OrderView, orderView, _ordersController.Orders.Count)]);
            // Comes after the prewarming, because the check borrows its board from the pool.
            var (isValid, reason) = ValidateBoardAsset();
            return isValid || Fail($"Board asset is not valid in MergeChainGameStrategy. Reason: {reason}");
        }
        catch (Exception e)
        {
            return Fail($"Failed to preload assets in MergeChainGameStrategy: {e}");
        }
    }

    /// <summary>
    /// Gives false so that a caller can log and leave in one expression.
    /// </summary>
    private bool Fail(string text)
    {
        _logger.Error(text, MergeChainLiveOpConst.Tag);
        return false;
    }

    private void Prewarm<T>(IReadOnlyList<AssetPoolData<T>> pools) where T : Component => _mergeBoardPool.Prewarm(pools, poolIsWarmOnStart: true, activateOnGet: true);

    /// <summary>
    /// Null both when the load returns nothing and when its result lacks the key.
    /// </summary>
    private async Task<T?> LoadAsset<T>(string key) where T : class => (await _assetController.LoadAssets<T>([key]))?.GetValueOrDefault(key);

    /// <summary>The pop-up says how things fly in it, so one is built and asked.</summary>
    private async Task<MergeGameVisualsConfig?> LoadVisuals()
    {
        if (await LoadAsset<SceneObject>(LiveOpConst.Popup) is not { } popup)
            return null;
        var visuals = popup.Get<IMergeChainMainPopupView>()?.VisualsConfig;
        _assetController.ReleaseItems([popup]);
        // A config without the flight prefab counts as none at all, which lets the caller use the
        // prefab without a check.
        return visuals?.ProducerVisualsConfig.AToBPrefab == null ? null : visuals;
    }

    private async Task<List<AssetPoolData<MergeGameItemView>>?> GetItemPools()
    {
        // Items may share an asset key, which is then loaded and pooled once. Items without a key
        // are left out.
        var keys = _configData!.Items.Select(item => item.AssetCapability?.AssetKey).OfType<string>().Distinct().ToList();
        if (keys.Count == 0)
        {
            Fail("No valid item asset keys found in config.");
            return null;
        }

        _preloadedAssetsProvider.Initialize(await _assetController.LoadAssets<MergeGameItemAsset>(keys));
        if (!_preloadedAssetsProvider.IsInitialized)
        {
            Fail("Failed to preload item assets.");
            return null;
        }

        var amounts = CountViews();
        List<AssetPoolData<MergeGameItemView>> pools = [];
        foreach (var key in keys)
        {
            // One missing item asset makes the whole preload fail.
            if (!_preloadedAssetsProvider.TryGetItem(key, out var item))
                return null;
            // A key that is neither on the board nor held by a spawner still gets one view.
            pools.Add(new(key, item, amounts.GetValueOrDefault(key, 1)));
        }

        return pools;
    }

    /// <summary>As many as lie on the board; of the others one, and a few more of those that spawners hold. The pools grow when they must.</summary>
    private Dictionary<string, int> CountViews()
    {
        Dictionary<string, int> onBoard = [], spawned = [];
        foreach (var (itemId, count) in _engineController.Query.GetBoardItemsMap())
        {
            var item = _engineController.ItemDataProvider.TryGetBoardItemData(itemId);
            Count(onBoard, itemId, count);
            foreach (var spawn in item?.SpawnCapability is { Enabled: true, Items: { } items } ? items : [])
                Count(spawned, spawn.ItemId, spawn.NumItemsInCycles);
        }

        // A key of which spawners hold 4 gets 4 + 1 = 5 views, or the maximum if that is less. The
        // counts from the board are not capped.
        return spawned.ToDictionary(entry => entry.Key, entry => Math.Min(entry.Value + 1, MergeChainLiveOpConst.MaxItemPoolAmount)).ConcatWith(onBoard);
    }

    /// <summary>
    /// Adds up by asset key and not by item id, so two items with the same key, lying there 2 and 3
    /// times, give 5. Items without a key add nothing.
    /// </summary>
    private void Count(Dictionary<string, int> counts, string? itemId, int count)
    {
        if (_engineController.ItemDataProvider.TryGetBoardItemData(itemId)?.AssetCapability?.AssetKey is { } key)
            counts[key] = counts.GetValueOrDefault(key) + count;
    }

    private (bool IsValid, string Reason) ValidateBoardAsset()
    {
        if (_mergeBoardPool.Get<MergeGameBoardView>(MergeChainLiveOpConst.BundleKeys.Board) is not { } board)
            return (false, "Board asset is null.");
        // The first row gives the number of columns for the whole board, so the config needs at
        // least one row.
        var (rows, columns) = (_configData!.Board.Count, _configData.Board[0].Count);
        board.EnsureSize(rows, columns);
        var answer = board.Validate(rows, columns);
        _mergeBoardPool.Release(board);
        return answer;
    }

    private void ReleasePreloadedAssets()
    {
        // The event can end before the item assets were loaded, and then there is nothing to give
        // back.
        if (_preloadedAssetsProvider.IsInitialized)
            _assetController.ReleaseItems(_preloadedAssetsProvider.Assets);
    }
}
