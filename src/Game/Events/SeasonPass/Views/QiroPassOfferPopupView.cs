/*
 * Offers the pass at its regular price or, during a sale, at the sale price with the old price and
 * a countdown. Initialize stores the data and draws it, and RefreshSale draws price and sale again
 * from that same data. QiroPassOfferRenderedSkus remembers the products last drawn, so that clicks
 * and reports name what the player saw. A press on a buy button only raises a signal; the pop-up
 * closes when the success signal for its id arrives, or by its close button.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Events.SeasonPass.Popups;
using Oravine.Game.Events.SeasonPass.ViewData;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.SeasonPass.Views;

/// <summary>Sells the pass: what it brings, and its price. In a sale the cheaper product takes the button's place.</summary>
public sealed class QiroPassOfferPopupView : PopupViewBase, IQiroPassOfferPopupView, IPopupDataInitializable<QiroPassOfferPopupViewData>
{
    private readonly Pill _time = Pill.Timer();
    private readonly Pill _saleTime = Pill.Timer();
    private readonly TimerView _timerView;
    private readonly TimerView _saleTimerView;
    private readonly OfferRewardsView _offerRewardsView = new();
    private readonly BigButton _buyButton = new(default) { Name = "Buy", Spends = true };
    private readonly BigButton _saleBuyButton = new(default) { Name = "Buy on sale", Spends = true };
    private readonly LocalizedText _originalPriceText = new(name: "Old price") { Size = new(300, 60), Style = Lettering.OneLine(48), Color = Palette.Umber };
    private readonly Column _saleCta;
    private readonly QiroPassOfferRenderedSkus _renderedSkus = new();
    /// <summary>
    /// Null until Initialize. The click and close handlers read it without a check, so they need
    /// Initialize to have been called.
    /// </summary>
    private QiroPassOfferPopupViewData? _data;

    public QiroPassOfferPopupView()
    {
        (_timerView, _saleTimerView) = (TimerViewWithEnd.On(_time), TimerViewWithEnd.On(_saleTime));
        _originalPriceText.Add(new Picture(null, "Strike") { Size = new(190, 7), Color = Palette.Red, EulerAngles = new(0, 0, 6) });
        var until = new Row(76, "Sale") { Content = [new Label(Text.Of("PASS_SALE_ENDS")) { Style = Lettering.Heavy(46), Color = Palette.Red }, _saleTime] };
        _saleCta = new(18, "Sale offer") { Content = [until, _originalPriceText, _saleBuyButton] };
        // Both handlers read the rendered products at the time of the click, so they follow each
        // RefreshSale without being hooked up again.
        _buyButton.Clicked += () => SendPurchaseClicked(_renderedSkus.RegularSku, _renderedSkus.SaleUnsupported, null);
        _saleBuyButton.Clicked += () => SendPurchaseClicked(_renderedSkus.SaleSku, saleUnsupported: false, _renderedSkus.Sale);
    }

    public void Initialize(QiroPassOfferPopupViewData data)
    {
        // Stored first, since SetPrice, SetSale and Report all read it.
        _data = data;
        _timerView.BindTimer(data.TimeLeft);
        // Without perks the rewards view is left as it was built.
        if (data.Perks != null)
            _offerRewardsView.SetRewards(new(data.Perks, data.PerksAssets, data.Rewards));
        SetPrice();
        SetSale();
        Subscriptions.Of(this).On(SignalBus.Get<QiroPassOfferPurchaseSuccessSignal>(), data.Id, _ => OnPurchaseSuccess());
        // Comes after SetPrice and SetSale, which record the product that GetRenderedSku returns.
        Report(QiroPassAnalyticsType.OfferPopupOpened, "", GetRenderedSku());
    }

    public void RefreshSale()
    {
        // SetSale binds this timer only when there is a sale and otherwise returns early, so
        // without this step an ended sale would stay bound.
        _saleTimerView.UnBindTimer();
        SetPrice();
        SetSale();
    }

    /// <summary>The product whose price the player sees.</summary>
    public string? GetRenderedSku() => _renderedSkus.RenderedSku;

    protected override void OnDestroy()
    {
        _timerView.UnBindTimer();
        _saleTimerView.UnBindTimer();
    }

    private void SetPrice()
    {
        _renderedSkus.RenderRegular(_data);
        // Three cases: no data shows the loading text, data without a product or price shows a
        // blank, and otherwise the price is shown.
        _buyButton.Text = _data == null ? Text.Of(QiroPassLiveOpConst.Loading, QiroPassLiveOpConst.Loading) : _data.OfferInAppData?.Price ?? " ";
    }

    private void SetSale()
    {
        // A true result means that both _data and its sale are there, which is why the lines after
        // the early return read them without a check. Just one of the two buttons is active at a
        // time.
        var isOnSale = _renderedSkus.RenderSale(_data, hasSaleCta: true);
        (_saleCta.Active, _buyButton.Active) = (isOnSale, !isOnSale);
        if (!isOnSale)
            return;
        _saleBuyButton.Text = _renderedSkus.Sale!.Price;
        _originalPriceText.SetNonLocalizedText(_renderedSkus.Sale.OriginalPrice);
        _saleTimerView.BindTimer(_data!.SaleTimeLeft);
    }

    private void SendPurchaseClicked(string? sku, bool saleUnsupported, QiroPassSaleViewData? sale)
    {
        // Takes the product from the caller instead of GetRenderedSku, so that the report and the
        // signal name the same one.
        Report(QiroPassAnalyticsType.OfferPopupClicked, "buy", sku);
        SignalBus.Get<QiroPassOfferPurchaseClickedSignal>().Invoke(
            _data!.Id, new(_data.Source, _data.ImpressionSource, _data.OfferIndex, _data.ItemsList, sku, saleUnsupported, sale));
    }

    private void OnCloseButtonPressed()
    {
        // One press makes two reports: the click, with the product on show, and the closing,
        // without one.
        Close();
        Report(QiroPassAnalyticsType.OfferPopupClicked, "x", GetRenderedSku());
        Report(QiroPassAnalyticsType.OfferPopupClosed, "x", null);
    }

    private void OnPurchaseSuccess()
    {
        // No click is reported here, because SendPurchaseClicked did that when the button was
        // pressed.
        Close();
        Report(QiroPassAnalyticsType.OfferPopupClosed, "buy", null);
    }

    private void Report(QiroPassAnalyticsType type, string clickSource, string? sku) =>
        SignalBus.Get<QiroPassAnalyticsSignal>().Invoke(new(_data!.Id, type, _data.Source, PageName: "", clickSource, sku));

    [Template(PassLayout.Folder + "Offer")]
    private static SceneObject Build()
    {
        var view = new QiroPassOfferPopupView();
        return MessageLayout.BuildWithScenery(
            view, "Pass offer", Text.Of("PASS_OFFER"), view.OnCloseButtonPressed, "headers/pass",
            [view._time, PassLayout.Words("PASS_OFFER_TEXT"), view._offerRewardsView.Element, view._buyButton, view._saleCta]);
    }
}

/// <summary>The products whose prices an offer shows.</summary>
public sealed class QiroPassOfferRenderedSkus
{
    /// <summary>
    /// Null when there is no data or no product in it; the purchase signal then carries null as
    /// well.
    /// </summary>
    public string? RegularSku { get; private set; }

    public string? SaleSku { get; private set; }

    /// <summary>The offer has no place for a sale.</summary>
    public bool SaleUnsupported { get; private set; }

    public QiroPassSaleViewData? Sale { get; private set; }

    /// <summary>
    /// The sale's product wins: with "a" as regular and "b" on sale this gives "b". It falls back
    /// to "a" when there is no sale, or when the sale names no product.
    /// </summary>
    public string? RenderedSku => SaleSku ?? RegularSku;

    public void RenderRegular(QiroPassOfferPopupViewData? data) => RegularSku = data?.OfferInAppData?.Sku;

    /// <summary>
    /// Sets all three sale values on each call, so nothing of an earlier sale remains. Without a
    /// place for a sale, Sale and SaleSku become null even if the data has one, and RenderedSku
    /// gives the regular product.
    /// </summary>
    public bool RenderSale(QiroPassOfferPopupViewData? data, bool hasSaleCta)
    {
        SaleUnsupported = !hasSaleCta;
        Sale = hasSaleCta ? data?.Sale : null;
        SaleSku = Sale?.Sku;
        return Sale != null;
    }
}
