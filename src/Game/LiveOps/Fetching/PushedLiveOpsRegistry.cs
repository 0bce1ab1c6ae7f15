using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.LiveOps.Fetching;

/// <summary>The registry of a feature whose events come in the list's "events", and in pushes of the same form.</summary>
public abstract class PushedLiveOpsRegistry<TResponseModel>(IMetricsReporter metricsReporter)
    : BaseLiveOpRegistry<TResponseModel, LiveOpsResponse>(metricsReporter) where TResponseModel : class
{
    /// <summary>Parses the feature's own entries in their order. One that gives nothing is logged and spoils no other.</summary>
    protected List<TResponseModel> ParseEach(LiveOpsResponse response, Func<LiveOpResponse, bool> isOwn, Func<LiveOpResponse, TResponseModel?> parse)
    {
        var parsed = new List<TResponseModel>();
        foreach (var entry in (response.Events ?? []).Where(entry => entry is { EventId: not null } && isOwn(entry)))
        {
            if (parse(entry) is { } model)
                parsed.Add(model);
            else
                ReportUnreadable(entry);
        }

        return parsed;
    }

    protected virtual void ReportUnreadable(LiveOpResponse entry) =>
        CoreLogger.LogError($"The data of a {entry.EventType} can't be read.\nEventId: {entry.EventId}", LiveOpsUtility.LogTag);

    protected override void OnPushedLiveOpsEvent(LiveOpsResponse? response)
    {
        if (response is not { Events: { } entries } || ParseResponse(response) is not { Count: > 0 } pushed)
            return;

        CoreLogger.Log($"Received Pushed LiveOps event, count: {entries.Count}");
        foreach (var entry in entries)
            SendPushedLiveOpsMetrics(entry.EventId);

        // Were the old record kept too, it could be registered after the new one and undo the change.
        ActiveLiveOps = [.. ActiveLiveOps.Where(held => !pushed.Exists(entry => AreEquals(entry, held))), .. pushed];
        SortAndRegister();
    }
}
