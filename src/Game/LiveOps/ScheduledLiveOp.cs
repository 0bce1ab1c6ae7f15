/*
 * Drives one event through its states, while subclasses supply the work of each step. Initialize,
 * Start and End launch asynchronous runs without waiting for them, so State is what tells a caller
 * how far the event has come. Because End can run during another step's await, those steps look at
 * State again before they move it on. A failed initialization or start goes through Fail, which
 * informs the subclass and then ends the event.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.LiveOps;

/// <summary>
/// The base of every event that the backend schedules: its states, its data and the order of its steps.
/// A step that fails is logged and ends this event; nobody else hears of it.
/// </summary>
public abstract class ScheduledLiveOp<TLiveOpData>(ILogger logger, IAssetManager assetManager, IMetricsReporter metricsReporter) : IScheduledLiveOp
{
    protected readonly IAssetManager _assetManager = assetManager;
    protected readonly IMetricsReporter _metricsReporter = metricsReporter;

    public string Id { get; private set; } = "";

    public LiveOpEventState State { get; set; }

    public virtual bool IsGameStateValid => true;

    public abstract long StartTime { get; }

    public abstract long EndTime { get; }

    protected TLiveOpData Data { get; private set; } = default!;

    protected ILogger Logger { get; } = logger;

    protected abstract LiveOpDataUpdateMode DataUpdateMode { get; }

    private string Name => GetType().Name;

    public void Initialize(string id, ILiveOpData data)
    {
        Id = id;
        // The run goes on synchronously up to its first unfinished await, so Data is normally set
        // when this method returns.
        RunInitialize(data).Forget();
    }

    public void UpdateData(ILiveOpData data)
    {
        try
        {
            var liveOpData = (TLiveOpData)data;
            // In any other mode Data keeps its old value, and OnDataUpdated has to take what it
            // needs from its argument.
            if (DataUpdateMode == LiveOpDataUpdateMode.Override)
                Data = liveOpData;
            // During initialization the hook is skipped, so a subclass sees data that arrives then
            // only through Data, in Override mode.
            if (State is not (LiveOpEventState.NotInitialized or LiveOpEventState.Ending))
                OnDataUpdated(liveOpData);
        }
        catch (Exception e)
        {
            // Unlike a failed initialization or start, a failed update leaves State alone and the
            // event goes on.
            LogError($"{Name} couldn't update received data.\n{Describe(data, e)}");
        }
    }

    public void Start() => RunStart().Forget();

    public abstract void Tick();

    public void End() => RunEnd().Forget();

    /// <param name="message">The step that failed: "initialize" or "start".</param>
    protected virtual void OnEventFailed(string message) { }

    /// <summary>True when the event is ready; false ends it.</summary>
    protected abstract Task<bool> InitializeAsync();

    protected abstract void OnDataUpdated(TLiveOpData liveOpData);

    protected abstract Task StartAsync();

    protected abstract Task EndAsync();

    /// <summary>Null when the event needs no download.</summary>
    protected abstract ILiveOpAssetDownloadHandler? GetAssetDownloadHandler();

    /// <summary>Whether the assets come before <see cref="InitializeAsync"/>; otherwise they load beside it.</summary>
    protected abstract bool ShouldWaitForAssetDownload();

    private async Task RunInitialize(ILiveOpData data)
    {
        try
        {
            // The cast stands inside the try, so data of the wrong type is logged and ends the
            // event.
            Data = (TLiveOpData)data;
            var hasAssets = await PrepareAssets(data);
            // An event that was ended during one of the waits stays ended.
            if (State != LiveOpEventState.NotInitialized)
                return;
            if (hasAssets && await InitializeAsync())
            {
                // InitializeAsync is a wait too: if End ran meanwhile, PendingStart would bring
                // the ended event back.
                if (State == LiveOpEventState.NotInitialized)
                    State = LiveOpEventState.PendingStart;
                return;
            }
        }
        catch (Exception e)
        {
            LogError($"{Name} couldn't be initialized.\n{Describe(data, e)}");
        }

        // Reached after an exception, after a required download failed, or when InitializeAsync
        // returned false.
        Fail("initialize");
    }

    private async Task RunStart()
    {
        State = LiveOpEventState.Starting;
        try
        {
            await StartAsync();
            // An End during StartAsync has already set Ending or Ended, which must not be
            // overwritten.
            if (State == LiveOpEventState.Starting)
                State = LiveOpEventState.Started;
        }
        catch (Exception e)
        {
            LogError($"{Name} couldn't start. Ending\nEventId: {Id}\nException: {e}");
            Fail("start");
        }
    }

    private async Task RunEnd()
    {
        // Fail also calls End, possibly for an event that has already been ended, so a repeated
        // call must not run EndAsync again.
        if (State is LiveOpEventState.Ending or LiveOpEventState.Ended)
        {
            Logger.Warning($"{Name} tried to end more than once. Ignoring {Id}");
            return;
        }

        // Set before the await, so that a second End during EndAsync meets the check above.
        State = LiveOpEventState.Ending;
        try
        {
            await EndAsync();
        }
        catch (Exception e)
        {
            LogError($"{Name} couldn't end gracefully. might cause some artifacts for the client\nEventId: {Id}\nException: {e}");
        }

        // Reached even when EndAsync throws, so the event doesn't stay in Ending.
        State = LiveOpEventState.Ended;
    }

    private void Fail(string step)
    {
        try
        {
            OnEventFailed(step);
        }
        finally
        {
            // In the finally block, so the event ends even if the subclass's hook throws.
            End();
        }
    }

    private async Task<bool> PrepareAssets(ILiveOpData data)
    {
        // Without the wait the answer is true at once, and a download that fails later is only
        // logged.
        if (!ShouldWaitForAssetDownload())
        {
            DownloadRequiredAssetsAsyncHandler(data).Forget();
            return true;
        }

        var result = await DownloadRequiredAssets();
        ReportFailure(result, " couldn't be initialized due to required assets not loading properly.");
        return result.IsSuccess;
    }

    private async Task DownloadRequiredAssetsAsyncHandler(ILiveOpData data)
    {
        try
        {
            ReportFailure(await DownloadRequiredAssets(), " - failed to load required assets.");
        }
        catch (Exception e)
        {
            LogError($"DownloadRequiredAssets method failed.\n{Describe(data, e)}");
        }
    }

    /// <summary>
    /// No handler counts as a successful download.
    /// </summary>
    private Task<DownloadOperationResult> DownloadRequiredAssets() =>
        GetAssetDownloadHandler()?.Download() ?? Task.FromResult(new DownloadOperationResult(true));

    private void ReportFailure(DownloadOperationResult result, string what)
    {
        // A failure without an exception isn't logged here, but in the waiting path it still ends
        // the event.
        if (result is { IsSuccess: false, Exception: { } cause })
            LogError($"{Name}{what}\nEventId: {Id}, Assets: {GetAssetDownloadHandler()}, Exception: {cause}");
    }

    private string Describe(ILiveOpData? data, Exception cause) =>
        $"EventId: {Id}, ReceivedDataType: {data?.GetType().Name}, Exception: {cause}\n, ReceivedData: {data}";

    private void LogError(string message) => Logger.Error(message, LiveOpsUtility.LogTag);
}
