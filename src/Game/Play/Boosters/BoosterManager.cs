using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store;
using Oravine.Game.Play.Boosters.Buttons;
using Oravine.Game.Play.Boosters.Inventory;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Play.Boosters;

/// <summary>
/// Turns a tap on a booster's button into its use. A booster is paid for when it has done its work, from the inventory
/// or in coins: what the board refuses or the player puts away again costs nothing.
/// </summary>
public sealed class BoosterManager(
    IVedevIvuveBoosterController boosters, IBoosterInventoryService inventory, IPriceService prices, IVedevIvuveUILockService inputLock,
    PlayOnUsage playOns, BoosterParameters usage, IAppCycleAnalyticsService analytics) : IService
{
    private readonly Subscriptions _subscriptions = new();
    // The boosters that are to be paid in coins once they have worked.
    private readonly HashSet<BoosterType> _onSale = [];

    public Task InitializeAsync()
    {
        _subscriptions.On(SignalBus.Get<VedevIvuveLevelStartedSignal>(), OnLevelStarted);
        _subscriptions.On(SignalBus.Get<VedevIvuveBoosterUsedSuccessfullySignal>(), OnBoosterUsedSuccessfully);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    /// <summary>It has done all that it can do in this level.</summary>
    public bool IsUsedUp(BoosterType type) => boosters.IsUsedUp(type);

    /// <summary>True when the booster did its work at once.</summary>
    public bool TryClickBoosterButton(BoosterType type)
    {
        var handler = inventory.GetBoosterHandler(type);
        if (handler.CanPurchaseBooster() && inventory.IsBoostersPermanentPromotionActive())
        {
            OfferPurchase(type);
            return false;
        }

        if (inputLock.IsLocked)
            return false;
        if (type == BoosterType.Claw)
            SignalBus.Get<VedevIvuveClawBoosterClickedSignal>().Invoke();
        else if (type == BoosterType.Propeller)
            SignalBus.Get<VedevIvuvePropellerBoosterClickedSignal>().Invoke();

        var isFree = handler.CanUse();
        if (!isFree && PlayerData.Coin < prices.GetBoosterPrice(type))
        {
            analytics.SendOutOfCoins(BoosterReasons.OfSpending(type), prices.GetBoosterPrice(type));
            new OutOfCoinsStoreCommand(BoosterReasons.OfStoreVisit(type)).Execute();
            return false;
        }

        // Another booster may be waiting for the player's choice; what it costs stays as it was.
        if (isFree)
            _onSale.Remove(type);
        else
            _onSale.Add(type);
        if (!boosters.TryUseBooster(type))
            return false;
        // The others say by signal that they have worked.
        if (type == BoosterType.AddSlot)
            OnBoosterUsedSuccessfully(type);
        return true;
    }

    private static void OfferPurchase(BoosterType type)
    {
        ((Signal)SignalBus.Get(BoosterSignalMapper.ToSignal(type))).Invoke();
        SignalBus.Get<BoosterClickToPurchaseSignal>().Invoke(type);
    }

    private void OnLevelStarted(VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _onSale.Clear();
        inventory.ResetTimeLimitedUsageCounts();
        inventory.GiveBoosterInitialInventoryIfPlayerEligible();
        foreach (var (type, handler) in inventory.BoosterHandlersByKind)
        {
            if (handler.IsTutorialLevel())
                SignalBus.Get<BoosterUnlockedSignal>().Invoke(type);
        }

        // Their time may still wait for the player to be told of it, who can use them all the same.
        foreach (var handler in inventory.FindTimeToShow())
            inventory.OnNewLevelStart(handler.Type, willPlayTutorial: true);
        SignalBus.Get<UpdateBoosterButtonUISignal>().Invoke();
    }

    private void OnBoosterUsedSuccessfully(BoosterType type)
    {
        if (_onSale.Remove(type))
            Pay(type);
        else if (inventory.GetBoosterHandler(type) is var handler && handler.CanUse())
            handler.Use();

        usage.CountUse(type);
        if (type == BoosterType.Merger)
            playOns.CountMerger();
        SignalBus.Get<UpdateBoosterButtonUISignal>().Invoke();
    }

    private void Pay(BoosterType type)
    {
        var price = prices.GetBoosterPrice(type);
        PlayerData.TryUseCoin(price, () =>
            analytics.SendSoftCurrencyStat(InventorySpendType.Booster, InventorySpendSource.Coin, BoosterReasons.OfSpending(type), 1, price));
    }
}
