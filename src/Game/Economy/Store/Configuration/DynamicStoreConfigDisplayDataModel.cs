using Newtonsoft.Json;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Store.Configuration;

/// <summary>A store that the backend lays out.</summary>
public sealed class DynamicStoreConfigDisplayDataModel
{
    [JsonProperty("funnelOffers")]
    public List<FunnelOffersModel>? FunnelOffers { get; set; }

    /// <summary>Only the first counts.</summary>
    [JsonProperty("funnelSettings")]
    public List<FunnelSettingsModel>? FunnelSettings { get; set; }

    [JsonProperty("packs")]
    public List<DynamicStorePackageModel>? Packs { get; set; }

    /// <summary>In the order in which it is shown.</summary>
    [JsonProperty("storeDisplay")]
    public List<StoreDisplayModel>? StoreDisplay { get; set; }
}

/// <summary>One of the special offers that follow one another.</summary>
public sealed class FunnelOffersModel
{
    [JsonProperty("index")]
    public int Index { get; set; }

    [JsonProperty("packId")]
    public string? PackId { get; set; }
}

/// <summary>How many offers the funnel falls back, after how many hours without a purchase.</summary>
public sealed class FunnelSettingsModel
{
    [JsonProperty("funnelOfferRecourse")]
    public int FunnelOfferRecourse { get; set; }

    [JsonProperty("funnelResetHours")]
    public int FunnelResetHours { get; set; }
}

/// <summary>A pack and what is in it.</summary>
public sealed class DynamicStorePackageModel
{
    [JsonProperty("packId")]
    public string? PackId { get; set; }

    [JsonProperty("sku")]
    public string? Sku { get; set; }

    [JsonProperty("localizationKey")]
    public string? LocalizationKey { get; set; }

    [JsonProperty("giftItems")]
    public List<GiftData>? GiftItems { get; set; }
}

/// <summary>One place in the store.</summary>
public sealed class StoreDisplayModel
{
    public const string Funnel = "Funnel";
    public const string Bundle = "Bundle";
    public const string CoinPack = "Coin Pack";
    public const string Pass = "Qiro Pass";

    [JsonProperty("labelOfferWith")]
    public string? LabelOfferWith { get; set; }

    [JsonProperty("moreText")]
    public string? MoreText { get; set; }

    [JsonProperty("offerType")]
    public string? OfferType { get; set; }

    [JsonProperty("packId")]
    public string? PackId { get; set; }

    public bool Is(string offerType) => OfferType?.Contains(offerType, StringComparison.Ordinal) == true;
}
