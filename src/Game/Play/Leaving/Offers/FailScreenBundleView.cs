using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Screens;
using Oravine.Game.Economy.Store.Shelves;

namespace Oravine.Game.Play.Leaving.Offers;

/// <summary>The one offer below a lost level, in both flows: the season pass or a bundle of the store.</summary>
public sealed class FailScreenBundleView : Element
{
    private const string DynamicStore = "V2";

    private readonly QiroPassActivateItemController _passItem = new();
    private readonly Slot _bundleControllerParent = new("Bundle") { Inset = default };
    private AreYouSureBannerService _banners = null!;
    private INewStoreService _store = null!;

    public FailScreenBundleView() : base("Special offer")
    {
        Size = new(BundleCards.RowWidth, 384);
        Content = [_passItem, _bundleControllerParent];
    }

    /// <summary>An offer has come into sight.</summary>
    public event Action<FailScreenDynamicBundleData>? Shown;

    /// <summary>None while nothing is offered.</summary>
    public FailScreenDynamicBundleData? BundleData { get; private set; }

    [Inject]
    public void Inject(AreYouSureBannerService banners, INewStoreService store) => (_banners, _store) = (banners, store);

    /// <summary>False when there is nothing to offer. The classic store puts the pass first, whatever is configured.</summary>
    public bool TryShow()
    {
        Clear();
        if (_store.GetStoreVersion() != DynamicStore && _passItem.Activate())
            ShowBundle(_banners.GetOldQiroPassBundleData());
        else if (_banners.TryGetFailScreenBundleData(out var data))
            ShowBundle(data);
        return BundleData != null;
    }

    public void UpdateFunnelOfferBundle()
    {
        if (BundleData is not { } bought)
            return;
        Clear();
        if (_banners.GetNextFunnelBundleData(bought) is { } next)
            ShowBundle(next);
    }

    public void Clear()
    {
        BundleData = null;
        _passItem.Hide();
        _bundleControllerParent.DestroyChildren();
    }

    private static Element Card(InAppBundleParam offer)
    {
        var card = BundleCards.Large(offer, () =>
        {
            SignalBus.Get<FailScreenPromotionBannerClickedSignal>().Invoke();
            new BundleController(offer).OnPurchaseButtonDown();
        });
        foreach (var button in card.GetAllBelow<Button>(inactive: true))
            button.Spends = true;
        return card;
    }

    private void ShowBundle(FailScreenDynamicBundleData data)
    {
        BundleData = data;
        Shown?.Invoke(data);
        if (data is { InAppTypeToggle: not InAppType.QiroPass, CurrentInAppBundle: { } offer })
            _bundleControllerParent.Add(Card(offer));
        else
            _passItem.Display();
        this.PopIn();
    }
}
