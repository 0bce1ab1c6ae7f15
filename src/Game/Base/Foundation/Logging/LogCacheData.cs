using System.Globalization;
using Oravine.Game.Base.Foundation.Reports;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Foundation;

public enum LogCacheType
{
    Warning = 0,
    Error = 1,
    Exception = 2,
}

/// <summary>A line that waits for the backend.</summary>
public sealed record CachedLog(string Message, string? Tag, IReadOnlyDictionary<string, object?>? Payload, LogCacheType Type)
{
    /// <summary>When it was logged, in milliseconds since 1970.</summary>
    public long Timestamp { get; init; } = Stage.Clock.UtcNow.ToUnixTimeMilliseconds();

    /// <summary>The same for lines that say the same.</summary>
    public string Hash { get; init; } = $"{Message}|{Tag}|{Type}";

    /// <summary>The payload with the time of the line, unless it has one already.</summary>
    public IReadOnlyDictionary<string, object?> PayloadWithTime()
    {
        var payload = new Dictionary<string, object?>(Payload ?? new Dictionary<string, object?>());
        if (payload.ContainsKey("original_timestamp"))
            return payload;

        payload[ErrorReporter.CachedTimestampKey] = Timestamp;
        payload["original_timestamp"] = DateTimeOffset.FromUnixTimeMilliseconds(Timestamp)
            .ToString("yyyy-MM-dd HH:mm:ss.fff", CultureInfo.InvariantCulture);
        payload["was_cached_offline"] = true;
        return payload;
    }
}

/// <summary>All lines that wait, the oldest first, and how many of them say the same.</summary>
public sealed class LogCacheData
{
    public List<CachedLog> Logs { get; init; } = [];

    public Dictionary<string, int> HashCounts { get; init; } = [];

    public void RemoveFirst(int count)
    {
        foreach (var log in Logs.Take(count))
        {
            if (HashCounts.GetValueOrDefault(log.Hash) > 1)
                HashCounts[log.Hash]--;
            else
                HashCounts.Remove(log.Hash);
        }

        Logs.RemoveRange(0, count);
    }
}
