using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads.Rewarded;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Store;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.Lives;
using Oravine.Game.Play.Prices;

namespace Oravine.Game.Play.Boosters;

/// <summary>
/// The offer to go on with a lost level: for coins, dearer with each time in the same attempt, or for a video where the
/// configuration says so.
/// </summary>
public sealed class PlayOnOffer(
    EconomyManager economy, GameStateManager gameState, IRewardedAdsInLevelData attempt, RewardedBoostersModule videos,
    IAdsManager ads, IAppCycleAnalyticsService analytics)
{
    public int Price => economy.priceCalculator.GetContinuePrice(outOfTime: gameState.LastFailReason == FailReason.TIMESISUP);

    /// <summary>What it grants when the time is up.</summary>
    public int MoreSeconds => gameState.LevelManager?.MoreSeconds ?? 0;

    /// <summary>The next time is for a video. Without one at hand it is for coins all the same.</summary>
    public bool IsRewarded => videos.ShouldShowRewardedInterForPlayOn() && ads.IsRewardedAdLoaded;

    /// <summary>False when the level is no longer lost, or the coins don't suffice and the player was told so.</summary>
    public bool TryUse()
    {
        if (gameState.LevelState != LevelState.LevelFailed)
            return false;
        var price = Price;
        if (!PlayerData.TryUseCoin(price))
        {
            analytics.SendOutOfCoins(InventorySpendReason.Revive, price);
            new OutOfCoinsStoreCommand(OpenStoreReason.Revive).Execute();
            return false;
        }

        analytics.SendSoftCurrencyStat(InventorySpendType.Coin, InventorySpendSource.Coin, InventorySpendReason.Revive, price, price,
            economy.priceCalculator.GetPlayOnAnalyticEnrichmentData());
        Revive(isPaid: true, MoreSeconds);
        return true;
    }

    /// <summary>False when the video was not watched to its end, or there is none and the player was told so.</summary>
    public async Task<bool> TryUseVideo()
    {
        if (!ads.IsRewardedAdLoaded)
        {
            SignalBus.Get<WarningSignal>().Invoke(new("NO_REWARDED_WARNING"));
            return false;
        }

        if (!(await ads.ShowRewardedVideo("PLAY_ON")).IsSuccessful || !TryUseFree(MoreSeconds))
            return false;
        videos.UsePlayOn();
        return true;
    }

    /// <summary>For who has earned it without coins; false when the level is no longer lost.</summary>
    /// <param name="moreSeconds">What it grants when the time is up.</param>
    public bool TryUseFree(int moreSeconds)
    {
        if (gameState.LevelState != LevelState.LevelFailed)
            return false;
        Revive(isPaid: false, moreSeconds);
        return true;
    }

    /// <summary>Goes on with a lost level whose price is settled.</summary>
    public void Revive(bool isPaid, int moreSeconds)
    {
        ReopenHistory();
        attempt.IncreaseReviveCount();
        gameState.LevelManager!.PlayOn(isPaid, moreSeconds);
    }

    // A life may have been taken already, by somebody who wanted another try and then found this one worth its price.
    private static void ReopenHistory()
    {
        if (LevelHistoryData.GetLastLevelHistory().levelState != LevelState.LevelFailed)
            return;
        LevelHistoryData.SetLevelStateOfLastLevelHistory(LevelState.InLevel);
        if (PayForAttemptCommand.CostsTicket(LevelHistoryData.GetLastLevelHistory().gameState))
            BlueHeartsSystemData.IncreaseBlueHeartCount();
        else if (!LifeLossBugWhenRestartAndPlayOnConfigData.Instance.model.active)
            LifeSystemManager.Instance.AddOneLife();
    }
}
