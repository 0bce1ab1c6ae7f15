using Newtonsoft.Json;

namespace Oravine.Game.Base.Foundation.Reports;

/// <summary>Log lines of one area, in the form that the log service takes.</summary>
public sealed class CoralogixReportItem
{
    [JsonProperty("applicationName")]
    public string? ApplicationName { get; init; }

    /// <summary>The tag under which the lines were logged.</summary>
    [JsonProperty("subsystemName")]
    public string? SubsystemName { get; init; }

    [JsonProperty("computerName")]
    public string? ComputerName { get; init; }

    [JsonProperty("logEntries")]
    public IReadOnlyList<CoralogixLogItem> LogEntries { get; init; } = [];
}

public sealed class CoralogixLogItem
{
    /// <summary>Milliseconds since 1970.</summary>
    [JsonProperty("timestamp")]
    public double Timestamp { get; set; }

    [JsonProperty("severity")]
    public int Severity { get; init; }

    [JsonProperty("category")]
    public string? Category { get; init; }

    [JsonProperty("text")]
    public Dictionary<string, object?> BodyData { get; init; } = [];

    public static int GetSeverityType(ELogType type) => type switch
    {
        ELogType.Log => 3,
        ELogType.Warning => 4,
        ELogType.Error or ELogType.Assert => 5,
        ELogType.Exception => 6,
        _ => 0,
    };
}
