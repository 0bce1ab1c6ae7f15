/*
 * Plays submissions from the tap to the filled cell. The controller's SubmissionVisualsReady event
 * calls StartSubmissionVisuals, which counts the submission and hands it to PlaySubmissionVisuals;
 * that runs the flight and Arrive and, for a full card, ShowCompletedBoard. The last submission to
 * finish calls EndSubmissionVisuals, after which the grid refreshes as a whole again. They share
 * the token of _visualCancellation, which Initialize makes; CancelSubmissionVisuals cancels it and
 * resets the count, so a cancelled submission must leave the count alone.
 */
using Oravine.Game.Events.MergeGames.Bingo.Data;
using Oravine.Game.Events.MergeGames.Bingo.Rules;
using Oravine.Game.Events.MiniGames;

namespace Oravine.Game.Events.MergeGames.Bingo.Views;

/// <content>
/// What is seen of a submission: the item flies into its cell, the rewards appear there, and a full row ripples outward from it.
/// Several submissions may be under way; a full card waits for those before it, and the next card for all.
/// </content>
public sealed partial class BingoMergeGridView
{
    private readonly HashSet<SceneObject> _flights = [];
    /// <summary>
    /// One for each submission whose cell is still being filled; a full card waits on those it
    /// finds here when it starts.
    /// </summary>
    private readonly HashSet<TaskCompletionSource> _submissionFeedback = [];
    private CancellationTokenSource? _visualCancellation;
    /// <summary>
    /// Submissions not yet over, including a full card that is still being presented.
    /// </summary>
    private int _submissionCount;

    /// <summary>The cells of the patterns in groups that light up together, the submitted one first. A full card ripples in diamonds, a row in rings.</summary>
    public static List<List<string>> GetCompletionWaves(BingoBoardLevelConfigData level, string sourceCellId, IReadOnlyList<string[]> patterns)
    {
        // One pattern as long as the whole card means a full card, even if rows are completed
        // along with it.
        var isFullCard = patterns.Any(pattern => pattern.Length == level.Cells.Count);
        // A set, so a cell where two patterns cross lights up once.
        var cells = patterns.SelectMany(pattern => pattern).ToHashSet();
        var source = PlaceOf(level.Cells.Single(cell => cell.CellId == sourceCellId));
        return
        [
            .. level.Cells.Where(cell => cells.Contains(cell.CellId)).OrderBy(cell => cell.Index)
                .GroupBy(DistanceTo, cell => cell.CellId).OrderBy(wave => wave.Key).Select(wave => wave.ToList()),
        ];

        (int Row, int Column) PlaceOf(BingoCellConfigData cell) => Math.DivRem(cell.Index - 1, level.Size);

        int DistanceTo(BingoCellConfigData cell)
        {
            var (row, column) = PlaceOf(cell);
            var (down, across) = (Math.Abs(row - source.Row), Math.Abs(column - source.Column));
            // With the source in the middle of a 5 by 5 card, the corner cell is 2 down and 2
            // across: wave 4 on a full card, wave 2 otherwise. For the row of indices 6 to 10 and
            // source 8, the waves are 8, then 7 and 9, then 6 and 10.
            return isFullCard ? down + across : Math.Max(down, across);
        }
    }

    public void CancelSubmissionVisuals()
    {
        var running = _visualCancellation;
        // While this is null StartSubmissionVisuals does nothing, so no new visuals begin until
        // the next Initialize.
        _visualCancellation = null;
        running?.Cancel();
        RewardAnimationsView?.Cancel();
        foreach (var cell in _cells.Values)
            cell.CancelSubmissionVisuals();
        // Goes over a copy, since RemoveFlight takes the flight out of the set.
        foreach (var flight in _flights.ToList())
            RemoveFlight(flight);
        _submissionFeedback.Clear();
        (_submissionCount, IsPlayingSubmissionVisuals) = (0, false);
        HeaderView?.SetRefreshDeferred(false);
        // Also stores false in _interactionEnabled; Initialize sets it to true again.
        SetInteractionEnabled(false);
    }

    private void StartSubmissionVisuals(SubmissionVisuals submission)
    {
        // None is left when the page is closing.
        if (_visualCancellation is not { } cancellation || !_cells.TryGetValue(submission.CellId, out var target))
            return;
        _selectedCellId = null;
        target.SetInteractionEnabled(false);
        target.PlaySubmitClick();
        var (level, isFullCard) = (submission.Level, submission.Patterns.Any(pattern => pattern.Length == submission.Level.Cells.Count));
        // When the full card is no longer the current one, the controller's count belongs to the
        // next card, so the whole of this card is counted as filled.
        var filled = level == _controller!.CurrentLevel ? _controller.FilledCount : level.Cells.Count;
        // Copied before this submission adds its own feedback, so only those begun earlier are in
        // it.
        List<Task> earlier = isFullCard ? [.. _submissionFeedback.Select(feedback => feedback.Task)] : [];
        var feedback = new TaskCompletionSource();
        _submissionFeedback.Add(feedback);
        IsPlayingSubmissionVisuals = true;
        _submissionCount++;
        HeaderView?.SetRefreshDeferred(true);
        HeaderView?.ShowSubmissionProgress(level, _controller.GetStageNumber(level), filled);
        SetInteractionEnabled(_interactionEnabled);
        PlaySubmissionVisuals(submission, target, isFullCard, earlier, feedback, cancellation.Token).Forget(MergeChainLiveOpConst.Tag);
    }

    private async Task PlaySubmissionVisuals(
        SubmissionVisuals submission, BingoMergeCellView target, bool isFullCard, List<Task> earlier, TaskCompletionSource feedback, CancellationToken token)
    {
        try
        {
            try
            {
                Task? arrival = null;
                try
                {
                    // The flight may report the arrival before its own end, and the cell then
                    // starts to fill at once. The ??= keeps a repeated report from starting a
                    // second arrival.
                    await PlayItemFlight(submission, target, () => arrival ??= Arrive(submission, target, token), token);
                }
                finally
                {
                    // If the flight was skipped or failed before reporting, the arrival starts
                    // here, so the cell is filled even without a flight.
                    await (arrival ?? Arrive(submission, target, token));
                }
            }
            finally
            {
                // Done on failure and cancellation too, or a full card waiting for this submission
                // would wait on.
                _submissionFeedback.Remove(feedback);
                feedback.TrySetResult();
            }

            if (isFullCard && ShowCompletedBoard is { } show)
            {
                // The cell of this submission is done by now; earlier ones may still be filling
                // theirs.
                await Task.WhenAll(earlier).WaitAsync(token);
                if (HeaderView != null)
                    await HeaderView.WaitForProgressAsync(token);
                // WaitAsync returns a finished task without looking at the token, so with nothing
                // earlier and no header a cancellation would go unseen.
                token.ThrowIfCancellationRequested();
                await show(submission.Level, token);
            }
        }
        catch (OperationCanceledException)
        {
            // The page closes.
        }
        finally
        {
            // After a cancellation the count has been reset and may belong to new submissions.
            // Otherwise, of two under way, the first takes it from 2 to 1 and the second ends the
            // visuals.
            if (!token.IsCancellationRequested && --_submissionCount == 0)
                EndSubmissionVisuals();
        }
    }

    private void EndSubmissionVisuals()
    {
        _submissionFeedback.Clear();
        // Must come before Refresh, which would otherwise draw only the cells not yet filled and
        // not build the next card.
        IsPlayingSubmissionVisuals = false;
        HeaderView?.SetRefreshDeferred(false);
        SetInteractionEnabled(_interactionEnabled);
        Refresh();
    }

    /// <summary>Without a picture or a way the item is simply there.</summary>
    private async Task PlayItemFlight(SubmissionVisuals submission, BingoMergeCellView target, Action onArrived, CancellationToken token)
    {
        var sprite = SpriteOf(submission.Level.Cells.Find(cell => cell.CellId == submission.CellId));
        if (_visualsConfig is not { OrdersVisualsConfig: { AToBPrefab: { } create, ItemToOrderAToBConfig: { } config } } visuals || sprite == null
            || _mergeBoard?.TryGetCellElement(submission.SourcePosition, out var source) != true)
            return;
        token.ThrowIfCancellationRequested();
        // Hides the merged item on its board once it is consumed, so that it isn't seen there
        // while its picture flies. An item that isn't destroyed stays visible.
        if (_mergeBoard.TryGetBoardElement(submission.SourcePosition, out var consumed) && consumed.Entity is { isDestroyed: true })
            consumed.ItemView.Owner.Active = false;

        var flight = create();
        var element = (Element)flight.Owner;
        _flights.Add(element);
        try
        {
            // Has to be in the tree before ScaleTo runs, which reads the parent's scale.
            Owner.Add(element);
            var sorting = visuals.SortingOrderVisualsConfig.SortingOrderForAnimationItemConfig;
            element.Add(new Canvas { OverrideSorting = true, Layer = sorting.SortingLayer.LayerName, Order = sorting.SortingOrder, CatchesTaps = false });
            var (from, to) = ((Element)source!.Owner, target.ItemIcon);
            var start = ScaleTo(from);
            (element.WorldPosition, element.Scale) = (from.WorldPosition, start);
            flight.Initialize(sprite);
            var landed = new TaskCompletionSource();
            await flight.CollectItem(from.WorldPosition, start, to.WorldPosition, ScaleTo(to), config, token, () => landed.TrySetResult(), onArrived).WaitAsync(token);
            // The finally block removes the picture, so both the returned task and the landing
            // callback are awaited first.
            await landed.Task.WaitAsync(token);
        }
        finally
        {
            RemoveFlight(element);
        }

        Vector3 ScaleTo(Element covered)
        {
            var (size, outer) = (covered.Rect.Size, element.Parent!.WorldScale);
            // Makes the picture cover the given element, each axis by itself. A width of 100 at
            // world scale 2, under a parent of scale 1 and with a picture 50 wide, gives 100 * 2 /
            // (1 * 50) = 4.
            return new(size.X * covered.WorldScale.X / (outer.X * element.Rect.Width), size.Y * covered.WorldScale.Y / (outer.Y * element.Rect.Height), 1);
        }
    }

    private void RemoveFlight(SceneObject flight)
    {
        // A flight that was already removed is passed over, so the finally of PlayItemFlight may
        // follow a cancellation that removed it.
        if (!_flights.Remove(flight) || !flight.Exists())
            return;
        flight.Active = false;
        flight.Destroy();
    }

    private async Task Arrive(SubmissionVisuals submission, BingoMergeCellView target, CancellationToken token)
    {
        token.ThrowIfCancellationRequested();
        // Started but not awaited yet, so rewards and cell play side by side; the finally below
        // waits for them even if the cell fails.
        var rewards = RewardAnimationsView != null && !MiniGameUtils.IsEmpty(submission.Rewards)
            ? RewardAnimationsView.PlayAsync(target.Owner.WorldPosition, submission.Rewards, token)
            : Task.CompletedTask;
        target.PlayCollectPrizeEffect();
        try
        {
            await (submission.Patterns.Count == 0
                ? target.PlayCompletion(BingoCellState.Submitted, token)
                : PlayPatternWaves(GetCompletionWaves(submission.Level, submission.CellId, submission.Patterns), token));
        }
        finally
        {
            await rewards;
        }
    }

    private async Task PlayPatternWaves(List<List<string>> waves, CancellationToken token)
    {
        List<Task> started = [];
        try
        {
            foreach (var (index, wave) in waves.Index())
            {
                // Waves overlap: the delay runs from start to start. Three waves at 0.08 begin at
                // about 0, 0.08 and 0.16 seconds; at zero or less they begin together.
                if (index > 0 && CompletionCellDelay > 0)
                    await Wait.Seconds(CompletionCellDelay, token);
                token.ThrowIfCancellationRequested();
                started.AddRange(wave.Select(cellId => _cells[cellId].PlayCompletion(BingoCellState.Pattern, token)));
            }
        }
        finally
        {
            // On cancellation, too, the cells already started are awaited before this ends.
            await Task.WhenAll(started);
        }
    }
}
