using Oravine.Game.Events.LiveOps.Sales;

namespace Oravine.Game.Events.SeasonPass;

/// <summary>Finds out whether a pass is on sale.</summary>
public interface IQiroPassSaleResolver
{
    IQiroPassSaleResult Resolve(QiroPassLiveOpData data);
}

/// <summary>The sale of one pass at one moment.</summary>
public interface IQiroPassSaleResult
{
    bool IsOnSale { get; }

    /// <summary>The product that is sold while it is on sale.</summary>
    string? Sku { get; }

    Dictionary<string, object?> ToAnalyticsParams(long nowMs, SaleAnalyticsFields fields);
}
