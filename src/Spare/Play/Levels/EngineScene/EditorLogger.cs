using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Play.Levels.EngineScene;

/// <summary>Writes to the engine's log and nowhere else.</summary>
public sealed class EditorLogger : ILogger
{
    public void Info(string message, string tag, object? context = null) => Log.Info(message, tag);

    public void Warning(string message, IReadOnlyDictionary<string, object?>? payload, string tag = ErrorTags.Global, object? context = null) =>
        Log.Warning(WithPayload(message, payload), tag);

    public void Error(string message, IReadOnlyDictionary<string, object?>? payload, string tag = ErrorTags.Global, object? context = null) =>
        Log.Error(WithPayload(message, payload), tag);

    public void Exception(Exception exception, IReadOnlyDictionary<string, object?>? payload, string tag = ErrorTags.Global, object? context = null) =>
        Log.Exception(exception);

    private static string WithPayload(string message, IReadOnlyDictionary<string, object?>? payload) =>
        payload == null ? message : $"{message}, extraParams: {string.Join(", ", payload)}";
}
