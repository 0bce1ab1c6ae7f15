using System.Globalization;
using System.Runtime.InteropServices;
using Oravine.Backend;

namespace Oravine.App;

/// <summary>The option "--backend PORT": runs the backend without a game and without a display, until the program is told to end.</summary>
internal static class BackendAlone
{
    /// <returns>The exit code.</returns>
    public static async Task<int> Run(string[] arguments)
    {
        if (arguments is not [var text] || !ushort.TryParse(text, CultureInfo.InvariantCulture, out var port))
        {
            Console.Error.WriteLine("--backend needs a port from 1 to 65535, or 0 for any free one.");
            return 2;
        }

        var ended = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        try
        {
            await using var server = await BackendServer.Start(BackendSetup.Options(Folders.Current.Root) with { Port = port });
            Console.WriteLine(server.Address.GetLeftPart(UriPartial.Authority));
            await ended.Task;
            return 0;
        }
        catch (Exception e) when (e is StartException or IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine(e.Message);
            return 1;
        }

        void End(PosixSignalContext signal)
        {
            signal.Cancel = true;
            ended.TrySetResult();
        }
    }
}
