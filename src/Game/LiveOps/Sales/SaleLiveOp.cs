/*
 * Runs one sale through its repeating windows. StartAsync activates it with the backend, stores
 * the activation time and subscribes to signals; from then on Tick and the return from a pause
 * call UpdateWindow, which derives the current window from the clock and that stored time. An open
 * window is put in the sale registry, where pricing finds it, while the status registry holds both
 * open windows and pauses. Finish notes a reason and calls End, and EndAsync takes the sale out of
 * both registries.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Utilities;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.LiveOps.Activation;

namespace Oravine.Game.LiveOps.Sales;

/// <summary>
/// One sale: from the player's first activation on it opens and closes its windows, until they run out, the parent's offer
/// is bought, or no cheaper product is found.
/// </summary>
public sealed class SaleLiveOp(
    ILogger logger,
    IAssetManager assetManager,
    IMetricsReporter metricsReporter,
    ILiveOpsActivationService activationService,
    ITimeProvider timeProvider,
    ITtlCalculator ttlCalculator,
    SalesAllDataModel salesData,
    ISaleRegistry saleRegistry,
    ISaleStatusRegistry statusRegistry) : ScheduledLiveOp<SaleLiveOpData>(logger, assetManager, metricsReporter)
{
    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// Keeps UpdateWindow idle until StartAsync has stored the activation time, even if Tick is
    /// called earlier.
    /// </summary>
    private bool _isActivated;
    private string? _finishReason;
    /// <summary>
    /// The window now in the sale registry, or null when this sale has none there. Register and
    /// Unregister keep the two in step.
    /// </summary>
    private int? _registeredWindowIndex;
    /// <summary>
    /// The last window published as status. Comparing with it keeps Tick from publishing the same
    /// state again.
    /// </summary>
    private (int Index, bool IsOpen)? _statusWindow;

    public override long StartTime => Data.StartDate;

    public override long EndTime => Data.EndDate;

    protected override LiveOpDataUpdateMode DataUpdateMode => LiveOpDataUpdateMode.Override;

    private long Now => timeProvider.ServerTimeInMilliseconds;

    private bool IsFinished => _finishReason != null;

    // A sale that lacks any of this stays silent until its event ends.
    private SaleCycle? Cycle => Data.Config?.Sale?.Settings is { TimeFrameMinutes: > 0 } settings && salesData.GetActivatedAt(Id) is > 0 and var activatedAt
        ? new(activatedAt, Data.EndDate, settings)
        : null;

    public override void Tick() => UpdateWindow();

    protected override Task<bool> InitializeAsync()
    {
        Remember();
        return Task.FromResult(true);
    }

    protected override async Task StartAsync()
    {
        var isActive = await TryActivateLiveOpAsync();
        // The event may have been ended or withdrawn during the await; going on would subscribe
        // and register a sale that is no longer starting.
        if (State != LiveOpEventState.Starting)
            return;
        if (!isActive)
        {
            End();
            return;
        }

        // A state that was fetched meanwhile holds only the sales that had begun.
        Remember();
        // Must precede UpdateWindow: Cycle is null without a stored activation time above 0, and
        // no window would open.
        salesData.SetActivatedAt(Id, Now);
        _isActivated = true;
        _subscriptions
            .On(SignalBus.Get<SalePurchasedSignal>(), OnParentPurchased)
            .On(SignalBus.Get<SaleNoSkuFoundSignal>(), OnNoSkuFound)
            .On<StoreProductsUpdatedSignal>(OnStoreProductsUpdated)
            .On(SignalBus.Get<OnApplicationPauseSignal>(), OnApplicationPause);
        UpdateWindow();
        ReportState();
    }

    /// <summary>
    /// New settings or a new end date can move the window's bounds, so whatever is already
    /// published is published again for the same index. Moving to another window is left to the
    /// next UpdateWindow.
    /// </summary>
    protected override void OnDataUpdated(SaleLiveOpData liveOpData)
    {
        if (Cycle is not { } cycle)
            return;
        Remember();
        if (_statusWindow is var (index, isOpen))
            SetStatus(cycle, index, isOpen);
        if (_registeredWindowIndex is { } registered)
            Register(cycle, registered);
    }

    protected override Task EndAsync()
    {
        // Cleared first, so that signals raised in answer to the change announced by Unregister no
        // longer reach this sale.
        _subscriptions.Clear();
        statusRegistry.Remove(Id);
        _statusWindow = null;
        Unregister();

        // The game's own end and a withdrawal come here too; the sale is not over then.
        if (IsFinished || Now >= Data.EndDate)
            activationService.DeactivateLiveOps(Id, null, completed: true, new(_finishReason, salesData.GetActivatedAt(Id), Now));
        return Task.CompletedTask;
    }

    protected override void OnEventFailed(string message) => Logger.Error($"[Sales] event {Id} failed at step '{message}'", SaleConst.ErrorTag);

    protected override ILiveOpAssetDownloadHandler? GetAssetDownloadHandler() => null;

    protected override bool ShouldWaitForAssetDownload() => false;

    private void Remember() => salesData.Initialize(
        Id, Data.EndDate, ttlCalculator.GetTimeWithTtl(Data.EndDate, SaleConst.PlayerDataExtraTtlDaysKey, SaleConst.PlayerDataExtraTtlDaysDefault));

    /// <summary>
    /// Only a sale that is still eligible or in the future needs the backend's activation; with any
    /// other status it goes on at once. False makes StartAsync end the sale.
    /// </summary>
    private async Task<bool> TryActivateLiveOpAsync()
    {
        if (Data.Status is not (LiveOpConst.Eligible or LiveOpConst.Future))
            return true;
        var result = await activationService.ActivateLiveOps<SaleLiveOpData>(Id, null);
        if (!result.IsSuccess)
        {
            Logger.Error($"[Sales] activation failed for event {Id}: {result.Error}", SaleConst.ErrorTag);
            return false;
        }

        // Config and analytics missing from the answer keep their earlier values, while the status
        // is always taken over. The cache is updated afterwards, so it receives the merged data.
        var activated = result.Data;
        (Data.Status, Data.Config, Data.Analytics) = (activated.Status, activated.Config ?? Data.Config, activated.Analytics ?? Data.Analytics);
        activationService.UpdateCachedLiveOpDataAfterActivation(Id, Data.EventType ?? SaleConst.EventTypeName, Data);
        return true;
    }

    /// <summary>
    /// Works from the clock alone, so skipped ticks do no harm. With windows of 60 minutes, pauses
    /// of 30 and at most 2 windows, minute 70 falls in index 0 but past its end, a pause. Minute
    /// 100 is in index 1, open from 90 to 150, and at minute 150 the last window is closed and the
    /// sale finishes.
    /// </summary>
    private void UpdateWindow()
    {
        if (!_isActivated || IsFinished || Cycle is not { } cycle)
            return;
        var now = Now;
        var index = cycle.GetWindowIndex(now);
        var isOpen = now < cycle.GetWindowEnd(index);
        if (cycle.IsOver(index, isOpen))
        {
            Finish(SaleEndReason.TimerEnd);
            return;
        }

        // Status goes before registration, because Register raises SaleChangedSignal and its
        // listeners should find the new window's status.
        if (_statusWindow != (index, isOpen))
            SetStatus(cycle, index, isOpen);
        if (!isOpen)
            Unregister();
        else if (_registeredWindowIndex != index)
            Register(cycle, index);
    }

    /// <summary>
    /// The cycle is published counting from 1, so index 0 becomes 1. The end of the last possible
    /// window goes along for the time left to the whole sale.
    /// </summary>
    private void SetStatus(SaleCycle cycle, int index, bool isOpen)
    {
        _statusWindow = (index, isOpen);
        statusRegistry.Set(new(
            Id, index + 1, isOpen, cycle.GetWindowStart(index), cycle.GetWindowEnd(index), cycle.ActivatedAt, cycle.GetWindowEnd(cycle.GetLastWindowIndex()), Data));
    }

    private void Register(SaleCycle cycle, int index)
    {
        saleRegistry.Register(new(Id, cycle.GetWindowEnd(index), Data));
        // Set before the signal, so that if a listener's reaction ends the sale, Unregister still
        // sees that there is something to remove.
        _registeredWindowIndex = index;
        SignalBus.Get<SaleChangedSignal>().Invoke();
    }

    private void Unregister()
    {
        // Makes repeated calls harmless: during a pause each tick comes here, but
        // SaleChangedSignal is raised only for the first.
        if (_registeredWindowIndex == null)
            return;
        saleRegistry.Unregister(Id);
        _registeredWindowIndex = null;
        SignalBus.Get<SaleChangedSignal>().Invoke();
    }

    private void Finish(string reason)
    {
        // Set before End, since EndAsync reports this reason, and a set reason also stops
        // UpdateWindow from opening further windows.
        _finishReason = reason;
        End();
    }

    private void ReportState()
    {
        // No status exists before the first window is published or after the end, and then nothing
        // is reported.
        if (statusRegistry.TryGetById(Id, out var status))
            SignalBus.Get<SaleStateReportSignal>().Invoke(status);
    }

    private void OnParentPurchased(string parentSchedulerName)
    {
        if (parentSchedulerName == Data.Config?.AppliedEventId)
            Finish(SaleEndReason.PurchasedAll);
    }

    private void OnNoSkuFound(string saleId)
    {
        // Pricing raises this signal once for each offer without a match, so one pass can bring
        // several; the sale finishes on the first.
        if (saleId == Id && !IsFinished)
            Finish(SaleEndReason.NoSkuFound);
    }

    private void OnStoreProductsUpdated()
    {
        // Other store products can change which cheaper product matches, so offers need pricing
        // again, though only while a window is open.
        if (_registeredWindowIndex != null)
            SignalBus.Get<SaleChangedSignal>().Invoke();
    }

    private void OnApplicationPause(bool isPaused)
    {
        if (isPaused)
            return;
        // Windows may have opened or closed while the game was paused, so the state is brought up
        // to date before it is reported.
        UpdateWindow();
        ReportState();
    }
}
