using Oravine.Game.Economy.Store.Configuration;

namespace Oravine.Game.Economy.Store.Shelves;

/// <summary>Chooses what fits on the shelves that are seen first.</summary>
public static class StoreLayoutCalculator
{
    private const int Rows = 4;
    private const int MediumInRow = 2;
    private const int SmallInRow = 3;
    private const int BundleWeight = 3;
    private const int PreviewWeight = 9;

    /// <summary>The large products stand by their ids from then on.</summary>
    public static List<string> CalculatePreviewStoreLayout(List<string> largeInAppIds, List<string> mediumInAppIds, List<string> smallInAppIds)
    {
        largeInAppIds.Sort(StringComparer.InvariantCulture);
        var (large, medium, small) = CalculatePackageNumbers(largeInAppIds.Count, mediumInAppIds.Count, smallInAppIds.Count);
        return [.. largeInAppIds.Take(large), .. mediumInAppIds.Take(medium), .. smallInAppIds.Take(small)];
    }

    /// <summary>Four rows of one large, two medium or three small products.</summary>
    public static (int Large, int Medium, int Small) CalculatePackageNumbers(int largeCount, int mediumCount, int smallCount)
    {
        int large = 0, medium = 0, small = 0, free = Rows;

        // A little of everything, then whatever there is more of.
        Fill(ref large, largeCount, 1, most: 1);
        Fill(ref medium, mediumCount, MediumInRow, most: 2);
        Fill(ref small, smallCount, SmallInRow, most: 1);
        Fill(ref medium, mediumCount, MediumInRow, most: 3);
        Fill(ref small, smallCount, SmallInRow, most: 3);
        Fill(ref large, largeCount, 1, most: 3);
        return (large, medium, small);

        void Fill(ref int shown, int count, int inRow, int most)
        {
            for (var rows = 0; rows < most && free > 0 && count - shown >= inRow; rows++, free--)
                shown += inRow;
        }
    }

    /// <summary>As many entries as three bundles take room; a coin pack takes a third of one.</summary>
    /// <param name="isOlderPassForSale">The newer pass takes no room from the rest.</param>
    public static int CalculateHowManyDynamicBundlesToShow(DynamicStoreConfigDisplayDataModel display, bool isOlderPassForSale)
    {
        var weight = 0;
        return (display.StoreDisplay ?? []).TakeWhile(entry => (weight += WeightOf(entry)) <= PreviewWeight).Count();

        int WeightOf(StoreDisplayModel entry) =>
            entry.Is(StoreDisplayModel.Funnel) || entry.Is(StoreDisplayModel.Bundle) || (isOlderPassForSale && entry.Is(StoreDisplayModel.Pass)) ? BundleWeight
            : entry.Is(StoreDisplayModel.CoinPack) ? 1
            : 0;
    }

    /// <param name="passId">The product of the pass that is for sale; none when no pass is.</param>
    public static List<string> CalculatePreviewDynamicStoreLayout(
        DynamicStoreConfigDisplayDataModel display, string funnelId, string? passId, bool isOlderPassForSale, bool showAll = false) =>
    [
        .. (display.StoreDisplay ?? [])
            .Take(showAll ? int.MaxValue : CalculateHowManyDynamicBundlesToShow(display, isOlderPassForSale))
            .Select(entry => entry.Is(StoreDisplayModel.Pass) ? passId : entry.Is(StoreDisplayModel.Funnel) ? funnelId : entry.PackId)
            .OfType<string>(),
    ];

    public static List<string> CalculateAllDynamicStoreLayout(DynamicStoreConfigDisplayDataModel display, string funnelId, string? passId) =>
        CalculatePreviewDynamicStoreLayout(display, funnelId, passId, isOlderPassForSale: false, showAll: true);
}
