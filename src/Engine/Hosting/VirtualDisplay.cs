using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Oravine.Engine.Hosting;

/// <summary>A screen that exists only in memory, for machines that have none. Ends with this object.</summary>
public sealed partial class VirtualDisplay : IDisposable
{
    private readonly Process _server;
    private readonly string? _formerName = Environment.GetEnvironmentVariable("DISPLAY");

    private VirtualDisplay(Process server, string name)
    {
        _server = server;
        Name = name;
        Use(name);
    }

    public string Name { get; }

    /// <summary>Starts one and makes it the display of this process and its children.</summary>
    public static VirtualDisplay Start(int width = 1280, int height = 1024)
    {
        // The server picks a free number and writes it to the descriptor that it is given.
        var start = new ProcessStartInfo("Xvfb", $"-displayfd 1 -screen 0 {width}x{height}x24 -nolisten tcp -noreset")
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        var server = Process.Start(start)!;
        server.ErrorDataReceived += (_, _) => { };
        server.BeginErrorReadLine();
        var number = server.StandardOutput.ReadLine();
        if (string.IsNullOrEmpty(number))
            throw new InvalidOperationException("Xvfb did not start");
        return new(server, $":{number}");
    }

    public void Dispose()
    {
        Use(_formerName ?? "");
        _server.Kill();
        _server.WaitForExit();
        _server.Dispose();
    }

    /// <summary>Child processes get the framework's variables, native libraries read the system's own.</summary>
    private static void Use(string name)
    {
        Environment.SetEnvironmentVariable("DISPLAY", name);
        _ = SetVariable("DISPLAY", name, 1);
    }

    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetVariable(string name, string value, int overwrite);
}
