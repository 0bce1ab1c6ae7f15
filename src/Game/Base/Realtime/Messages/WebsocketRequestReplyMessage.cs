/*
 * Adds to a request an id by which its reply is found, and a flag that asks for one. The id is
 * made once and Clone carries it over, so a late reply to an earlier attempt still answers the
 * request.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Oravine.Game.Base.Realtime;

/// <summary>A message that expects a reply, which will carry its id.</summary>
public sealed class WebsocketRequestReplyMessage : WebSocketRequestMessage
{
    public WebsocketRequestReplyMessage(
        string? topic, string? action, object? payload, string profileVersion, IReadOnlyDictionary<string, JToken>? enrichmentPayload)
        : this(GenerateUuid(), topic, action, payload, profileVersion, enrichmentPayload)
    {
    }

    public WebsocketRequestReplyMessage(
        string id, string? topic, string? action, object? payload, string profileVersion, IReadOnlyDictionary<string, JToken>? enrichmentPayload)
        : base(topic, action, payload, profileVersion, enrichmentPayload)
    {
        ID = id;
        AddMetaData("msg_uuid", id);
    }

    public string ID { get; }

    /// <summary>
    /// The order -2 places it before the properties without an order, which count as -1.
    /// </summary>
    [JsonProperty("request_reply", Order = -2)]
    public bool RequestReply => true;

    public static string GenerateUuid() => Guid.NewGuid().ToString();

    /// <summary>Another attempt of the same request, to be numbered anew.</summary>
    public WebsocketRequestReplyMessage Clone()
    {
        var clone = new WebsocketRequestReplyMessage(ID, Topic, Action, Payload, ProfileVersion, EnrichmentPayload);
        // Brings over what was added after construction, such as extra data; the constructor sets
        // only the version and the id. MessageIndex is not copied, so the clone starts at 0.
        foreach (var (key, value) in MetaData)
            clone.AddMetaData(key, value);
        return clone;
    }
}
