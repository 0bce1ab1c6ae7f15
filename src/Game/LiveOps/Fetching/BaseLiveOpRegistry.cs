using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.LiveOps.Fetching;

/// <summary>A feature's registry, as the fetcher waits for it.</summary>
public interface ILiveOpRegistry
{
    bool DuringRegistration { get; }
}

/// <summary>
/// Turns the backend's list into the events of one feature: removes those that are no longer listed, and registers the
/// others by start and end, each with a default priority from the feature's band.
/// </summary>
/// <typeparam name="TResponseModel">One parsed event.</typeparam>
/// <typeparam name="TBackendResponse">The list that feeds the registry.</typeparam>
public abstract class BaseLiveOpRegistry<TResponseModel, TBackendResponse>(IMetricsReporter metricsReporter) : ILiveOpRegistry, IService
    where TResponseModel : class
    where TBackendResponse : class
{
    private readonly Subscriptions _subscriptions = new();
    private int _newestPass;

    public bool DuringRegistration { get; private set; }

    /// <summary>The events that were registered last, in their order.</summary>
    protected List<TResponseModel> ActiveLiveOps { get; set; } = [];

    protected abstract int MinPriority { get; }

    protected abstract int MaxPriority { get; }

    public virtual Task InitializeAsync()
    {
        _subscriptions
            .On(SignalBus.Get<LiveOpsDataFetchedSignal<TBackendResponse>>(), (response, dynamicIds) => RegisterLiveOps(response, dynamicIds).Forget())
            .On(SignalBus.Get<PushedLiveOpsDataFetchedSignal<TBackendResponse>>(), OnPushedLiveOpsEvent);
        return Task.CompletedTask;
    }

    public virtual Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        _newestPass++;
        DuringRegistration = false;
        return Task.CompletedTask;
    }

    /// <summary>Applies a complete list; null removes every event. A list that is overtaken while it is parsed is dropped.</summary>
    public async Task RegisterLiveOps(TBackendResponse? backendResponse, HashSet<string> dynamicLiveOps)
    {
        var pass = ++_newestPass;
        DuringRegistration = true;
        try
        {
            if (backendResponse == null)
            {
                RemoveLiveOps(_ => true);
                return;
            }

            var listed = await Wait.OnWorker(() => ParseResponse(backendResponse));
            if (pass != _newestPass)
                return;
            RemoveLiveOps(held => !listed.Exists(entry => AreEquals(entry, held)) && !dynamicLiveOps.Contains(GetLiveOpId(held)));
            ActiveLiveOps = listed;
            SortAndRegister();
        }
        finally
        {
            if (pass == _newestPass)
                DuringRegistration = false;
        }
    }

    /// <summary>Picks and converts the feature's entries. It may run on a worker, so it only reads the response.</summary>
    protected abstract List<TResponseModel> ParseResponse(TBackendResponse liveOpsResponse);

    protected abstract void RemoveEvent(TResponseModel liveOpsResponse);

    /// <summary>Whether both are the same event.</summary>
    protected abstract bool AreEquals(TResponseModel responseA, TResponseModel responseB);

    protected abstract long GetLiveOpStartTimestamp(TResponseModel response);

    protected abstract long GetLiveOpEndTimeStamp(TResponseModel response);

    /// <param name="defaultPriority">For an event whose data carry no priority.</param>
    protected abstract void RegisterLiveOp(TResponseModel responseModel, int defaultPriority);

    protected abstract string GetLiveOpId(TResponseModel response);

    protected abstract void OnPushedLiveOpsEvent(TBackendResponse? response);

    protected void SortAndRegister()
    {
        // A stable order: events with equal times keep their priorities from list to list.
        var sorted = ActiveLiveOps.Order(new LiveOpResponsePriorityComparer<TResponseModel>(GetLiveOpStartTimestamp, GetLiveOpEndTimeStamp)).ToArray();
        ActiveLiveOps = [.. sorted];
        foreach (var (index, entry) in sorted.Index())
            RegisterLiveOp(entry, Math.Min(MinPriority + index, MaxPriority));
    }

    protected void SendPushedLiveOpsMetrics(string eventId) => metricsReporter.Send("client_pushed_liveops_received", [new("source", eventId)]);

    private void RemoveLiveOps(Func<TResponseModel, bool> isGone)
    {
        // A copy, for an event that ends may take itself out of the list.
        foreach (var held in ActiveLiveOps.Where(isGone).Reverse().ToList())
        {
            RemoveEvent(held);
            ActiveLiveOps.Remove(held);
        }
    }
}
