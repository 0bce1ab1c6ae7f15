using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards;

/// <summary>A chest as configurations and saved data describe it.</summary>
public sealed class ChestInfo
{
    public List<GiftData> giftList = [];
    public ChestType chestType;
}

/// <summary>The reward of one step: a chest, or plain gifts.</summary>
public sealed class RewardInfo
{
    public bool isChest;
    public ChestInfo chestInfo = new();
    public List<GiftData> giftDataList = [];
}
