using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Events.VanityIsland.Views;

/// <summary>A place on the island. What stands there is fetched when it is first to be seen.</summary>
public sealed class VanityIslandItemHolderView : Component
{
    private ILogger _logger = null!;
    private IAssetManager _assetManager = null!;
    private VanityIslandViewData _islandViewData = null!;
    private VanityIslandItemViewData? _itemViewData;
    private VanityIslandItemView? _itemView;
    private CancellationTokenSource? _cancellationTokenSource;
    private Task<VanityIslandItemView?>? _itemCreationTask;

    public required string ItemName { get; init; }

    /// <summary>From the middle of the place to where the camera looks.</summary>
    public Vector2 CameraCenterOffset { get; init; }

    public float CameraZoom { get; init; } = 1.2f;

    /// <summary>Can be pressed once the plan is shown.</summary>
    public required Button ItemButton { get; init; }

    public Element Place => (Element)Owner;

    public bool IsCompleted => _itemViewData is { Completed.Value: true };

    [Inject]
    public void Construct(ILogger logger, IAssetManager assetManager) => (_logger, _assetManager) = (logger, assetManager);

    public void UpdateData(VanityIslandViewData islandViewData, VanityIslandItemViewData data) => (_islandViewData, _itemViewData) = (islandViewData, data);

    /// <summary>Shows what is built already.</summary>
    public async Task InitState()
    {
        if (IsCompleted && _itemView == null && await CreateItemViewIfNotCreated())
            _itemView?.PlayIdle();
    }

    public async Task ShowPreview()
    {
        if (!await CreateItemViewIfNotCreated() || _itemView == null)
            return;
        await _itemView.PlayPreview();
        ItemButton.Interactable = true;
    }

    /// <summary>Offers to build it, and ends when that is decided and shown.</summary>
    public async Task ShowPurchasePopup()
    {
        if (await CreateItemViewIfNotCreated() && _itemView is { } view && await view.ShowPurchasePopup(_islandViewData, _itemViewData!))
            await view.PlayBuild();
    }

    public void OnClickOnItem()
    {
        if (!IsCompleted)
            SignalBus.Get<VanityIslandPreviewItemSignal>().Invoke(ItemName, false);
    }

    public void Clear()
    {
        _cancellationTokenSource?.Cancel();
        if (_itemView is not { } view)
            return;
        _itemView = null;
        Remove(view).Forget(VanityIslandLiveOp.LogTag);
    }

    protected override void OnCreate() => ItemButton.Clicked += OnClickOnItem;

    protected override void OnDestroy() => Clear();

    private async Task Remove(VanityIslandItemView view)
    {
        try
        {
            await view.PlayDisabled();
        }
        finally
        {
            _assetManager.Release(view.Owner);
        }
    }

    private async Task<bool> CreateItemViewIfNotCreated()
    {
        if (_itemView == null)
        {
            // All who ask meanwhile wait for the same one.
            var view = await (_itemCreationTask is { IsCompleted: false } creation ? creation : _itemCreationTask = InstantiateItemView());
            if (view is { IsDestroyed: false })
                _itemView = view;
        }

        return _itemView != null;
    }

    private async Task<VanityIslandItemView?> InstantiateItemView()
    {
        using var cancelling = _cancellationTokenSource = new();
        try
        {
            var loaded = await _assetManager.InstantiateAsync(_itemViewData!.Asset, new(nameof(VanityIslandItemHolderView), Tag: VanityIslandLiveOp.LogTag), Owner);
            if (loaded is not { IsSuccessful: true, Result: { } created })
                return null;
            if (!cancelling.IsCancellationRequested && created.Get<VanityIslandItemView>() is { } view)
                return view;
            if (!cancelling.IsCancellationRequested)
                _logger.Error($"Failed to get VanityIslandItemView from created island object {created.Name}", VanityIslandLiveOp.LogTag);
            _assetManager.Release(created);
            return null;
        }
        catch (Exception e)
        {
            _logger.Error($"An exception creating island view {e}", VanityIslandLiveOp.LogTag);
            return null;
        }
        finally
        {
            _cancellationTokenSource = null;
        }
    }
}
