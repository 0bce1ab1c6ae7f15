/*
 * Plays the changes of a stage's bar and reward view through a queue, so that overlapping calls
 * can't animate against each other. Each public request is wrapped as an operation, and its task
 * ends when that operation has run. Compose and Update start from the claim key and data
 * remembered by the operation before, so the order of calls decides what is animated. A stage has
 * to be remembered before UpdateProgressBar may complete it.
 */
using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.Expedition.LiveOp;

namespace Oravine.Game.Events.Expedition.World.Hud;

/// <summary>Shows how far a stage has come, and what its end pays. Changes are shown one after another, in the order in which they came.</summary>
public sealed class ExpeditionProgressBarComponent(ProgressBarComponents progressBarComponents, FlyoutCollectableView rewardsHolderView) : ProgressBarComponent
{
    private readonly Queue<Func<Task>> _operationQueue = new();
    private bool _isProcessingQueue;
    private string? _rewardClaimKey;
    private ProgressBarData? _currentProgressBarData;

    /// <summary>Ends when the stage is shown.</summary>
    public Task InitProgressBar(ProgressBarData data) => EnqueueOperation(() => Compose(data));

    public Task UpdateProgressBar(ProgressBarData data) => EnqueueOperation(() => Update(data));

    public Task PlayClaimAnimation() => EnqueueOperation(() => rewardsHolderView.PlayClaimAnimation(shouldComplete: false));

    public override void SetProgress(float progress, float start, float target) => progressBarComponents.SetProgress(progress, start, target);

    public override Task UpdateProgressAsync(float oldProgress, float newProgress, float start, float target) =>
        progressBarComponents.ShowProgressAsync(oldProgress, newProgress, start, target);

    /// <summary>
    /// The wrapper hands a failure to the returned task and does not rethrow it, so the loop goes
    /// on with the next operation.
    /// </summary>
    private Task EnqueueOperation(Func<Task> operation)
    {
        var done = new TaskCompletionSource();
        _operationQueue.Enqueue(async () =>
        {
            try
            {
                await operation();
                done.SetResult();
            }
            catch (Exception failure)
            {
                // It concerns only whoever asked for it.
                done.SetException(failure);
            }
        });
        ProcessQueueIfNotRunning().Forget("Expedition");
        return done.Task;
    }

    private async Task ProcessQueueIfNotRunning()
    {
        // The caller's operation is already queued, and the running loop will reach it. No await
        // lies between the last failed TryDequeue and the reset of the flag, so on one thread no
        // operation is left behind.
        if (_isProcessingQueue)
            return;
        _isProcessingQueue = true;
        while (!IsDestroyed && _operationQueue.TryDequeue(out var operation))
            await operation();
        _isProcessingQueue = false;
    }

    private async Task Compose(ProgressBarData data)
    {
        var (points, target) = (data.MissionPoints, data.MissionTargetPoints);
        var isNewMission = IsNewMission(data);
        if (points == target)
        {
            // Points serve as their own target here, so the bar is full at once, without
            // animation.
            SetProgress(points, 0, points);
            await rewardsHolderView.ShowCompleted();
        }
        else
        {
            // A new stage jumps to its points, while a known one moves on from those last shown.
            // Update can't throw here, since the stage is neither new nor complete.
            if (isNewMission)
                SetProgress(points, 0, target);
            else
                await Update(data);
            await rewardsHolderView.Initialize(new([.. data.DynamicGrandPrize ?? []]));
        }

        Remember(data);
    }

    /// <summary>The old stage fills up before a new one is shown.</summary>
    private async Task Update(ProgressBarData data)
    {
        var shown = _currentProgressBarData;
        if (data.MissionPoints == data.MissionTargetPoints || IsNewMission(data))
        {
            if (shown == null)
                throw new InvalidOperationException("There is no stage that could be completed");
            // With 7 of 10 shown, data for another key at 2 of 20 plays 7 to 10 and remembers the
            // new stage. A following InitProgressBar for it finds the same key and draws 2 of 20.
            await UpdateProgressAsync(shown.MissionPoints, shown.MissionTargetPoints, 0, shown.MissionTargetPoints);
        }
        else
        {
            // Going from 3 to 5 points of the same stage plays just that stretch. With nothing
            // remembered it starts at 0.
            await UpdateProgressAsync(shown?.MissionPoints ?? 0, data.MissionPoints, 0, data.MissionTargetPoints);
        }

        Remember(data);
    }

    /// <summary>
    /// The remembered key starts as null, so the first data that has a key counts as a new stage.
    /// </summary>
    private bool IsNewMission(ProgressBarData data) => _rewardClaimKey != data.RewardClaimKey;

    private void Remember(ProgressBarData data) => (_rewardClaimKey, _currentProgressBarData) = (data.RewardClaimKey, data);
}
