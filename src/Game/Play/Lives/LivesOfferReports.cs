using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.Lives;

/// <summary>Tells analytics what becomes of the offer of lives.</summary>
/// <param name="source">Where the player came from.</param>
/// <param name="content">What is offered, where there is a choice, and how many free lives wait.</param>
/// <param name="bundle">Tells of the bundle that is offered, too.</param>
internal sealed class LivesOfferReports(string source, (string Name, int FreeLives)? content, Func<RefillBundleOffer?> bundle)
{
    private const string Placement = "outOfLives";
    private const string PaidWith = "coin";

    private static AppCycleAnalyticsService Analytics => AppCycleAnalyticsService.Instance;

    public void Opened()
    {
        Analytics.SendRefillPopupOpenedStat(Placement, source, content?.Name, content?.FreeLives);
        if (LifeSystemData.CurrentLifeCount <= 0)
            ServiceLocator.Get<ILevelAnalyticsService>()?.SendLifeFinished(PaidWith, GameSettingsData.RefillGoldCost, bundle(), content?.Name, content?.FreeLives);
    }

    public void Paid(int coins)
    {
        Analytics.SendSoftCurrencyStat(InventorySpendType.Coin, InventorySpendSource.Coin, InventorySpendReason.Refill, coins, coins);
        Analytics.SendRefillStat(RefillUsageReason.CreateCoinRefill(coins), bundle());
    }

    public void OutOfCoins(int price) => Analytics.SendOutOfCoins(InventorySpendReason.Refill, price);

    public void Closed(string reason) => Analytics.SendOutOfLifePopupClose(reason, PaidWith, GameSettingsData.RefillGoldCost, bundle());
}
