namespace Oravine.Game.LiveOps.Sales;

/// <summary>The names and numbers of sales.</summary>
public static class SaleConst
{
    public const string ErrorTag = "Sales";
    public const string EventTypeName = "sale";
    public const int PriorityMin = 1501;
    public const int PriorityMax = 1510;

    /// <summary>The days for which what is stored of a sale outlives it.</summary>
    public const string PlayerDataExtraTtlDaysKey = "sale_player_data_extra_ttl_days";
    public const int PlayerDataExtraTtlDaysDefault = 1;
}

/// <summary>Why a sale has ended before its event, as the backend is told.</summary>
public static class SaleEndReason
{
    public const string TimerEnd = "timer_end";
    public const string PurchasedAll = "purchased_all";
    public const string NoSkuFound = "no_sku_found";
}
