using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Tests;

/// <summary>Keeps the text of every line that was logged.</summary>
internal sealed class RecordingLogger : ILogger
{
    public List<string> Lines { get; } = [];

    public void Info(string message, string tag, object? context = null) => Lines.Add(message);

    public void Warning(string message, IReadOnlyDictionary<string, object?>? payload, string tag, object? context = null) => Lines.Add(message);

    public void Error(string message, IReadOnlyDictionary<string, object?>? payload, string tag, object? context = null) => Lines.Add(message);

    public void Exception(Exception exception, IReadOnlyDictionary<string, object?>? payload, string tag, object? context = null)
        => Lines.Add(exception.Message);
}
