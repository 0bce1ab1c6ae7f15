using Oravine.Game.Base.Foundation;

namespace Oravine.Harness;

/// <summary>Writes what goes wrong to the error output and leaves the rest out.</summary>
public sealed class SilentLogger : ILogger
{
    public void Info(string message, string tag, object? context = null)
    {
    }

    public void Warning(string message, IReadOnlyDictionary<string, object?>? payload, string tag, object? context = null)
    {
    }

    public void Error(string message, IReadOnlyDictionary<string, object?>? payload, string tag, object? context = null)
        => Console.Error.WriteLine(message);

    public void Exception(Exception exception, IReadOnlyDictionary<string, object?>? payload, string tag, object? context = null)
        => Console.Error.WriteLine(exception);
}
