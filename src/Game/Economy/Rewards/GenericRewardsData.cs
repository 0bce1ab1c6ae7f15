using Newtonsoft.Json;

namespace Oravine.Game.Economy.Rewards;

/// <summary>All that one occasion hands out. The list is shared with whoever built it.</summary>
[JsonConverter(typeof(GenericRewardsJsonConverter))]
public sealed class GenericRewardsData(List<IGenericRewardData> rewards)
{
    public List<IGenericRewardData> Rewards { get; } = rewards;
}

/// <summary>One kind of goods in a reward.</summary>
public interface IGenericRewardData
{
    /// <summary>The kind as JSON names it; see <see cref="RewardTypes"/>.</summary>
    string? Type { get; }

    string? Name { get; }

    int Amount { get; set; }

    /// <summary>Whether the other item stands for the same reward, so that their amounts can be merged.</summary>
    bool Compare(IGenericRewardData? other);

    IGenericRewardData DeepCopy();
}

/// <summary>An item that can be part of a reward which the backend holds for the player.</summary>
public interface ICollectedGenericRewardData
{
    bool IsChest { get; }
}

/// <summary>The values of <see cref="IGenericRewardData.Type"/> that mean something.</summary>
public static class RewardTypes
{
    public const string Basic = "basic";

    /// <summary>An event's currency as a plain item. This is the form that is shown and granted.</summary>
    public const string Dynamic = "dynamic";

    public const string Chest = "chest";
    public const string Pack = "pack";
    public const string AlbumPack = "seasonal_album_pack";
    public const string AlbumCard = "seasonal_album_card";

    /// <summary>A <see cref="GenericDynamicCurrencyReward"/>, which becomes a gift only when asked by name.</summary>
    public const string DynamicCurrency = "DynamicCurrency";

    public const string LegacyChest = "legacy_chest";
}
