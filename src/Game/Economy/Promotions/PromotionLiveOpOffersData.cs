using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Economy.Promotions;

public enum OfferPaymentKind { Virtual, Real }

public enum OfferCurrencyKind { Coins, Free }

/// <summary>One offer of a promotion.</summary>
public sealed class PromotionLiveOpOffersData
{
    public string Id { get; init; } = "";

    /// <summary>The product of an offer for money.</summary>
    public string? Sku { get; init; }

    /// <summary>Its place among the offers, from 0.</summary>
    public int Index { get; init; }

    public int MilestonePoints { get; init; }

    /// <summary>The older form, for an offer without <see cref="Rewards"/>.</summary>
    [JsonProperty("gifts"), JsonConverter(typeof(PromotionOfferRewardsJsonConverter))]
    public GenericRewardsData? LegacyRewards { get; init; }

    [JsonProperty("rewardsV2")]
    public GenericRewardsData? Rewards { get; init; }

    /// <summary>What the first, the second and each further purchase brings; the last entry goes on for ever.</summary>
    [JsonProperty("rewardsV2PerLimitBuy"), JsonConverter(typeof(GenericRewardsJsonConverter))]
    public List<GenericRewardsData>? RewardsWithLimit { get; init; }

    [JsonProperty(Required = Required.Always)]
    public PromotionLiveOpLimitData Limit { get; init; } = null!;

    [JsonProperty(Required = Required.Always)]
    public PromotionLiveOpPaymentData Payment { get; set; } = null!;

    public string? PromotionalSaleKey { get; init; }

    public string? PromotionalSaleValue { get; init; }

    public MissionData? Mission { get; init; }

    /// <summary>Among parallel offers, it locks the later ones until it is consumed.</summary>
    public bool IsBlockLinear { get; init; }

    /// <summary>Among parallel offers, it is locked until all earlier ones are consumed.</summary>
    public bool IsBlockedByAllPrevious { get; init; }

    /// <summary>Chooses the view; -1 is a placeholder.</summary>
    public int DisplayType { get; init; }

    /// <summary>The gift that the offer is about; none for an offer without any.</summary>
    public GiftData? FirstGift() =>
        (Rewards ?? LegacyRewards) is { } rewards && RewardsUtil.GetAggregatedGiftsFromGenericRewards(rewards) is [var first, ..] ? first : null;

    /// <summary>The entry of <see cref="RewardsWithLimit"/> for a purchase, counted from 1.</summary>
    public GenericRewardsData? RewardsOfPurchase(int number) =>
        RewardsWithLimit is { Count: > 0 } each ? each[Math.Clamp(number - 1, 0, each.Count - 1)] : null;
}

/// <param name="Max">An offer that was bought so often is consumed.</param>
public sealed record PromotionLiveOpLimitData(int Current, int Max);

/// <summary>What an offer costs.</summary>
/// <param name="Price">In coins.</param>
public sealed record PromotionLiveOpPaymentData(OfferPaymentKind Type, int Price, OfferCurrencyKind Currency, string? HardCurrencyConfigId);

/// <summary>What has to be done for an offer. The backend counts the progress.</summary>
/// <param name="TabIndex">The tab or lane, from 1.</param>
/// <param name="IsTab">The offer is the header of that tab or lane.</param>
public sealed record MissionData(
    string? MissionTextKey, string? MissionType, int Progress, int TargetProgress, string[]? MissionTextParams, int AnalyticsMissionIndex,
    int TabIndex, bool IsTab, string? MissionTooltip, string? SpriteName, MissionDataAdditionalParams? AdditionalParams)
{
    [JsonIgnore]
    public bool IsComplete => Progress >= TargetProgress;
}

/// <param name="ObstacleType">The thing in the expedition that a mission is about.</param>
public sealed record MissionDataAdditionalParams(string? ObstacleType);
