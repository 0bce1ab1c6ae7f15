using System.IO.Compression;
using System.Text;

namespace Oravine.Game.Base.Foundation.Web;

/// <summary>Hands compressed batches of events to the analytics service.</summary>
/// <param name="analyticsServiceUrl">Asked for each batch, since the backend may not be known yet.</param>
public sealed class LogReporter(Func<string?> analyticsServiceUrl)
{
    public bool HasAddress => !string.IsNullOrEmpty(analyticsServiceUrl());

    /// <summary>Any answer counts as a success, a refusal too: the service has seen the batch.</summary>
    public async Task<NetworkResponse> ReportLog(byte[] compressed)
    {
        var request = new WebRequest("POST", analyticsServiceUrl()!) { Body = compressed };
        request.Headers["x-compress"] = "true";
        request.Headers["Content-Encoding"] = "gzip";
        var reply = await Internet.Current.Send(request);
        return new NetworkResponse(reply.Code != 0, reply.Text);
    }
}

public static class GZipUtil
{
    public static byte[] Compress(string text)
    {
        using var compressed = new MemoryStream();
        using (var gzip = new GZipStream(compressed, CompressionLevel.Optimal))
            gzip.Write(Encoding.UTF8.GetBytes(text));
        return compressed.ToArray();
    }
}
