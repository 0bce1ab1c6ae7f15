using Newtonsoft.Json;

namespace Oravine.Game.Economy.Store.Configuration;

/// <summary>The products that only the backend knows.</summary>
public sealed class HardCurrencyProductsConfig
{
    [JsonProperty("realCurrencyProducts")]
    public Dictionary<string, HardCurrencyProductConfig>? RealCurrencyProducts { get; set; }
}

/// <summary>One product for real money.</summary>
public sealed class HardCurrencyProductConfig
{
    [JsonProperty("configuration_id")]
    public string? ConfigurationId { get; set; }

    [JsonProperty("description")]
    public string? Description { get; set; }

    /// <summary>In US dollars.</summary>
    [JsonProperty("price")]
    public float Price { get; set; }

    [JsonProperty("sku")]
    public string SKU { get; set; } = "";
}
