namespace Oravine.Game.Base.Network.Environments;

/// <summary>
/// The backend that the program has started or was pointed at. Its port is known only at run time, so the addresses in
/// the settings begin with "{backend}" or, for a socket, "{socket}".
/// </summary>
public static class BackendHost
{
    private const string WebPlace = "{backend}";
    private const string SocketPlace = "{socket}";

    static BackendHost() => Stage.Closed += () => (Address, Problem, Starting) = (null, "", Task.CompletedTask);

    /// <summary>Set by the program; without an address the game can only be played offline.</summary>
    public static Uri? Address { get; set; }

    /// <summary>Why there is no address, for whoever started the program; else empty.</summary>
    public static string Problem { get; set; } = "";

    /// <summary>Ends when the program knows the address, or that there is none.</summary>
    public static Task Starting { get; set; } = Task.CompletedTask;

    /// <summary>An address from the settings as it can be used. None when it needs this backend, and there is none.</summary>
    public static string? Fill(string? address)
    {
        if (address is not ['{', ..])
            return address;
        if (Address is not { } host)
            return null;

        return address
            .Replace(WebPlace, host.GetLeftPart(UriPartial.Authority))
            .Replace(SocketPlace, $"{(host.Scheme == Uri.UriSchemeHttps ? "wss" : "ws")}://{host.Authority}");
    }
}
