namespace Oravine.Game.Economy.Rewards;

/// <summary>A pack of cards for the album.</summary>
public sealed class GenericRewardPackData(string? type, string? name, int amount) : IGenericRewardData, ICollectedGenericRewardData
{
    public GenericRewardPackData() : this(null, null, 0)
    {
    }

    public GenericRewardPackData(string? name, int amount) : this(RewardTypes.AlbumPack, name, amount)
    {
    }

    public string? Type { get; set; } = type;

    public string? Name { get; set; } = name;

    public int Amount { get; set; } = amount;

    public bool IsChest => false;

    public bool Compare(IGenericRewardData? other) => other is GenericRewardPackData pack && pack.Name == Name;

    public IGenericRewardData DeepCopy() => new GenericRewardPackData(Type, Name, Amount);
}

/// <summary>One card of the album.</summary>
public sealed class GenericRewardCardData(string? type, string? name) : IGenericRewardData, ICollectedGenericRewardData
{
    public GenericRewardCardData() : this(null, null)
    {
    }

    public GenericRewardCardData(string? name) : this(RewardTypes.AlbumCard, name)
    {
    }

    public string? Type { get; set; } = type;

    public string? Name { get; set; } = name;

    public int Amount { get; set; }

    public bool IsChest => false;

    public bool Compare(IGenericRewardData? other) => other is GenericRewardCardData card && card.Type == Type && card.Name == Name;

    public IGenericRewardData DeepCopy() => new GenericRewardCardData(Type, Name) { Amount = Amount };
}
