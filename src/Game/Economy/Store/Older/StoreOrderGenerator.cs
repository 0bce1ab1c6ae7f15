using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Purchases;

namespace Oravine.Game.Economy.Store.Older;

/// <summary>The older store's products by kind, the cheapest first.</summary>
public sealed record OrderedInAppModels(InAppModel[] bundleModels, InAppModel[] coinPackageModels, InAppModel[] specialBundleModels);

/// <summary>Offers dearer products to who has bought lately, and steps down again every three days.</summary>
public static class StoreOrderGenerator
{
    private const int DaysOfStep = 3;

    public static OrderedInAppModels GenerateInAppOrders(IEnumerable<InAppModel> models)
    {
        var kinds = models.OrderBy(model => model.order).ToLookup(model => model.isSpecialOffer ? InAppType.SpecialOffer : model.inAppType);
        return new([.. kinds[InAppType.Bundle]], [.. kinds[InAppType.CoinPack]], [.. kinds[InAppType.SpecialOffer]]);
    }

    public static (List<InAppModel> First4Offer, List<InAppModel> AllOffers) GetCurrentInAppModels(
        IReadOnlyDictionary<string, InAppModel> catalogue, IReadOnlyList<BuyHistoryItem> history, bool hasStarterBundle, DateTime now)
    {
        var starter = hasStarterBundle ? 1 : 0;
        var days = history is [.., var last] ? (int)(now - last.dateTime).TotalDays : 0;
        var special = history.LastOrDefault(bought => bought.inAppModel.IsSpecialOffer)?.inAppModel.Order + 1 ?? 0;
        var step = Math.Max(starter, special - days / DaysOfStep);
        var isRecent = (hasStarterBundle || history.Count > 0) && days < DaysOfStep;

        var (bundles, coins, specials) = GenerateInAppOrders(catalogue.Values);
        List<InAppModel> preview = [.. At(specials, step), .. At(bundles, step), .. At(coins, step + 1).Union(At(coins, step))];
        List<InAppModel> noAds = catalogue.TryGetValue(InAppConstants.NoAdsOldProductId, out var product) ? [product] : [];
        return (preview, [.. At(specials, step), .. Ladder(bundles), .. noAds, .. Ladder(coins)]);

        static IEnumerable<InAppModel> At(InAppModel[] models, int index) => models.Skip(Math.Min(index, models.Length - 1)).Take(1);

        IEnumerable<InAppModel> Ladder(InAppModel[] models) => isRecent ? models.Skip(starter).Reverse() : models.Skip(starter);
    }
}
