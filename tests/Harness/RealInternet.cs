namespace Oravine.Harness;

/// <summary>The machine's real network inside a headless host.</summary>
public sealed class RealInternet : IInternet
{
    private readonly WebClient _client = new();

    public Reachability Reachability => Reachability.Lan;

    public Task<WebReply> Send(WebRequest request, CancellationToken token = default) => _client.Send(request, token);

    public ISocket Connect(SocketOptions options) => new Socket(options);
}
