namespace Oravine.Game.Base.Foundation;

[Flags]
public enum ELogType
{
    Error = 1,
    Assert = 2,
    Warning = 4,
    Log = 8,
    Exception = 16,
}

/// <summary>What travels with a log line to those who listen.</summary>
public abstract class PayloadBase;

/// <summary>Named values of a log line.</summary>
public sealed class LoggerPayload(IReadOnlyDictionary<string, object?> data) : PayloadBase
{
    public IReadOnlyDictionary<string, object?> Data => data;
}

/// <summary>One log line, as its listeners get it.</summary>
public sealed record LogMessageData(string Message, string? Tag = null, ELogType LogType = ELogType.Log)
{
    public string? Stacktrace { get; init; }

    /// <summary>Where an error was logged.</summary>
    public string? CallerFilePath { get; init; }

    public string? CallerMemberName { get; init; }

    public PayloadBase? Payload { get; init; }
}
