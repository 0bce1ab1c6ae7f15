using System.Collections.Concurrent;

namespace Oravine.Engine.Web;

/// <summary>Sends requests; every outcome but the caller's own cancellation is a reply.</summary>
public interface IWebClient
{
    Task<WebReply> Send(WebRequest request, CancellationToken token = default);
}

/// <summary>Sends requests over the network.</summary>
public sealed class WebClient : IWebClient
{
    // The limit of redirects belongs to the handler, so each limit in use has a client of its own.
    private readonly ConcurrentDictionary<int, HttpClient> _clients = new();

    public async Task<WebReply> Send(WebRequest request, CancellationToken token = default)
    {
        using var timeout = CancellationTokenSource.CreateLinkedTokenSource(token);
        if (request.Timeout > 0)
            timeout.CancelAfter(TimeSpan.FromSeconds(request.Timeout));

        try
        {
            // The first steps of a request, above all of the first one, take longer than a frame has time for.
            await Task.CompletedTask.ConfigureAwait(ConfigureAwaitOptions.ForceYielding);
            return await Attempt(request, timeout.Token).ConfigureAwait(false);
        }
        catch (Exception e) when (!token.IsCancellationRequested)
        {
            return new WebReply { Request = request, Error = Describe(e) };
        }
    }

    private static HttpClient CreateClient(int redirectLimit) => new(new SocketsHttpHandler
    {
        AllowAutoRedirect = redirectLimit > 0,
        MaxAutomaticRedirections = Math.Max(1, redirectLimit),
        UseCookies = false,
        Proxy = new OutwardProxy(),
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
    })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    private async Task<WebReply> Attempt(WebRequest request, CancellationToken token)
    {
        var client = _clients.GetOrAdd(request.RedirectLimit, CreateClient);
        using var message = CreateMessage(request);
        using var response = await client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, token).ConfigureAwait(false);

        var error = WebErrors.OfStatus(response);
        var body = error == null && request.SaveTo != null
            ? await Save(response, request, request.SaveTo, token).ConfigureAwait(false)
            : await Read(response, request, token).ConfigureAwait(false);

        return new WebReply
        {
            Request = request,
            Code = (int)response.StatusCode,
            Error = error,
            Headers = response.Headers.Concat(response.Content.Headers)
                .ToDictionary(header => header.Key, header => string.Join(", ", header.Value), StringComparer.OrdinalIgnoreCase),
            Body = body,
        };
    }

    private static HttpRequestMessage CreateMessage(WebRequest request)
    {
        var message = new HttpRequestMessage(new HttpMethod(request.Method), request.Address)
        {
            Content = request.Body == null ? null : new ByteArrayContent(request.Body),
        };
        foreach (var (name, value) in request.Headers)
        {
            if (message.Headers.TryAddWithoutValidation(name, value))
                continue;

            // Headers such as Content-Type belong to a body, and are wanted without one too.
            message.Content ??= new ByteArrayContent([]);
            message.Content.Headers.TryAddWithoutValidation(name, value);
        }

        return message;
    }

    private static async Task<byte[]> Read(HttpResponseMessage response, WebRequest request, CancellationToken token)
    {
        using var body = new MemoryStream();
        await Copy(response, request, body, token).ConfigureAwait(false);
        return body.ToArray();
    }

    private static async Task<byte[]> Save(HttpResponseMessage response, WebRequest request, string path, CancellationToken token)
    {
        try
        {
            await using var file = OpenFile(path);
            await Copy(response, request, file, token).ConfigureAwait(false);
            return [];
        }
        catch
        {
            File.Delete(path);
            throw;
        }
    }

    private static FileStream OpenFile(string path)
    {
        try
        {
            return new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.None, 1, useAsync: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            throw new WriteException(e);
        }
    }

    private static async Task Copy(HttpResponseMessage response, WebRequest request, Stream target, CancellationToken token)
    {
        request.Expect(response.Content.Headers.ContentLength);
        var buffer = new byte[81920];
        await using var source = await response.Content.ReadAsStreamAsync(token).ConfigureAwait(false);
        while (await source.ReadAsync(buffer, token).ConfigureAwait(false) is > 0 and var count)
        {
            try
            {
                await target.WriteAsync(buffer.AsMemory(0, count), token).ConfigureAwait(false);
            }
            catch (IOException e)
            {
                throw new WriteException(e);
            }

            request.Receive(count);
            if (request.ReceivedBytes > request.SizeLimit)
                throw new IOException("The answer has no end");
        }
    }

    private static string Describe(Exception exception) => exception switch
    {
        OperationCanceledException => WebErrors.Timeout,
        WriteException => WebErrors.CannotWrite,
        HttpRequestException request => request.HttpRequestError switch
        {
            HttpRequestError.NameResolutionError => WebErrors.CannotResolve,
            HttpRequestError.ConnectionError => WebErrors.CannotConnect,
            HttpRequestError.SecureConnectionError => WebErrors.NoSecureConnection,
            HttpRequestError.ResponseEnded => WebErrors.NoData,
            _ => WebErrors.CannotReceive,
        },
        IOException => WebErrors.CannotReceive,
        _ => exception.Message,
    };

    private sealed class WriteException(Exception cause) : Exception(cause.Message, cause);
}
