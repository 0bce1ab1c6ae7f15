using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.VanityIsland.Views;

/// <summary>The cards of a store, by the names of what they offer. An entry without a name fits everything else.</summary>
public sealed class VanityIslandItemsHolder : Component
{
    public List<VanityIslandItem> VanityIslandItems { get; init; } = [];

    public VanityIslandStoreItemView Create(string name) =>
        (VanityIslandItems.Find(item => item.Name == name) ?? VanityIslandItems.Find(item => item.Name == "")
            ?? throw new KeyNotFoundException($"The store has no card for {name}")).Item();
}

public sealed record VanityIslandItem(string Name, Func<VanityIslandStoreItemView> Item);

/// <summary>A card of the store: something to build, with its price.</summary>
public sealed class VanityIslandStoreItemView(LocalizedText buttonText, Picture picture, params Button[] buttons) : Component
{
    /// <summary>The name of the picture in the bundle of what is offered.</summary>
    private const string PictureKey = "built";

    private IAssetManager _assetManager = null!;
    private VanityIslandViewData _islandViewData = null!;
    private VanityIslandItemViewData? _currentData;
    private bool _shouldDisplayComplete;

    public ScenarioBase? LockedIdleScenario { get; init; }

    public ScenarioBase? EnabledIdleScenario { get; init; }

    public ScenarioBase? LockedToEnabledScenario { get; init; }

    public ScenarioBase? EnabledToPurchasedScenario { get; init; }

    public ScenarioBase? PurchasedIdleScenario { get; init; }

    public int Price => _currentData?.Price.Value ?? 0;

    public bool IsCompleted => _currentData is { Completed.Value: true };

    [Inject]
    public void Construct(IAssetManager assetManager) => _assetManager = assetManager;

    /// <param name="shouldDisplayComplete">It was just built: the card shows it as it was before, and then what became of it.</param>
    public void InitializeData(VanityIslandViewData islandViewData, VanityIslandItemViewData data, bool shouldDisplayComplete)
    {
        (_islandViewData, _currentData, _shouldDisplayComplete) = (islandViewData, data, shouldDisplayComplete);
        Subscriptions.Of(this).OnSet(data.Price, OnPriceChanged);
        LoadPicture(data).Forget(VanityIslandLiveOp.LogTag);
    }

    public Task InitializeView(bool sectionIsLocked)
    {
        OnPriceChanged(Price);
        var isFree = !sectionIsLocked && (!IsCompleted || _shouldDisplayComplete);
        SetInteractable(isFree && !IsCompleted);
        return (sectionIsLocked ? LockedIdleScenario : isFree ? EnabledIdleScenario : PurchasedIdleScenario).ExecuteCommandsSafe();
    }

    public async Task CompleteItem(CancellationToken cancellationToken)
    {
        await EnabledToPurchasedScenario.ExecuteCommandsSafe();
        if (!cancellationToken.IsCancellationRequested)
            SetInteractable(false);
    }

    public async Task UnlockItem(CancellationToken cancellationToken)
    {
        await LockedToEnabledScenario.ExecuteCommandsSafe();
        if (!cancellationToken.IsCancellationRequested)
            SetInteractable(true);
    }

    public void ClickOnBuildButton()
    {
        SignalBus.Get<VanityIslandShopItemClickedSignal>().Invoke(_islandViewData, _currentData!);
        SignalBus.Get<VanityIslandPreviewItemSignal>().Invoke(_currentData!.Name, true);
        SignalBus.Get<VanityIslandCloseStoreSignal>().Invoke();
    }

    private void OnPriceChanged(int price) => buttonText.SetLocalization("feature_vanity_shop_item_button", "<sprite=2>{0}", price);

    private void SetInteractable(bool isInteractable)
    {
        foreach (var button in buttons)
            button.Interactable = isInteractable;
    }

    private async Task LoadPicture(VanityIslandItemViewData data)
    {
        if (data.Asset is not RemoteAsset asset)
            return;
        var loaded = await _assetManager.LoadAssetAsync<Sprite>(asset with { AssetKey = PictureKey }, new(nameof(VanityIslandStoreItemView), Tag: VanityIslandLiveOp.LogTag), DestroyToken);
        if (loaded.Result is not { } sprite)
            return;
        if (IsDestroyed)
        {
            _assetManager.Release(sprite);
            return;
        }

        DestroyToken.Register(() => _assetManager.Release(sprite));
        picture.Sprite = sprite;
    }
}
