/*
 * Loads the board, the items and the flight prefab, and warms the pools from which the views are
 * taken. TryPreloadAssets lets one run through at a time and leaves the work to Preload; whenever
 * that returns false or throws, ReleasePreloadedAssets clears up. Preload gives up control at each
 * load, and Deinitialize may run meanwhile, so it looks at _isInitialized again before it goes on.
 */
using Oravine.Game.Events.Merge.View;
using Oravine.Game.Events.Merge.View.Flights;
using Oravine.Game.Events.Merge.View.Items;
using Oravine.Game.Events.MergeGames.Assets;
using Oravine.Game.Events.MergeGames.Bingo.Rules;
using Oravine.Game.Events.MergeGames.Bingo.Views;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.MergeGames.Bingo.Strategy;

/// <content>Makes the views of the board before the player opens it. What has been loaded by half is given back.</content>
public sealed partial class BingoMergeGameStrategy
{
    private const int FlightViews = 5;

    /// <summary>
    /// Item assets that have to be given back. The release reads this list and nothing else to know
    /// them.
    /// </summary>
    private readonly List<MergeGameItemAsset> _loadedItems = [];
    private bool _assetsPreloaded;
    private bool _preloadInProgress;

    public async Task<bool> TryPreloadAssets()
    {
        // A call that comes while another is loading does not wait for it; it gets false at once.
        if (!_isInitialized || _assetsPreloaded || _preloadInProgress)
            return _isInitialized && _assetsPreloaded;
        _preloadInProgress = true;
        try
        {
            return _assetsPreloaded = await Preload();
        }
        catch (Exception e)
        {
            return Fail($"Failed to preload Bingo assets: {e}");
        }
        finally
        {
            _preloadInProgress = false;
            // Runs after an exception as well as after a plain false, so no way out of Preload
            // needs a clean-up of its own.
            if (!_assetsPreloaded)
                ReleasePreloadedAssets();
        }
    }

    public void ReleasePreloadedAssets()
    {
        _mergeBoardPool.Remove();
        _preloadedAssetsProvider.Clear();
        if (_loadedItems.Count > 0)
            _assetController.ReleaseItems(_loadedItems);
        _loadedItems.Clear();
        _assetsPreloaded = false;
    }

    private async Task<bool> Preload()
    {
        if (await _assetController.LoadAssets<MergeGameBoardAsset>([MergeChainLiveOpConst.BundleKeys.Board]) is not { } boards || !_isInitialized)
            return false;
        var board = boards[MergeChainLiveOpConst.BundleKeys.Board];
        if (!HasLayout(board))
            return false;

        // Items may share an asset key. Distinct makes one load of them, and so one pool below,
        // but a single item without a key fails the whole preload.
        var keys = _configData!.Items.ConvertAll(item => item.AssetCapability?.AssetKey);
        if (keys.Exists(string.IsNullOrEmpty) || await _assetController.LoadAssets<MergeGameItemAsset>([.. keys.OfType<string>().Distinct()]) is not { } items)
            return false;
        // Listed before the next test, or items that arrive after the event has ended would not be
        // given back.
        _loadedItems.AddRange(items.Values);
        if (!_isInitialized)
            return false;

        // The pop-up says how things fly in it, so one is built and asked.
        if (await _assetController.LoadAssets<SceneObject>([LiveOpConst.Popup]) is not { } popups)
            return false;
        var flight = popups[LiveOpConst.Popup].GetBelow<BingoMergeMainPopupView>(inactive: true)?.VisualsConfig.ProducerVisualsConfig.AToBPrefab;
        _assetController.ReleaseItems(popups.Values);
        if (!_isInitialized || flight == null)
            return false;

        Prewarm<MergeGameBoardElementAToB>([new(MergeChainLiveOpConst.BundleKeys.ProducerAToB, flight, FlightViews)]);
        _preloadedAssetsProvider.Initialize(items);
        Prewarm<MergeGameBoardView>([new(MergeChainLiveOpConst.BundleKeys.Board, board.Create, 1)]);
        Prewarm<MergeGameItemView>([.. items.Select(item => new AssetPoolData<MergeGameItemView>(item.Key, item.Value.Item, 1))]);
        return true;
    }

    private void Prewarm<T>(IReadOnlyList<AssetPoolData<T>> pools) where T : Component => _mergeBoardPool.Prewarm(pools, poolIsWarmOnStart: true, activateOnGet: true);

    private static bool HasLayout(MergeGameBoardAsset board)
    {
        // The layout is read from a live view, so one is created for the test alone and destroyed
        // again.
        var view = board.Create();
        var isSound = view.Validate(BingoBoardController.MergeBoardSize, BingoBoardController.MergeBoardSize).IsValid;
        view.Owner.Destroy();
        return isSound;
    }
}
