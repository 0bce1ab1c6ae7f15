namespace Oravine.Game.Economy.Rewards;

/// <summary>An event's currency, known by name. A bundle's gifts leave it out; see <see cref="RewardsUtil.GetDynamicGiftData"/>.</summary>
public sealed class GenericDynamicCurrencyReward(string? name, int amount) : IGenericRewardData, ICollectedGenericRewardData
{
    public string Type => RewardTypes.DynamicCurrency;

    public string? Name { get; } = name;

    public int Amount { get; set; } = amount;

    public bool IsChest => false;

    public bool Compare(IGenericRewardData? other) => other is GenericDynamicCurrencyReward currency && currency.Name == Name && currency.Amount == Amount;

    public IGenericRewardData DeepCopy() => new GenericDynamicCurrencyReward(Name, Amount);
}
