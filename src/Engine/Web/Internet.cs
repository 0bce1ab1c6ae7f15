using System.Net.NetworkInformation;

namespace Oravine.Engine.Web;

/// <summary>What kind of network the machine has.</summary>
public enum Reachability { None, Carrier, Lan }

/// <summary>The program's ways into the network; a headless host puts its own in their place.</summary>
public interface IInternet : IWebClient
{
    Reachability Reachability { get; }

    /// <summary>Begins to connect.</summary>
    ISocket Connect(SocketOptions options);
}

/// <summary>The machine's own network.</summary>
public sealed class Internet : IInternet
{
    private readonly WebClient _client = new();
    private Reachability? _reachability;

    private Internet() => NetworkChange.NetworkAddressChanged += (_, _) => _reachability = null;

    public static IInternet Current { get; set; } = new Internet();

    /// <summary>The program's server runs on this machine, which therefore needs no network to reach it.</summary>
    public static bool IsServerLocal { get; set; }

    public Reachability Reachability => (_reachability ??= FindReachability()) switch
    {
        Reachability.None when IsServerLocal => Reachability.Lan,
        var found => found,
    };

    public Task<WebReply> Send(WebRequest request, CancellationToken token = default) => _client.Send(request, token);

    public ISocket Connect(SocketOptions options) => new Socket(options);

    private static Reachability FindReachability()
    {
        var connected = NetworkInterface.GetAllNetworkInterfaces()
            .Where(network => network.OperationalStatus == OperationalStatus.Up && network.NetworkInterfaceType != NetworkInterfaceType.Loopback)
            .ToArray();
        if (connected.Length == 0)
            return Reachability.None;

        return connected.All(network => network.NetworkInterfaceType is NetworkInterfaceType.Wwanpp or NetworkInterfaceType.Wwanpp2)
            ? Reachability.Carrier
            : Reachability.Lan;
    }
}
