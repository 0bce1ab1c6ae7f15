namespace Oravine.Game.Base.Foundation;

/// <summary>The game's logger.</summary>
public sealed class VelmoraLogger : ILogger
{
    public void Info(string message, string tag, object? context = null) => CoreLogger.Log(message, tag);

    public void Warning(string message, IReadOnlyDictionary<string, object?>? payload, string tag, object? context = null) =>
        CoreLogger.LogWarning(message, tag, PayloadOf(payload));

    public void Error(string message, IReadOnlyDictionary<string, object?>? payload, string tag, object? context = null) =>
        CoreLogger.LogError(message, tag, PayloadOf(payload), callerFilePath: null, callerMemberName: null);

    public void Exception(Exception exception, IReadOnlyDictionary<string, object?>? payload, string tag, object? context = null) =>
        CoreLogger.LogException(exception, tag, PayloadOf(payload));

    private static LoggerPayload? PayloadOf(IReadOnlyDictionary<string, object?>? payload) => payload == null ? null : new(payload);
}
