using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.StreakQuest;

/// <summary>How far the player is in a quest, whatever its kind.</summary>
public interface IGoldenTileProgress
{
    int Queue { get; set; }

    /// <summary>In the present step.</summary>
    int Points { get; set; }

    /// <summary>The points moved into steps since the quest began.</summary>
    int Total { get; set; }

    /// <summary>Since the quest began; beyond the last step they go on with the first.</summary>
    int StepsDone { get; set; }
}

/// <summary>A step of a quest, whatever its kind.</summary>
public interface IGoldenTileStep
{
    int Target { get; }

    ChestType Chest { get; }

    List<GiftData> Gifts { get; }

    GenericRewardsData? GenericRewards { get; }
}
