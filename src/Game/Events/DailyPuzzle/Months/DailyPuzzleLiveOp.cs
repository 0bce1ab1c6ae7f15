using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.LiveOps;
using Oravine.Game.Events.LiveOps.Activation;
using Oravine.Game.Events.LiveOps.Progress;

namespace Oravine.Game.Events.DailyPuzzle.Months;

/// <summary>
/// One month: activates it, and hands it to the controller, which does the rest. It has no badge and no pop-up. What it
/// queues when it ends belongs to no sequence, so the player sees nothing of it.
/// </summary>
public sealed class DailyPuzzleLiveOp(
    ILogger logger, IAssetManager assetManager, IMetricsReporter metrics, ITimeProvider timeProvider, IActionSequencerService actionSequencer,
    IGenericProgressService progressService, ILiveOpsActivationService activation, ILiveOpsRewardsService liveOpsRewards, IDailyPuzzleController controller)
    : ScheduledLiveOp<DailyPuzzleLiveOpData>(logger, assetManager, metrics), IActivationScheduledLiveOp, ITriggerListener
{
    private const float ActivationTimeout = 60;
    private const SequenceKind Queue = SequenceKind.None;

    private bool _isActivated;
    private bool _isEndQueued;

    public new DailyPuzzleLiveOpData Data => base.Data;

    /// <summary>The first day of the month.</summary>
    public DateTime StartingMonth { get; private set; }

    public override long StartTime => Data.StartDate;

    public override long EndTime => Data.EndDate;

    public bool Started => Activated;

    public bool Activated => Data.Status == LiveOpConst.Active;

    public int Priority => Data.Priority ?? DailyPuzzleLiveOpRegistry.PriorityMin;

    protected override LiveOpDataUpdateMode DataUpdateMode => LiveOpDataUpdateMode.Override;

    private bool HasCollectionTimeOver => timeProvider.ServerTimeInMilliseconds >= Data.EndDate;

    private bool HasEventEnded => HasCollectionTimeOver || progressService.HasCompletedAllMissions(Id);

    public override void Tick() => UpdateTimeLeft();

    public void OnTriggerInvoked(string triggerName)
    {
        if (_isEndQueued || State is not (LiveOpEventState.Started or LiveOpEventState.Ending or LiveOpEventState.Ended))
            return;
        if (Data.DisplayTriggers?.Exists(trigger => trigger.Trigger == triggerName) == true)
            QueueEnd();
        else
            Logger.Error($"Can't find trigger {triggerName} on event's {Id} data", GenericProgressConst.GPE);
    }

    protected override bool ShouldWaitForAssetDownload() => false;

    protected override ILiveOpAssetDownloadHandler GetAssetDownloadHandler() => new RequiredAndOptionalAssetDownloadHandler(Id, _assetManager, [], [], Logger);

    protected override Task<bool> InitializeAsync()
    {
        UpdateState();
        return Task.FromResult(true);
    }

    protected override void OnDataUpdated(DailyPuzzleLiveOpData liveOpData)
    {
        // A list that set out before the activation may arrive after it.
        if (_isActivated)
            liveOpData.Status = LiveOpConst.Active;
        UpdateState();
        if (State == LiveOpEventState.Started)
            controller.RegisterDailyPuzzleLiveOp(this);
    }

    protected override async Task StartAsync()
    {
        if (!await IsEligibleToStart())
            throw new InvalidOperationException($"GPE event unable to start, status : {Data.Status}, id: {Id}");
        if (State != LiveOpEventState.Starting)
            return;
        StartingMonth = new(Data.Year, Data.Month, 1);
        controller.RegisterDailyPuzzleLiveOp(this);
    }

    protected override Task EndAsync()
    {
        if (!HasEventEnded)
            return Task.CompletedTask;
        activation.DeactivateLiveOps(Id, Data.ParentEventId, completed: true);
        SignalBus.Get<DailyPuzzleDeactivatedSignal>().Invoke(Id);
        return Task.CompletedTask;
    }

    private void UpdateState() => progressService.SetData(new DailyPuzzleProgressData { State = Data.State, Config = Data.Config });

    private void UpdateTimeLeft()
    {
        if (_isEndQueued || !HasCollectionTimeOver)
            return;
        _isEndQueued = true;
        QueueEnd();
    }

    private void QueueEnd()
    {
        if (HasEventEnded)
            actionSequencer.AddAction(Queue, new RunTaskGameAction(HandleEventEnded, Priority));
    }

    private async Task HandleEventEnded()
    {
        await liveOpsRewards.ClaimAllRewardsOfEvent(Id);
        End();
    }

    private async Task<bool> IsEligibleToStart()
    {
        if (Data.Status is LiveOpConst.Eligible or LiveOpConst.Future && !await TryActivateLiveOp())
            return false;
        var missing = Data.State == null ? "State" : Data.Config == null ? "Config" : null;
        if (missing != null)
            Logger.Error($"Can't start the event without the {missing} data, id: {Id}, status : {Data.Status}");
        return missing == null;
    }

    private async Task<bool> TryActivateLiveOp()
    {
        var reply = await activation.ActivateLiveOps<DailyPuzzleProgressData>(Id, Data.ParentEventId, ActivationTimeout);
        if (!reply.IsSuccess)
        {
            Logger.Error($"Can't activate GPE event, id: {Id}, error: {reply.Error}");
            SignalBus.Get<DailyPuzzleActivatedFailedSignal>().Invoke(Id);
            return false;
        }

        (Data.State, Data.Config, Data.Status, _isActivated) = (reply.Data!.State, reply.Data.Config, LiveOpConst.Active, true);
        UpdateState();
        activation.UpdateCachedLiveOpDataAfterActivation(Id, DailyPuzzleLiveOpRegistry.TypeName, Data);
        SignalBus.Get<DailyPuzzleActivatedSignal>().Invoke(Id);
        return true;
    }
}
