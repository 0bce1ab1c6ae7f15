/*
 * Joins a card to the product it sells. InitializeBundle keeps the offer and the place it is shown
 * in, and fills the viewer. A press on the button then reports the click, tells the listeners and
 * takes one of three ways: the pass pop-up, the dynamic store's purchase or an ordinary product
 * purchase. Inject has to run before a press, and SetCoinSpriteTypeOverride before
 * InitializeBundle, which reads the override.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Economy.Store.Shelves;
using Oravine.Game.Play.Leaving.Offers;

namespace Oravine.Game.Economy.Store.Screens;

/// <summary>Sells one product as its card describes it, and lets the player see it arrive.</summary>
public sealed class BundleController(BundleViewerBase bundleViewer) : Component
{
    // A pack of the dynamic store has no picture of its own, so its coins choose one.
    private static readonly int[] CoinsForPicture = [2000, 3000, 7000, 13000, 25000];

    private IIapService _products = null!;
    private NewStoreStatSender _stats = null!;
    private Container _services = null!;
    private InAppBundleParam? _inAppBundleParam;
    private InAppBundleAnalyticData _place = new(OpenStoreReason.CoinVisualizer, "", IsFailScreen: false);
    private IReadOnlyDictionary<string, object?>? _bannerPurchaseParams;
    private CoinSpriteType? _coinSpriteTypeOverride;

    /// <summary>The button was pressed, before anything is bought.</summary>
    public event Action? Clicked;

    public Element Card => (Element)Owner;

    public BundleViewerBase Viewer => bundleViewer;

    [Inject]
    public void Inject(IIapService products, NewStoreStatSender stats, Container services) => (_products, _stats, _services) = (products, stats, services);

    public void SetCoinSpriteTypeOverride(CoinSpriteType type) => _coinSpriteTypeOverride = type;

    /// <summary>
    /// Extra fields for the purchase reports. Both ways of buying add to a copy, so the caller's
    /// dictionary is not written to.
    /// </summary>
    public void SetBannerPurchaseParams(IReadOnlyDictionary<string, object?>? parameters) => _bannerPurchaseParams = parameters;

    public void InitializeBundle(InAppBundleParam param, OpenStoreReason openStoreReason, string? impressionSource, bool isFailScreen)
    {
        (_inAppBundleParam, _place) = (param, new(openStoreReason, impressionSource, isFailScreen));
        // Written into the caller's param before Activate, so that the viewer finds the sale label
        // and the picture settled.
        param.OfferParam.IsSaleOffer = param.SaleParam.InSale;
        param.CoinParam.CoinSpriteType = _coinSpriteTypeOverride ?? GetCoinSpriteType(param);
        bundleViewer.Activate(param, _place);
    }

    public void OnPurchaseButtonDown()
    {
        // A card that was never filled ignores the press, without a report.
        if (_inAppBundleParam is not { } offer)
            return;

        var report = new NewStoreStatReporter(offer.ID, offer.SaleParam.InSale, offer.OfferParam.IsBestOffer, offer.OfferParam.IsPopularOffer);
        _stats.SendClickPurchaseButtonEvent(report);
        Clicked?.Invoke();
        SignalBus.Get<FailScreenPromotionBannerClickedSignal>().Invoke();
        // An offer with an empty ID still counts as clicked, but starts no purchase.
        if (offer.ID == "")
            return;

        // The pass comes first: a pass product that also has a PackId opens the pop-up instead of
        // being bought as a pack.
        if (offer.InAppType == InAppType.QiroPass || StorePasses.IsPassProduct(offer.ID))
            OpenPassOffer();
        else if (offer.PackId is { } packId)
            BuyPack(offer, packId);
        else
            _products.BuyProduct(GetPurchaseActions(offer, report));
    }

    /// <summary>
    /// A product's own coinSprite is kept within the range of the pictures. For a pack the
    /// thresholds reached are counted: 7000 coins reach 2000, 3000 and 7000, so the value is 3;
    /// below 2000 it is 0.
    /// </summary>
    private static CoinSpriteType GetCoinSpriteType(InAppBundleParam offer) => (CoinSpriteType)(offer.PackId == null
        ? Math.Clamp(offer.Product.coinSprite, 0, (int)CoinSpriteType.XXLarge)
        : CoinsForPicture.Count(least => offer.Product.coin >= least));

    /// <summary>
    /// On the fail screen the pop-up also gets an action that signals its impression; elsewhere it
    /// gets null.
    /// </summary>
    private void OpenPassOffer()
    {
        var isFailScreen = _place.IsFailScreen;
        _services.Resolve<StorePasses>().OpenOlderPurchasePopUp(
            isFailScreen ? SignalBus.Get<FailScreenQiroPassPromotionImpressionSignal>().Invoke : null,
            isFailScreen ? QiroPassPurchasePopUpOpenReason.FailScreen : QiroPassPurchasePopUpOpenReason.Store, _place.OpenStoreReason);
    }

    private void BuyPack(InAppBundleParam offer, string packId)
    {
        // The two fields below are set after the copy, so they replace banner fields of the same
        // name.
        var fields = _bannerPurchaseParams?.ToDictionary() ?? [];
        (fields["impression_source"], fields["source"]) = (StoreReports.ImpressionSourceOf(_place.OpenStoreReason, _place.IsFailScreen), "Store");
        _services.Resolve<DynamicStorePurchaseService>().InitiatePurchase(
            new(packId, offer.ID, offer.IsSpecialOffer, fields, offer.Product.giftData ?? [], _services.Resolve<ITimeProvider>().ServerTimeInMilliseconds, offer.SaleParam.CoinAmount));
    }

    // The card is gone when the store has closed, so the callbacks keep what they need.
    private PurchaseActions GetPurchaseActions(InAppBundleParam offer, NewStoreStatReporter report)
    {
        var fields = _bannerPurchaseParams?.ToDictionary() ?? [];
        (fields["impression_source"], fields["reward_items"]) = (_place.ImpressionSource, StoreReports.RewardItems(StoreData.GoodsOf(offer.Product)));
        // Settled once, before the purchase: ApplyPurchase and Finish must work with the same
        // answer, even if the game's state changes in between.
        var (stats, isQueued) = (_stats, _services.Resolve<IStoreRevampService>().IsEnabled && !_services.Resolve<IGameStateManager>().IsInLevel);
        return new(offer.ID)
        {
            PromisedCoins = offer.SaleParam.CoinAmount,
            AdditionalAnalyticParams = fields,
            onSuccessSprite = offer.InAppType == InAppType.CoinPack ? Pictures.Get(CoinPictures.Find((int)offer.CoinParam.CoinSpriteType)!, 420) : null,
            onPurchaseSuccessAction = () =>
            {
                // The goods are granted before anything is reported, so a failing report can't
                // keep them from the player.
                StoreData.ApplyPurchase(offer.Product, isQueued, offer.SaleParam.CoinAmount);
                stats.SendNewStorePurchaseEvent(report);
                // The report was made at the press, so what counts is whether the offer was in a
                // sale then.
                if (report.IsInSale)
                    stats.SendSalePurchaseEvent(offer);
                if (offer.IsSpecialOffer)
                    SignalBus.Get<FailScreenFunnelOfferPurchaseCompleteSignal>().Invoke();
                StorePurchaseClaim.Close();
            },
            onPurchaseCompletedScreenClosedAction = () => StorePurchaseClaim.Finish(isQueued),
        };
    }
}
