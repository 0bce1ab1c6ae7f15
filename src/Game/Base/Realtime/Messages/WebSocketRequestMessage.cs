/*
 * Holds one outgoing message and writes it as a JSON frame. A constructor or UpdateParams fills
 * topic, action, payload and metadata, and SetMessageIndex adds the number in the order of
 * delivery. ToJson joins the enrichment to the payload only in the written frame, so the stored
 * payload stays as it was. Only the properties marked with JsonProperty are written, which is why
 * the index travels as metadata.
 */
using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Oravine.Game.Base.Realtime;

/// <summary>A message to the backend.</summary>
[JsonObject(MemberSerialization.OptIn)]
public class WebSocketRequestMessage
{
    public const string IndexKey = "msg_index";

    /// <summary>An empty message, for those that are read back from the disk.</summary>
    public WebSocketRequestMessage()
    {
    }

    public WebSocketRequestMessage(
        string? topic,
        string? action,
        object? payload,
        string profileVersion,
        IReadOnlyDictionary<string, JToken>? enrichmentPayload,
        IReadOnlyDictionary<string, string?>? metaData = null) =>
        UpdateParams(topic, action, payload, profileVersion, enrichmentPayload, metaData);

    [JsonProperty("topic", NullValueHandling = NullValueHandling.Ignore)]
    public string? Topic { get; private set; }

    [JsonProperty("action", NullValueHandling = NullValueHandling.Ignore)]
    public string? Action { get; private set; }

    [JsonProperty("payload", NullValueHandling = NullValueHandling.Ignore)]
    public object? Payload { get; private set; }

    [JsonProperty("metadata")]
    public OrderedDictionary<string, string?> MetaData { get; } = [];

    /// <summary>The place in the order of delivery; 0 until the message is queued.</summary>
    public int MessageIndex { get; private set; }

    /// <summary>Joins the payload when the frame is written.</summary>
    public IReadOnlyDictionary<string, JToken>? EnrichmentPayload { get; private set; }

    protected string ProfileVersion { get; private set; } = "";

    /// <summary>
    /// Replaces the five values but only adds to or overwrites the metadata: keys from an earlier
    /// call, the index among them, stay.
    /// </summary>
    public void UpdateParams(
        string? topic,
        string? action,
        object? payload,
        string version,
        IReadOnlyDictionary<string, JToken>? enrichmentPayload,
        IReadOnlyDictionary<string, string?>? metaData)
    {
        (Topic, Action, Payload, ProfileVersion, EnrichmentPayload) = (topic, action, payload, version, enrichmentPayload);
        AddMetaData("profile_version", version);
        // Comes after profile_version, so a caller's entry with that key wins.
        foreach (var (key, value) in metaData?.AsEnumerable() ?? [])
            AddMetaData(key, value);
    }

    public void AddMetaData(string key, string? value) => MetaData[key] = value;

    public void SetMessageIndex(int index)
    {
        MessageIndex = index;
        AddMetaData(IndexKey, index.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>The text of the frame. Only a payload that is an object is enriched.</summary>
    public string ToJson()
    {
        var frame = JObject.FromObject(this);
        if (frame["payload"] is JObject payload)
        {
            // Enrichment wins over a payload entry of the same key: {"a":1} with a=2 and b=3 gives
            // {"a":2,"b":3}. The clone keeps the shared enrichment token out of this frame's tree.
            foreach (var (key, value) in EnrichmentPayload?.AsEnumerable() ?? [])
                payload[key] = value.DeepClone();
        }

        return frame.ToString(Formatting.None);
    }

    public override string ToString() => $"{Topic}.{Action}:{MessageIndex}";
}
