using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.ContentChest;
using Oravine.Game.Economy.Rewards.LobbyQueue;
using Oravine.Game.Economy.Rewards.Multiplier;
using Oravine.Game.Events.WeeklyPass;
using Oravine.Game.Play.GameLoop.GoldenTile;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Winning;
using Oravine.Game.Play.WinStreak;

namespace Oravine.Game.Play.GameLoop;

/// <summary>Pays for a won level, and gathers what the win screen shows of it.</summary>
public sealed class LevelWinRewards(
    IGiftManager gifts,
    ILobbyRewardAnimationService lobbyRewards,
    LobbyRewardClaimAnimationService lobbyClaims,
    ILevelDifficultyService levels,
    IRewardMultiplierService multipliers,
    IConfigDefaultsService toggles,
    IExpertLevelsService expertLevels,
    GoldenTileWins goldenTiles,
    ILevelAnalyticsService levelAnalytics,
    IAppCycleAnalyticsService analytics,
    GameStatsManager stats,
    RewardMultiplierStatSender multiplierStats,
    IPlayerState player,
    IQiroPassCups seasonPass,
    IWinStreakService streak,
    ILeagueLevelWins league)
{
    private const string Cup = "cup";

    private bool DisableLegacyCoinMultiply => toggles.GetToggle("disable_legacy_coin_multiply", false);

    /// <summary>What depends on the level and the attempt: call it before either moves on.</summary>
    public WinScreenArguments PreLevelWin(LevelWinParams won)
    {
        analytics.SaveDefaultLevelAnalytics();
        stats.PreLevelWon();
        var (levelIndex, difficulty) = (expertLevels.GetCurrentProgress(), levels.GetLevelDifficultyForProgress());
        SignalBus.Get<PreLevelWinSignal>().Invoke(PlayerData.Progress, PlayerData.Progress + 1, difficulty);

        var multiplier = multipliers.GetMultiplier();
        var cups = seasonPass.ClaimForLevel(multiplier);
        LevelWinSteps.Tell(LevelWinSteps.UpdateQiroPass);

        var coins = new CoinReward(levels.GetRewardForLevel(), DisableLegacyCoinMultiply ? 1 : multiplier);
        var expertCoins = expertLevels.CreateAndCreditExpertReward(levelIndex, won);
        var isOffSeason = ContentChestData.IncreaseOneLevelCount();
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(expertLevels.GetInventoryUpdateReason(levelIndex), isWithCachedDefaults: true);
        payload.AddExtraInfoStreaming("gameState", $"{won.GameState}");
        if (coins.Amount > 0)
        {
            // The first only reports the coins, the second pays them.
            gifts.ProcessInventoryUpdatePayload(new(coins.Total, 0, GiftType.Coin), payload);
            lobbyRewards.LobbyRewardQueue.AddToQueue(coins);
        }

        if (multiplier > 1)
        {
            multiplierStats.SendLevelWinWithX2Stat(crownCount: 0, coins.Total, cups.Total, player.Round, player.IsInEgt);
            levelAnalytics.SendLevelWinWithX2Stat();
        }

        if (cups.Total > 0)
            new InventoryUpdateCommand().Execute(InventoryUpdateRequest.Create(null, Cup, Cup, cups.Total, payload, valueInCoins: 0));
        LevelWinSteps.Tell(LevelWinSteps.SendEarned);

        return new(coins, cups, multiplier, isOffSeason, expertCoins, socialProofData: null)
        {
            Difficulty = difficulty, ChestProgress = ContentChestData.GetCompleteRatio(isOffSeason), ChestGifts = OpenContentChest(isOffSeason),
        };
    }

    /// <summary>What depends on the new progress.</summary>
    public void OnLevelWin(WinScreenArguments win)
    {
        var wins = PlayerData.Progress + Math.Max(PlayerData.Round, 0);
        if (!PiggyBankData.IsPiggyBankFull())
        {
            PiggyBankData.AddToCoin(PiggyBankData.Config.eachLevelGainedCoin);
            EventManager.InvokePiggyBankCoinChanged();
            win.ShowsPiggyBank = PiggyBankData.ShouldShowOnLevelWon(wins);
        }

        if (streak.IsActive() && streak.TryGetCurrentReward(out var reward))
            win.WinStreakCoins = reward.giftData.Where(gift => gift.giftType == GiftType.Coin).Sum(gift => gift.amount);
        win.WinScreenAction = WinScreenFlowController.GetCurrentWinScreenAction(wins);
        if (win.InLevelCoins > 0)
            lobbyRewards.LobbyRewardQueue.AddToQueue(new CoinReward(win.InLevelCoins));
        goldenTiles.PayCollectedTiles(win);
        league.OnLevelWin();
    }

    private List<GiftData> OpenContentChest(bool isOffSeason)
    {
        if (ContentChestData.GetCompleteRatio(isOffSeason) is var (count, period) && count != period)
            return [];

        var found = ContentChestData.GetPreviousBlockStepGiftData(isOffSeason);
        lobbyClaims.ClaimReward(found, InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.ContentChest, isWithCachedDefaults: true));
        return found;
    }
}
