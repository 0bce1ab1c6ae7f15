using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Rewards.ContentChest;

public sealed class ContentChestConfigDataModel : DataModel
{
    public OffSeasonConfig offSeasonConfig = new();
    public List<ContentChestBlock> contentChestBlocks = [];
}

/// <summary>The chest that comes again and again once all blocks are opened.</summary>
public sealed class OffSeasonConfig
{
    /// <summary>How many won levels fill it.</summary>
    public int chestPeriod = 10;
    public GiftData? giftData;
}

/// <summary>The blocks and steps of the chest that won levels fill.</summary>
public sealed class ContentChestConfigData : ConfigurationData<ContentChestConfigDataModel, ContentChestConfigData>
{
    /// <summary>A block without steps has nothing to open, and does not count.</summary>
    internal static List<ContentChestBlock> Blocks => Model.contentChestBlocks.FindAll(block => block.contentChestBlockSteps is { Count: > 0 });

    public static OffSeasonConfig GetOffSeasonConfig() => Model.offSeasonConfig;

    /// <summary>Changes with everything but the names.</summary>
    public static int GetConfigHash()
    {
        var (period, gift) = (Model.offSeasonConfig.chestPeriod, Model.offSeasonConfig.giftData);
        List<int> values = [period, gift?.amount ?? 0, gift?.type ?? 0, (int)(gift?.giftType ?? 0)];
        foreach (var block in Blocks)
        {
            values.Add(block.collectionBackGroundColor);
            foreach (var step in block.contentChestBlockSteps)
                values.AddRange([step.levelCount, step.themeId, step.lotusAmount, .. step.tileList]);
        }

        return values.Aggregate(83, (hash, value) => unchecked(hash * 89 + value));
    }

    /// <summary>All steps before this one.</summary>
    public static List<ContentChestBlockStep> GetAllStepsUnderPosition(int blockId, int stepId) =>
        [.. Blocks.Take(blockId).SelectMany(block => block.contentChestBlockSteps), .. StepsOf(blockId).Take(stepId)];

    /// <summary>At the beginning of a block, all steps of the block before.</summary>
    public static List<ContentChestBlockStep> GetAllStepsClaimedInCurrentBlock(int blockId, int stepId) =>
        stepId == 0 ? [.. StepsOf(Math.Min(blockId, Blocks.Count) - 1)] : [.. StepsOf(blockId).Take(stepId)];

    /// <summary>The levels of every block but the last.</summary>
    public static int GetMaximumClaimableProgress() => GetAllStepsUnderPosition(Blocks.Count - 1, 0).Sum(step => step.levelCount);

    /// <summary>For each step, the levels up to its end.</summary>
    public static List<int> GetClaimableStepsInLevels()
    {
        var levels = 0;
        return GetAllStepsUnderPosition(Blocks.Count, 0).ConvertAll(step => levels += step.levelCount);
    }

    /// <summary>For designers: puts a configuration of three blocks on the clipboard.</summary>
    public static void GenerateSampleString()
    {
        var number = 0;
        var blocks = Enumerable.Range(1, 3).Select(i => new ContentChestBlock
        {
            collectionDisplayName = $"Theme {i}", collectionBackGroundColor = Dice.Apart.Next(7),
            contentChestBlockSteps = [.. Enumerable.Range(0, 3).Select(_ => new ContentChestBlockStep { levelCount = 5, themeId = number, tileList = [++number] })],
        });
        Clipboard.Text = Json.Write(new ContentChestConfigDataModel { contentChestBlocks = [.. blocks] });
    }

    internal static List<ContentChestBlockStep> StepsOf(int blockId) => Blocks.ElementAtOrDefault(blockId)?.contentChestBlockSteps ?? [];
}
