/*
 * Shows a card for an order's first item and, when an order is completed, flies that item from the
 * board to its card and then on to the rewards map button. Initialize must run first, because the
 * other steps read the parts and the token it stores. OnOrderCompleted records what the animation
 * needs and either plays it at once or puts it in the queue. The flight to the card is awaited,
 * while the reward flight runs on by itself. The token is checked again after awaits, since the
 * pop-up may have gone meanwhile.
 */
using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Flights;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.View;
using Oravine.Game.Events.MergeGames.Assets;
using Oravine.Game.Events.MergeGames.Orders;
using Oravine.Game.Events.MergeGames.Views.Areas;

namespace Oravine.Game.Events.MergeGames.Views.Orders;

/// <summary>The row of orders, and how a finished item flies to its order and from there, as a reward, to the map.</summary>
public sealed class MergeChainOrdersControllerView(
    Element ordersContainer, Element rewardsMapButton, MergeChainOrdersScrollController? scroll, MergeChainOrdersProgressBarController? progressBar)
    : Component, IAreaRevealOrdersView
{
    /// <summary>
    /// Cards by order id, entered only once the item's sprite was found. An order without an entry
    /// has no key anchor and plays no flights.
    /// </summary>
    private readonly Dictionary<string, MergeChainOrderView> _ordersView = [];
    /// <summary>
    /// Null until Initialize, which Deinitialize takes as the sign that there is nothing to undo.
    /// </summary>
    private OrdersViewParts? _parts;
    private CancellationToken _cancellationToken;

    public event Action<string>? OrderCompletionQueued;

    private IMergeChainOrdersController Orders => _parts!.OrdersController;

    private OrdersVisualsConfig Visuals => _parts!.VisualsConfig;

    /// <param name="cancellationToken">Cancelled when the pop-up is gone.</param>
    public void Initialize(OrdersViewParts parts, CancellationToken cancellationToken)
    {
        (_parts, _cancellationToken) = (parts, cancellationToken);
        Orders.OrderCompleted += OnOrderCompleted;
        if (parts.AnimationQueue is { } queue)
        {
            // The player can't scroll the row while the queue plays, as that would move the card
            // away from the point a flight is heading for.
            queue.Started += LockUserScroll;
            queue.Drained += UnlockUserScroll;
        }

        foreach (var order in Orders.Orders)
            AddCard(order.OrderId!, order.Items.FirstOrDefault());
        // The number of completed orders serves as the index of the next one: with 2 completed,
        // the row opens at index 2, the third order.
        scroll?.Initialize(Orders.CompletedOrders.Count, Orders.Orders.Count, cancellationToken);
        progressBar?.Initialize(Orders.CompletedOrders.Count, Orders.Orders.Count);
    }

    public void Deinitialize()
    {
        if (_parts == null)
            return;
        if (_parts.AnimationQueue is { } queue)
        {
            queue.Started -= LockUserScroll;
            queue.Drained -= UnlockUserScroll;
            // Drained no longer reaches this view once it has unsubscribed, so a lock still held
            // has to be lifted here.
            UnlockUserScroll();
        }

        foreach (var card in _ordersView.Values)
            _parts.Pool.Release(card);
        _ordersView.Clear();
        Orders.OrderCompleted -= OnOrderCompleted;
    }

    public bool TryGetKeyAnchorTransform(string orderId, [NotNullWhen(true)] out Element? anchor)
    {
        // False both for an order without a card and for a card without an anchor.
        anchor = _ordersView.GetValueOrDefault(orderId)?.KeyAnchor;
        return anchor != null;
    }

    /// <summary>
    /// The scale at which start looks as large as target: a start of 100 by 100 and a target of 50
    /// by 50 give 0.5 on both axes.
    /// </summary>
    private static Vector3 CalculateScale(Element start, Element target) => new(target.Rect.Size / start.Rect.Size, 0);

    private void LockUserScroll() => scroll?.SetUserScrollLocked(true);

    private void UnlockUserScroll() => scroll?.SetUserScrollLocked(false);

    private void AddCard(string orderId, string? itemId)
    {
        if (_parts!.Pool.Get<MergeChainOrderView>(MergeChainLiveOpConst.BundleKeys.OrderView) is not { } card)
            return;
        ordersContainer.Add(card.Owner);
        if (!TryGetItemSprite(itemId, out var key, out var sprite))
            return;
        // The full sprite stands in where there is no low resolution one. An order that was
        // completed before the row was built is passed as such, so its card needs no flight.
        card.Initialize(sprite, _parts.AssetsProvider.TryGetLowResolutionSprite(key, out var low) ? low : sprite, Orders.CompletedOrders.Contains(orderId));
        _ordersView[orderId] = card;
    }

    private bool TryGetItemSprite(string? itemId, out string? key, [NotNullWhen(true)] out Sprite? sprite)
    {
        // The key is null when there is no data for the item or the data has no asset capability;
        // the result then rests on what the provider answers for a null key.
        key = _parts!.ItemDataProvider.TryGetBoardItemData(itemId)?.AssetCapability?.AssetKey;
        return _parts.AssetsProvider.TryGetSprite(key, out sprite);
    }

    private void OnOrderCompleted(string orderId, MergeGameEntity element)
    {
        if (_cancellationToken.IsCancellationRequested)
            return;

        // By the time it is shown, the item may have moved on.
        var completed = new CompletedOrder(orderId, element.position.Position, element.itemId.Id!, Orders.CompletedOrders.Count);
        // Without a queue the flight starts at once and OrderCompletionQueued is not raised.
        if (_parts!.AnimationQueue is not { } queue)
        {
            PlayOrderCompletedAsync(completed).Forget(MergeChainLiveOpConst.Tag);
            return;
        }

        // The queue's own argument is ignored; the flight stops by the token given to Initialize.
        queue.Enqueue(_ => PlayOrderCompletedAsync(completed));
        OrderCompletionQueued?.Invoke(orderId);
    }

    private async Task PlayOrderCompletedAsync(CompletedOrder order)
    {
        // The reward flight is not awaited, so the task given to the queue ends once the card is
        // activated. It starts only if the item really got to the card.
        if (_ordersView.TryGetValue(order.OrderId, out var card) && await PlayItemToOrderAsync(order, card))
            PlayOrderRewardAsync(order, card).Forget(MergeChainLiveOpConst.Tag);
    }

    private async Task<bool> PlayItemToOrderAsync(CompletedOrder order, MergeChainOrderView card)
    {
        // False means that nothing reached the card: the pop-up is gone, or there is no place to
        // start from.
        if (_cancellationToken.IsCancellationRequested || !TryGetFlightStart(order.Position, out var start))
            return false;
        // Awaited before the flight, because the card's position is read on the next line and must
        // be the one after scrolling.
        if (scroll != null)
            await scroll.ScrollToOrderAsync(Orders.Orders.FindIndex(other => other.OrderId == order.OrderId), _cancellationToken);
        await Fly(start.WorldPosition, Vector3.One, card.RectTransform.WorldPosition, flight => CalculateScale(flight, card.RectTransform), Visuals.ItemToOrderAToBConfig!, order.ItemId);
        if (_cancellationToken.IsCancellationRequested)
            return false;
        // The count becomes a zero-based index: the third completed order has index 2. The row's
        // scroll is not awaited here, unlike the bar and the card below.
        scroll?.OnOrderCompleted(order.CompletedCount - 1, _cancellationToken);
        await Task.WhenAll(progressBar?.OnOrderCompleted(order.CompletedCount, Orders.Orders.Count, _cancellationToken) ?? Task.CompletedTask, card.Activate());
        return !_cancellationToken.IsCancellationRequested;
    }

    /// <summary>What came out of the queue to a place that is scrolled away starts at the queue.</summary>
    private bool TryGetFlightStart(BoardElementPosition position, [NotNullWhen(true)] out SceneObject? start)
    {
        // The queue's button is used only if there is one and the row is out of the window.
        // Otherwise the cell decides, and without a cell there is no flight.
        start = _parts!.QueueFlightSource is { } queue && !_parts.BoardViewController.IsRowInWindow(position.Row)
            ? queue
            : _parts.BoardViewController.TryGetCellElement(position, out var cell) ? cell.Owner : null;
        return start != null;
    }

    /// <summary>The grand prize has a pop-up of its own.</summary>
    private async Task PlayOrderRewardAsync(CompletedOrder order, MergeChainOrderView card)
    {
        // Only orders listed with rewards go on to the map button, and of those not the grand
        // prize order.
        if (!Orders.OrdersWithRewards.Exists(other => other.OrderId == order.OrderId) || order.OrderId == Orders.GrandPrizeOrder?.OrderId)
            return;
        // With no start scale, the flight begins at the size of the card and ends at its own size,
        // a scale of one.
        await Fly(card.RectTransform.WorldPosition, null, rewardsMapButton.WorldPosition, _ => Vector3.One, Visuals.OrderToButtonAToBConfig!, order.ItemId, card.RectTransform);
        if (!_cancellationToken.IsCancellationRequested)
            SignalBus.Get<OrderCompleteReachRewardsMapButtonSignal>().Invoke(_parts!.EventId);
    }

    /// <param name="startScale">Null for that of <paramref name="startSize"/>.</param>
    private async Task Fly(
        Vector3 start, Vector3? startScale, Vector3 target, Func<Element, Vector3> targetScale, GenericAtoBConfig config, string itemId, Element? startSize = null)
    {
        // Either startScale or startSize must be given, since startSize is read whenever
        // startScale is null.
        if (_cancellationToken.IsCancellationRequested || !TryGetItemSprite(itemId, out _, out var sprite))
            return;
        var flight = Visuals.AToBPrefab!();
        var element = (Element)flight.Owner;
        // The element is created and put under the board's parent before its scales are worked
        // out, as both can depend on its own size.
        _parts!.BoardViewController.BoardParent.Add(element);
        element.WorldPosition = start;
        flight.Initialize(sprite);
        await flight.CollectItem(start, startScale ?? CalculateScale(element, startSize!), target, targetScale(element), config, _cancellationToken, element.Destroy, null);
    }

    /// <summary>
    /// The state at the moment of completion. The count is kept too, so that a queued animation
    /// moves the bar to its own step and not to that of a later order.
    /// </summary>
    private readonly record struct CompletedOrder(string OrderId, BoardElementPosition Position, string ItemId, int CompletedCount);
}

/// <summary>What the row of orders works with.</summary>
/// <param name="AnimationQueue">Null lets the flights of several orders overlap.</param>
/// <param name="QueueFlightSource">The button of the queue, if there is one.</param>
public sealed record OrdersViewParts(
    string EventId, IMergeChainOrdersController OrdersController, MergeChainPreloadedAssetsProvider AssetsProvider, MergeGameBoardViewController BoardViewController,
    OrdersVisualsConfig VisualsConfig, IItemDataProvider ItemDataProvider, IPool Pool, MergeChainAnimationQueue? AnimationQueue, SceneObject? QueueFlightSource);
