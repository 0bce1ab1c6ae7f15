using System.Collections.Concurrent;

namespace Oravine.Harness;

/// <summary>
/// The wire between the game and its backend. What the game sends in one frame is served in that order, and the answers
/// arrive in the next frame. Other hosts are played by a <see cref="FakeInternet"/>.
/// </summary>
public sealed class TestNetwork : IInternet
{
    private static readonly WebClient Client = new();

    private readonly TestBackend _backend;
    private readonly FakeInternet _elsewhere;
    private readonly ConcurrentQueue<Call> _calls = [];
    private readonly ConcurrentQueue<WebRequest> _requests = [];
    private readonly List<TestSocket> _sockets = [];
    private readonly List<string> _sent = [];
    private readonly List<string> _received = [];

    internal TestNetwork(TestBackend backend, FakeInternet elsewhere) => (_backend, _elsewhere) = (backend, elsewhere);

    /// <summary>Whether the machine has a network at all.</summary>
    public bool IsConnected { get; set; } = true;

    public Reachability Reachability => IsConnected ? Reachability.Lan : Reachability.None;

    /// <summary>Every request that the game has made, through all its starts.</summary>
    public IReadOnlyCollection<WebRequest> Requests => _requests;

    /// <summary>Every message that the game has sent on a socket.</summary>
    public IReadOnlyList<string> Sent => _sent;

    /// <summary>Every message that has reached the game on a socket.</summary>
    public IReadOnlyList<string> Received => _received;

    /// <summary>The messages for which this holds, in either direction, are lost on the way.</summary>
    public Func<string, bool> Loses { get; set; } = _ => false;

    /// <summary>A request waits on its way for as long as this holds.</summary>
    public Func<WebRequest, bool> Delays { get; set; } = _ => false;

    /// <summary>Grows with everything that goes over the wire.</summary>
    internal int Traffic { get; private set; }

    /// <summary>Whether the test has kept a request from the backend, which the game may log.</summary>
    internal bool HasRefused { get; private set; }

    private bool IsOpen => IsConnected && _backend.IsRunning;

    /// <summary>Hands the game a message as if the backend had sent it.</summary>
    public void Push(string message) => _sockets.Last(socket => socket.State == SocketState.Open).Hear(message);

    /// <summary>An address for which the test has told the fake internet an answer gets that one, and not the backend's.</summary>
    public Task<WebReply> Send(WebRequest request, CancellationToken token = default)
    {
        _requests.Enqueue(request);
        Traffic++;
        if (IsConnected && (!request.Address.IsLoopback || _elsewhere.Answers(request)))
            return _elsewhere.Send(request, token);

        var call = new Call(request, new());
        _calls.Enqueue(call);
        return call.Reply.Task.WaitAsync(token);
    }

    public ISocket Connect(SocketOptions options)
    {
        var socket = new TestSocket(options, message => IsOpen && Passes(message, _sent), message => Passes(message, _received));
        // A closed socket would keep the services of a former game alive.
        _sockets.RemoveAll(former => former.State == SocketState.Closed);
        _sockets.Add(socket);
        Traffic++;
        return socket;
    }

    /// <summary>Drops what was written down so far.</summary>
    internal void Forget()
    {
        _requests.Clear();
        _sent.Clear();
        _received.Clear();
    }

    /// <summary>Carries everything across that waits on either side, and lets all other threads finish.</summary>
    internal void Exchange()
    {
        Background.WaitUntilIdle();
        for (var left = _calls.Count; left > 0 && _calls.TryDequeue(out var call); left--)
        {
            if (Delays(call.Request))
            {
                _calls.Enqueue(call);
                continue;
            }

            var reply = IsOpen ? Serve(call.Request) : Refuse(call.Request);
            MainThread.Post(() => call.Reply.SetResult(reply));
        }

        foreach (var socket in _sockets)
        {
            if (IsOpen)
                socket.Flush();
            else
                socket.Cut();
        }

        Background.WaitUntilIdle();
        foreach (var socket in _sockets)
            socket.Receive();
    }

    /// <summary>The program has ended, and its connections with it.</summary>
    internal void Reset()
    {
        _calls.Clear();
        _sockets.ForEach(socket => socket.Cut());
        _sockets.Clear();
    }

    // A request's time limit counts real seconds, of which a busy machine may need any number.
    private static WebReply Serve(WebRequest request)
    {
        var limit = request.Timeout;
        request.Timeout = 0;
        var reply = Background.Run(() => Client.Send(request));
        request.Timeout = limit;
        return reply;
    }

    private WebReply Refuse(WebRequest request)
    {
        HasRefused = true;
        return new() { Request = request, Error = WebErrors.CannotConnect };
    }

    private bool Passes(string message, List<string> record)
    {
        if (Loses(message))
            return false;
        record.Add(message);
        Traffic++;
        return true;
    }

    private sealed record Call(WebRequest Request, TaskCompletionSource<WebReply> Reply);
}
