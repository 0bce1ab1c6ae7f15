/*
 * Collects extra payload values from registered functions, one for each key, when a message is
 * built. Adding a key again replaces its function but keeps its place, and GetEnrichData calls the
 * functions anew each time.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Realtime;

/// <summary>Asks the functions in the order in which they were first added.</summary>
public sealed class WebsocketMessageEnrichmentService(ILogger logger) : IWebsocketMessageEnrichmentService
{
    private readonly OrderedDictionary<string, Func<JToken?>> _enrichFunctions = [];

    public void AddEnrichAction(string key, Func<JToken?> func)
    {
        if (!string.IsNullOrEmpty(key) && func != null)
            _enrichFunctions[key] = func;
    }

    public void RemoveEnrichAction(string key) => _enrichFunctions.Remove(key);

    public IReadOnlyDictionary<string, JToken>? GetEnrichData()
    {
        if (_enrichFunctions.Count == 0)
            return null;

        try
        {
            var data = new OrderedDictionary<string, JToken>();
            foreach (var (key, function) in _enrichFunctions)
            {
                // A null leaves the key out. The clone cuts the value off from the function's own
                // token, which may change later.
                if (function() is { } value)
                    data[key] = value.DeepClone();
            }

            return data;
        }
        catch (Exception e)
        {
            // One function that throws costs the values of all, and the message goes out without
            // enrichment.
            logger.Error(e.ToString(), WebSocketConst.WebSocket);
            return null;
        }
    }
}
