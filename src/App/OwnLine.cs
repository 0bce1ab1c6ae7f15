using Oravine.Backend;

namespace Oravine.App;

/// <summary>The network, on which the program gives its own backend the pass by which that tells it from other users of the machine.</summary>
internal sealed class OwnLine(IInternet network, Uri backend, string pass) : IInternet
{
    public Reachability Reachability => network.Reachability;

    public Task<WebReply> Send(WebRequest request, CancellationToken token = default)
    {
        if (IsOwn(request.Address))
            request.Headers[BackendOptions.PassHeader] = pass;
        return network.Send(request, token);
    }

    public ISocket Connect(SocketOptions options) => network.Connect(
        IsOwn(options.Address) ? options with { Headers = new Dictionary<string, string>(options.Headers) { [BackendOptions.PassHeader] = pass } } : options);

    private bool IsOwn(Uri address) => address.Authority == backend.Authority;
}
