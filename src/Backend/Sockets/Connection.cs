using System.Buffers;
using System.Net.WebSockets;
using System.Text;
using System.Threading.Channels;

namespace Oravine.Backend.Sockets;

/// <summary>One open socket of a player.</summary>
internal sealed class Connection(string playerId, string sessionId, WebSocket socket, Action abort)
{
    private const int BacklogLimit = 4096;

    // A player's whole state comes in one frame. The boards of merge games take most of it.
    private const int FrameLimit = 8 * Json.SizeLimit;
    private const long BacklogBytes = 16 << 20;
    private const int PieceSize = 16 * 1024;

    private readonly Channel<string> _outgoing = Channel.CreateBounded<string>(BacklogLimit);
    private readonly CancellationTokenSource _cut = new();
    private long _waitingBytes;

    public string PlayerId => playerId;

    public string SessionId => sessionId;

    /// <summary>Whether the game at the other end has been told that its state is an old one. It starts over, and reads the newer one.</summary>
    public bool IsOutdated { get; set; }

    /// <summary>Never waits: a game that has stopped reading is cut off, and holds up nobody.</summary>
    public void Post(string text)
    {
        // One message may be larger than the limit, if nothing waits before it.
        var size = SizeOf(text);
        if (Interlocked.Add(ref _waitingBytes, size) - size > BacklogBytes || !_outgoing.Writer.TryWrite(text))
            Abort();
    }

    public void Abort() => _ = _cut.CancelAsync();

    /// <summary>Carries frames both ways until either side ends the socket.</summary>
    /// <param name="receive">Gets each text frame, one after the other.</param>
    /// <param name="skip">Gets the reason for each frame that is thrown away unread.</param>
    public async Task Run(Action<ReadOnlySpan<byte>> receive, Action<string> skip)
    {
        var sending = UntilCut(SendAll);
        await UntilCut(() => ReceiveAll(receive, skip));
        _outgoing.Writer.TryComplete();
        await sending;
        if (_cut.IsCancellationRequested)
            abort();
    }

    private static long SizeOf(string text) => (long)text.Length * sizeof(char);

    private async Task UntilCut(Func<Task> work)
    {
        try
        {
            await work();
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException or IOException or ObjectDisposedException)
        {
            Abort();
        }
    }

    private async Task SendAll()
    {
        await foreach (var text in _outgoing.Reader.ReadAllAsync(_cut.Token))
        {
            await socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, endOfMessage: true, _cut.Token);
            Interlocked.Add(ref _waitingBytes, -SizeOf(text));
        }

        await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, _cut.Token);
    }

    // A frame that can't be taken doesn't end the socket: the game would reconnect and send it again, for ever.
    private async Task ReceiveAll(Action<ReadOnlySpan<byte>> receive, Action<string> skip)
    {
        var frame = new ArrayBufferWriter<byte>();
        while (!_cut.IsCancellationRequested)
        {
            var piece = await socket.ReceiveAsync(frame.GetMemory(PieceSize), _cut.Token);
            if (piece.MessageType == WebSocketMessageType.Close)
                return;

            // Beyond the limit, each piece overwrites the one before.
            if (frame.WrittenCount <= FrameLimit)
                frame.Advance(piece.Count);
            if (!piece.EndOfMessage)
                continue;

            if (piece.MessageType == WebSocketMessageType.Binary)
                skip("It is binary");
            else if (frame.WrittenCount > FrameLimit)
                skip("It is too large");
            else
                receive(frame.WrittenSpan);
            frame.ResetWrittenCount();
        }
    }
}
