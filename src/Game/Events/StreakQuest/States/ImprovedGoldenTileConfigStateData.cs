using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Configuration.States.Sending;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.StreakQuest.States;

/// <summary>The record of the domain "legacyLiveopsImprovedGoldenTileConfig".</summary>
public sealed class ImprovedGoldenTileConfigStateData : State
{
    /// <summary>The quest's section in the sticky configuration.</summary>
    public string? GaeId;

    public long StartTimeStamp;
    public long EndTimeStamp;
    public string? Segment;
    public ImprovedGoldenTileStepData? ActiveStep;
}

/// <summary>The step of the quest that the player is at.</summary>
public sealed class ImprovedGoldenTileStepData
{
    /// <summary>False while there is no step; the other members mean nothing then.</summary>
    public bool IsAssigned;

    public int TargetGoldenTileCount;
    public ChestType ChestType;
    public List<GiftDataStateData>? Gifts;
    [JsonProperty("rewardsV2"), NotHashed] public GenericRewardsData? Rewards;

    /// <summary>Has a new step sent even when only its rewards differ.</summary>
    [JsonIgnore, Hashed] public int ActiveStepChangeCounter;
}

/// <summary>A gift as it travels.</summary>
public sealed class GiftDataStateData()
{
    public int Amount;
    public int Type;
    public GiftType GiftType;

    public GiftDataStateData(GiftData gift) : this() => (Amount, Type, GiftType) = (gift.amount, gift.type, gift.giftType);

    public static explicit operator GiftData(GiftDataStateData gift) => new(gift.Amount, gift.Type, gift.GiftType);

    public static List<GiftDataStateData> FromGiftDataList(List<GiftData> gifts) => gifts.ConvertAll(gift => new GiftDataStateData(gift));

    public static List<GiftData> ToGiftDataList(List<GiftDataStateData> gifts) => gifts.ConvertAll(gift => (GiftData)gift);
}
