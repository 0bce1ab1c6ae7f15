using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads.Rewarded;
using Oravine.Game.Economy.Store;
using Oravine.Game.Play.Boosters.Buttons;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels.Recovery;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.Lives;
using Oravine.Game.Play.Prices;

namespace Oravine.Game.Play.Boosters;

/// <summary>The one way in which a lost attempt is paid for and goes on, whichever button asked for it.</summary>
public sealed class BoosterRevives(
    GameStateManager game, EconomyManager economy, IPlayerState player, IRewardedAdsInLevelData attempt, IAppCycleAnalyticsService analytics)
{
    public bool IsLost => game.LevelState == LevelState.LevelFailed;

    public bool IsOutOfTime => game.LastFailReason == FailReason.TIMESISUP;

    /// <summary>What the next play-on costs on the older screens.</summary>
    public int ContinuePrice => economy.priceCalculator.GetContinuePrice(IsOutOfTime);

    /// <summary>What the next play-on grants when the time is up.</summary>
    public int MoreSeconds => game.LevelManager?.MoreSeconds ?? 0;

    public static bool ShouldPlayerEarnLifeWhenLevelStateChange() => !LifeLossBugWhenRestartAndPlayOnConfigData.Instance.model.active;

    /// <summary>A life may have been taken already, from somebody who wanted another try and then found this one worth its price.</summary>
    public static void EnsureLevelStateIsInLevel()
    {
        if (LevelHistoryData.GetLastLevelHistory() is not { levelState: LevelState.LevelFailed, gameState: var gameState })
            return;
        LevelHistoryData.SetLevelStateOfLastLevelHistory(LevelState.InLevel);
        if (!ShouldPlayerEarnLifeWhenLevelStateChange())
            return;
        if (PayForAttemptCommand.CostsTicket(gameState))
            BlueHeartsSystemData.IncreaseBlueHeartCount();
        else
            LifeSystemManager.Instance.AddOneLife();
    }

    /// <summary>Takes nothing for a level that is no longer lost, so a double click pays once. With too few coins the store opens.</summary>
    public bool TryPay(int price, InventorySpendReason spendReason, OpenStoreReason storeReason, Dictionary<string, object?>? extras)
    {
        if (!IsLost)
            return false;
        if (player.TryUseCoin(price, () => analytics.SendSoftCurrencyStat(InventorySpendType.Coin, InventorySpendSource.Coin, spendReason, price, price, extras)))
        {
            AttemptExpensesData.AddCoins(price);
            return true;
        }

        analytics.SendOutOfCoins(spendReason == InventorySpendReason.Revive ? spendReason : InventorySpendReason.PlayOn, price);
        new OutOfCoinsStoreCommand(storeReason).Execute();
        return false;
    }

    /// <summary>Frees the board or gives time, and counts the revive. False when the level is not lost.</summary>
    /// <param name="seconds">The time that is granted, if not <see cref="MoreSeconds"/>.</param>
    public bool Revive(bool isPaid, int? seconds = null)
    {
        if (!IsLost)
            return false;
        EnsureLevelStateIsInLevel();
        attempt.IncreaseReviveCount();
        game.LevelManager!.PlayOn(isPaid, seconds ?? MoreSeconds);
        SignalBus.Get<UpdateBoosterButtonUISignal>().Invoke();
        return true;
    }
}
