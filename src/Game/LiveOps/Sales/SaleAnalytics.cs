using System.Diagnostics.CodeAnalysis;

namespace Oravine.Game.LiveOps.Sales;

/// <summary>One offer of a sale's parent as reports tell it.</summary>
/// <param name="Position">From 0, unlike a sale's own items.</param>
/// <param name="SaleEnabled">A sale runs for the parent.</param>
/// <param name="InSale">The offer is shown at the lower price.</param>
public sealed record SaleAnalyticsPosition(
    int Position, string? SaleId, bool SaleEnabled, bool InSale, float? SaleRatio, string? Sku, double? PricePointUsd, double? OriginalPricePointUsd);

/// <summary>A sale's parent as reports tell it.</summary>
public sealed record SaleParentAnalytics(string? EventId, string? Type, string? SubType, IReadOnlyList<SaleAnalyticsPosition> Positions);

/// <summary>A feature whose offers can be on sale.</summary>
public interface ISaleParentAnalyticsProvider
{
    /// <param name="appliedEventId">The parent's scheduler name.</param>
    bool TryGet(string? appliedEventId, [NotNullWhen(true)] out SaleParentAnalytics? parent);
}

/// <summary>What a report tells of a sale beyond its id, ratio and state.</summary>
[Flags]
public enum SaleAnalyticsFields
{
    Base = 0,
    Timing = 1,
    Positions = 2,
    Prices = 4,
    Sku = 8,
}

/// <summary>The names of a sale's parameters.</summary>
public static class SaleAnalyticsKeys
{
    public const string SaleId = "sale_id";
    public const string SaleEnabled = "sale_enabled";
    public const string InSale = "in_sale";
    public const string SaleRatio = "sale_ratio";
    public const string SalePositions = "sale_positions";
    public const string SaleDurationLeft = "sale_duration_left";
    public const string SaleCycle = "sale_cycle";
    public const string PricePointUsd = "price_point_usd";
    public const string OriginalPricePointUsd = "original_price_point_usd";
    public const string KeySku = "key_sku_1";
    public const string Position = "position";
    public const string Sku = "sku";

    /// <summary>The reason of a purchase that was refused because its sale is over.</summary>
    public const string SaleEndedReason = "sale_ended";
}
