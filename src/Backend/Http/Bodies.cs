using System.IO.Compression;
using System.Net;
using System.Text;

namespace Oravine.Backend.Http;

/// <summary>Reads and writes whole bodies.</summary>
internal static class Bodies
{
    /// <summary>The body, unpacked if it came as gzip. The size limit holds for both forms.</summary>
    public static async Task<byte[]> ReadBody(this HttpRequest request)
    {
        using var body = new MemoryStream();
        await request.Body.CopyToAsync(body);
        body.Position = 0;
        return request.Headers.ContentEncoding == "gzip" ? Unpack(body) : body.ToArray();
    }

    public static Task WriteJson(this HttpResponse response, string json, HttpStatusCode status = HttpStatusCode.OK)
    {
        var bytes = Encoding.UTF8.GetBytes(json);
        response.StatusCode = (int)status;
        response.ContentType = "application/json; charset=utf-8";
        response.ContentLength = bytes.Length;
        return response.Body.WriteAsync(bytes).AsTask();
    }

    private static byte[] Unpack(Stream packed)
    {
        using var source = new GZipStream(packed, CompressionMode.Decompress);
        using var body = new MemoryStream();
        Span<byte> piece = stackalloc byte[4096];
        try
        {
            while (source.Read(piece) is var count and > 0)
            {
                if (body.Length + count > Json.SizeLimit)
                    throw new Refusal(HttpStatusCode.RequestEntityTooLarge, RefusalType.Other, "The unpacked body is too large");
                body.Write(piece[..count]);
            }
        }
        catch (InvalidDataException)
        {
            throw Refusal.BadRequest("The body isn't gzip");
        }

        return body.ToArray();
    }
}
