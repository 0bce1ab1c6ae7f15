using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network;
using Oravine.Game.LiveOps.Activation;

namespace Oravine.Game.LiveOps.Progress;

/// <summary>The data of an event whose progress the backend counts.</summary>
public interface IProgressLiveOpData : IScheduledLiveOpData
{
    /// <summary>For this player; see <see cref="LiveOpConst"/>.</summary>
    string? Status { get; set; }

    string? ParentEventId { get; }

    List<LiveOpTriggerData>? DisplayTriggers { get; }
}

/// <summary>An event whose progress the backend counts: it is activated before it starts, and over when its time or its last mission is.</summary>
/// <typeparam name="TProgress">What an activation brings: the rules, and the player's place.</typeparam>
public abstract class ProgressLiveOp<TData, TProgress>(
    ILogger logger, IAssetManager assetManager, IMetricsReporter metrics, ITimeProvider timeProvider, IGenericProgressService progressService,
    ILiveOpsActivationService activation) : ScheduledLiveOp<TData>(logger, assetManager, metrics), IActivationScheduledLiveOp, ITriggerListener
    where TData : IProgressLiveOpData
    where TProgress : GenericProgressData
{
    private bool _isActivated;

    public override long StartTime => Data.StartDate;

    public bool Started => Data.Status == LiveOpConst.Active;

    protected override LiveOpDataUpdateMode DataUpdateMode => LiveOpDataUpdateMode.Override;

    /// <summary>As the event's data hold it.</summary>
    protected abstract TProgress Progress { get; set; }

    protected abstract string EventType { get; }

    /// <summary>The end has come and waits for its turn.</summary>
    protected bool IsEndQueued { get; set; }

    protected IGenericProgressService ProgressService => progressService;

    /// <summary>Until the end date, in milliseconds.</summary>
    protected long TimeLeft => Data.EndDate - timeProvider.ServerTimeInMilliseconds;

    protected bool HasCollectionTimeOver => TimeLeft <= 0;

    protected bool HasEventEnded => HasCollectionTimeOver || progressService.HasCompletedAllMissions(Id);

    public void OnTriggerInvoked(string triggerName)
    {
        if (IsEndQueued || State is not (LiveOpEventState.Started or LiveOpEventState.Ending or LiveOpEventState.Ended))
            return;
        if (Data.DisplayTriggers?.Exists(trigger => trigger.Trigger == triggerName) == true)
            OnTrigger(triggerName);
        else
            Logger.Error($"Can't find trigger {triggerName} on event's {Id} data", GenericProgressConst.GPE);
    }

    protected abstract void OnTrigger(string triggerName);

    protected abstract void OnActivated();

    protected abstract void OnActivationFailed(string? error);

    // A list that set out before the activation may arrive after it.
    protected override void OnDataUpdated(TData liveOpData)
    {
        if (_isActivated)
            liveOpData.Status = LiveOpConst.Active;
    }

    /// <exception cref="InvalidOperationException">The event can't start for this player.</exception>
    protected async Task Activate()
    {
        if (Data.Status is LiveOpConst.Eligible or LiveOpConst.Future && !await TryActivate() || !IsComplete())
            throw new InvalidOperationException($"GPE event unable to start, status : {Data.Status}, id: {Id}");
    }

    /// <summary>Hands the progress to all who follow it.</summary>
    protected void TellProgress() => progressService.SetData(Progress);

    protected void Deactivate() => activation.DeactivateLiveOps(Id, Data.ParentEventId, completed: true);

    private bool IsComplete()
    {
        var missing = Progress.State == null ? "State" : Progress.Config == null ? "Config" : null;
        if (missing != null)
            Logger.Error($"Can't start the event without the {missing} data, id: {Id}, status : {Data.Status}");
        return missing == null;
    }

    private async Task<bool> TryActivate()
    {
        var reply = await activation.ActivateLiveOps<TProgress>(Id, Data.ParentEventId);
        if (!reply.IsSuccess)
        {
            Logger.Error($"Can't activate GPE event, id: {Id}, error: {reply.Error}");
            OnActivationFailed(reply.Error);
            return false;
        }

        (Data.Status, _isActivated) = (LiveOpConst.Active, true);
        Progress = reply.Data!;
        TellProgress();
        activation.UpdateCachedLiveOpDataAfterActivation(Id, EventType, Data);
        OnActivated();
        return true;
    }
}
