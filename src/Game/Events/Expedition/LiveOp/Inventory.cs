using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.Expedition.LiveOp;

/// <summary>An amount of one thing in a run's inventory.</summary>
/// <param name="GenericRewardFullName">As rewards call it; a currency unless something else is said.</param>
public sealed record InventoryItemData(string Id, long Amount, string? GenericRewardFullName = null)
{
    public string GenericRewardFullName { get; init; } = GenericRewardFullName ?? $"generic_currency_{Id}";
}

public sealed record InventoryData(long CreatedAt, List<InventoryItemData> Items, Dictionary<string, string> ClientOptions)
{
    public string? InventoryId { get; set; }
}

/// <summary>What the player holds in a run.</summary>
public interface IInventory
{
    string Id { get; }

    List<InventoryItemData> Items { get; }

    bool TryGetItemById(string itemId, [NotNullWhen(true)] out InventoryItemData? item);

    bool TryGetClientOption(string clientOptionKey, [NotNullWhen(true)] out string? option);
}

/// <summary>The reward bag of a run, as an answer brings it.</summary>
public interface IGenericBagDto
{
    List<IGenericRewardData>? Rewards { get; }

    /// <summary>What came with this answer.</summary>
    List<IGenericRewardData>? AddedRewards { get; }

    List<IGenericRewardData>? RewardsExcludedFromBag { get; }
}

/// <summary>Names rewards that the expedition hands out at once instead of at the end of the run.</summary>
public interface IImmediateExpeditionRewardProvider
{
    IEnumerable<string> ImmediateRewardNames { get; }
}
