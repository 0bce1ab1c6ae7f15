using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.ContentChest;

namespace Oravine.Game.Tests.Economy;

public sealed class ContentChestTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 5 }.Start();

    private static ContentChestDataModel Chest => ContentChestData.Instance.model;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_player_catches_up_opens_the_remaining_steps_and_goes_on_off_season()
    {
        Chest.isContentClaimedForFirstTime = false;
        Configure([1, 2], [3], [2]);
        Assert.Equal((2, 2, 1), (Chest.totalClaimedContentBlockStep, Chest.contentBlockStepLevelCount, Chest.activeThemeId));
        Assert.Equal([10, 20], ContentChestData.GetNextNThemeIdsInclusive(5));

        Assert.Equal(["3/3 Theme 10, TileType 7", "1/2", "2/2 Theme 20, TileType 7", "1/2", "2/2 Coin 0", "1/2"], Enumerable.Range(0, 6).Select(_ => Win()));

        static string Win()
        {
            var isOffSeason = ContentChestData.IncreaseOneLevelCount();
            var (count, period) = ContentChestData.GetCompleteRatio(isOffSeason);
            var gifts = count == period ? ContentChestData.GetPreviousBlockStepGiftData(isOffSeason) : [];
            return $"{count}/{period} {string.Join(", ", gifts.Select(gift => $"{gift.giftType} {gift.type}"))}".Trim();
        }
    }

    [Fact]
    public void New_steps_keep_what_was_opened_and_open_nothing_more()
    {
        Configure([1, 9]);
        Chest.contentBlockStepLevelCount = 7;
        Configure([1, 5]);
        Assert.Equal((1, 4), (Chest.contentBlockStepIndex, Chest.contentBlockStepLevelCount));

        Configure([], [1]);
        Assert.True(ContentChestData.IsAllContentBlocksCompleted());
        Configure();
        Assert.Equal(unchecked(((83 * 89 + 2) * 89 + 9) * 89 * 89 + (int)GiftType.Coin), Chest.chestConfigHash);
    }

    [Fact]
    public void Wins_towards_the_next_chest_outlast_a_change_of_its_gift()
    {
        Configure([1]);
        Assert.True(ContentChestData.IsAllContentBlocksCompleted());
        Chest.offSeasonLevelProgress = 1;
        ContentChestConfigData.GetOffSeasonConfig().giftData!.amount++;
        ContentChestManager.Initialize();
        Assert.Equal(1, Chest.offSeasonLevelProgress);
    }

    [Theory]
    [InlineData(6, 0, 200)]
    [InlineData(7, 150, 25)]
    [InlineData(7, 199, 20)]
    [InlineData(7, 900, 20)]
    public void A_coin_chest_closes_half_the_gap(int progress, int balance, int coins)
    {
        (PlayerData.Progress, PlayerData.Coin) = (progress, balance);
        CoinChestConfigData.InitializeConfig(new CoinChestConfigDataModel { shuffleRatio = -1, undoRatio = 0, superUndoRatio = 0 });
        var gifts = CoinChestConfigData.GetGiftDatas();
        Assert.Equal((coins, progress <= 6 ? 2 : 1), (gifts[0].amount, gifts.Count));
    }

    private static void Configure(params int[][] blocks)
    {
        ContentChestConfigData.InitializeConfig(new ContentChestConfigDataModel
        {
            offSeasonConfig = new() { chestPeriod = 2, giftData = new(9, 0, GiftType.Coin) },
            contentChestBlocks = [.. blocks.Select((steps, block) => new ContentChestBlock
            {
                contentChestBlockSteps = [.. steps.Select((levels, step) => new ContentChestBlockStep { levelCount = levels, themeId = block * 10 + step, tileList = [7] })],
            })],
        });
        ContentChestManager.Initialize();
    }
}
