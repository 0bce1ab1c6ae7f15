using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.ContentChest;
using Oravine.Game.Economy.Rewards.Multiplier;
using Oravine.Game.Events.SeasonPass;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Play.GameLoop;

/// <summary>What a won level has paid.</summary>
public sealed record WonLevel(LevelDifficulty Difficulty, CoinReward Coins, CoinReward? ExpertCoins, QiroPassCupReward Cups, GiftData? ChestGift);

/// <summary>Pays for a won level.</summary>
public sealed class LevelWinRewards(
    IGiftManager gifts, ILevelDifficultyService levels, IRewardMultiplierService multiplier, IConfigDefaultsService toggles,
    IExpertLevelsService expertLevels, ILevelChestService? levelChests = null, IQiroPassCups? seasonPass = null)
{
    /// <summary>What depends on the level and the attempt: call it before either moves on.</summary>
    public WonLevel PreLevelWin()
    {
        var won = PlayerData.Progress;
        var difficulty = levels.GetLevelDifficultyForProgress();
        SignalBus.Get<PreLevelWinSignal>().Invoke(won, won + 1, difficulty);

        var expertCoins = expertLevels.CreateAndCreditExpertReward(expertLevels.GetCurrentProgress(), new(GameState.NORMALSEQUENCE));
        var coins = new CoinReward(
            levels.GetRewardForLevel(), toggles.GetToggle("disable_legacy_coin_multiply", false) ? 1 : multiplier.GetMultiplier());
        GiftData? gift = null;
        LifeSystemData.ClaimPassedTime();
        gifts.QueueGiftData(
            new(coins.Total, 0, GiftType.Coin), InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.PerProgress, isWithCachedDefaults: true));
        ContentChestData.IncreaseOneLevelCount();
        if (ContentChestData.GetCompleteRatio() is var (count, period) && count == period)
            gift = ContentChestData.GetGift();
        if (gift != null)
            gifts.QueueGiftData(gift, InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.ContentChest, isWithCachedDefaults: true));
        var cups = seasonPass?.ClaimForLevel(multiplier.GetMultiplier()) ?? new(0);
        if (multiplier.GetMultiplier() > 1)
            ServiceLocator.Get<ILevelAnalyticsService>()?.SendLevelWinWithX2Stat();
        return new(difficulty, coins, expertCoins, cups, gift);
    }

    /// <summary>What depends on the new progress. Gives all that the win screen shows.</summary>
    public WinScreenArguments OnLevelWin(WonLevel won)
    {
        if (!PiggyBankData.IsPiggyBankFull())
            PiggyBankData.AddToCoin(PiggyBankData.Config.eachLevelGainedCoin);
        var (levelChestProgress, levelChestGifts) = FillLevelChest();
        return new(won.Coins, WinScreenFlowController.GetCurrentWinScreenAction(PlayerData.Progress))
        {
            Difficulty = won.Difficulty, ChestProgress = ContentChestData.GetCompleteRatio(), ChestGift = won.ChestGift,
            LevelChestProgress = levelChestProgress, LevelChestGifts = levelChestGifts, CupReward = won.Cups, ExpertLevelReward = won.ExpertCoins,
        };
    }

    private ((int Count, int Period) Progress, IReadOnlyList<GiftData> Gifts) FillLevelChest()
    {
        // A chest that needs no levels does not exist: it must not count as full.
        if (levelChests?.GetCurrentProgressRatio() is not { Period: > 0 } progress)
            return ((0, 0), []);
        if (progress.Count < progress.Period)
            return (progress, []);
        var found = levelChests.GetGiftData();
        foreach (var gift in found)
            gifts.QueueGiftData(gift, InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.LevelChest, isWithCachedDefaults: true));
        levelChests.ClaimedLevelChest();
        return (progress, found);
    }
}
