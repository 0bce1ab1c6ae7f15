using Oravine.Backend.Storage;

namespace Oravine.Backend.Hosting;

/// <summary>Tells the program around the backend what went wrong.</summary>
internal sealed class ErrorLog(BackendOptions options) : IService
{
    private const long QuietAfterOutage = 60_000;

    private long _lastOutage = -QuietAfterOutage - 1;

    /// <summary>Line breaks are taken out, for the text may quote a request.</summary>
    public void Write(string line) => options.OnError(line.ReplaceLineEndings(" "));

    /// <summary>
    /// For a fault of the backend's own, with its stack. While the store itself fails, as on a full disk, every request does:
    /// the first one tells it, and the next one after a minute without any.
    /// </summary>
    public void Write(string line, Exception cause)
    {
        if (!Database.IsOutage(cause))
        {
            options.OnError($"{line.ReplaceLineEndings(" ")}: {cause}");
            return;
        }

        var now = Environment.TickCount64;
        if (now - Interlocked.Exchange(ref _lastOutage, now) > QuietAfterOutage)
            Write($"{line}: {cause.Message}");
    }
}
