using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Economy.Rewards.ContentChest;

namespace Oravine.Game.Events.League;

/// <summary>What follows from blocks alone.</summary>
public static class QiroMasterUtils
{
    private const int ConversionLevels = 100;

    public static string GetUniqueIdOfBlockWithId(int id) => $"J_{id}";

    /// <summary>The block of players who came from an older build.</summary>
    public static string GetUniqueIdOfConversion() => "CON";

    /// <summary>The levels that a block takes up on the player's way.</summary>
    public static int Span(this QiroBlock block) => block.levelOffset + block.levelCount;

    /// <summary>The configured blocks that everybody plays first; they are marked as such.</summary>
    public static List<QiroBlock> GetInitialQiroBlocks(QiroMasterConfigDataModel config)
    {
        var blocks = (config.initialQiroBlockIds ?? []).Select(id => config.TryGetQiroBlock(id, out var block) ? block : null).OfType<QiroBlock>().ToList();
        blocks.ForEach(static block => block.isSolid = true);
        return blocks;
    }

    public static QiroBlock? GetFirstInitialQiroBlock(QiroMasterConfigDataModel config) => GetInitialQiroBlocks(config).FirstOrDefault();

    public static int GetTotalLevelCountOfBlocks(IEnumerable<QiroBlock> blocks) => blocks.Sum(Span);

    public static int GetTutorialProgress(QiroMasterConfigDataModel config) => GetInitialQiroBlocks(config).Sum(block => block.levelCount);

    public static int CalculateLevelCountFromProgressForConversionBlock(int progress) => ConversionLevels - progress % ConversionLevels;

    public static bool TryGetConversionBlockFrom(IEnumerable<QiroBlock> blocks, [NotNullWhen(true)] out QiroBlock? block)
    {
        block = blocks.FirstOrDefault(candidate => candidate.uniqueId == GetUniqueIdOfConversion());
        return block != null;
    }

    public static List<ContentChestBlock> GetConvertedJourneysAfterTutorial(
        int count, List<ContentChestBlock> contentChestBlocks, List<ContentChestBlock> conversionJourneyBlocks) =>
        [.. contentChestBlocks.GetRange(0, count), .. conversionJourneyBlocks];

    /// <summary>The steps before a place in the list of blocks.</summary>
    public static List<ContentChestBlockStep> GetAllStepsUnderPosition(int blockId, int stepId, List<ContentChestBlock?> contentChestBlocks) =>
    [
        .. contentChestBlocks.GetRange(0, blockId).SelectMany(block => block?.contentChestBlockSteps ?? []),
        .. (stepId > 0 ? contentChestBlocks[blockId] : null)?.contentChestBlockSteps.Take(stepId) ?? [],
    ];
}
