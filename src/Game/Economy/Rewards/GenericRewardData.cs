using Newtonsoft.Json;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards;

/// <summary>A plain item; its two numbers name an entry of the inventory as those of a gift do.</summary>
public class GenericRewardData(string? type, string? name, int rewardType, int subType, int amount) : IGenericRewardData, ICollectedGenericRewardData
{
    public GenericRewardData() : this(null, null, 0, 0, 0)
    {
    }

    public GenericRewardData(string? type, int rewardType, int subType, int amount) : this(type, null, rewardType, subType, amount)
    {
    }

    public string? Type { get; set; } = type;

    public string? Name { get; set; } = name;

    /// <summary>The sort inside the gift type, such as which booster.</summary>
    public int RewardType { get; set; } = rewardType;

    /// <summary>The <see cref="GiftType"/>.</summary>
    public int SubType { get; set; } = subType;

    public int Amount { get; set; } = amount;

    [JsonProperty(Order = 1)]
    public bool IsChest => false;

    public bool Compare(IGenericRewardData? other) =>
        other is GenericRewardData item && item.RewardType == RewardType && item.SubType == SubType && item.Name == Name;

    /// <summary>Always a plain item: a configured one loses its range.</summary>
    public IGenericRewardData DeepCopy() => new GenericRewardData(Type, Name, RewardType, SubType, Amount);
}

/// <summary>A plain item from a configuration, which may be shown as a range in place of its amount.</summary>
public sealed class GenericRewardConfigData(string? type, string? name, int rewardType, int subType, int amount, int min, int max)
    : GenericRewardData(type, name, rewardType, subType, amount)
{
    public GenericRewardConfigData() : this(null, null, 0, 0, 0, 0, 0)
    {
    }

    public int Min { get; set; } = min;

    public int Max { get; set; } = max;

    /// <summary>So many coins.</summary>
    public static GenericRewardConfigData CreateBasic(int amount, string? name = null) =>
        new(RewardTypes.Basic, name, 0, (int)GiftType.Coin, amount, amount, amount);
}
