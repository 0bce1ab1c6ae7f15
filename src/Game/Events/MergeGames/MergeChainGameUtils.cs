using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.MergeGames.Data;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.MiniGames.Rewards;

namespace Oravine.Game.Events.MergeGames;

/// <summary>What the parts of a merge chain game ask of its configuration, and the ids under which it pays.</summary>
public static class MergeChainGameUtils
{
    /// <summary>Whether an event can be played, and else what it lacks first.</summary>
    public static (bool IsValid, string Missing) Validate(MergeChainGameConfigData? config)
    {
        var missing = FindMissing(config);
        return (missing.Length == 0, missing);
    }

    /// <summary>Below the last row of the board.</summary>
    public static BoardElementPosition GetMainProducerPosition(MergeChainGameConfigData config) => new(config.Board.Count, MergeChainLiveOpConst.MainProducerColumn);

    public static bool IsBoardScrollable(MergeChainGameConfigData config) => config.Board.Count > MergeChainLiveOpConst.VisibleBoardRows;

    public static string GetOrderRewardId(string eventId, string? orderId) => $"{eventId}_OrderReward_{orderId}";

    public static string GetEntityRewardId(string eventId, MergeGameEntity entity) =>
        $"{eventId}_CollectedResource_{(entity.hasItemId ? entity.itemId.Id : "")}_EntityId_{entity.id.Id}";

    public static string GetQueuedItemRewardId(string eventId, string itemId, int queueIndex) => $"{eventId}_QueuedResource_{itemId}_Index_{queueIndex}";

    public static void AddSource(Dictionary<string, object?> extraPayload) => extraPayload[MiniGameConst.Sources] = MiniGameConst.ResourceClaim;

    public static bool HasProducerUpgrade(MergeChainGameConfigData? config) =>
        config is { MainProducerTiersData.Count: >= 2 } && !string.IsNullOrEmpty(config.UpgradeProducerItemId);

    /// <summary>Marks the item that upgrades the producer, unless the event has described it itself.</summary>
    public static void ApplyUpgradeItemCapability(MergeChainGameConfigData config)
    {
        if (!HasProducerUpgrade(config))
            return;
        foreach (var item in config.Items.Where(item => item.ItemIdCapability?.Id == config.UpgradeProducerItemId))
            item.UpgradeItemCapability ??= new() { Enabled = true };
    }

    private static string FindMissing(MergeChainGameConfigData? config)
    {
        if (config == null)
            return "config";
        if (config.Items is not { Count: > 0 })
            return "items";
        if (config.Board is not { Count: > 0 })
            return "board";
        if (config.Board.Exists(row => row is not { Count: > 0 }))
            return "board_row";
        if (config.Chains is not { Count: > 0 })
            return "chains";
        foreach (var (id, chain) in config.Chains)
        {
            if (id.Length == 0)
                return "chain_name";
            if (chain is not { Count: > 0 })
                return "chain";
        }

        if (config.OrdersData is not { Orders: { Count: > 0 } orders })
            return "orders";
        if (orders.Exists(order => order.Items is not { Count: 1 }))
            return "order_items";
        if (config.PowerBoostConfig == null)
            return "PowerBoostConfig is null";
        return config.PowerBoostConfig.Multipliers == null ? "PowerBoostConfig.Multipliers are null" : "";
    }
}

/// <summary>Parts the events' own currencies from all other rewards.</summary>
public static class RewardsExtensions
{
    /// <inheritdoc cref="MiniGameRewardUtils.FilterDynamicRewards"/>
    public static GenericRewardsData? FilterDynamicRewards(this GenericRewardsData? rewards) => MiniGameRewardUtils.FilterDynamicRewards(rewards);

    /// <inheritdoc cref="MiniGameRewardUtils.GetDynamicRewards"/>
    public static GenericRewardsData? GetDynamicRewards(this GenericRewardsData? rewards) => MiniGameRewardUtils.GetDynamicRewards(rewards);
}
