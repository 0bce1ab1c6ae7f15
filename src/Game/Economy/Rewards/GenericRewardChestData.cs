namespace Oravine.Game.Economy.Rewards;

/// <summary>A chest with further items in it. Its name is the id of its look.</summary>
public sealed class GenericRewardChestData(string? type, string? name, List<IGenericRewardData> rewardItems) : IGenericRewardData
{
    public GenericRewardChestData() : this(null, null, [])
    {
    }

    public string? Type { get; set; } = type;

    public string? Name { get; set; } = name;

    public int Amount { get; set; }

    public List<IGenericRewardData> RewardItems { get; set; } = rewardItems;

    /// <summary>Items that only the other chest has don't matter.</summary>
    public bool Compare(IGenericRewardData? other) =>
        other is GenericRewardChestData chest && chest.Type == Type && chest.Name == Name
        && RewardItems.All(item => chest.RewardItems.Any(theirs => theirs.Compare(item)));

    public IGenericRewardData DeepCopy() => new GenericRewardChestData(Type, Name, [.. RewardItems.Select(item => item.DeepCopy())]) { Amount = Amount };
}

/// <summary>A chest that the backend holds; what is in it is a payload of its own.</summary>
public sealed class CollectedGenericRewardChestData : IGenericRewardData, ICollectedGenericRewardData
{
    public string? Type { get; set; }

    public string? Name { get; set; }

    public int Amount { get; set; }

    /// <summary>The id of the payload with the chest's contents.</summary>
    public string? ContentRewardId { get; set; }

    public bool IsChest => true;

    public bool Compare(IGenericRewardData? other) =>
        other is CollectedGenericRewardChestData chest && chest.Type == Type && chest.Name == Name && chest.ContentRewardId == ContentRewardId;

    public IGenericRewardData DeepCopy() => (IGenericRewardData)MemberwiseClone();
}
