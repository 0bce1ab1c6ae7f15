/*
 * Flies requested items into the queue and reports how each flight ended. ShowQueueEntries splits
 * the requests: items swept away by a scrolled row go to ShowSweptEntries, which starts them one
 * after another, while the others start at once. Both ways lead to ShowQueueEntry, which awaits
 * one QueueEntryAnimationCommand and passes its DidLand on to ReportQueueEntryFinished. Swept
 * flights end with the board's presentation, the others only with the scene.
 */
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.View.Commands;

namespace Oravine.Game.Events.Merge.View;

/// <content>The flights into the queue. For each item that was asked for, one end is reported.</content>
public sealed partial class MergeGameAnimationsController
{
    private Task ShowQueueEntries(List<(MergeGameEntity Source, string ItemId)> requests, List<BoardScrollAnimationData> scrolled, float rowDuration)
    {
        List<Task> flights = [];
        List<(MergeGameEntity Source, string ItemId)> swept = [];
        foreach (var request in requests)
        {
            if (scrolled.Exists(row => row.ScrollData.SweptItems.Contains(request.Source)))
                swept.Add(request);
            else
                flights.Add(ShowQueueEntry(request.Source, request.ItemId, isSwept: false));
        }

        // Sorted by column because ShowSweptEntries only waits forward: an item whose delay has
        // already passed starts at once.
        if (swept.Count > 0)
            flights.Add(ShowSweptEntries([.. swept.OrderBy(request => request.Source.position.Position.Column)], rowDuration));
        return Task.WhenAll(flights);
    }

    /// <summary>What a scroll leaves behind flies off column by column.</summary>
    private async Task ShowSweptEntries(List<(MergeGameEntity Source, string ItemId)> swept, float rowDuration)
    {
        List<Task> flights = [];
        var waited = 0f;
        try
        {
            foreach (var (source, itemId) in swept)
            {
                var delay = Board.BoardScrollVisualsConfig.GetFlightDelay(source.position.Position.Column, Board.NumberOfColumns, rowDuration);
                scene.BoardPresentationToken.ThrowIfCancellationRequested();
                // Delays count from the start of the sweep, so only the difference is waited.
                // Delays of 0, 0.1, 0.1 and 0.3 give waits of 0, 0.1, 0 and 0.2 seconds.
                if (delay > waited)
                {
                    await Wait.Seconds(delay - waited, scene.BoardPresentationToken);
                    waited = delay;
                }

                flights.Add(ShowQueueEntry(source, itemId, isSwept: true));
            }

            await Task.WhenAll(flights);
        }
        catch (OperationCanceledException) when (scene.BoardPresentationToken.IsCancellationRequested)
        {
        }
        finally
        {
            // Flights that were started report for themselves, so only those never started are
            // made up for here. If the sweep is cancelled after 2 of 5, this reports 3 that did
            // not land.
            for (var i = flights.Count; i < swept.Count; i++)
                ReportQueueEntryFinished(hasLanded: false);
        }
    }

    private async Task ShowQueueEntry(MergeGameEntity source, string itemId, bool isSwept)
    {
        var token = isSwept ? scene.BoardPresentationToken : scene.CancellationToken;
        var (scrolling, producing) = (Board.BoardScrollVisualsConfig, scene.VisualsConfig.ProducerVisualsConfig);
        var flight = new QueueEntryAnimationCommand(
            scene.Logger, scene.CommandsRegistry, token, source, itemId, Board, scene.VisualsConfig, scene.AssetKeys.ProducerAToB, scene.QueueViewButtonTransform,
            isSwept ? scrolling.SweptFlightStartScale : new(producing.StartScale, 0), isSwept ? Board.BoardParent : null,
            isSwept ? scrolling.GetSweptFlightAToBConfig() : null);
        try
        {
            await flight.Execute();
            // Landing is announced before the finish that follows in the finally block, and not
            // once the flight's own token is cancelled.
            if (flight.DidLand && !token.IsCancellationRequested)
                Actions.QueueEntryAnimationLanded?.Invoke(source, itemId);
        }
        catch (OperationCanceledException) when (token.IsCancellationRequested)
        {
        }
        catch (Exception e)
        {
            scene.Logger.Error($"Failed to execute queue entry animation {e}", tag);
        }
        finally
        {
            ReportQueueEntryFinished(flight.DidLand);
        }
    }

    private void ReportQueueEntryFinished(bool hasLanded)
    {
        // Looks at the scene's token and not the board presentation's, so flights cut short by the
        // end of the presentation are still reported.
        if (!scene.CancellationToken.IsCancellationRequested)
            Actions.QueueEntryAnimationFinished?.Invoke(hasLanded);
    }
}
