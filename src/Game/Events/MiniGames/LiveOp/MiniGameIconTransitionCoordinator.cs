/*
 * Makes the icon of one event in a chain wait until the icon of the event before it is gone. The
 * ending event records its hide task under the key of the chain, and the starting one awaits what
 * is stored there, or nothing if no task is.
 */
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Events.MiniGames.LiveOp;

/// <inheritdoc cref="IMiniGameIconTransitionCoordinator"/>
public sealed class MiniGameIconTransitionCoordinator(ILogger logger) : IMiniGameIconTransitionCoordinator
{
    private static readonly TimeSpan MaxWait = TimeSpan.FromSeconds(3);

    private readonly Dictionary<string, Task> _pendingHideTasks = [];

    public void RecordHideTask(MiniGameLiveOpData liveOpData, Task hideTask) => _pendingHideTasks[ChainOf(liveOpData)] = SafeguardAsync(hideTask);

    public Task WaitForPendingHideAsync(MiniGameLiveOpData liveOpData) => _pendingHideTasks.GetValueOrDefault(ChainOf(liveOpData), Task.CompletedTask);

    /// <summary>
    /// An event without a parent is its own chain: event "a" has key "a", and a later event whose
    /// parent is "a" gets the same key.
    /// </summary>
    private static string ChainOf(MiniGameLiveOpData liveOpData) => string.IsNullOrEmpty(liveOpData.ParentEventId) ? liveOpData.EventId : liveOpData.ParentEventId;

    private async Task SafeguardAsync(Task hideTask)
    {
        try
        {
            // WhenAny gives back the task that finished first, and the second await rethrows its
            // fault. The fault is logged below and does not reach the waiting event.
            await await Task.WhenAny(hideTask, Wait.Seconds(MaxWait.TotalSeconds));
        }
        catch (Exception e)
        {
            logger.Error($"Icon hide task faulted while waiting for B2B transition: {e}", MiniGameUtils.LogTag);
        }
    }
}
