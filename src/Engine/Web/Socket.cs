using System.Diagnostics;
using System.Net.WebSockets;
using System.Text;
using System.Threading.Channels;
using Oravine.Engine.Time;

namespace Oravine.Engine.Web;

/// <summary>A web socket over the network, which begins to connect when it is made.</summary>
public sealed class Socket : ISocket
{
    private static readonly TimeSpan CloseTimeout = TimeSpan.FromSeconds(2);

    private readonly SocketOptions _options;
    private readonly ClientWebSocket _socket = new();
    private readonly SynchronizationContext _mainThread = SynchronizationContext.Current ?? new();
    private readonly CancellationTokenSource _end = new();
    private readonly Channel<string> _outgoing = Channel.CreateUnbounded<string>();
    private long _heardAt;
    private bool _hasOpened;
    private int _closeCode;

    public Socket(SocketOptions options)
    {
        _options = options;
        Configure(_socket.Options);
        Task.Run(Run).Forget("Socket");
    }

    public event Action? Opened;

    public event Action<string>? MessageReceived;

    public event Action<int, string>? Closed;

    public event Action<SocketFailure>? Failed;

    public SocketState State { get; private set; }

    public TimeSpan? Silence => _hasOpened ? Stopwatch.GetElapsedTime(Volatile.Read(ref _heardAt)) : null;

    public void Send(string text)
    {
        if (State == SocketState.Open)
            _outgoing.Writer.TryWrite(text);
    }

    public void Close(int code = 1000)
    {
        if (State is SocketState.Closing or SocketState.Closed)
            return;

        _closeCode = code;
        _outgoing.Writer.TryComplete();
        _end.CancelAfter(State == SocketState.Open ? CloseTimeout : TimeSpan.Zero);
        State = SocketState.Closing;
    }

    private void Configure(ClientWebSocketOptions options)
    {
        options.CollectHttpResponseDetails = true;
        options.KeepAliveInterval = _options.PingInterval;
        if (_options.PingInterval > TimeSpan.Zero)
            options.KeepAliveTimeout = _options.PingTimeout;
        if (_options.Compressed)
            options.DangerousDeflateOptions = new WebSocketDeflateOptions();
        if (_options.SubProtocol != null)
            options.AddSubProtocol(_options.SubProtocol);
        if (!string.IsNullOrEmpty(_options.Origin))
            options.SetRequestHeader("Origin", _options.Origin);
        foreach (var (name, value) in _options.Headers)
            options.SetRequestHeader(name, value);
    }

    // The platform reports no answers to pings, so they are noticed where the bytes come in.
    private HttpMessageInvoker CreateConnector()
    {
        var handler = HttpClientFactory.CreateRuntimeHttpClientHandler();
        handler.PlaintextStreamFilter = (connection, _) =>
            new(new WatchedStream(connection.PlaintextStream, () => Volatile.Write(ref _heardAt, Stopwatch.GetTimestamp())));
        return new HttpMessageInvoker(handler);
    }

    private async Task Run()
    {
        using var connector = CreateConnector();
        try
        {
            await _socket.ConnectAsync(_options.Address, connector, _end.Token);
            Report(Open);
            await Task.WhenAll(Receive(), SendQueued());
            var code = (int)(_socket.CloseStatus ?? WebSocketCloseStatus.Empty);
            Report(() => End(code, _socket.CloseStatusDescription ?? "", null));
        }
        catch (Exception e)
        {
            var failure = new SocketFailure(e.Message, (int)_socket.HttpStatusCode, e);
            Report(() => End(_closeCode, "", failure));
        }
        finally
        {
            _socket.Dispose();
        }
    }

    private async Task Receive()
    {
        var buffer = new byte[16384];
        using var message = new MemoryStream();
        try
        {
            while (true)
            {
                var part = await _socket.ReceiveAsync(buffer.AsMemory(), _end.Token);
                if (part.MessageType == WebSocketMessageType.Close)
                    return;

                message.Write(buffer, 0, part.Count);
                if (message.Length > _options.SizeLimit)
                    throw new IOException("The message has no end");
                if (!part.EndOfMessage)
                    continue;

                var text = Encoding.UTF8.GetString(message.GetBuffer(), 0, (int)message.Length);
                message.SetLength(0);
                Report(() => MessageReceived?.Invoke(text));
            }
        }
        finally
        {
            _outgoing.Writer.TryComplete();
        }
    }

    // The queue ends when either side closes; the close frame goes out behind the last message.
    private async Task SendQueued()
    {
        await foreach (var text in _outgoing.Reader.ReadAllAsync())
            await _socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, endOfMessage: true, _end.Token);

        var code = _closeCode == 0 ? WebSocketCloseStatus.NormalClosure : (WebSocketCloseStatus)_closeCode;
        await _socket.CloseOutputAsync(code, null, _end.Token);
    }

    private void Report(Action happening) => _mainThread.Post(static happening => ((Action)happening!)(), happening);

    private void Open()
    {
        if (State != SocketState.Connecting)
            return;

        State = SocketState.Open;
        _hasOpened = true;
        Opened?.Invoke();
    }

    // Whatever goes wrong after our own close is still that close.
    private void End(int code, string reason, SocketFailure? failure)
    {
        var wasClosing = State == SocketState.Closing;
        State = SocketState.Closed;
        if (failure != null && !wasClosing)
            Failed?.Invoke(failure);
        else
            Closed?.Invoke(code, reason);
    }
}
