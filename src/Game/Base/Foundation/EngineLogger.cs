using Oravine.Engine;

namespace Oravine.Game.Base.Foundation;

/// <summary>Logs to the engine's outlet.</summary>
public sealed class EngineLogger : ILogger
{
    public void Info(string message, string tag, object? context = null) => Log.Info(message, tag);

    public void Warning(string message, IReadOnlyDictionary<string, object?>? payload, string tag, object? context = null) => Log.Warning(message, tag);

    public void Error(string message, IReadOnlyDictionary<string, object?>? payload, string tag, object? context = null) => Log.Error(message, tag);

    public void Exception(Exception exception, IReadOnlyDictionary<string, object?>? payload, string tag, object? context = null)
        => Log.Exception(exception, tag);
}
