using Oravine.Game.Base.Kits;
using Oravine.Game.LiveOps.Sales;

namespace Oravine.Game.Events.SeasonPass.ViewData;

public enum QiroPassSaleState
{
    None = 0,

    /// <summary>Between two windows of a running sale.</summary>
    Cooldown = 1,

    /// <summary>The pass is bought already, or the cheaper product can't be.</summary>
    NotApplied = 2,
    OnSale = 3,
}

/// <summary>What a view shows of a sale.</summary>
/// <param name="WindowEndTime">In milliseconds of the server's clock.</param>
public sealed record QiroPassSaleViewData(
    string Sku, string Price, string OriginalPrice, int DiscountPercent, long WindowEndTime,
    bool ShowBadge, bool ShowDiscountOnBadge, bool ShowStamp, string SaleId, float? SaleRatio)
{
    /// <summary>Lets a ribbon tell the discount, or hides its text.</summary>
    public void ApplyRibbonDiscount(LocalizedText? text)
    {
        if (text == null)
            return;
        text.Active = ShowDiscountOnBadge;
        text.SetLocalization(QiroPassLiveOpConst.SaleBadgeDiscountKey, "Up to {0}%", DiscountPercent);
    }
}

/// <summary>The sale of one pass at one moment.</summary>
/// <param name="Display">Only while it is on sale.</param>
public sealed record QiroPassSaleResult(
    QiroPassSaleState State, SaleStatus? Status = null, QiroPassSaleViewData? Display = null,
    string? OriginalSku = null, double? OriginalPriceUsd = null, double? SalePriceUsd = null)
{
    /// <summary>The place whose discount a sale gives to the pass.</summary>
    public const int SalePosition = 1;

    public const int AnalyticsPosition = 0;

    public static readonly QiroPassSaleResult None = new(QiroPassSaleState.None);

    public bool IsOnSale => State == QiroPassSaleState.OnSale;

    /// <param name="renderedSku">The product that the player was shown, where that is known.</param>
    public SaleAnalyticsPosition ToAnalyticsPosition(string? renderedSku = null)
    {
        var inSale = IsOnSale && (string.IsNullOrEmpty(renderedSku) || renderedSku == Display?.Sku);
        return new(
            AnalyticsPosition, Status?.SaleId, Status != null, inSale, Status?.GetRatio(SalePosition),
            inSale ? Display?.Sku : OriginalSku, inSale ? SalePriceUsd : OriginalPriceUsd, OriginalPriceUsd);
    }

    public OrderedDictionary<string, object?> ToAnalyticsParams(long nowMs, SaleAnalyticsFields fields, string? renderedSku = null) =>
        SaleAnalyticsParams.Create([ToAnalyticsPosition(renderedSku)], Status?.Cycle, Status?.LastCycleEnd, nowMs, fields);
}
