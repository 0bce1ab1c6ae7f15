using System.Diagnostics;

namespace Oravine.Engine.Storage;

/// <summary>The one way out of the program into the player's browser.</summary>
public static class Links
{
    /// <summary>Hands the address to the machine; a headless host puts its own record here.</summary>
    public static Action<Uri> Opener { get; set; } = OpenInBrowser;

    /// <summary>The machine has no program that could open this address.</summary>
    public static event Action<Uri>? Failed;

    /// <summary>Opens an absolute http or https address; anything else is refused and logged.</summary>
    public static bool Open(string? address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || (uri.Scheme != Uri.UriSchemeHttp && uri.Scheme != Uri.UriSchemeHttps))
        {
            Log.Warning($"Not opened, since it is no web address: {address}", "Links");
            return false;
        }

        try
        {
            Opener(uri);
            return true;
        }
        catch (Exception e)
        {
            Log.Warning($"No browser opens: {e.Message}", "Links");
            Failed?.Invoke(uri);
            return false;
        }
    }

    // The address is one argument of a program that is named here, so no shell ever reads it.
    private static void OpenInBrowser(Uri uri)
    {
        var start = OperatingSystem.IsWindows()
            ? new ProcessStartInfo("rundll32", ["url.dll,FileProtocolHandler", uri.AbsoluteUri])
            : new ProcessStartInfo(OperatingSystem.IsMacOS() ? "open" : "xdg-open", [uri.AbsoluteUri]);
        using var browser = Process.Start(start);
    }
}
