using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards;

/// <summary>A chest as configurations and saved data describe it.</summary>
public sealed class ChestInfo
{
    public List<GiftData> giftList = [];
    public ChestType chestType;

    public ChestInfo()
    {
    }

    public ChestInfo(List<GiftData> giftList, ChestType chestType) => (this.giftList, this.chestType) = (giftList, chestType);

    /// <summary>What its coins and boosters are worth together; without any, the amount of its first gift. It must hold a gift.</summary>
    public int GetChestCoinEquivalent() => GiftManager.ConvertGiftListToCoinGiftList(giftList)[0].amount;

    public GiftDataKey GetGiftDataKey() => new(GiftType.GiftBox, (int)chestType);

    /// <summary>The chest as one gift.</summary>
    public GiftData GetGiftData() => new(1, (int)chestType, GiftType.GiftBox);

    /// <summary>A single gift needs no chest around it.</summary>
    public GiftData GetGiftDataChestOrGiftData() => giftList is [var only] ? only : GetGiftData();
}

/// <summary>The reward of one step: a chest, or plain gifts.</summary>
public sealed class RewardInfo
{
    public bool isChest;
    public ChestInfo chestInfo = new();
    public List<GiftData> giftDataList = [];
}
