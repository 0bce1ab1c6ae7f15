using Newtonsoft.Json.Linq;

namespace Oravine.Game.Base.Realtime;

/// <summary>Lets a feature add a member of its own to the payload of every message that is sent.</summary>
public interface IWebsocketMessageEnrichmentService
{
    /// <summary>The function is asked for each message; null adds nothing to that one.</summary>
    void AddEnrichAction(string key, Func<JToken?> func);

    void RemoveEnrichAction(string key);

    /// <summary>Copies of what the functions give now; null when there are none, or when one of them throws.</summary>
    IReadOnlyDictionary<string, JToken>? GetEnrichData();
}
