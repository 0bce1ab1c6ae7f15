/*
 * Turns order indexes into the scroll area's horizontal position from 0 to 1, taking all orders as
 * equally wide. Initialize stores the total and jumps to the next order a frame later; without a
 * total no layout is found and the row stays put. ScrollToOrderAsync and OnOrderCompleted measure
 * the layout anew and glide, sharing one token source so that a new glide ends the one before.
 */
namespace Oravine.Game.Events.MergeGames.Views.Orders;

/// <summary>Keeps the order that is wanted next in sight, in a row that is longer than its window. Places are counted in orders.</summary>
public sealed class MergeChainOrdersScrollController(ScrollArea? scrollRect) : Component
{
    private const float InViewTolerance = 0.01f;

    private int _totalOrders;
    private CancellationTokenSource? _tweenCts;
    private bool _isUserScrollLocked;
    /// <summary>
    /// Kept so that unlocking does not enable an area that was already disabled before the lock.
    /// </summary>
    private bool _wasEnabledBeforeLock;

    public float ScrollDuration { get; init; } = 0.3f;

    public Curve ScrollCurve { get; init; } = Curve.EaseInOut();

    /// <summary>So far the row reaches past the start of the next order.</summary>
    public float LockedItemsVisible { get; init; } = 1.5f;

    /// <summary>So far from the window's edges an order must lie for an item to fly there at once.</summary>
    public float InViewEdgeBuffer { get; init; }

    public void Initialize(int currentOrderIndex, int totalOrders, CancellationToken cancellationToken)
    {
        if (scrollRect == null)
            return;
        _totalOrders = totalOrders;
        ScrollToCenterAsync(currentOrderIndex, cancellationToken).Forget(MergeChainLiveOpConst.Tag);
    }

    public void OnOrderCompleted(int completedIndex, CancellationToken cancellationToken)
    {
        // Scrolls on only if the next order isn't far enough in sight. After index 2, with 1.5
        // visible, the last order in view must be at 3.5 or more, or the row glides to index 3.
        if (TryGetScrollLayout(out var layout) && GetVisibleRange(layout).Last < LockedItemsVisible + completedIndex)
            TweenScrollAsync(completedIndex + 1, layout, RestartTween(cancellationToken)).Forget(MergeChainLiveOpConst.Tag);
    }

    /// <summary>Brings an order into sight before an item flies to it.</summary>
    public Task ScrollToOrderAsync(int orderIndex, CancellationToken cancellationToken) => TryGetScrollLayout(out var layout) && !IsOrderInView(orderIndex, layout)
        ? TweenScrollAsync(orderIndex, layout, RestartTween(cancellationToken))
        : Task.CompletedTask;

    /// <summary>Whether the player must leave the row alone.</summary>
    public void SetUserScrollLocked(bool locked)
    {
        // A second lock must not get through, or it would store the disabled state as the one to
        // return to.
        if (scrollRect == null || locked == _isUserScrollLocked)
            return;
        if (locked)
            _wasEnabledBeforeLock = scrollRect.Enabled;
        // A drag and any leftover movement are ended before the area is switched, so neither
        // carries on across the change.
        scrollRect.OnEndDrag(new());
        scrollRect.StopMovement();
        scrollRect.Enabled = !locked && _wasEnabledBeforeLock;
        _isUserScrollLocked = locked;
    }

    protected override void OnDestroy()
    {
        _tweenCts?.Cancel();
        _tweenCts?.Dispose();
    }

    private async Task ScrollToCenterAsync(int targetIndex, CancellationToken cancellationToken)
    {
        try
        {
            // The row is laid out at the end of this frame.
            await Wait.Frames(1, cancellationToken);
        }
        catch (OperationCanceledException)
        {
            return;
        }

        // Set directly, without a glide. A row that fits its window has no layout and is left
        // alone.
        if (TryGetScrollLayout(out var layout))
            scrollRect!.NormalizedPosition = new(CalculateTargetPosition(targetIndex, layout), 0);
    }

    private CancellationToken RestartTween(CancellationToken cancellationToken)
    {
        // The old glide is cancelled before the new one starts, so that two never write the
        // position together. The new token also follows the caller's.
        _tweenCts?.Cancel();
        _tweenCts?.Dispose();
        _tweenCts = CancellationTokenSource.CreateLinkedTokenSource(cancellationToken);
        return _tweenCts.Token;
    }

    private async Task TweenScrollAsync(int targetIndex, ScrollLayout layout, CancellationToken cancellationToken)
    {
        // Starts from the present position, which may be where a cancelled glide stopped.
        var (from, to) = (scrollRect!.NormalizedPosition.X, CalculateTargetPosition(targetIndex, layout));
        if (MathF.Abs(from - to) < 1e-6f)
            return;
        try
        {
            await MergeChainViewUtils.LerpAsync(from, to, ScrollDuration, value => scrollRect.NormalizedPosition = new(value, 0), cancellationToken, ScrollCurve);
        }
        catch (OperationCanceledException)
        {
            // The next scroll goes on from here.
        }
    }

    private bool TryGetScrollLayout(out ScrollLayout layout)
    {
        layout = default;
        // Fails before Initialize, without content, and when the content is no wider than the
        // window. A layout therefore has an element width and a scrollable width above zero, and
        // both are divided by later.
        if (scrollRect?.Scrolled is not { } content || _totalOrders == 0 || content.Rect.Width is var width && (width <= 0 || width <= scrollRect.Rect.Width))
            return false;
        layout = new(width / _totalOrders, scrollRect.Rect.Width, width - scrollRect.Rect.Width);
        return true;
    }

    private (float First, float Last) GetVisibleRange(ScrollLayout layout)
    {
        // With 10 orders, 4 in view and position 0.5, the first is 0.5 * 6 = 3 and the last 6.
        // Between two orders both are fractions.
        var first = scrollRect!.NormalizedPosition.X * (_totalOrders - layout.OrdersInView);
        return (first, first + layout.OrdersInView - 1);
    }

    private bool IsOrderInView(int orderIndex, ScrollLayout layout)
    {
        var (first, last) = GetVisibleRange(layout);
        // The tolerance keeps rounding from hiding an order that lies exactly on the edge.
        return first + InViewEdgeBuffer - InViewTolerance <= orderIndex && orderIndex <= last - InViewEdgeBuffer + InViewTolerance;
    }

    private float CalculateTargetPosition(int activeIndex, ScrollLayout layout)
    {
        // With 10 orders, 4 in view and index 5, the offset is 1.5 - 4 + 5 = 2.5 orders and the
        // position 2.5 / 6, about 0.42. Index 2 would give -0.5, so the row stays at its start;
        // index 9 gives 6.5 / 6, clamped to 1.
        var offset = MathF.Max(0, LockedItemsVisible - layout.OrdersInView + activeIndex);
        return Math.Clamp(layout.ElementWidth * offset / layout.ScrollableWidth, 0, 1);
    }

    private readonly record struct ScrollLayout(float ElementWidth, float ViewportWidth, float ScrollableWidth)
    {
        public float OrdersInView => ViewportWidth / ElementWidth;
    }
}
