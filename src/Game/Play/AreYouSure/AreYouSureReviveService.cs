/*
 * Prices the ways to play on, takes the payment and hands the revive itself to the boosters. A
 * paid revive runs through TryUseRevive, which reads the cost, pays through BoosterRevives and
 * only then acts on the board; the free and video ways skip the payment. Prices, seconds and
 * rewards depend on how often the attempt was revived, so they are read anew at each call and
 * change after a revive. The daily puzzle has its own prices and seconds, used only while its
 * toggle is on.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads.Rewarded;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Store;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.Buttons;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.LevelEnd;
using Oravine.Game.Play.Levels.Timed;

namespace Oravine.Game.Play.AreYouSure;

public sealed class AreYouSureReviveService(
    GameStateManager game, IPriceService prices, ITimeBaseLevelDataController timedLevels, IRewardedAdsService rewardedAds, IRewardedAdsInLevelData attempt,
    IConfigDefaultsService configDefaults, IPlayerState player, IGumbrookGameDataModel gameData, IGumbrookConfigService gameConfig, BoosterManager boosters,
    BoosterRevives revives) : IAreYouSureReviveService, IListener
{
    private const int UsualSeconds = 60;

    /// <summary>
    /// Only the normal sequence has its own time for a video. There the placement's seconds count
    /// when they are above zero; a missing placement or a zero falls back to 60.
    /// </summary>
    public int AdsReviveSeconds => game.GameState != GameState.NORMALSEQUENCE ? GetReviveSeconds()
        : rewardedAds.GetConfig(RewardedAdsConsts.OutOfTime) is OutOfTimeRewardedAdsPlacementData { TimeInSeconds: > 0 and var seconds } ? seconds
        : UsualSeconds;

    public int TotalReviveCount => attempt.ReviveCount;

    public IReadOnlyList<AreYouSureReviveRewardsData>? GetRevivesRewardsConfig =>
        player.IsInEgt ? QiroMasterEconomyData.Instance.model.RevivesRewardsConfig : LevelBasedEconomyData.Instance.model.RevivesRewardsConfig;

    private static BlueHeartSystemModel Daily => BlueHeartsSystemData.Instance.model;

    private bool IsNewDailyPuzzle => game.GameState == GameState.DAILYQUEST && configDefaults.GetToggle("new_daily_puzzle", false);

    // The season pass revives by the signal alone.
    public void Listen(Subscriptions signals) => signals.On<AreYouSureReviveSignal>(boosters.SuperUndoLevelRevive);

    public bool TryUseRevive(AreYouSureReason reason, InventorySpendReason spendReason)
    {
        var extras = prices.GetPlayOnAnalyticEnrichmentData() ?? [];
        // Counts from one: after two earlier revives of the same kind this is step 3. It is read
        // before the payment, so this revive is not yet in the count.
        extras["step"] = 1 + (reason == AreYouSureReason.OutOfTime ? GetOutOfTimeReviveCount() : GetBombReviveCount());
        // A failed payment leaves the board as it was, and the caller learns of it by false.
        if (!revives.TryPay(GetReviveCost(reason), spendReason, OpenStoreReason.Merger, extras))
            return false;
        OnPlayOnSuccess(reason);
        return true;
    }

    /// <summary>
    /// The order of the arms matters. The daily puzzle comes first, so there a bomb costs
    /// PlayOnCost and not the Propeller's price. Elsewhere time and space each rise by their own
    /// revive count, and every reason without an arm, such as Ice or Quit, gets the continue price.
    /// </summary>
    public int GetReviveCost(AreYouSureReason reason) => reason switch
    {
        AreYouSureReason.OutOfTime when IsNewDailyPuzzle => Daily.MoreTimeCost,
        _ when IsNewDailyPuzzle => Daily.PlayOnCost,
        AreYouSureReason.OutOfTime => prices.GetMoreTimeContinuePrice(GetOutOfTimeReviveCount(), prices.GetDefaultContinuePrice()),
        AreYouSureReason.Bomb => prices.GetBoosterPrice(BoosterType.Propeller),
        _ => prices.GetContinuePrice(GetBombReviveCount(), prices.GetDefaultContinuePrice()),
    };

    public int GetReviveCount() => prices.GetReviveCount();

    public int GetBombReviveCount() => prices.GetBombReviveCount();

    public int GetOutOfTimeReviveCount() => prices.GetOutOfTimeReviveCount();

    public int GetReviveSeconds() => IsNewDailyPuzzle ? Daily.OnLevelFailAddXSeconds : timedLevels.GetOutOfTimeData(TotalReviveCount).timeInSeconds;

    /// <summary>
    /// Takes the entry with the highest PlayOnUsage already reached, then the highest MinLevel.
    /// Progress + 1 is compared with MinLevel, so a progress of 9 opens entries from level 10. With
    /// entries for usage 0, 1 and 3 and two revives made, the one for 1 wins. No configuration or
    /// no match gives null.
    /// </summary>
    public GenericRewardsData? GetRevivesRewards(GameState gameState) => GetRevivesRewardsConfig?
        .Where(entry => entry.MinLevel <= player.Progress + 1 && entry.GameState == gameState && entry.PlayOnUsage <= GetReviveCount())
        .OrderByDescending(entry => entry.PlayOnUsage).ThenByDescending(entry => entry.MinLevel)
        .FirstOrDefault()?.Rewards;

    public bool PerformBombUndo() => boosters.OnPlayOnUndoButtonDown();

    public void PerformFreeBombUndo() => boosters.TryUseFreeUndo();

    public void UseRewardedAdPlayOn() => boosters.SuperUndoLevelRevive();

    public void PerformFreeNewQiroPassSuperUndo() => boosters.TryUseSuperUndoAfterQiroPassPurchase(outOfTime: false);

    /// <summary>
    /// The flag sets both sides: a play-on counts as paid and gets the full seconds, anything else
    /// is unpaid and gets the video's seconds.
    /// </summary>
    public void PerformAddTime(bool playOn) => revives.Revive(isPaid: playOn, playOn ? GetReviveSeconds() : AdsReviveSeconds);

    public void UpdateBoosterUI() => SignalBus.Get<UpdateBoosterButtonUISignal>().Invoke();

    /// <summary>
    /// Only asks and uses nothing up. The limit is strict: with one free use allowed, the answer is
    /// true at 0 used and false at 1.
    /// </summary>
    public bool UseFreeBomb() => gameData.GetFreeOutOfSpaceUsage < gameConfig.GetFreeOutOfSpace;

    private void OnPlayOnSuccess(AreYouSureReason reason)
    {
        // Only lost time is mended with seconds; every other reason, a bomb included, takes the
        // play-on of the boosters.
        if (reason == AreYouSureReason.OutOfTime)
            boosters.MoreTimeLevelRevive(seconds: GetReviveSeconds());
        else
            boosters.OnPlayOnButtonDown(outOfTime: false);
    }
}
