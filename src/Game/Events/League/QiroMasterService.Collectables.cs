/*
 * Turns the player's blocks into the gems that the league shows, with their level range, progress
 * and time left. GemsOf walks the blocks from GetAllBlocks and sorts them by the player's progress
 * into completed, current and next, and ToGem fills in the numbers. The league itself is one more
 * entry behind the blocks. Nothing is cached: a call works from the progress at that moment.
 */
using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Events.League.Popups;

namespace Oravine.Game.Events.League;

// The gems, one for each block.
public sealed partial class QiroMasterService
{
    /// <summary>A block with levels before its own is shown as the end of a gem of this many.</summary>
    private const int LongGem = 100;

    private const int LeagueLevels = 100;

    /// <summary>The gems that are won, the one that the player is at, those to come, and the league behind them.</summary>
    public List<CollectableProgressData> GetAllCollectableProgressData() =>
    [
        .. GetAllCompletedCollectableProgressData(),
        .. TryGetCurrentCollectableProgressData(out var current) ? [current] : Array.Empty<CollectableProgressData>(),
        .. GetAllNextCollectableProgressData(),
        GetQiroMasterCollectableProgressData(),
    ];

    public List<CollectableProgressData> GetAllCompletedCollectableProgressData() => GemsOf(CellType.Completed);

    public bool TryGetCurrentCollectableProgressData([NotNullWhen(true)] out CollectableProgressData? data) =>
        (data = GemsOf(CellType.Current).FirstOrDefault()) != null;

    public List<CollectableProgressData> GetAllNextCollectableProgressData() => GemsOf(CellType.Next);

    public CollectableProgressData GetQiroMasterCollectableProgressData()
    {
        // GetAllBlocks has to run first, as it refills _allBlocks, whose count is used below. With
        // 3 blocks of 60 levels in total, the league covers levels 61 to 160 at index 3.
        var end = GetTotalLevelCountOfBlocks(GetAllBlocks());
        return WithTimeLeft(new()
        {
            Type = CellType.QiroMasters,
            collectableId = QiroMasterCollectableItemSO.CROWN_COLLECTABLE_ID,
            startLevel = end + 1,
            endLevel = end + LeagueLevels,
            indexInAllBlocks = _allBlocks.Count,
        });
    }

    public int GetCompletedGemCount() => GetAllCollectableProgressData().Count(gem => gem.Type == CellType.Completed);

    /// <summary>Whether the next win brings a gem. Call it before the win is counted.</summary>
    public bool ShouldGiveGemReward(out QiroMasterCollectableRewardPopUpData reward)
    {
        reward = new();
        // A gem of 20 levels is due at progress 19. Once the win is counted, its block is
        // completed and no longer found here.
        if (!TryGetCurrentCollectableProgressData(out var gem) || gem.currentProgress + 1 != gem.totalProgress)
            return false;
        (reward.collectableProgressData, reward.chestInfo) = (gem, gem.chestInfo);
        return true;
    }

    private List<CollectableProgressData> GemsOf(CellType type)
    {
        var (progress, before, gems) = (player.GetProgress(), 0, new List<CollectableProgressData>());
        // ToGem must not call GetAllBlocks, which would clear the list during this loop and make
        // the enumeration throw.
        foreach (var (index, block) in GetAllBlocks().Index())
        {
            var (start, end) = (before + block.levelOffset, before + block.Span());
            // Moves on for blocks of other types too, since the next block starts where this one
            // ends.
            before = end;
            // Progress inside the offset, before start, counts as next, so there may be no current
            // gem.
            if (type == (progress >= end ? CellType.Completed : progress >= start ? CellType.Current : CellType.Next))
                gems.Add(ToGem(block, index, type, start, end, progress));
        }

        return gems;
    }

    private CollectableProgressData ToGem(QiroBlock block, int index, CellType type, int start, int end, int progress)
    {
        // Take a first block with offset 40 and count 60: start is 40, end 100. At progress 70 the
        // gem is current and shows 70 of 100 from level 1; at progress 30 it is next and shows 0
        // of 60 from level 41.
        var isLong = block.levelOffset > 0 && type != CellType.Next;
        var total = isLong ? LongGem : block.levelCount;
        var gem = new CollectableProgressData
        {
            Id = block.collectableId,
            Type = type,
            collectableId = block.collectableId,
            startLevel = isLong ? end - LongGem + 1 : start + 1,
            endLevel = end,
            currentProgress = type switch { CellType.Completed => total, CellType.Current => progress - start + total - block.levelCount, _ => 0 },
            totalProgress = total,
            isSolid = block.isSolid,
            indexInAllBlocks = index,
            chestInfo = block.collectableReward,
        };
        return type == CellType.Next ? WithTimeLeft(gem) : gem with { restingDays = GetRemainingDurationAsDays() };
    }

    /// <summary>
    /// The units are not split: 90000 seconds give 1 day, 25 hours and 1500 minutes.
    /// </summary>
    private CollectableProgressData WithTimeLeft(CollectableProgressData gem) => gem with
    {
        restingDays = GetRemainingDurationAsDays(),
        restingHours = GetRemainingDurationAsHours(),
        restingMinutes = GetRemainingDurationAsMinutes(),
    };
}
