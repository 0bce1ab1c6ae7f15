using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Tests;

/// <summary>Keeps the text of every line that was logged, from any thread.</summary>
internal sealed class RecordingLogger : ILogger
{
    private readonly List<string> _lines = [];

    /// <summary>The lines so far.</summary>
    public IReadOnlyList<string> Lines
    {
        get
        {
            lock (_lines)
                return [.. _lines];
        }
    }

    public void Info(string message, string tag, object? context = null) => Add(message);

    public void Warning(string message, IReadOnlyDictionary<string, object?>? payload, string tag, object? context = null) => Add(message);

    public void Error(string message, IReadOnlyDictionary<string, object?>? payload, string tag, object? context = null) => Add(message);

    public void Exception(Exception exception, IReadOnlyDictionary<string, object?>? payload, string tag, object? context = null) => Add(exception.Message);

    private void Add(string line)
    {
        lock (_lines)
            _lines.Add(line);
    }
}
