using System.Buffers.Binary;
using System.Net.Sockets;
using System.Text;

namespace Oravine.Harness;

internal enum FrameKind { Text = 1, Close = 8, Ping = 9, Pong = 10 }

/// <summary>
/// The frames of a web socket, read and written by the calling thread. The framework's client can neither send a ping on
/// demand nor tell whether something has arrived, and a test that waited for it would wait for real time.
/// </summary>
internal sealed class SocketWire : IDisposable
{
    private const int Last = 0x80;
    private const int Masked = 0x80;
    private const int TwoByteLength = 126;
    private const int EightByteLength = 127;

    private readonly SocketOptions _options;
    private readonly TcpClient _client = new() { NoDelay = true, ReceiveTimeout = (int)Background.Patience.TotalMilliseconds };
    private readonly NetworkStream _stream;

    public SocketWire(SocketOptions options)
    {
        _options = options;
        _client.Connect(options.Address.Host, options.Address.Port);
        _stream = _client.GetStream();
    }

    /// <summary>Whether a frame, or the end of the connection, waits to be read.</summary>
    public bool HasNews => _client.Client.Poll(0, SelectMode.SelectRead);

    /// <summary>Asks for the socket, and gives the status of the answer.</summary>
    public int Shake()
    {
        var headers = new Dictionary<string, string?>
        {
            ["Host"] = _options.Address.Authority,
            ["Connection"] = "Upgrade",
            ["Upgrade"] = "websocket",
            ["Sec-WebSocket-Version"] = "13",
            ["Sec-WebSocket-Key"] = Convert.ToBase64String(new byte[16]),
            ["Sec-WebSocket-Protocol"] = _options.SubProtocol,
            ["Origin"] = _options.Origin,
        };
        foreach (var (name, value) in _options.Headers)
            headers[name] = value;
        var lines = headers.Where(header => !string.IsNullOrEmpty(header.Value)).Select(header => $"{header.Key}: {header.Value}\r\n");
        _stream.Write(Encoding.UTF8.GetBytes($"GET {_options.Address.PathAndQuery} HTTP/1.1\r\n{string.Concat(lines)}\r\n"));

        var answer = "";
        while (!answer.EndsWith("\r\n\r\n", StringComparison.Ordinal))
            answer += (char)ReadBytes(1)[0];
        return int.Parse(answer.Split(' ')[1]);
    }

    public void Write(FrameKind kind, byte[] payload)
    {
        var length = new byte[8];
        BinaryPrimitives.WriteInt64BigEndian(length, payload.Length);
        byte[] size = payload.Length switch
        {
            < TwoByteLength => [(byte)(Masked | payload.Length)],
            <= ushort.MaxValue => [Masked | TwoByteLength, .. length[^2..]],
            _ => [Masked | EightByteLength, .. length],
        };
        // A client must mask its frames; a mask of zeros leaves them as they are.
        _stream.Write([(byte)(Last | (int)kind), .. size, 0, 0, 0, 0, .. payload]);
    }

    public (FrameKind Kind, bool IsLast, byte[] Payload) Read()
    {
        var head = ReadBytes(2);
        var length = head[1] switch
        {
            TwoByteLength => BinaryPrimitives.ReadUInt16BigEndian(ReadBytes(2)),
            EightByteLength => (int)BinaryPrimitives.ReadInt64BigEndian(ReadBytes(8)),
            var small => small,
        };
        return ((FrameKind)(head[0] & 0x0F), (head[0] & Last) != 0, ReadBytes(length));
    }

    public void Dispose() => _client.Dispose();

    private byte[] ReadBytes(int count)
    {
        var bytes = new byte[count];
        _stream.ReadExactly(bytes);
        return bytes;
    }
}
