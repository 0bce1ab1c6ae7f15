using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Configuration;

namespace Oravine.Game.Economy.Store.Shelves;

/// <summary>Knows which store runs, and which of its packages is the player's.</summary>
public sealed class NewStoreService : INewStoreService
{
    public string GetStoreVersion() => "V1";

    /// <summary>The package after that of the last special offer that was bought; the last package stays.</summary>
    public StorePackageModel? FindPackage(IReadOnlyList<BuyHistoryItem> buyHistory)
    {
        var packages = NewStoreConfigData.Instance.model.packages;
        var last = buyHistory.LastOrDefault(bought => bought.inAppModel is { IsSpecialOffer: true, Id.Length: > 0 })?.inAppModel.Id;
        var index = packages.FindIndex(package => package.id == last);
        return packages.ElementAtOrDefault(Math.Min(index + 1, packages.Count - 1));
    }

    /// <summary>How much more a product holds for the money; empty when nothing is said of it.</summary>
    public string GetCoinMoreTextWithId(string inAppId)
    {
        var configuration = NewStoreConfigData.Instance.model;
        return configuration.isCoinMoreTextEnable ? configuration.coinMoreTextModelList.Find(more => more.id == inAppId)?.moreText ?? "" : "";
    }
}
