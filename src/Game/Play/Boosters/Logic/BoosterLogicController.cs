using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store;
using Oravine.Game.Play.Boosters.Inventory;
using Oravine.Game.Play.Levels.Recovery;

namespace Oravine.Game.Play.Boosters.Logic;

/// <summary>What the boosters' controllers work with.</summary>
public sealed record BoosterLogicServices(
    IVedevIvuveBoosterController Boosters, IBoosterInventoryService Inventory, IPriceService Prices, BoosterInputService Input,
    IAppCycleAnalyticsService Analytics);

/// <summary>What a booster was paid with.</summary>
public enum BoosterUsageType
{
    None = 0,
    Inventory = 1,
    Coin = 2,
}

/// <summary>
/// One booster in one attempt. It is paid for when it has done its work, from the inventory or in coins: what the board
/// refuses or the player puts away again costs nothing.
/// </summary>
public abstract class BoosterLogicController<TStat>(BoosterType type, BoosterLogicServices services) where TStat : BoosterStat, new()
{
    // Settled at the tap: a free time may begin or end while the player chooses a shooter.
    private BoosterUsageType _payment;

    public TStat Stat { get; } = new();

    public int UseCount { get; private set; }

    protected BoosterLogicServices Services => services;

    protected BoosterInventoryHandler Handler => services.Inventory.GetBoosterHandler(type);

    private int Price => services.Prices.GetBoosterPrice(type);

    /// <summary>Hears of every booster, and acts on its own.</summary>
    public void OnBoosterUsedSuccessfully(BoosterType used)
    {
        if (used != type)
            return;
        Pay();
        UseCount++;
        Stat.IncreaseTotalUsageAmount(1);
    }

    public void Recover(int useCount) => UseCount = useCount;

    /// <summary>False when the player has neither the booster nor its price, and the store was opened.</summary>
    protected bool TryChoosePayment()
    {
        if (!Handler.CanUse() && PlayerData.Coin < Price)
        {
            services.Analytics.SendOutOfCoins(BoosterReasons.OfSpending(type), Price);
            new OutOfCoinsStoreCommand(BoosterReasons.OfStoreVisit(type)).Execute();
            return false;
        }

        _payment = Handler.CanUse() ? BoosterUsageType.Inventory : BoosterUsageType.Coin;
        return true;
    }

    /// <summary>The next use costs nothing.</summary>
    protected void WaivePayment() => _payment = BoosterUsageType.None;

    private void Pay()
    {
        var (payment, price) = (_payment, Price);
        _payment = BoosterUsageType.None;
        if (payment == BoosterUsageType.Inventory && Handler.CanUse())
            Handler.Use();
        else if (payment == BoosterUsageType.Coin && PlayerData.TryUseCoin(price, () => ReportSpending(price)))
        {
            Stat.IncreaseTotalCoinAmount(price);
            AttemptExpensesData.AddCoins(price);
        }
    }

    private void ReportSpending(int price) =>
        services.Analytics.SendSoftCurrencyStat(InventorySpendType.Booster, InventorySpendSource.Coin, BoosterReasons.OfSpending(type), 1, price);
}
