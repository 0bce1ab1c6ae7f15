using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;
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
    IConfigDefaultsService configDefaults, IPlayerState player, IGumbrookGameDataModel gameData, PlayOnOffer offer,
    IAppCycleAnalyticsService analytics) : IAreYouSureReviveService, IService
{
    private const int UsualSeconds = 60;

    private readonly Subscriptions _subscriptions = new();
    private int _freeRevives;

    public int AdsReviveSeconds => game.GameState != GameState.NORMALSEQUENCE ? GetReviveSeconds()
        : rewardedAds.GetConfig(RewardedAdsConsts.OutOfTime) is OutOfTimeRewardedAdsPlacementData { TimeInSeconds: > 0 and var seconds } ? seconds
        : UsualSeconds;

    public int TotalReviveCount => attempt.ReviveCount;

    public IReadOnlyList<AreYouSureReviveRewardsData>? GetRevivesRewardsConfig =>
        player.IsInEgt ? QiroMasterEconomyData.Instance.model.RevivesRewardsConfig : LevelBasedEconomyData.Instance.model.RevivesRewardsConfig;

    private static BlueHeartSystemModel Daily => BlueHeartsSystemData.Instance.model;

    private bool IsNewDailyPuzzle => game.GameState == GameState.DAILYQUEST && configDefaults.GetToggle("new_daily_puzzle", false);

    private bool IsLost => game.LevelState == LevelState.LevelFailed;

    public Task InitializeAsync()
    {
        _subscriptions.On(SignalBus.Get<UpdateAdminOnlyRuntimeDataSignal>(), config => _freeRevives = config?.GumbrookGameSettings?.FreePlayOn?.OutOfSpace ?? 0);
        // The season pass revives by the signal alone.
        _subscriptions.On<AreYouSureReviveSignal>(PerformFreeNewQiroPassSuperUndo);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public bool TryUseRevive(AreYouSureReason reason, InventorySpendReason spendReason)
    {
        if (!IsLost)
            return false;
        var cost = GetReviveCost(reason);
        var extras = prices.GetPlayOnAnalyticEnrichmentData() ?? [];
        extras["step"] = 1 + (reason == AreYouSureReason.OutOfTime ? GetOutOfTimeReviveCount() : GetBombReviveCount());
        if (!player.TryUseCoin(cost, () => analytics.SendSoftCurrencyStat(InventorySpendType.Coin, InventorySpendSource.Coin, spendReason, cost, cost, extras)))
        {
            analytics.SendOutOfCoins(InventorySpendReason.PlayOn, cost);
            new OutOfCoinsStoreCommand(OpenStoreReason.Merger).Execute();
            return false;
        }

        Revive(isPaid: true, GetReviveSeconds());
        return true;
    }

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

    public GenericRewardsData? GetRevivesRewards(GameState gameState) => GetRevivesRewardsConfig?
        .Where(entry => entry.MinLevel <= player.Progress + 1 && entry.GameState == gameState && entry.PlayOnUsage <= GetReviveCount())
        .OrderByDescending(entry => entry.PlayOnUsage).ThenByDescending(entry => entry.MinLevel)
        .FirstOrDefault()?.Rewards;

    public bool PerformBombUndo() => TryUseRevive(AreYouSureReason.Bomb, InventorySpendReason.BombUndo);

    public void PerformFreeBombUndo() => Revive(isPaid: false, GetReviveSeconds());

    public void UseRewardedAdPlayOn() => Revive(isPaid: false, GetReviveSeconds());

    public void PerformFreeNewQiroPassSuperUndo() => Revive(isPaid: false, GetReviveSeconds());

    public void PerformAddTime(bool playOn) => Revive(playOn, playOn ? GetReviveSeconds() : AdsReviveSeconds);

    public void UpdateBoosterUI() => SignalBus.Get<UpdateBoosterButtonUISignal>().Invoke();

    public bool UseFreeBomb() => gameData.GetFreeOutOfSpaceUsage < _freeRevives;

    // Every way of playing on ends here, so that the board is freed and the revive is counted exactly once.
    private void Revive(bool isPaid, int moreSeconds)
    {
        if (!IsLost)
            return;
        offer.Revive(isPaid, moreSeconds);
        UpdateBoosterUI();
    }
}
