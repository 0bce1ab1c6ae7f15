using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Store.Shelves;

/// <summary>All that the store shows of a product.</summary>
/// <param name="Rewards">What is in it besides coins.</param>
/// <param name="AdvantageText">How much more it holds for the money; empty when nothing is to be said.</param>
public sealed record InAppBundleParam(InAppModel Product, IReadOnlyList<GiftData> Rewards, BundleSaleParam SaleParam, string AdvantageText)
{
    public string ID => Product.id!;

    public InAppType InAppType => Product.inAppType;

    public bool IsSpecialOffer => Product.isSpecialOffer;

    public int Order => Product.order;

    public bool IsBestOffer { get; init; }

    public bool IsPopularOffer { get; init; }
}

/// <summary>The coins of a product, in a sale and out of it.</summary>
public sealed record BundleSaleParam(bool InSale, int OldCoinAmount, int NewCoinAmount)
{
    public int CoinAmount => InSale ? NewCoinAmount : OldCoinAmount;
}
