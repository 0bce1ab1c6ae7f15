using System.Text;

namespace Oravine.Engine.Web;

/// <summary>One attempt to ask a server for something. Its progress can be read while it is under way.</summary>
public sealed class WebRequest(string method, Uri address)
{
    private long _receivedBytes;
    private long _expectedBytes;

    public WebRequest(string method, string address) : this(method, new Uri(address))
    {
    }

    public string Method => method;

    public Uri Address => address;

    /// <summary>Sent as they are; names in any case, a later value replaces an earlier one.</summary>
    public Dictionary<string, string> Headers { get; } = new(StringComparer.OrdinalIgnoreCase);

    public byte[]? Body { get; init; }

    /// <summary>Whole seconds for the attempt from its start to the last byte; 0 sets no limit.</summary>
    public int Timeout { get; set; }

    public int RedirectLimit { get; set; } = 32;

    /// <summary>The most bytes of the reply's body. An answer may have no end.</summary>
    public long SizeLimit { get; init; } = 64 << 20;

    /// <summary>The file that takes the body of a successful reply; it is removed when the attempt fails.</summary>
    public string? SaveTo { get; init; }

    public long ReceivedBytes => Interlocked.Read(ref _receivedBytes);

    /// <summary>From 0 to 1; stays 0 until the end when the server doesn't tell the length.</summary>
    public float Progress => Interlocked.Read(ref _expectedBytes) is > 0 and var expected ? (float)ReceivedBytes / expected : 0;

    public string BodyText => Body == null ? "" : Encoding.UTF8.GetString(Body);

    internal void Expect(long? bytes)
    {
        Interlocked.Exchange(ref _receivedBytes, 0);
        Interlocked.Exchange(ref _expectedBytes, bytes ?? 0);
    }

    internal void Receive(int bytes) => Interlocked.Add(ref _receivedBytes, bytes);
}
