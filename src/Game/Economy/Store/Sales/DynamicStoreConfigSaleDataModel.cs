using Newtonsoft.Json;

namespace Oravine.Game.Economy.Store.Sales;

/// <summary>The sales of the store that the backend lays out.</summary>
public sealed class DynamicStoreConfigSaleDataModel
{
    [JsonProperty("saleEnabled")]
    public bool SaleEnabled { get; set; }

    [JsonProperty("saleList")]
    public List<DynamicStoreSaleListModel>? SaleList { get; set; }
}

/// <summary>A sale that comes back every week.</summary>
public sealed class DynamicStoreSaleListModel
{
    [JsonProperty("durationInHours")]
    public int DurationInHours { get; set; }

    [JsonProperty("promotionRatio")]
    public float PromotionRatio { get; set; }

    [JsonProperty("startTime")]
    public string? StartTime { get; set; }

    [JsonProperty("startedDays")]
    public List<DayOfWeek>? StartedDays { get; set; }

    [JsonProperty("sale_badge_enabled")]
    public bool SaleBadgeEnabled { get; set; }
}
