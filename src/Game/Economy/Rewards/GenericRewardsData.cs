namespace Oravine.Game.Economy.Rewards;

/// <summary>One kind of goods in a reward.</summary>
public interface IGenericRewardData
{
    string Type { get; }

    string? Name { get; }

    int Amount { get; set; }
}

/// <summary>A plain item; its two numbers name an entry of the inventory as those of a gift do.</summary>
public sealed class GenericRewardData(string type, string? name, int rewardType, int subType, int amount) : IGenericRewardData
{
    public string Type => type;

    public string? Name => name;

    /// <summary>The sort inside the gift type.</summary>
    public int RewardType => rewardType;

    /// <summary>The gift type.</summary>
    public int SubType => subType;

    public int Amount { get; set; } = amount;
}

/// <summary>All that one occasion hands out.</summary>
public sealed class GenericRewardsData(IReadOnlyList<IGenericRewardData> rewards)
{
    public IReadOnlyList<IGenericRewardData> Rewards => rewards;
}
