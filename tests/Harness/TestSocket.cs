using System.Buffers.Binary;
using System.Net.Sockets;
using System.Text;

namespace Oravine.Harness;

/// <summary>A real web socket to the backend that moves only between frames.</summary>
/// <param name="goesOut">Whether a message of the game reaches the wire.</param>
/// <param name="comesIn">Whether a message of the backend reaches the game.</param>
internal sealed class TestSocket(SocketOptions options, Func<string, bool> goesOut, Func<string, bool> comesIn) : ISocket
{
    private const int SwitchingProtocols = 101;
    private const int NoCloseCode = 1005;

    private readonly Queue<string> _outgoing = [];
    private readonly List<byte> _message = [];
    private SocketWire? _wire;
    private int? _closeCode;
    private bool _hasEnded;
    private TimeSpan? _heardAt;

    public event Action? Opened;

    public event Action<string>? MessageReceived;

    public event Action<int, string>? Closed;

    public event Action<SocketFailure>? Failed;

    public SocketState State { get; private set; }

    // Pings cost no time here: as long as the wire stands, the last one has just been answered.
    public TimeSpan? Silence =>
        State == SocketState.Open && options.PingInterval > TimeSpan.Zero ? TimeSpan.Zero : Stage.Clock.Steady - _heardAt;

    public void Send(string text)
    {
        if (State == SocketState.Open && goesOut(text))
            _outgoing.Enqueue(text);
    }

    public void Close(int code = 1000)
    {
        if (State is SocketState.Connecting or SocketState.Open)
            (_heardAt, State, _closeCode) = (Stage.Clock.Steady - Silence, SocketState.Closing, code);
    }

    /// <summary>Sends what waits, and returns when the backend has read it.</summary>
    public void Flush()
    {
        if (!_hasEnded && (_wire == null || _outgoing.Count > 0 || _closeCode != null))
            Guard(_wire == null ? Open : SendWaiting);
    }

    /// <summary>Takes in what the backend has sent so far.</summary>
    public void Receive()
    {
        while (!_hasEnded && _wire is { HasNews: true })
            Guard(() => ReadFrame());
    }

    public void Cut() => End(new("The connection was lost"));

    public void Hear(string message)
    {
        if (!comesIn(message))
            return;
        MainThread.Post(() =>
        {
            _heardAt = Stage.Clock.Steady;
            MessageReceived?.Invoke(message);
        });
    }

    private void Open()
    {
        _wire = new(options);
        if (_wire.Shake() is not SwitchingProtocols and var code)
        {
            End(new($"The server answered the handshake with {code}", code));
            return;
        }

        MainThread.Post(() =>
        {
            if (State != SocketState.Connecting)
                return;
            (State, _heardAt) = (SocketState.Open, Stage.Clock.Steady);
            Opened?.Invoke();
        });
    }

    private void SendWaiting()
    {
        while (_outgoing.TryDequeue(out var text))
            _wire!.Write(FrameKind.Text, Encoding.UTF8.GetBytes(text));
        AwaitPong();
        if (_closeCode is { } code && !_hasEnded)
            EndInOrder(code, "");
    }

    // A server reads in order, so its answer to a ping shows that it has read all that went before.
    private void AwaitPong()
    {
        _wire!.Write(FrameKind.Ping, [1]);
        while (!_hasEnded && !ReadFrame())
        {
        }
    }

    /// <summary>True for the answer to our ping.</summary>
    private bool ReadFrame()
    {
        var (kind, isLast, payload) = _wire!.Read();
        switch (kind)
        {
            case FrameKind.Pong:
                return payload is [1];
            case FrameKind.Ping:
                _wire.Write(FrameKind.Pong, payload);
                break;
            case FrameKind.Close when payload.Length < 2:
                EndInOrder(NoCloseCode, "");
                break;
            case FrameKind.Close:
                EndInOrder(BinaryPrimitives.ReadUInt16BigEndian(payload), Encoding.UTF8.GetString(payload.AsSpan(2)));
                break;
            default:
                _message.AddRange(payload);
                if (!isLast)
                    break;
                Hear(Encoding.UTF8.GetString([.. _message]));
                _message.Clear();
                break;
        }

        return false;
    }

    private void EndInOrder(int code, string reason)
    {
        _wire!.Write(FrameKind.Close, code == NoCloseCode ? [] : [(byte)(code >> 8), (byte)code]);
        End(null, code, reason);
    }

    private void Guard(Action work)
    {
        try
        {
            work();
        }
        catch (Exception e) when (e is IOException or SocketException)
        {
            End(new(e.Message, Cause: e));
        }
    }

    // Whatever goes wrong after our own close is still that close.
    private void End(SocketFailure? failure, int code = 0, string reason = "")
    {
        if (_hasEnded)
            return;
        _hasEnded = true;
        _wire?.Dispose();
        MainThread.Post(() =>
        {
            (_heardAt, State) = (Stage.Clock.Steady - Silence, SocketState.Closed);
            if (failure != null && _closeCode == null)
                Failed?.Invoke(failure);
            else
                Closed?.Invoke(_closeCode ?? code, reason);
        });
    }
}
