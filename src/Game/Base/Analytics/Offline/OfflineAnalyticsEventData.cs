using Newtonsoft.Json;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Base.Analytics.Offline;

/// <summary>An event as it is stored. Nothing changes it any more, so any thread may write it out.</summary>
public sealed class OfflineAnalyticsEventData
{
    public string EventName { get; set; } = "";

    [JsonProperty(ObjectCreationHandling = ObjectCreationHandling.Reuse)]
    public IDictionary<string, object?> Parameters { get; set; } = new OrderedDictionary<string, object?>();

    public int ToSdks { get; set; }

    public bool FlushImmediately { get; set; }

    /// <summary>Only of an event with a value.</summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    public float? Value { get; set; }

    /// <summary>Only of a purchase.</summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    public PurchaseData? Purchase { get; set; }

    public static OfflineAnalyticsEventData Of(IAnalyticsEvent live) => new()
    {
        EventName = live.Name,
        Parameters = new OrderedDictionary<string, object?>(live.AsDictionary()),
        ToSdks = (int)live.ToSdks,
        FlushImmediately = live.FlushImmediately,
        Value = live is ValueAnalyticsEvent valued ? valued.Value : null,
        Purchase = live is IAPAnalyticsEvent paid ? new(paid.ProductId, paid.Currency, paid.Price, paid.TransactionId, paid.Signature, paid.PurchaseData) : null,
    };

    /// <summary>A new event of the kind that was stored. Sinks may keep it, and add to its parameters.</summary>
    public AnalyticsEvent ToEvent()
    {
        var toSdks = (AnalyticsSdkIdFlags)ToSdks;
        var restored = this switch
        {
            { Purchase: { } paid } => new IAPAnalyticsEvent(
                EventName, toSdks, paid.ProductId, paid.Currency, paid.Price, paid.TransactionId, paid.Signature, paid.Data),
            { Value: { } value } => new ValueAnalyticsEvent(EventName, value, FlushImmediately, toSdks),
            _ => new AnalyticsEvent(EventName),
        };
        restored.SetValues(EventName, new OrderedDictionary<string, object?>(Parameters), FlushImmediately, toSdks);
        return restored;
    }

    public sealed record PurchaseData(string? ProductId, string? Currency, double Price, string? TransactionId, string? Signature, string? Data);
}

/// <summary>One bucket: events in the order in which they were stored.</summary>
public sealed class OfflineAnalyticsStorageData : ICopiedForStorage
{
    public List<OfflineAnalyticsEventData> Events { get; set; } = [];

    public object Copy() => new OfflineAnalyticsStorageData { Events = [.. Events] };
}

/// <summary>Which buckets there are, and how much is in them.</summary>
public sealed class OfflineAnalyticsMetadata
{
    /// <summary>Without the events that tell of pruned buckets.</summary>
    public int TotalEventsStored;

    /// <summary>The bucket that takes new events.</summary>
    public int CurrentBucketIndex;

    public List<int> ActiveBucketIndices = [0];

    /// <summary>How many buckets were deleted unsent.</summary>
    public int OptimizationCount;
}
