using Newtonsoft.Json;

namespace Oravine.Game.LiveOps.Sales;

/// <summary>A sale as the backend defines it: it lowers the prices of another event, its parent. Times are in Unix milliseconds.</summary>
public sealed class SaleLiveOpData : IScheduledLiveOpData
{
    public string? Status;
    public string? EventId;
    public string? EventType;
    [JsonProperty("eventSubType")] public string? EventSubType;
    public SaleConfigData? Config;
    public Dictionary<string, object?>? Analytics;

    public long StartDate { get; set; }

    public long EndDate { get; set; }

    public int? Priority { get; set; }
}

public sealed class SaleConfigData
{
    public string? AppliedEventType;

    /// <summary>The name under which the parent asks for its prices.</summary>
    [JsonProperty("parentSchedulerName")] public string? AppliedEventId;
    public SaleDefinitionData? Sale;
}

public sealed class SaleDefinitionData
{
    [JsonProperty("configuration_name")] public string? ConfigurationName;
    [JsonProperty("type")] public string? Type;
    public List<SaleItemData>? Items;
    public SaleSettingsData? Settings;

    public SaleItemData? FindItem(int position) => Items?.Find(item => item?.Position == position);
}

public sealed class SaleItemData
{
    /// <summary>Among the parent's offers for real money, from 1.</summary>
    public int Position;
    [JsonProperty("type")] public string? Type;

    /// <summary>The discount as a fraction of the price: 0.3 is 30 % off.</summary>
    public float Multiplier;
}

public sealed class SaleSettingsData
{
    [JsonProperty("show_ribbon_on_badge")] public bool ShowRibbonOnBadge;
    [JsonProperty("show_max_discount_on_badge")] public bool ShowMaxDiscountOnBadge;
    [JsonProperty("display_tile_discount_stamp")] public bool DisplayTileDiscountStamp;
    [JsonProperty("display_promotion_max_discount_stamp")] public bool DisplayPromotionMaxDiscountStamp;

    /// <summary>How long a window stays open.</summary>
    [JsonProperty("time_frame_minutes")] public int TimeFrameMinutes;

    /// <summary>The most windows.</summary>
    [JsonProperty("max_amount")] public int MaxAmount;

    /// <summary>The pause between two windows.</summary>
    [JsonProperty("cooldown_in_minutes")] public int CooldownInMinutes;
}
