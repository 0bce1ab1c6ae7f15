/*
 * Tracks which orders of one event are completed and claimed, keeping the ids and paid rewards in
 * the balance of the state provider. Initialize supplies orders and state and subscribes to the
 * signals. A created element may complete an order, which raises OrderCompleted and, for the last
 * order, starts the grand prize flow. Claims come by signal or by direct call and all end in
 * ClaimOrder, which alone writes the claimed lists.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Unclaimed;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.MergeGames.Data;
using Oravine.Game.Events.MiniGames;

namespace Oravine.Game.Events.MergeGames.Orders;

/// <inheritdoc cref="IMergeChainOrdersController"/>
public sealed class MergeChainOrdersController(string eventId, ILogger logger) : IMergeChainOrdersController
{
    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// Replaced in Initialize; nothing recorded here before then is carried over.
    /// </summary>
    private IStateDataProvider _stateDataProvider = new StateDataProvider();

    public event Action<string, MergeGameEntity>? OrderCompleted;

    public event Action? OrderClaimed;

    public List<OrderData> Orders { get; private set; } = [];

    public List<string> CompletedOrders => Balance.CompletedOrders;

    public List<string>? ClaimedOrders => Balance.ClaimedOrders;

    /// <summary>
    /// Filtered anew at each read and in the order of Orders, so methods that search it repeatedly
    /// keep it in a local.
    /// </summary>
    public List<OrderData> OrdersWithRewards => Orders.FindAll(order => !MiniGameUtils.IsEmpty(order.Rewards));

    public List<GenericRewardsData?> ClaimedRewards => Balance.ClaimedRewards ??= [];

    public int UnclaimedOrdersAmount => UnclaimedOrders.Count;

    /// <summary>
    /// Last by its place in Orders, whatever the order of completion.
    /// </summary>
    public OrderData? GrandPrizeOrder => OrdersWithRewards.LastOrDefault();

    private OrdersBalanceData Balance => _stateDataProvider.OrdersBalance;

    private List<OrderData> UnclaimedOrders =>
        OrdersWithRewards.FindAll(order => CompletedOrders.Contains(order.OrderId!) && ClaimedOrders?.Contains(order.OrderId!) != true);

    public void Initialize(List<OrderData> orders, IStateDataProvider stateDataProvider)
    {
        (Orders, _stateDataProvider) = (orders, stateDataProvider);
        // The save signal runs the same check as a created element but only records the
        // completion: it raises no OrderCompleted and starts no grand prize flow.
        _subscriptions
            .On(SignalBus.Get<MergeGameElementCreatedSignal>(), eventId, OnElementCreated)
            .On(SignalBus.Get<MergeGameSaveOrdersSignal>(), eventId, element => TryComplete(element, out _))
            .On(SignalBus.Get<MergeChainRewardClaimSignal>(), eventId, order => TryClaimOrder(order?.OrderId));
    }

    public void Deinitialize()
    {
        // Listeners are dropped too, and must be added again after another Initialize.
        OrderCompleted = null;
        _subscriptions.Clear();
    }

    /// <summary>
    /// Progress is stored by order id in the balance, so it outlasts the exchange of the list.
    /// </summary>
    public void Update(List<OrderData> orders) => Orders = orders;

    public OrderData? GetLastCompletedOrderWithReward()
    {
        var milestones = OrdersWithRewards;
        // Searches from the latest completion backwards, passing over orders without rewards: with
        // A, C, B completed and rewards on A and C, it finds C.
        var last = CompletedOrders.FindLast(id => milestones.Exists(order => order.OrderId == id));
        return milestones.Find(order => order.OrderId == last);
    }

    /// <summary>
    /// What was stored at the claim goes before the rewards now configured, which serve only where
    /// nothing was stored.
    /// </summary>
    public Dictionary<string, UnclaimedRewardsDataModel> GetClaimedOrderRewards() =>
        ToRewardMap(Orders.Where(order => order.OrderId != null && ClaimedOrders?.Contains(order.OrderId) == true), order => GetClaimedRewards(order.OrderId) ?? order.Rewards);

    public Dictionary<string, UnclaimedRewardsDataModel> GetUnclaimedOrdersRewards() => ToRewardMap(UnclaimedOrders, order => order.Rewards);

    /// <summary>
    /// Needs at least one order with at least one item, or the indexers throw.
    /// </summary>
    public string GetRequiredItemForFirstOrder() => Orders[0].Items[0];

    /// <summary>
    /// UnclaimedOrders is a fresh list, so claiming doesn't change the list being walked.
    /// </summary>
    public void ClaimUnclaimedOrders() => UnclaimedOrders.ForEach(order => ClaimOrder(order));

    public bool TryClaimOrder(string? orderId)
    {
        if (!ClaimOrder(Orders.Find(order => order.OrderId == orderId)))
            return false;
        OrderClaimed?.Invoke();
        return true;
    }

    public bool IsOrder(string? orderId) => Orders.Exists(order => order.OrderId == orderId);

    public bool IsLastOrder(OrderData? order) => order != null && Orders.Count > 0 && Orders[^1] == order;

    public GenericRewardsData? GetClaimedRewards(string? orderId)
    {
        var place = ClaimedOrders?.FindIndex(id => id == orderId) ?? -1;

        // A place that was only filled up is read back as an empty bundle.
        return place >= 0 && ClaimedRewards.ElementAtOrDefault(place) is { } rewards && !MiniGameUtils.IsEmpty(rewards) ? rewards : null;
    }

    private void OnElementCreated(MergeGameEntity element)
    {
        if (!TryComplete(element, out var order))
            return;
        // The id is already in CompletedOrders here, so listeners see the new state; the grand
        // prize flow starts after them.
        OrderCompleted?.Invoke(order!.OrderId!, element);
        if (IsLastOrder(order))
            SignalBus.Get<MergeEventCompletedFlowStartedSignal>().Invoke(eventId);
    }

    /// <summary>Only the first order that asks for the item counts, and only now: one that is blocked needs another item later.</summary>
    private bool TryComplete(MergeGameEntity element, out OrderData? order)
    {
        // Items that stem from the secondary producer complete no order.
        order = element.hasItemId && !element.isSecondaryProducerOrigin ? Orders.Find(wanted => wanted.Items.Contains(element.itemId.Id!)) : null;
        // One uncompleted blocker is enough to refuse, and no list of blockers means none. The out
        // order may be set even when the result is false, so callers must go by the result.
        if (order?.OrderId is not { } id || CompletedOrders.Contains(id) || order.BlockedBy?.Exists(blocker => !CompletedOrders.Contains(blocker)) == true)
            return false;
        CompletedOrders.Add(id);
        return true;
    }

    private bool ClaimOrder(OrderData? order)
    {
        if (order == null)
            return false;
        if (order.OrderId == null || order.Rewards == null)
        {
            logger.Error($"Cannot claim order because {(order.OrderId == null ? "order" : "order reward")} is null", MergeChainLiveOpConst.Tag);
            return false;
        }

        var claimed = Balance.ClaimedOrders ??= [];
        if (claimed.Contains(order.OrderId))
            return false;

        // Older states have stored fewer rewards than orders, and each belongs to the order at its place.
        while (ClaimedRewards.Count < claimed.Count)
            ClaimedRewards.Add(null);
        // Id and rewards must land at the same place. With three claimed ids and one stored
        // reward, two nulls are added first, and both new entries get index 3.
        claimed.Add(order.OrderId);
        ClaimedRewards.Add(order.Rewards);
        // Goes out for every successful claim, also those of ClaimUnclaimedOrders, once both lists
        // are written.
        SignalBus.Get<MergeChainOrderRewardClaimedSignal>().Invoke(eventId, order);
        return true;
    }

    private Dictionary<string, UnclaimedRewardsDataModel> ToRewardMap(IEnumerable<OrderData> orders, Func<OrderData, GenericRewardsData?> rewardsOf)
    {
        var milestones = OrdersWithRewards;
        Dictionary<string, UnclaimedRewardsDataModel> map = [];
        foreach (var order in orders)
        {
            // Milestones are numbered from 1 among the orders with rewards; a claimed order that
            // no longer has any gets 0, as IndexOf gives -1.
            map[MergeChainGameUtils.GetOrderRewardId(eventId, order.OrderId)] = new(rewardsOf(order), new()
            {
                [MiniGameConst.Sources] = MiniGameConst.MilestoneCompleted, [MiniGameConst.RewardMilestone] = milestones.IndexOf(order) + 1,
            });
        }

        return map;
    }
}
