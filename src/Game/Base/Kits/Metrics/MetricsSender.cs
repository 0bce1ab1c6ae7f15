using System.IO.Compression;

namespace Oravine.Game.Base.Kits.Metrics;

/// <summary>Posts measurements as packed text. What can't be sent is lost.</summary>
public sealed class MetricsSender(string url)
{
    private const int BufferSize = 4096;

    /// <summary>Sent with every batch.</summary>
    public Dictionary<string, string> Headers { get; } = new() { ["Content-Encoding"] = "gzip" };

    public async Task<MetricsSendResult> SendMetricAsync(IReadOnlyList<MetricData> batch)
    {
        var (body, size) = await Wait.OnWorker(() => Pack(batch));
        var request = new WebRequest("POST", url) { Body = body };
        foreach (var (name, value) in Headers)
            request.Headers[name] = value;
        var reply = await Internet.Current.Send(request);
        return new(reply.Code is 200 or 202, size, reply.Error, batch);
    }

    private static (byte[] Packed, int BufferSize) Pack(IReadOnlyList<MetricData> batch)
    {
        using var lines = new MemoryStream(BufferSize);
        using (var text = new StreamWriter(lines, leaveOpen: true))
        {
            foreach (var metric in batch)
                metric.WriteTo(text);
        }

        using var packed = new MemoryStream();
        using (var zip = new GZipStream(packed, CompressionLevel.Optimal))
            lines.WriteTo(zip);
        return (packed.ToArray(), lines.Capacity);
    }
}
