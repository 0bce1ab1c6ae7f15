using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Events.SeasonPass.Balance;
using Oravine.Game.Events.SeasonPass.ViewData;
using Oravine.Game.LiveOps.Sales;

namespace Oravine.Game.Events.SeasonPass.Purchases;

/// <summary>Finds out whether a pass is on sale, and at which price.</summary>
public sealed class QiroPassSaleResolver(ISaleProvider sales, ISaleStatusProvider statuses, IIapService products, IQiroPassBalanceDataProvider balance)
{
    public QiroPassSaleResult Resolve(QiroPassLiveOpData? data)
    {
        if (data?.Settings?.PassOfferSKU is not { Length: > 0 } passSku)
            return QiroPassSaleResult.None;

        statuses.TryGet(data.Name, out var status);
        var (sku, discount) = sales.Apply<SaleOffer>(data.Name, [new(passSku)])[0];
        var ordinary = new QiroPassSaleResult(status == null ? QiroPassSaleState.None : QiroPassSaleState.Cooldown, status, null, passSku, GetPriceUsd(passSku));
        if (discount == null || sku == null)
            return ordinary;
        if (GetPrice(sku) is not { } price || GetPrice(passSku) is not { } originalPrice || IsPurchased(data.EventId))
            return ordinary with { State = QiroPassSaleState.NotApplied };

        var display = new QiroPassSaleViewData(
            sku, price, originalPrice, discount.DiscountPercent, discount.WindowEndTime, discount.ShowRibbonOnBadge, discount.ShowMaxDiscountOnBadge, discount.ShowStamp,
            discount.SaleId, status?.GetRatio(QiroPassSaleResult.SalePosition));
        return ordinary with { State = QiroPassSaleState.OnSale, Display = display, SalePriceUsd = GetPriceUsd(sku) };
    }

    /// <summary>Whether the price that the player saw still holds.</summary>
    /// <param name="shownSku">None for the pass's own product.</param>
    public bool CanPurchase(QiroPassLiveOpData data, string? shownSku) =>
        sales.IsStillValid(data.Name, data.Settings?.PassOfferSKU, string.IsNullOrEmpty(shownSku) ? data.Settings?.PassOfferSKU : shownSku);

    private string? GetPrice(string sku) => products.GetInAppModel(sku) is { availableToPurchase: true } model ? model.price : null;

    private double? GetPriceUsd(string sku) => products.GetInAppModel(sku) == null ? null : products.GetDollarEquivalent(sku);

    private bool IsPurchased(string eventId) => balance.TryGetPurchased(eventId, out var purchased) && purchased;
}

/// <summary>Tells the reports of sales which pass a sale belongs to.</summary>
public sealed class QiroPassSaleParentAnalyticsProvider(IQiroPassEventsManager passes, QiroPassSaleResolver sales) : ISaleParentAnalyticsProvider
{
    public bool TryGet(string? appliedEventId, [NotNullWhen(true)] out SaleParentAnalytics? parent)
    {
        var pass = string.IsNullOrEmpty(appliedEventId) ? null : passes.GetAllEvents().Find(pass => pass.QiroPassLiveOpData.Name == appliedEventId)?.QiroPassLiveOpData;
        parent = pass == null ? null : new(pass.EventId, pass.EventType, pass.EventSubType, [sales.Resolve(pass).ToAnalyticsPosition()]);
        return parent != null;
    }
}
