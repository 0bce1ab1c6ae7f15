using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Oravine.Game.Base.Realtime;

/// <summary>A frame from the backend: a reply, which has the id of its request, or a push.</summary>
public sealed class WebSocketIncomingMessage
{
    [JsonProperty("id")]
    public string? Id { get; set; }

    [JsonProperty("topic")]
    public string? Topic { get; set; }

    [JsonProperty("payload")]
    public JToken? Payload { get; set; }

    [JsonProperty("metadata")]
    public Dictionary<string, string?> MetaData { get; set; } = [];

    /// <summary>Null for the text "null"; throws a <see cref="JsonException"/> for what is no message.</summary>
    public static WebSocketIncomingMessage? FromJson(string frame) => Json.Read<WebSocketIncomingMessage>(frame);
}
