using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Purchases;

namespace Oravine.Game.Economy.Store.Shelves;

/// <summary>The products on the three sorts of shelves, in the order in which they stand there.</summary>
public sealed record StoreShelves(
    IReadOnlyList<InAppBundleParam> Large, IReadOnlyList<InAppBundleParam> Medium, IReadOnlyList<InAppBundleParam> Small)
{
    public int Count => Large.Count + Medium.Count + Small.Count;
}

/// <summary>Fills the shelves for the player of this moment.</summary>
public sealed class StoreLayoutService(IIapService products, NewStoreService store)
{
    public StoreShelves GetAll()
    {
        var package = store.FindPackage(StoreData.PlayerActivityTrackRecord.buyHistory) ?? new();
        return new(
            Fill(package.largeInAppList, package.bestOfferBundleList, package.popularOfferBundleList),
            Fill(package.mediumInAppList, package.bestOfferBundleList, package.popularOfferBundleList),
            Fill(package.smallInAppList, package.bestOfferCoinList, package.popularOfferCoinList));
    }

    /// <summary>What is seen first.</summary>
    public static StoreShelves GetPreview(StoreShelves all)
    {
        var (large, medium, small) = StoreLayoutCalculator.CalculatePackageNumbers(all.Large.Count, all.Medium.Count, all.Small.Count);
        return new([.. all.Large.Take(large)], [.. all.Medium.Take(medium)], [.. all.Small.Take(small)]);
    }

    private List<InAppBundleParam> Fill(List<string> shelf, List<string> best, List<string> popular)
    {
        var (bestId, popularId) = (best.Find(shelf.Contains), popular.Find(shelf.Contains));
        return
        [
            .. shelf.Select(products.GetInAppModel).OfType<InAppModel>().OrderBy(product => product.order).Select(product =>
                Describe(product) with { IsBestOffer = product.id == bestId, IsPopularOffer = product.id == popularId }),
        ];
    }

    private InAppBundleParam Describe(InAppModel product)
    {
        var goods = StoreData.GoodsOf(product);
        var inSale = StoreData.CalculateCoinsWithSale(goods).Find(static gift => gift.giftType == GiftType.Coin)?.amount ?? 0;
        return new(
            product, goods.FindAll(static gift => gift.giftType != GiftType.Coin),
            new(StoreData.PlayerActivityTrackRecord.inSale && inSale > product.coin, product.coin, inSale), store.GetCoinMoreTextWithId(product.id!));
    }
}
