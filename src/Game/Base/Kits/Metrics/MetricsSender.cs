using System.IO.Compression;
using Oravine.Engine.Time;
using Oravine.Engine.Web;

namespace Oravine.Game.Base.Kits.Metrics;

/// <summary>Posts measurements as packed text. What can't be sent is lost.</summary>
public sealed class MetricsSender(string url)
{
    /// <summary>Sent with every batch.</summary>
    public Dictionary<string, string> Headers { get; } = new() { ["Content-Encoding"] = "gzip" };

    public async Task<bool> SendMetricAsync(IReadOnlyList<MetricData> batch)
    {
        var request = new WebRequest("POST", url) { Body = await Wait.OnWorker(() => Pack(batch)) };
        foreach (var (name, value) in Headers)
            request.Headers[name] = value;
        return (await Internet.Current.Send(request)).Code is 200 or 202;
    }

    private static byte[] Pack(IReadOnlyList<MetricData> batch)
    {
        using var packed = new MemoryStream();
        using (var text = new StreamWriter(new GZipStream(packed, CompressionLevel.Optimal)))
        {
            foreach (var metric in batch)
                metric.WriteTo(text);
        }

        return packed.ToArray();
    }
}
