/*
 * Opens a pooled reader over the text, loads one value with the shared settings and then reads
 * once more, so that a second value is refused instead of dropped. The two entry points differ
 * only in whether the value may be of any type or must be an object.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Oravine.Game.Events.MiniGames.Scripted.Data;

/// <summary>Reads JSON from outside: one value of limited depth, without repeated names, in which dates stay texts.</summary>
public static class StrictJson
{
    /// <summary>
    /// A repeated name throws, where the library would otherwise keep the last one. Comments become
    /// tokens instead of being skipped, so DynamicMiniGameDataMap can refuse them by type.
    /// </summary>
    private static readonly JsonLoadSettings Settings = new()
    {
        DuplicatePropertyNameHandling = DuplicatePropertyNameHandling.Error,
        CommentHandling = CommentHandling.Load,
        LineInfoHandling = LineInfoHandling.Ignore,
    };

    /// <param name="trailing">The error when anything follows the value.</param>
    public static JToken Read(string json, int maxDepth, string trailing)
    {
        using var reader = Open(json, maxDepth);
        return End(reader, JToken.ReadFrom(reader, Settings), trailing);
    }

    public static JObject ReadObject(string json, int maxDepth, string trailing)
    {
        using var reader = Open(json, maxDepth);
        return End(reader, JObject.Load(reader, Settings), trailing);
    }

    /// <summary>
    /// With SupportMultipleContent the reader goes on past the first value, so End can throw the
    /// caller's message instead of the reader throwing its own.
    /// </summary>
    private static JsonTextReader Open(string json, int maxDepth) => new(new StringReader(json))
    {
        MaxDepth = maxDepth, DateParseHandling = DateParseHandling.None, SupportMultipleContent = true, ArrayPool = DynamicMiniGameJsonArrayPool.Shared,
    };

    private static T End<T>(JsonTextReader reader, T value, string trailing)
    {
        if (reader.Read())
            throw new ArgumentException(trailing);
        return value;
    }
}
