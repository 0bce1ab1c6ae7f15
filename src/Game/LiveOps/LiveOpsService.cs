using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.LiveOps;

/// <inheritdoc cref="ILiveOpsService"/>
public sealed class LiveOpsService(
    ILogger logger, ITimeProvider timeProvider, Container container, ILiveOpsIdentifierLookupService liveOpsIdentifierLookupService)
    : ILiveOpsService, ITickable, IService
{
    private readonly Subscriptions _subscriptions = new();
    private readonly OrderedDictionary<string, IScheduledLiveOp> _liveOps = [];
    private readonly HashSet<string> _pendingEndLiveopsId = [];
    private readonly HashSet<IScheduledLiveOp> _failedToTick = [];

    /// <summary>
    /// The events in the order of their coming. The array is replaced and never changed, so a walk survives an event that
    /// registers or removes another, and any thread may read it.
    /// </summary>
    internal IScheduledLiveOp[] LiveOps { get; private set; } = [];

    public Task InitializeAsync()
    {
        _subscriptions.On(SignalBus.Get<EndLiveOpSentSignal>(), eventId => _pendingEndLiveopsId.Add(eventId));
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        foreach (var liveOp in LiveOps)
            liveOp.End();
        _liveOps.Clear();
        LiveOps = [];
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public void RegisterEvent<T>(string eventId, ILiveOpData data) where T : class, IScheduledLiveOp
    {
        if (_pendingEndLiveopsId.Contains(eventId))
            return;

        if (_liveOps.TryGetValue(eventId, out var known))
            known.UpdateData(data);
        else
            Add(eventId, container.Create<T>(), data);

        if (data is ILockedLiveOpData locked)
            liveOpsIdentifierLookupService.Register(eventId, new(locked.EventType, locked.EventSubType, (data as ILockedLiveOpTargetData)?.MatchTarget));
    }

    public void RemoveEvent(string eventId)
    {
        if (!_liveOps.TryGetValue(eventId, out var liveOp))
        {
            logger.Info($"Attempt to remove {eventId} from liveOps but the event isn't registered.");
            return;
        }

        liveOp.End();
        Drop(liveOp);
    }

    public bool IsEventActive(string eventId) => _liveOps.ContainsKey(eventId);

    public IEnumerable<T> GetActiveEvents<T>()
    {
        foreach (var liveOp in LiveOps)
        {
            if (liveOp is T wanted && liveOp.State == LiveOpEventState.Started)
                yield return wanted;
        }
    }

    public void Tick()
    {
        var now = timeProvider.ServerTimeInMilliseconds;
        var walked = LiveOps;
        foreach (var liveOp in walked)
        {
            try
            {
                Advance(liveOp, now);
            }
            catch (Exception e)
            {
                ReportFailedTick(liveOp, e);
            }
        }

        foreach (var liveOp in walked)
        {
            if (liveOp.State == LiveOpEventState.Ended)
                Drop(liveOp);
        }
    }

    private void Advance(IScheduledLiveOp liveOp, long now)
    {
        if (liveOp.State == LiveOpEventState.PendingStart && now >= liveOp.StartTime && liveOp.IsGameStateValid)
        {
            liveOp.Start();
            return;
        }

        if (liveOp.State != LiveOpEventState.Started)
            return;
        try
        {
            liveOp.Tick();
        }
        finally
        {
            // Also an event whose tick always fails ends in its time.
            if (liveOp.State == LiveOpEventState.Started && liveOp.EndTime != LiveOpsUtility.EndlessTimeStamp && now >= liveOp.EndTime)
                liveOp.End();
        }
    }

    // Once for each event: the failure may come again in every frame.
    private void ReportFailedTick(IScheduledLiveOp liveOp, Exception cause)
    {
        if (_failedToTick.Add(liveOp))
            logger.Error($"{liveOp.GetType().Name} failed to tick.\nEventId: {liveOp.Id}\nException: {cause}", LiveOpsUtility.LogTag);
    }

    private void Add(string eventId, IScheduledLiveOp liveOp, ILiveOpData data)
    {
        liveOp.Initialize(eventId, data);
        _liveOps[eventId] = liveOp;
        LiveOps = [.. _liveOps.Values];
    }

    private void Drop(IScheduledLiveOp liveOp)
    {
        // A new object may hold the id by now.
        if (_liveOps.GetValueOrDefault(liveOp.Id) != liveOp)
            return;
        _liveOps.Remove(liveOp.Id);
        _failedToTick.Remove(liveOp);
        LiveOps = [.. _liveOps.Values];
    }
}
