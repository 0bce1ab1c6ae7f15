using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Boosters;

/// <summary>The offer to go on with a lost level for coins. It gets dearer with each time in the same attempt.</summary>
public sealed class PlayOnOffer(IPriceService prices, GameStateManager gameState, VedevIvuveLevelManager levels)
{
    public int Price
    {
        get
        {
            var count = gameState.LastFailReason == FailReason.TIMESISUP ? prices.GetOutOfTimeReviveCount() : prices.GetBombReviveCount();
            return prices.GetContinuePrice(count, prices.GetDefaultContinuePrice());
        }
    }

    /// <summary>What it grants when the time is up.</summary>
    public int MoreSeconds => levels.MoreSeconds;

    /// <summary>False when the level is no longer lost, or the coins don't suffice and the player was told so.</summary>
    public bool TryUse()
    {
        if (levels.LevelState != LevelState.LevelFailed)
            return false;
        var (price, analytics) = (Price, ServiceLocator.Get<IAppCycleAnalyticsService>());
        if (!PlayerData.TryUseCoin(price))
        {
            analytics?.SendOutOfCoins(InventorySpendReason.Revive, price);
            new OutOfCoinsStoreCommand(OpenStoreReason.Revive).Execute();
            return false;
        }

        analytics?.SendSoftCurrencyStat(InventorySpendType.Coin, InventorySpendSource.Coin, InventorySpendReason.Revive, price, price);
        ReopenHistory();
        levels.LevelRevive();
        return true;
    }

    // A life may have been taken already, by somebody who wanted another try and then found this one worth its price.
    private static void ReopenHistory()
    {
        if (LevelHistoryData.GetLastLevelHistory().levelState != LevelState.LevelFailed)
            return;
        LevelHistoryData.SetLevelStateOfLastLevelHistory(LevelState.InLevel);
        if (!LifeLossBugWhenRestartAndPlayOnConfigData.Instance.model.active)
            LifeSystemData.IncreaseLife();
    }
}
