using Oravine.Game.Base.Common;

namespace Oravine.Game.Teams.Service;

/// <summary>Something that analytics should know of the teams.</summary>
public sealed record TeamsAnalyticsEvent(string Name, IReadOnlyDictionary<string, object?> Properties);

public sealed class TeamsAnalyticsSignal : Signal<TeamsAnalyticsEvent>;

/// <summary>Reports what happens in the teams. A report that fails must not fail what it tells of.</summary>
public static class TeamsAnalytics
{
    public static void Track(string name, params ReadOnlySpan<(string Key, object? Value)> fields)
    {
        var properties = new Dictionary<string, object?>(fields.Length + 2)
        {
            ["event_id"] = Guid.NewGuid().ToString(),
            ["event_timestamp"] = new DateTimeOffset(Stage.Clock.UtcNow).ToString("O"),
        };
        foreach (var (key, value) in fields)
            properties[key] = value;

        try
        {
            SignalBus.Get<TeamsAnalyticsSignal>().Invoke(new TeamsAnalyticsEvent(name, properties));
        }
        catch (Exception e)
        {
            Log.Exception(e, "Analytics");
        }
    }
}
