using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Screens;
using Oravine.Game.Economy.Store.Shelves;
using Oravine.Game.Home.Banners;
using Oravine.Game.Home.Banners.Views;

namespace Oravine.Game.Play.Leaving.Offers;

/// <summary>What is offered below a lost level, in both flows: the carousel, or else the season pass or a bundle of the store.</summary>
public sealed class FailScreenBundleView : Element
{
    private readonly QiroPassActivateItemController _passItem = new();
    private readonly Slot _bundleControllerParent = new("Bundle") { Inset = default };
    private readonly Element _carousel = BannerDisplayView.Build(BannerContext.AreYouSure);
    private readonly BundleBannerController _passBanner = new();
    private IConfigDefaultsService _configDefaults = null!;
    private AreYouSureBannerService _banners = null!;
    private INewStoreService _store = null!;

    public FailScreenBundleView() : base("Special offer")
    {
        Size = new(BundleCards.RowWidth, 384);
        // Its dots need room below the card.
        _carousel.Offset = new(0, 30);

        // It comes to lie where the shooters stood, and the player may still be tapping there.
        Content = [_passItem, _bundleControllerParent, _carousel, _passBanner, new SeenFirst { SecondsWhileTapping = 1.5f }];
    }

    /// <summary>An offer has come into sight.</summary>
    public event Action<FailScreenDynamicBundleData>? Shown;

    /// <summary>None while nothing is offered.</summary>
    public FailScreenDynamicBundleData? BundleData { get; private set; }

    [Inject]
    public void Inject(AreYouSureBannerService banners, INewStoreService store, IConfigDefaultsService configDefaults) =>
        (_banners, _store, _configDefaults) = (banners, store, configDefaults);

    /// <summary>False when no single offer of the store shows; the carousel and the season pass report for themselves. The classic store offers only the pass.</summary>
    public bool TryShow()
    {
        Clear();
        _carousel.Active = _configDefaults.GetToggle(BannerConst.CarouselToggleKey, false);
        if (_carousel.Active || _passBanner.TryShow())
            return false;
        if (_store.IsDynamicStoreEnable() && _banners.TryGetFailScreenBundleData(out var data))
            ShowBundle(data);
        else if (!_store.IsDynamicStoreEnable() && _passItem.Activate())
            ShowBundle(_banners.GetOldQiroPassBundleData());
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
        _carousel.Active = false;
        _passItem.Hide();
        _bundleControllerParent.DestroyChildren();
        _passBanner.DestroyChildren();
    }

    private static Element Card(InAppBundleParam offer)
    {
        var bundle = BundleCards.Large();
        bundle.InitializeBundle(offer, OpenStoreReason.AreYouSure, "FailScreen", isFailScreen: true);
        foreach (var button in bundle.Card.GetAllBelow<Button>(inactive: true))
            button.Spends = true;
        return bundle.Card;
    }

    private void ShowBundle(FailScreenDynamicBundleData data)
    {
        BundleData = data;
        Shown?.Invoke(data);
        var isOlderPass = data.InAppTypeToggle == InAppType.QiroPass && _passItem.Activate();
        if (!isOlderPass && data.CurrentInAppBundle is { } offer)
            _bundleControllerParent.Add(Card(offer));
        this.PopIn();
    }
}
