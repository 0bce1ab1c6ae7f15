using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.ContentChest;
using Oravine.Game.Economy.Rewards.Multiplier;
using Oravine.Game.Events.SeasonPass;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Winning;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Play.GameLoop;

/// <summary>The levels that follow one another: each win leads on to the next one.</summary>
public sealed class NormalSequence(
    LevelBoards boards, IGiftManager gifts, ILevelDifficultyService levels, IRewardMultiplierService multiplier, IConfigDefaultsService toggles,
    IExpertLevelsService expertLevels, ILevelAttemptNumberService attempts, ILevelChestService? levelChests = null, IQiroPassCups? seasonPass = null)
    : ILevelMode
{
    public GameState GameState => GameState.NORMALSEQUENCE;

    public VedevIvuveLevelLayout GetBoard() => boards.GetCurrent(GameState);

    public (string Screen, ScreenArguments Arguments) Settle()
    {
        var won = PlayerData.Progress;
        var difficulty = levels.GetLevelDifficultyForProgress();
        SignalBus.Get<PreLevelWinSignal>().Invoke(won, won + 1, difficulty);

        var expertCoins = expertLevels.CreateAndCreditExpertReward(expertLevels.GetCurrentProgress(), new(GameState));
        var coins = new CoinReward(
            levels.GetRewardForLevel(), toggles.GetToggle("disable_legacy_coin_multiply", false) ? 1 : multiplier.GetMultiplier());
        GiftData? gift = null;
        LifeSystemData.ClaimPassedTime();
        PlayerData.TotalScore++;
        gifts.QueueGiftData(
            new(coins.Total, 0, GiftType.Coin), InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.PerProgress, isWithCachedDefaults: true));
        ContentChestData.IncreaseOneLevelCount();
        if (ContentChestData.GetCompleteRatio() is var (count, period) && count == period)
            gift = ContentChestData.GetGift();
        if (gift != null)
            gifts.QueueGiftData(gift, InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.ContentChest, isWithCachedDefaults: true));
        var cups = seasonPass?.ClaimForLevel(multiplier.GetMultiplier()) ?? new(0);
        if (!PiggyBankData.IsPiggyBankFull())
            PiggyBankData.AddToCoin(PiggyBankData.Config.eachLevelGainedCoin);
        PlayerData.Progress++;
        attempts.ResetLevelAttemptNumber();
        LevelHistoryData.SetLevelStateOfLastLevelHistory(LevelState.LevelWon);
        LevelHistoryData.OnLevelWin();
        var (levelChestProgress, levelChestGifts) = FillLevelChest();

        if (multiplier.GetMultiplier() > 1)
            ServiceLocator.Get<ILevelAnalyticsService>()?.SendLevelWinWithX2Stat();
        multiplier.EndLevel();
        SignalBus.Get<ProgressIncreasedSignal>().Invoke();
        SignalBus.Get<LevelWonSignal>().Invoke();
        SignalBus.Get<LevelAttemptOverSignal>().Invoke();
        return (WinScreen.Name, new WinScreenArguments(coins, WinScreenFlowController.GetCurrentWinScreenAction(PlayerData.Progress))
        {
            Difficulty = difficulty, ChestProgress = ContentChestData.GetCompleteRatio(), ChestGift = gift,
            LevelChestProgress = levelChestProgress, LevelChestGifts = levelChestGifts, CupReward = cups, ExpertReward = expertCoins,
        });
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
