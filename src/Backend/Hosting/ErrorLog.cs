namespace Oravine.Backend.Hosting;

/// <summary>Tells the program around the backend what went wrong.</summary>
internal sealed class ErrorLog(BackendOptions options) : IService
{
    /// <summary>Line breaks are taken out, for the text may quote a request.</summary>
    public void Write(string line) => options.OnError(line.ReplaceLineEndings(" "));

    /// <summary>For a fault of the backend's own, with its stack.</summary>
    public void Write(string line, Exception cause) => options.OnError($"{line.ReplaceLineEndings(" ")}: {cause}");
}
