using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Purchases;

namespace Oravine.Game.Base.Analytics.GameStats;

public sealed partial class GameStatsManager
{
    public void OnMarketOpen(string specialOfferId, OpenStoreReason openStoreReason) => LogWithStats(
        "openmarket", new() { ["openStoreReason"] = $"{openStoreReason}", ["specialOfferId"] = specialOfferId, ["boardIds"] = GetBoardIds() });

    public void OnPurchaseFail(PurchaseFailReason reason, string productId) =>
        LogWithStats("purchase_fail", new() { ["reason"] = $"{reason}", ["productId"] = productId });
}
