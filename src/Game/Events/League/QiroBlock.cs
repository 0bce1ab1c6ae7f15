using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.ContentChest;

namespace Oravine.Game.Events.League;

/// <summary>A run of levels of the league, with its rooms and the gem that its end brings.</summary>
public sealed class QiroBlock
{
    public string? uniqueId;
    public List<int> roomOrder = [];

    /// <summary>Levels before its own that count with it.</summary>
    public int levelOffset;

    public int levelCount;
    public List<ContentChestBlock> journeyBlocks = [];

    /// <summary>It belongs to the sequence that everybody plays first.</summary>
    public bool isSolid;

    public int collectableId;
    public ChestInfo? collectableReward;
    public int levelGroupId;
}
