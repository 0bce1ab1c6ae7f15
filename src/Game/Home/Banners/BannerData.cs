using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Store.Purchases;

namespace Oravine.Game.Home.Banners;

/// <summary>The screens that show the carousel.</summary>
public enum BannerContext
{
    AreYouSure = 0,
    NoLives = 1,
}

/// <summary>One offer of the carousel.</summary>
/// <param name="Visual">The banner's template.</param>
/// <param name="OnInstantiate">Fills what was built from it.</param>
public sealed record BannerData(string SourceKey, int Priority, IAsset Visual, Action<SceneObject>? OnInstantiate, BannerAnalyticsData? AnalyticsData);

/// <summary>An offer with the object that shows it.</summary>
public sealed record BannerViewData(BannerData Data, SceneObject Visual);

/// <summary>What reports tell of a banner's offer.</summary>
public sealed record BannerAnalyticsData(string Source)
{
    public const string BuyButton = "buy";

    public string? ProductId { get; init; }

    public string? ProductName { get; init; }

    /// <summary>In the player's currency.</summary>
    public float Price { get; init; }

    public float PricePointUsd { get; init; }

    public string? Currency { get; init; }

    public string? Sku { get; init; }

    public string? Type { get; init; }

    public string? SubType { get; init; }

    public string? RewardId { get; init; }

    public string? RewardItems { get; init; }

    /// <summary>"buy", or the name of the game's own currency that pays.</summary>
    public string? ButtonType { get; init; }

    public bool IsPlayOn { get; init; }

    /// <summary>Parameters that change with time, asked for when an event is sent.</summary>
    public Func<IReadOnlyDictionary<string, object?>>? ExtraParamsProvider { get; init; }

    /// <summary>Adds the product's name and prices; none for a product that the store does not know.</summary>
    public BannerAnalyticsData? WithProduct(IIapService products, string? sku) =>
        string.IsNullOrEmpty(sku) || products.GetInAppModel(sku) is not { } model ? null : this with
        {
            ProductId = model.id,
            ProductName = model.name,
            Sku = sku,
            Currency = model.isoCurrencyCode,
            Price = (float)model.localizedPrice,
            PricePointUsd = (float)products.GetDollarEquivalent(model.id ?? sku),
        };

    /// <summary>Adds the sum of the gifts, if there are any.</summary>
    public BannerAnalyticsData WithRewards(IReadOnlyCollection<GiftData>? gifts)
    {
        if (gifts is not { Count: > 0 })
            return this;
        var items = Json.Write(RewardsUtil.GetCalculatedRewards(gifts));
        return this with { RewardItems = items, RewardId = RewardsUtil.GetRewardId(items) };
    }

    public BannerAnalyticsData WithRewards(GenericRewardsData? rewards) =>
        rewards == null ? this : WithRewards(RewardsUtil.GetAggregatedGiftsFromGenericRewards(rewards));
}
