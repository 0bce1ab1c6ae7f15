using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.GameLoop;

/// <summary>The chests on the way through the levels.</summary>
public interface ILevelChestService
{
    /// <summary>Whether the newer chests are on. The league's win screen shows none then.</summary>
    bool IsImprovedLevelChestEnable() => false;

    /// <summary>The levels won towards the next chest and those that it needs; right after a win that filled it, both are the same.</summary>
    (int Count, int Period) GetCurrentProgressRatio();

    /// <summary>What is in the chest that is full.</summary>
    IReadOnlyList<GiftData> GetGiftData();

    /// <summary>The player has it, and the next one begins with the next level.</summary>
    void ClaimedLevelChest();
}
