using System.Text;

namespace Oravine.Engine.Web;

/// <summary>How an attempt ended. Failures are replies too, with an <see cref="Error"/> and whatever the server said.</summary>
public sealed class WebReply
{
    public required WebRequest Request { get; init; }

    /// <summary>The HTTP status, or 0 when no reply came.</summary>
    public int Code { get; init; }

    /// <summary>What went wrong in words that callers may test for; null after a success.</summary>
    public string? Error { get; init; }

    public bool IsSuccess => Error == null;

    public IReadOnlyDictionary<string, string> Headers { get; init; } = new Dictionary<string, string>();

    /// <summary>Empty when the body went into a file.</summary>
    public byte[] Body { get; init; } = [];

    /// <summary>The body as text, without the mark that some editors put before it.</summary>
    public string Text => Encoding.UTF8.GetString(Body).TrimStart('\uFEFF');
}

/// <summary>The texts in which failures are told.</summary>
public static class WebErrors
{
    public const string Timeout = "Request timeout";
    public const string CannotConnect = "Cannot connect to destination host";
    public const string CannotResolve = "Cannot resolve destination host";
    public const string NoSecureConnection = "Unable to complete SSL connection";
    public const string NoData = "Received no data in response";
    public const string CannotReceive = "Failed to receive data";
    public const string CannotWrite = "Unable to write data";
    public const string TooManyRedirects = "Redirect limit exceeded";

    /// <summary>The text for a reply whose status is no success; null for the others.</summary>
    internal static string? OfStatus(HttpResponseMessage response)
    {
        if (response.IsSuccessStatusCode)
            return null;
        if (response.Headers.Location != null && (int)response.StatusCode is >= 300 and < 400)
            return TooManyRedirects;
        return $"HTTP/{response.Version} {(int)response.StatusCode} {response.ReasonPhrase}".TrimEnd();
    }
}

/// <summary>A failed reply for callers that pass failures on as exceptions.</summary>
public sealed class WebRequestException(WebReply reply) : Exception(reply.Error);
