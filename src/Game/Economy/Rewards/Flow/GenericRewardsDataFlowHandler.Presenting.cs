/*
 * Presents rewards one claim at a time. PlayRewardsClaim and ClaimAccumulatedRewards add claims
 * through Enqueue, which starts OnQueueUpdated; that loop keeps the action sequencer paused until
 * the queue is empty, and completes the task of each claim after its show.
 * PlayRewardsClaimImmediately does the showing for PlayRewardsClaim and can also be called
 * directly, past the queue. The counters behind IsOpening are lowered in finally blocks, so a
 * failed show can't leave them raised.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Claiming;

namespace Oravine.Game.Economy.Rewards.Flow;

// The claim queue, and the presentations that run on it.
public sealed partial class GenericRewardsDataFlowHandler
{
    private readonly Queue<(Func<Task> Play, TaskCompletionSource Played)> _rewardsAnimationQueue = new();
    private bool _isClaimAnimationRunning;
    /// <summary>
    /// A queued claim with a chest raises this once while it waits and once more while it plays, so
    /// it can stand at 2 for a single claim. Only whether it is above zero matters.
    /// </summary>
    private int _openings;
    private int _presentations;

    /// <summary>
    /// The second test binds tighter than the first, so a coming window counts only while a
    /// presentation is running.
    /// </summary>
    public bool IsOpening => _openings > 0 || _presentations > 0 && postClaimRewardsService.IsWindowComing;

    public Task PlayRewardsClaim(IEnumerable<IGenericRewardData> rewards, InventoryUpdatePayload? inventoryUpdatePayload = null, bool claimChestSilently = false)
    {
        // Copied at once, because the claim may wait in the queue and the caller's sequence could
        // change or run again meanwhile.
        List<IGenericRewardData> items = [.. rewards];
        return Enqueue(() => PlayRewardsClaimImmediately(items, inventoryUpdatePayload, claimChestSilently), hasOpenings: items.Exists(IsOpened));
    }

    public async Task PlayRewardsClaimImmediately(
        IEnumerable<IGenericRewardData> rewards, InventoryUpdatePayload? inventoryUpdatePayload = null, bool claimChestSilently = false)
    {
        var (gifts, chests, packs) = GetSeparatedRewardsByCategories(rewards);
        // Three chests and two packs give 1, gifts alone give 0. The local keeps the number, so
        // the finally takes off just what was added.
        var openings = Math.Min(1, chests.Count + packs.Count);
        _openings += openings;
        _presentations++;
        try
        {
            await giftManager.ClaimPendingGifts(gifts);
            await ClaimChests(ChestClaimStrategyFactory.Chest, chests, claimChestSilently);
            await ClaimChests(ChestClaimStrategyFactory.Pack, packs);
        }
        finally
        {
            _openings -= openings;
            _presentations--;
        }

        // Runs after the counters have dropped, so this presentation no longer keeps IsOpening
        // true during the tasks. A show that threw doesn't get here.
        await postClaimRewardsService.RunPostRewardsTasksSequentially();
    }

    public Task ClaimQueuedRewardsImmediately(IEnumerable<IGenericRewardData> rewards) => giftManager.ClaimPendingGifts(GiftsOf(rewards));

    private async Task PlayAccumulatedClaim(List<CollectedGenericRewardChestData> chests, List<GenericRewardPackData> packs)
    {
        // What is claimed in the same moment flies together.
        await Wait.NextFrame();
        await giftManager.ClaimPendingGifts();
        await ClaimChests(ChestClaimStrategyFactory.Accumulated, chests);
        await ClaimChests(ChestClaimStrategyFactory.Pack, packs);
        await postClaimRewardsService.RunPostRewardsTasksSequentially();
    }

    // A strategy opens one chest at a time, and a presentation past the queue may run beside a queued one. So none is shared.
    private async Task ClaimChests(string strategyName, IEnumerable<IGenericRewardData> chests, bool claimChestSilently = false)
    {
        foreach (var chest in chests)
        {
            var opened = new TaskCompletionSource();
            var strategy = chestClaimStrategyFactory.Create(strategyName);
            // Attached before the flow starts, so a strategy that finishes within the next call is
            // not missed. TrySetResult accepts a repeated event, where SetResult would throw.
            strategy.OnCompleteFlow += () => opened.TrySetResult();
            strategy.InitializeClaimChestFlow(chest, indexLayer: 0, claimChestSilently);
            await opened.Task;
        }
    }

    private static bool IsOpened(IGenericRewardData reward) => reward is GenericRewardChestData or CollectedGenericRewardChestData or GenericRewardPackData;

    private Task Enqueue(Func<Task> play, bool hasOpenings)
    {
        var played = new TaskCompletionSource();
        // Counted on entry to the queue, not at the start of the show, so IsOpening is already
        // true while the claim waits behind others.
        _openings += hasOpenings ? 1 : 0;
        _rewardsAnimationQueue.Enqueue((Play, played));
        OnQueueUpdated().Forget(LogTag);
        return played.Task;

        async Task Play()
        {
            try
            {
                await play();
            }
            finally
            {
                _openings -= hasOpenings ? 1 : 0;
            }
        }
    }

    private async Task OnQueueUpdated()
    {
        // The loop that is already running will take the new claim, so a second one must not start
        // beside it.
        if (_isClaimAnimationRunning)
            return;

        _isClaimAnimationRunning = true;
        actionSequencerService.Pause(this);
        while (_rewardsAnimationQueue.TryDequeue(out var claim))
        {
            await RunAnimationTaskFromQueue(claim.Play);
            // Reached after a failed show too, because RunAnimationTaskFromQueue catches the
            // error. A caller may continue inside this call and enqueue again; the flag is still
            // set, so this loop takes that claim as well.
            claim.Played.SetResult();
        }

        _isClaimAnimationRunning = false;
        actionSequencerService.Resume(this);
    }

    // The rewards are the player's already, so a failure costs their show and no more.
    private async Task RunAnimationTaskFromQueue(Func<Task> play)
    {
        try
        {
            await play();
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception e)
        {
            logger.Exception(e, LogTag);
        }
    }
}
