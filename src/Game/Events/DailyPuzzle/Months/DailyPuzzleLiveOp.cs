using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Activation;
using Oravine.Game.LiveOps.Progress;

namespace Oravine.Game.Events.DailyPuzzle.Months;

/// <summary>
/// One month: activates it, and hands it to the controller, which does the rest. It has no badge and no pop-up. What it
/// queues when it ends belongs to no sequence, so the player sees nothing of it.
/// </summary>
public sealed class DailyPuzzleLiveOp(
    ILogger logger, IAssetManager assetManager, IMetricsReporter metrics, ITimeProvider timeProvider, IActionSequencerService actionSequencer,
    IGenericProgressService progressService, ILiveOpsActivationService activation, ILiveOpsRewardsService liveOpsRewards, IDailyPuzzleController controller)
    : ProgressLiveOp<DailyPuzzleLiveOpData, DailyPuzzleProgressData>(logger, assetManager, metrics, timeProvider, progressService, activation)
{
    private const SequenceKind Queue = SequenceKind.None;

    public new DailyPuzzleLiveOpData Data => base.Data;

    /// <summary>The first day of the month.</summary>
    public DateTime StartingMonth { get; private set; }

    public override long EndTime => Data.EndDate;

    public int Priority => Data.Priority ?? DailyPuzzleLiveOpRegistry.PriorityMin;

    protected override DailyPuzzleProgressData Progress
    {
        get => new() { State = Data.State, Config = Data.Config };
        set => (Data.State, Data.Config) = (value.State, value.Config);
    }

    protected override string EventType => DailyPuzzleLiveOpRegistry.TypeName;

    public override void Tick()
    {
        if (IsEndQueued || !HasCollectionTimeOver)
            return;
        IsEndQueued = true;
        QueueEnd();
    }

    protected override void OnTrigger(string triggerName) => QueueEnd();

    protected override void OnActivated() => SignalBus.Get<DailyPuzzleActivatedSignal>().Invoke(Id);

    protected override void OnActivationFailed(string? error) => SignalBus.Get<DailyPuzzleActivatedFailedSignal>().Invoke(Id);

    protected override bool ShouldWaitForAssetDownload() => false;

    protected override ILiveOpAssetDownloadHandler GetAssetDownloadHandler() => new RequiredAndOptionalAssetDownloadHandler(Id, _assetManager, [], [], Logger);

    protected override Task<bool> InitializeAsync()
    {
        TellProgress();
        return Task.FromResult(true);
    }

    protected override void OnDataUpdated(DailyPuzzleLiveOpData liveOpData)
    {
        base.OnDataUpdated(liveOpData);
        TellProgress();
        if (State == LiveOpEventState.Started)
            controller.RegisterDailyPuzzleLiveOp(this);
    }

    protected override async Task StartAsync()
    {
        await Activate();
        if (State != LiveOpEventState.Starting)
            return;
        StartingMonth = new(Data.Year, Data.Month, 1);
        controller.RegisterDailyPuzzleLiveOp(this);
    }

    protected override Task EndAsync()
    {
        if (!HasEventEnded)
            return Task.CompletedTask;
        Deactivate();
        SignalBus.Get<DailyPuzzleDeactivatedSignal>().Invoke(Id);
        return Task.CompletedTask;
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
}
