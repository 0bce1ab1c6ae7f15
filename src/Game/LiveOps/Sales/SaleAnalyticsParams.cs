/*
 * Builds the ordered key and value pairs that describe a sale in analytics. Create writes the
 * sale's id, state and ratio first, then adds timing, positions, prices and product as the flags
 * ask. With several offers the values of a single one are left null or out, and the serialized
 * positions carry them instead. AddPrices serves both the top level and each serialized position,
 * so the two follow the same rule for the original price.
 */
using Newtonsoft.Json;
using Oravine.Game.Base.Common;

namespace Oravine.Game.LiveOps.Sales;

/// <summary>Makes the parameters that reports carry of a sale.</summary>
public static class SaleAnalyticsParams
{
    public const int MillisecondsInSecond = 1000;

    /// <summary>What belongs to one offer is told only when the parent has exactly one.</summary>
    public static OrderedDictionary<string, object?> Create(
        IReadOnlyList<SaleAnalyticsPosition> positions, int? cycle, long? lastCycleEnd, long nowMs, SaleAnalyticsFields fields)
    {
        // Null for no offers as well as for two or more; only a list of exactly one matches.
        var single = positions is [var only] ? only : null;
        var parameters = new OrderedDictionary<string, object?>
        {
            [SaleAnalyticsKeys.SaleId] = single?.SaleId,
            [SaleAnalyticsKeys.SaleEnabled] = positions.Any(position => position.SaleEnabled).ToAnalyticsBool(),
            [SaleAnalyticsKeys.InSale] = single == null ? null : ToLowerBool(single.InSale),
            [SaleAnalyticsKeys.SaleRatio] = RoundRatio(single?.SaleRatio),
        };
        if (fields.HasFlag(SaleAnalyticsFields.Timing))
        {
            parameters[SaleAnalyticsKeys.SaleCycle] = cycle;
            // Whole seconds, cut off rather than rounded: 1999 ms left gives 1. An end already
            // passed gives 0, and an unknown end gives null.
            parameters[SaleAnalyticsKeys.SaleDurationLeft] = lastCycleEnd is { } end ? Math.Max(0, (end - nowMs) / MillisecondsInSecond) : null;
        }

        // Independent of the number of offers. The Prices flag also decides whether each position
        // carries its product and prices, while the Sku flag has no effect on them.
        if (fields.HasFlag(SaleAnalyticsFields.Positions))
            parameters[SaleAnalyticsKeys.SalePositions] = SerializePositions(positions, fields.HasFlag(SaleAnalyticsFields.Prices));
        if (single != null && fields.HasFlag(SaleAnalyticsFields.Prices))
            AddPrices(parameters, single);
        if (single != null && fields.HasFlag(SaleAnalyticsFields.Sku))
            parameters[SaleAnalyticsKeys.KeySku] = single.Sku;
        return parameters;
    }

    public static string SerializePositions(IReadOnlyList<SaleAnalyticsPosition> positions, bool includePrices) =>
        JsonConvert.SerializeObject(positions.Select(position => Describe(position, includePrices)));

    public static string ToLowerBool(bool value) => value ? "true" : "false";

    /// <summary>
    /// Ties go to the even digit: 0.125 becomes 0.12 and 0.375 becomes 0.38. Rounding happens as a
    /// double, which also drops the noise of the float, so 0.3f is reported as 0.3.
    /// </summary>
    public static double? RoundRatio(float? ratio) => ratio is { } value ? Math.Round(value, 2, MidpointRounding.ToEven) : null;

    private static OrderedDictionary<string, object?> Describe(SaleAnalyticsPosition position, bool includePrices)
    {
        var described = new OrderedDictionary<string, object?>
        {
            [SaleAnalyticsKeys.Position] = position.Position,
            [SaleAnalyticsKeys.SaleId] = position.SaleId,
            [SaleAnalyticsKeys.SaleEnabled] = position.SaleEnabled,
            [SaleAnalyticsKeys.InSale] = position.InSale,
            [SaleAnalyticsKeys.SaleRatio] = RoundRatio(position.SaleRatio),
        };
        if (includePrices)
        {
            described[SaleAnalyticsKeys.Sku] = position.Sku;
            AddPrices(described, position);
        }

        return described;
    }

    private static void AddPrices(OrderedDictionary<string, object?> parameters, SaleAnalyticsPosition position)
    {
        parameters[SaleAnalyticsKeys.PricePointUsd] = position.PricePointUsd;
        // The key is written even when the offer is not on sale, but with null, so an original
        // price appears only beside a lowered one.
        parameters[SaleAnalyticsKeys.OriginalPricePointUsd] = position.InSale ? position.OriginalPricePointUsd : null;
    }
}
