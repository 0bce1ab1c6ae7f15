/*
 * Turns the news that a board area has opened into an ordered series of animations, and keeps key,
 * lock and covers in step with the area state between openings. Initialize snaps the views to the
 * present state at the end of the frame and listens for opened areas and queued order completions.
 * OnAreaRevealed and OnOrderCompletionQueued meet by order id, and whichever comes second puts the
 * reveal in the animation queue. The sequence then plays the presentation, the scroll and the
 * preparation of the next area, checking before each step that the board is still there. Area
 * indices count from 1 to AreaCount.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.View;
using Oravine.Game.Events.Merge.View.Items;
using Oravine.Game.Events.MergeGames.Areas;

namespace Oravine.Game.Events.MergeGames.Views.Areas;

/// <summary>
/// Shows the closed areas of a board, and how they open: a key flies from the completed order to the lock, the covers
/// lift, the board scrolls, and lock and key go on to the next area.
/// </summary>
/// <param name="lifetimeToken">Cancelled when the board is no longer presented.</param>
public sealed class AreaRevealViewController(
    IAreaRevealState lockedAreaController, IAreaRevealOrdersView ordersView, MergeGameBoardViewController boardViewController,
    BoardScrollAnimationController boardScrollController, MergeChainAnimationQueue animationQueue,
    ChainKeyView chainKeyView, FlightKeyView flightKeyView, LockView lockView, ILogger logger, CancellationToken lifetimeToken)
{
    /// <summary>
    /// Limits the key flight, the unlocking and the uncovering together; the scroll and the next
    /// area's scenarios run outside this limit.
    /// </summary>
    public const float MaxRevealDurationSeconds = 15;

    /// <summary>
    /// Maps an order id to the area it opened, for reveals that came before their order's
    /// completion was queued.
    /// </summary>
    private readonly Dictionary<string, int> _revealsAwaitingOrder = [];
    private string? _lastQueuedOrderId;

    /// <summary>
    /// A parked reveal counts too, so this stays true between the opening of an area and the
    /// queuing of its order.
    /// </summary>
    public bool IsRevealing => animationQueue.IsPlaying || _revealsAwaitingOrder.Count > 0;

    /// <summary>
    /// Queued work can outlive the board, so it is asked again after each awaited step of the
    /// sequence.
    /// </summary>
    private bool IsOver => lifetimeToken.IsCancellationRequested || !boardViewController.IsInitialized;

    /// <summary>
    /// Works without a controller, and with views that are missing. The key is made idle before it
    /// goes back from the order to its home parent.
    /// </summary>
    public static void HideViews(ChainKeyView? chainKeyView, FlightKeyView? flightKeyView, LockView? lockView)
    {
        chainKeyView?.PlayIdleScenario(isActive: false);
        chainKeyView?.DetachFromOrder();
        flightKeyView?.PlayIdleScenario();
        lockView?.PlayIdleScenario(isActive: false);
    }

    public void Initialize()
    {
        // Runs on its own until the frame ends, so the two subscriptions below are made without
        // waiting for it.
        SnapToSteadyStateAsync().Forget(MergeChainLiveOpConst.Tag);
        lockedAreaController.AreaRevealed += OnAreaRevealed;
        ordersView.OrderCompletionQueued += OnOrderCompletionQueued;
    }

    public void Deinitialize()
    {
        lockedAreaController.AreaRevealed -= OnAreaRevealed;
        ordersView.OrderCompletionQueued -= OnOrderCompletionQueued;
        // Gives the key back to its home parent, so that it doesn't stay a child of an order's
        // element.
        chainKeyView.DetachFromOrder();
    }

    // An area opens while its order is still being completed, but is shown after it. Either may be told first.
    private void OnAreaRevealed(int areaIndex, string? orderId)
    {
        // Without an order there is nothing to wait for, and if the order was the last one queued
        // the reveal can follow it at once. Otherwise it is parked: area 2 opened by order "a"
        // waits under "a" until OnOrderCompletionQueued is called with "a".
        if (orderId == null || orderId == _lastQueuedOrderId)
            QueueReveal(areaIndex);
        else
            _revealsAwaitingOrder[orderId] = areaIndex;
    }

    private void OnOrderCompletionQueued(string orderId)
    {
        // Remembered even when no reveal is parked, because the area may be reported after its
        // order.
        _lastQueuedOrderId = orderId;
        if (_revealsAwaitingOrder.Remove(orderId, out var areaIndex))
            QueueReveal(areaIndex);
    }

    private void QueueReveal(int areaIndex) => animationQueue.Enqueue(_ => PlayRevealSequence(areaIndex));

    /// <summary>
    /// PlayRevealPresentation catches its own exceptions, so after a timeout or a failed animation
    /// the board still scrolls and the next area is still prepared.
    /// </summary>
    private async Task PlayRevealSequence(int areaIndex)
    {
        if (!IsOver)
            await PlayRevealPresentation(areaIndex);
        if (!IsOver)
            await boardScrollController.ScrollRowsAsync(lockedAreaController.GetScrollRows(areaIndex), lifetimeToken);
        if (!IsOver)
            await PrepareNextArea(areaIndex + 1);
    }

    private async Task PlayRevealPresentation(int areaIndex)
    {
        // Cancelled by the end of the board's lifetime or by the time limit, whichever comes
        // first.
        using var presentation = CancellationTokenSource.CreateLinkedTokenSource(lifetimeToken);
        using var ended = new CancellationTokenSource();
        CancelLater(presentation, ended.Token).Forget(MergeChainLiveOpConst.Tag);
        var token = presentation.Token;
        try
        {
            // Centre and covers are gathered before the first await, so all the steps below work
            // on the same ones.
            var (center, covers) = (GetAreaCenter(areaIndex), GetTileCovers(areaIndex));
            // The flying key must take the place of the hanging key before that one begins to
            // disappear; the two scenarios then overlap, since the disappearance isn't awaited.
            flightKeyView.MoveTo(chainKeyView.KeyPosition);
            chainKeyView.PlayDisappearScenario(token).Forget(MergeChainLiveOpConst.Tag);
            await flightKeyView.PlayStartScenario(token);
            // A scenario may return normally after a cancellation, so the token is checked between
            // steps to keep the next one from starting.
            token.ThrowIfCancellationRequested();
            await flightKeyView.FlyTo(center, token);
            token.ThrowIfCancellationRequested();
            await Task.WhenAll(flightKeyView.PlayUnlockScenario(token), lockView.PlayUnlockScenario(token));
            token.ThrowIfCancellationRequested();
            await Task.WhenAll(covers.ConvertAll(cover => cover.PlayUncoverScenario(token)));
            token.ThrowIfCancellationRequested();
            // Items can be dragged only once the covers are off, and the signal follows when the
            // cells are ready for use.
            SetDragBlocked(areaIndex, isBlocked: false);
            SignalBus.Get<MergeGameEngineSignals.AreaRevealAnimationFinished>().Invoke(boardViewController.EngineId, areaIndex);
        }
        catch (OperationCanceledException)
        {
            // The end of the board's lifetime is an expected way out and isn't logged.
            if (!lifetimeToken.IsCancellationRequested)
                logger.Warning("Area reveal sequence cancelled or timed out", MergeChainLiveOpConst.Tag);
        }
        catch (Exception e)
        {
            logger.Error($"Area reveal sequence failed: {e.Message}", MergeChainLiveOpConst.Tag);
        }
        finally
        {
            // Stops the timer before both sources are disposed on leaving the method, so that it
            // doesn't later cancel a disposed source.
            ended.Cancel();
        }
    }

    /// <summary>
    /// Waits out the limit and then cancels the presentation, unless the presentation ends first
    /// and cancels the wait.
    /// </summary>
    private static async Task CancelLater(CancellationTokenSource presentation, CancellationToken ended)
    {
        try
        {
            await Wait.Seconds(MaxRevealDurationSeconds, ended);
            presentation.Cancel();
        }
        catch (OperationCanceledException)
        {
            // It has ended in time.
        }
    }

    /// <summary>
    /// Called with the index after the revealed area, which may lie past the last one. With 3
    /// areas, revealing area 3 asks for 4: the key is hidden and the lock goes inactive.
    /// </summary>
    private async Task PrepareNextArea(int areaIndex)
    {
        List<Task> scenarios = [];
        if (TryAttachKey(lockedAreaController.GetTriggerItemId(areaIndex), areaIndex))
            scenarios.Add(chainKeyView.PlayAppearScenario(lifetimeToken));
        else
            HideKey();

        // The count is checked first, so covers aren't looked up for an area past the end.
        if (areaIndex <= lockedAreaController.AreaCount && GetTileCovers(areaIndex) is { Count: > 0 } covers)
        {
            lockView.MoveTo(GetAreaCenter(areaIndex));
            scenarios.Add(lockView.PlayAppearScenario(lifetimeToken));
            scenarios.AddRange(covers.ConvertAll(cover => cover.PlayBecomeNextToUnlockScenario(lifetimeToken)));
        }
        else
        {
            lockView.PlayIdleScenario(isActive: false);
        }

        await Task.WhenAll(scenarios);
    }

    private async Task SnapToSteadyStateAsync()
    {
        try
        {
            // By then the orders and the board have their places.
            await Wait.EndOfFrame(lifetimeToken);
        }
        catch (OperationCanceledException)
        {
            return;
        }

        // The board may have gone away during the wait.
        if (!IsOver)
            SnapToSteadyState();
    }

    /// <summary>
    /// Sets all areas, the key and the lock through idle scenarios, with no transitions.
    /// </summary>
    private void SnapToSteadyState()
    {
        var next = lockedAreaController.GetNextAreaIndexToReveal();
        var hasNextCovers = false;
        for (var area = 1; area <= lockedAreaController.AreaCount; area++)
        {
            var state = GetSteadyState(area, next);
            var covers = GetTileCovers(area);
            covers.ForEach(cover => cover.SetSteadyState(state));
            SetDragBlocked(area, state != AreaTileCoverState.Revealed);
            // Stays false when the next index is outside the loop's range or its area has no
            // covers, and then the lock isn't shown.
            hasNextCovers |= area == next && covers.Count > 0;
        }

        if (TryAttachKey(lockedAreaController.GetNextTriggerItemId(), next))
            chainKeyView.PlayIdleScenario(isActive: true);
        else
            HideKey();
        if (hasNextCovers)
            lockView.MoveTo(GetAreaCenter(next));
        lockView.PlayIdleScenario(hasNextCovers);
        flightKeyView.PlayIdleScenario();
    }

    /// <summary>
    /// Being unlocked takes precedence over being next. With area 1 unlocked, 2 and 3 locked and
    /// next = 2, the states are Revealed, NextToUnlock and Dimmed.
    /// </summary>
    private AreaTileCoverState GetSteadyState(int areaIndex, int next)
    {
        if (!lockedAreaController.IsAreaLocked(areaIndex))
            return AreaTileCoverState.Revealed;
        return areaIndex == next ? AreaTileCoverState.NextToUnlock : AreaTileCoverState.Dimmed;
    }

    /// <summary>
    /// False means the key was not moved, and the caller has to hide it.
    /// </summary>
    private bool TryAttachKey(string? orderId, int areaIndex)
    {
        if (orderId == null || areaIndex > lockedAreaController.AreaCount || !ordersView.TryGetKeyAnchorTransform(orderId, out var anchor))
            return false;
        chainKeyView.AttachToOrder(anchor);
        return true;
    }

    private void HideKey()
    {
        chainKeyView.PlayIdleScenario(isActive: false);
        chainKeyView.DetachFromOrder();
    }

    /// <summary>
    /// Positions for which the board has no cell view are left out.
    /// </summary>
    private List<MergeGameCellView> GetCells(int areaIndex)
    {
        List<MergeGameCellView> cells = [];
        foreach (var position in lockedAreaController.GetAreaPositions(areaIndex))
        {
            if (boardViewController.TryGetCellElement(position, out var cell))
                cells.Add(cell);
        }

        return cells;
    }

    private List<AreaTileCoverView> GetTileCovers(int areaIndex) => [.. GetComponents<AreaTileCoverView>(areaIndex)];

    /// <summary>
    /// Cells without the component give null, which OfType drops.
    /// </summary>
    private IEnumerable<T> GetComponents<T>(int areaIndex) where T : ComponentView =>
        GetCells(areaIndex).Select(cell => cell.TryGetComponentView<T>(out var component) ? component : null).OfType<T>();

    /// <summary>
    /// The mean of the cells' world positions: cells at x = 1, 2 and 6 give x = 3. An area without
    /// cells gives zero, which avoids a division by zero.
    /// </summary>
    private Vector3 GetAreaCenter(int areaIndex)
    {
        var cells = GetCells(areaIndex);
        return cells.Count == 0 ? Vector3.Zero : cells.Aggregate(Vector3.Zero, (sum, cell) => sum + cell.Owner.WorldPosition) / cells.Count;
    }

    private void SetDragBlocked(int areaIndex, bool isBlocked)
    {
        foreach (var input in GetComponents<InputComponentView>(areaIndex))
            input.SetDragBlocked(isBlocked);
    }
}
