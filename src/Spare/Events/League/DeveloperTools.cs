using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.League;

/// <summary>For designers: puts samples of the league's configurations on the clipboard.</summary>
public static class LeagueConfigurationSamples
{
    private const int SampleBlocks = 3;
    private const int RewardedRanks = 10;

    /// <summary>Also fills the configuration that is in use.</summary>
    public static void CopyConfiguration() => Copy(FakeInitialize(QiroMasterConfigData.Instance.model));

    public static void CopyRewards()
    {
        var rewards = QiroMasterRewardConfigData.Instance.model;
        rewards.rewards = Enumerable.Range(1, RewardedRanks).ToDictionary(rank => rank, rank => new GiftData(110 - 10 * rank, 0, GiftType.Coin));
        Copy(rewards);
    }

    public static void CopyIntroduction()
    {
        var introduction = QiroMasterIntroductionConfigData.Instance.model;
        introduction.enabled = false;
        Copy(introduction);
    }

    public static void CopyLoopingLevelOrder() => Copy(QiroMasterLevelOrderGroupsData.Instance.model.loopingLevelOrder);

    public static QiroMasterConfigDataModel FakeInitialize(QiroMasterConfigDataModel config)
    {
        var chest = new ChestInfo([new(10, 0, GiftType.Coin)], ChestType.CoinChest);
        config.qiroBlocks = Enumerable.Range(0, SampleBlocks).ToDictionary(QiroMasterUtils.GetUniqueIdOfBlockWithId, n => new QiroBlock
        {
            uniqueId = QiroMasterUtils.GetUniqueIdOfBlockWithId(n), roomOrder = [n + 1, 3], collectableId = n + 1, collectableReward = chest,
        });
        config.nextJourneyBlockId = QiroMasterUtils.GetUniqueIdOfBlockWithId(11);
        config.initialQiroBlockIds = [.. Enumerable.Range(0, 5).Select(QiroMasterUtils.GetUniqueIdOfBlockWithId)];
        config.conversionJourneyBlocks =
        [
            new()
            {
                collectionDisplayName = "Rainy Realm", collectionBackGroundColor = 5,
                contentChestBlockSteps = [Step(60, 78), Step(61, 76), Step(62, 75), Step(63, 74)],
            },
        ];
        (config.conversionCollectableReward, config.conversionCollectableId) = (chest, 99999);
        return config;

        static Economy.Rewards.ContentChest.ContentChestBlockStep Step(int theme, int tile) => new() { levelCount = 25, themeId = theme, tileList = [tile] };
    }

    /// <summary>A level of one board.</summary>
    public static UniqTileCountLevelModel GenerateUniqTileCountLevelModelWithLevelId(int level, bool isTimer, int uniqueTileCount) =>
        new([new(level, uniqueTileCount)], duration: 0, isTimer);

    public static string GetDebuggerString(this QiroBlock block)
    {
        var offset = block.levelOffset == 0 ? "" : $"Level Offset:{block.levelOffset}\n";
        return $"QIRO BLOCK ID:{block.uniqueId}\n{offset}RoomOrder : {string.Concat(block.roomOrder.Select(room => $",{room}"))}\n"
            + $"LevelCount:{block.levelCount}\nisSolid:{block.isSolid}\nJourneyBlockCount:{block.journeyBlocks.Count}";
    }

    private static void Copy(object sample) => Clipboard.Text = Json.Write(sample);
}
