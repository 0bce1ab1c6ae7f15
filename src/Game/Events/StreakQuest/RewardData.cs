using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.StreakQuest;

/// <summary>The gifts of one step, and the chest that they come in.</summary>
public sealed class RewardData(ChestType chestType, List<GiftData> giftDataList)
{
    public ChestType chestType = chestType;
    public List<GiftData> giftDataList = giftDataList;

    /// <summary>A list of its own, with the same gifts.</summary>
    public RewardData(RewardData other) : this(other.chestType, [.. other.giftDataList])
    {
    }
}
