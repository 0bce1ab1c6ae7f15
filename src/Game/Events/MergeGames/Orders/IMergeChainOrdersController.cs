using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Unclaimed;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.MergeGames.Data;

namespace Oravine.Game.Events.MergeGames.Orders;

/// <summary>The orders of one event: which are completed, and which rewards the player has taken. One with rewards is a milestone.</summary>
public interface IMergeChainOrdersController
{
    /// <summary>With the order's id, and the item that has completed it.</summary>
    event Action<string, MergeGameEntity>? OrderCompleted;

    event Action? OrderClaimed;

    List<OrderData> Orders { get; }

    /// <summary>Ids, in the order in which they were completed.</summary>
    List<string> CompletedOrders { get; }

    /// <summary>Ids, in the order in which they were claimed.</summary>
    List<string>? ClaimedOrders { get; }

    List<OrderData> OrdersWithRewards { get; }

    /// <summary>What was paid for each claimed order. Older states have fewer.</summary>
    List<GenericRewardsData?> ClaimedRewards { get; }

    int UnclaimedOrdersAmount { get; }

    /// <summary>The last order with rewards.</summary>
    OrderData? GrandPrizeOrder { get; }

    OrderData? GetLastCompletedOrderWithReward();

    /// <summary>By the rewards' ids.</summary>
    Dictionary<string, UnclaimedRewardsDataModel> GetClaimedOrderRewards();

    /// <summary>By the rewards' ids.</summary>
    Dictionary<string, UnclaimedRewardsDataModel> GetUnclaimedOrdersRewards();

    string GetRequiredItemForFirstOrder();

    void Update(List<OrderData> orders);

    /// <summary>Claims all that is completed, without <see cref="OrderClaimed"/>.</summary>
    void ClaimUnclaimedOrders();

    /// <summary>Doesn't ask whether the order is completed.</summary>
    bool TryClaimOrder(string? orderId);

    bool IsOrder(string? orderId);

    bool IsLastOrder(OrderData? order);

    /// <summary>Null when the order is unclaimed, or nothing was stored with it.</summary>
    GenericRewardsData? GetClaimedRewards(string? orderId);
}
