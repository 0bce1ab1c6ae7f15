/*
 * Swaps an ordinary price for a sale's price, badge and countdown while a sale is on. Refresh
 * resolves the sale when the component is enabled and, until it is disabled, at each
 * SaleChangedSignal. Update counts down and brings the ordinary price back by itself when the time
 * is up. Inject has to come before the component is enabled, because OnEnable resolves a sale at
 * once.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.SeasonPass.Purchases;
using Oravine.Game.Events.SeasonPass.ViewData;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.LiveOps.Sales;

namespace Oravine.Game.Events.SeasonPass.Views;

/// <summary>Shows the sale of the most urgent pass that can be bought, wherever it is placed, and counts it down.</summary>
/// <param name="saleRoot">Takes the place of the ordinary price.</param>
public sealed class QiroPassSaleBannerView(
    Element saleRoot, Element regularPriceRoot, SaleBadgeAnimator ribbon, LocalizedText ribbonDiscountText, ITextHolder salePriceText, ITextHolder originalPriceText, TimerView timerView)
    : Component, IUpdate
{
    private readonly BindableProperty<TimeSpan> _timeLeft = new();
    private readonly Subscriptions _subscriptions = new();
    private ITimeProvider _timeProvider = null!;
    private QiroPassSaleResolver _saleResolver = null!;
    private IQiroPassEventsManager _eventsManager = null!;
    private QiroPassSaleViewData? _sale;
    /// <summary>
    /// The -1 equals no real count, so the first refresh after Show writes the time.
    /// </summary>
    private long _shownSecondsLeft = -1;

    [Inject]
    public void Inject(ITimeProvider timeProvider, QiroPassSaleResolver saleResolver, IQiroPassEventsManager eventsManager) =>
        (_timeProvider, _saleResolver, _eventsManager) = (timeProvider, saleResolver, eventsManager);

    public void Refresh() => Show(_saleResolver.Resolve(_eventsManager.GetMostPriorityPurchasableEventData()).Display);

    public void Update()
    {
        if (_sale != null)
            RefreshTimeLeft(_sale);
    }

    protected override void OnEnable()
    {
        _subscriptions.On<SaleChangedSignal>(Refresh);
        Refresh();
    }

    protected override void OnDisable() => _subscriptions.Clear();

    private void Show(QiroPassSaleViewData? sale)
    {
        // Reads the old sale before the next line replaces it, and leaves its original price in
        // the sale text.
        if (sale == null && _sale != null)
            salePriceText.Text = _sale.OriginalPrice;
        (_sale, _shownSecondsLeft) = (sale, -1);
        (saleRoot.Active, regularPriceRoot.Active) = (sale != null, sale == null);
        ribbon.SetShown(sale is { ShowBadge: true });
        if (sale == null)
        {
            timerView.UnBindTimer();
            return;
        }

        (salePriceText.Text, originalPriceText.Text) = (sale.Price, sale.OriginalPrice);
        sale.ApplyRibbonDiscount(ribbonDiscountText);
        RefreshTimeLeft(sale);
        timerView.BindTimer(_timeLeft);
    }

    private void RefreshTimeLeft(QiroPassSaleViewData sale)
    {
        // In milliseconds, by the server's clock. With 90500 left the timer gets 90 seconds, and
        // it is written again only when the value falls below 90000.
        var left = sale.WindowEndTime - _timeProvider.ServerTimeInMilliseconds;
        if (left < 1)
        {
            // This cannot loop: Show(null) returns before it would refresh the time, and it clears
            // _sale, which also stops Update.
            Show(null);
        }
        else if (left / 1000 != _shownSecondsLeft)
        {
            _shownSecondsLeft = left / 1000;
            _timeLeft.Value = TimeSpan.FromSeconds(_shownSecondsLeft);
        }
    }
}
