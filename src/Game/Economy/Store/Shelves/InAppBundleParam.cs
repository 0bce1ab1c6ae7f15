using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Rounding;

namespace Oravine.Game.Economy.Store.Shelves;

/// <summary>All that the store shows of a product.</summary>
/// <param name="Product">The model that it was made of.</param>
/// <param name="AdvantageParam">None when nothing is to be said.</param>
/// <param name="RewardSectionParam">Only a pack of the dynamic store has one.</param>
public sealed record InAppBundleParam(
    InAppModel Product, BundleAdvantageParam? AdvantageParam, BundleOfferParam OfferParam, BundleSaleParam SaleParam,
    DynamicBundleRewardSectionParam? RewardSectionParam = null)
{
    public string ID => Product.id ?? "";

    public string? PackId => Product.packId;

    public string? LocalizationNameKey => Product.name;

    public InAppType InAppType => Product.inAppType;

    public bool IsSpecialOffer => Product.isSpecialOffer;

    public int Order => Product.order;

    public BundleCoinParam CoinParam { get; } = new(Product.coin);

    public BundlePriceParam PriceParam { get; } = new(Product.price ?? "");

    public BundleRewardParam RewardParam { get; } = new(
        Product.life, Product.hint, Product.undo, Product.shuffle, Product.magnet,
        Product.limitedSuperUndo, Product.limitedUndo, Product.limitedShuffle, Product.limitedMagnet);

    /// <summary>What is in it besides coins.</summary>
    public IReadOnlyList<GiftData> Rewards => [.. (RewardSectionParam?.giftData ?? StoreData.GoodsOf(Product)).Where(gift => gift.giftType != GiftType.Coin)];
}

/// <param name="AdvantageText">How much more the product holds for the money.</param>
public sealed record BundleAdvantageParam(bool IsAdvantageEnable, string AdvantageText);

/// <summary>The labels that a product may wear.</summary>
public sealed class BundleOfferParam
{
    public bool IsBestOffer { get; set; }

    public bool IsPopularOffer { get; set; }

    public bool IsSaleOffer { get; set; }

    public bool IsSpecialOffer { get; set; }
}

/// <summary>How many coins a picture shows.</summary>
public enum CoinSpriteType { XSmall, Small, Medium, Large, XLarge, XXLarge }

public sealed class BundleCoinParam(int coinAmount)
{
    public int CoinAmount => coinAmount;

    public CoinSpriteType CoinSpriteType { get; set; } = CoinSpriteType.Medium;
}

/// <param name="Price">As the player reads it.</param>
public sealed record BundlePriceParam(string Price);

/// <summary>A catalogue product's goods, under the names that its fields have. Lives are hours, the limited ones minutes.</summary>
public sealed record BundleRewardParam(
    int LifeCount, int HintCount, int UndoCount, int ShuffleCount, int MagnetCount,
    int LimitedSuperUndoCount, int LimitedUndoCount, int LimitedShuffleCount, int LimitedMagnetCount);

/// <summary>The gifts of a bundle whose contents are set from outside.</summary>
public sealed record DynamicBundleRewardSectionParam(IReadOnlyList<GiftData> giftData);

/// <summary>The coins of a product, in a sale and out of it.</summary>
public sealed class BundleSaleParam
{
    public BundleSaleParam(bool inSale, int normalCoinAmount, float saleMultiplier, IGlobalRoundingService rounding)
    {
        // In binary, 1.3 times 1500 is less than 1950.
        (OldCoinAmount, SaleMultiplier, NewCoinAmountBeforeRound) = (normalCoinAmount, saleMultiplier, (int)((decimal)saleMultiplier * normalCoinAmount));
        NewCoinAmount = rounding.CalculateRoundReward(NewCoinAmountBeforeRound);
        InSale = inSale && NewCoinAmount > OldCoinAmount;
    }

    public bool InSale { get; }

    public int OldCoinAmount { get; }

    public int NewCoinAmountBeforeRound { get; }

    public int NewCoinAmount { get; }

    public float SaleMultiplier { get; }

    /// <summary>What the player gets.</summary>
    public int CoinAmount => InSale ? NewCoinAmount : OldCoinAmount;
}

/// <summary>Where a product's card stands, for the reports of its purchase.</summary>
public sealed record InAppBundleAnalyticData(OpenStoreReason OpenStoreReason, string? ImpressionSource, bool IsFailScreen);
