/*
 * Carries JSON requests to the backend, with retries, headers and measurements. The public methods
 * lead to SendRequest, which reads the answer, or to SendRequestIgnoringResponseContent, which
 * drops it. Both go through Exchange: it serialises the body, sends until success or the last
 * attempt, reports metrics and passes the response headers on. An unsuccessful reply comes back
 * from Exchange as a value; the two callers decide whether EngineWebRequestExceptionHandler turns
 * it into an exception.
 */
using System.Globalization;
using System.Text;
using Newtonsoft.Json;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Base.Network;

/// <summary>
/// Sends requests to the backend and reads the answers. Whatever goes wrong on the way, an unreadable answer included,
/// reaches the caller as a <see cref="BackendCommunicationException"/>. An empty answer reads as null.
/// </summary>
/// <remarks>Addresses come from <see cref="BackendAddresses.Address"/>.</remarks>
public sealed class HttpProxy(
    HttpProxyCreationParams settings,
    ILogger logger,
    IBackendConfiguration backend,
    IReadOnlyList<IHttpHeaderProvider> headerProviders,
    IReadOnlyList<IResponseHeaderHandler> responseHeaderHandlers,
    EngineWebRequestExceptionHandler failures,
    IInternetConnection internet,
    IOfflineService offline,
    IMetricsReporter metrics)
{
    /// <summary>
    /// A GET is given no request id, so it goes out without the X-Request-Id header.
    /// </summary>
    public Task<T?> Get<T>(Uri uri) => SendRequest<T>(HttpMethod.Get, uri, null);

    public Task<T?> Post<T>(Uri uri, object? requestBody, Guid requestId = default) =>
        SendRequest<T>(HttpMethod.Post, uri, requestBody, requestId);

    public Task<T?> Put<T>(Uri uri, object? requestBody, Guid requestId = default) =>
        SendRequest<T>(HttpMethod.Put, uri, requestBody, requestId);

    public Task Post(Uri uri, object? requestBody, Guid requestId = default) =>
        SendRequestIgnoringResponseContent(HttpMethod.Post, uri, requestBody, requestId);

    public Task Put(Uri uri, object? requestBody, Guid requestId = default) =>
        SendRequestIgnoringResponseContent(HttpMethod.Put, uri, requestBody, requestId);

    public Task Delete(Uri uri, Guid requestId = default) =>
        SendRequestIgnoringResponseContent(HttpMethod.Delete, uri, null, requestId);

    public Task Delete(Uri uri, object requestBody, Guid requestId = default) =>
        SendRequestIgnoringResponseContent(HttpMethod.Delete, uri, requestBody, requestId);

    /// <summary>The headers given here win over all others.</summary>
    public async Task<T?> SendRequest<T>(
        HttpMethod method, Uri uri, object? requestBody, Guid requestId = default, IReadOnlyDictionary<string, string>? headers = null)
    {
        var reply = await Exchange(method, uri, requestBody, requestId, headers);
        // Unlike the variant without content, this throws when offline too, because the caller
        // waits for a value.
        return reply.IsSuccess ? await Read<T>(reply, requestId) : throw failures.HandleException(reply, requestId);
    }

    /// <summary>
    /// While the game may be played offline and there is no connection, this succeeds without having reached anybody:
    /// what must not be lost needs an answer.
    /// </summary>
    public async Task SendRequestIgnoringResponseContent(HttpMethod method, Uri uri, object? requestBody, Guid requestId = default)
    {
        var reply = await Exchange(method, uri, requestBody, requestId, null);
        if (!reply.IsSuccess && !(offline.IsEnable && !internet.IsConnected))
            throw failures.HandleException(reply, requestId);
    }

    private async Task<WebReply> Exchange(
        HttpMethod method, Uri uri, object? requestBody, Guid requestId, IReadOnlyDictionary<string, string>? headers)
    {
        // Taken before the body is serialised, so the reported time covers serialising and all
        // attempts together.
        var start = Stage.Clock.Steady;
        // Serialised once, off the calling thread; each attempt sends these same bytes.
        var body = requestBody == null
            ? null
            : await Wait.OnWorker(() => Encoding.UTF8.GetBytes(Json.Write(requestBody, settings.JsonSettings)));

        // All attempts of a request carry one id, so that the backend can tell a repetition.
        if (requestId == Guid.Empty && method != HttpMethod.Get)
            requestId = Guid.NewGuid();

        WebReply reply;
        var attempt = 0;
        // The body of the loop runs before the check, so a request is sent at least once:
        // RetryAttempts of 0 or 1 means one send, 3 means up to three in total. Any unsuccessful
        // reply is repeated, whatever its code, and without a pause.
        do
        {
            // Built anew for each attempt, so the header providers are asked again and a value
            // that has changed in between is used.
            var request = CreateRequest(method, uri, body, requestId, headers);
            if (settings.VerboseLogging)
                logger.Info($"Sending {method} request at {uri}...");
            reply = await Internet.Current.Send(request);
            attempt++;
        }
        while (!reply.IsSuccess && attempt < settings.RetryAttempts);

        // One report per exchange, not per attempt: the code and size are those of the last reply.
        ReportMetrics(reply, Stage.Clock.Steady - start);
        // The handlers run before the caller reads the body or throws, and they see the headers of
        // failed replies too.
        HandOnHeaders(reply.Headers);
        return reply;
    }

    private WebRequest CreateRequest(
        HttpMethod method, Uri uri, byte[]? body, Guid requestId, IReadOnlyDictionary<string, string>? headers)
    {
        var request = new WebRequest(method.Method, uri) { Body = body, Timeout = (int)settings.Timeout };
        if (method != HttpMethod.Delete)
            request.Headers["Content-Type"] = "application/json; charset=utf-8";

        // The order of the steps from here on decides who wins: a later provider overwrites an
        // earlier one, the request id overwrites both, and the caller's headers come last. A
        // provider may return null for no headers, and a header whose value is null is left out.
        foreach (var provider in headerProviders)
        {
            foreach (var (name, value) in provider.GetHeadersForUri(uri)?.Where(header => header.Value != null) ?? [])
                request.Headers[name] = value!;
        }

        // The hosts of pictures and texts have no business with the player's token.
        if (backend.IsContentHost(uri))
            request.Headers.Remove(AuthenticationHeaderProvider.HeaderName);
        if (requestId != Guid.Empty)
            request.Headers["X-Request-Id"] = requestId.ToString();
        foreach (var (name, value) in headers?.AsEnumerable() ?? [])
            request.Headers[name] = value;
        return request;
    }

    private async Task<T?> Read<T>(WebReply reply, Guid requestId)
    {
        // For a value type this is its default, such as 0 for an int, which the caller can't tell
        // from a 0 that was sent.
        if (reply.Body.Length == 0)
            return default;
        // A string is the raw text of the answer, not parsed as JSON, so a quoted JSON string
        // keeps its quotes.
        if (typeof(T) == typeof(string))
            return (T)(object)reply.Text;

        try
        {
            // Parsed on a worker, so that a large answer doesn't hold up the calling thread.
            return await Wait.OnWorker(() => Json.Read<T>(reply.Text, settings.JsonSettings));
        }
        catch (JsonException e)
        {
            logger.Error($"The answer of {reply.Request.Address.AbsolutePath} cannot be read", ErrorTags.Network);
            // The reply itself was a success, so its code here is that of a success; the
            // JsonException goes along as the cause.
            throw new BackendCommunicationException(reply.Code, e, "Unreadable answer", requestId);
        }
    }

    private void ReportMetrics(WebReply reply, TimeSpan duration)
    {
        var length = reply.Headers.GetValueOrDefault("Content-Length");
        // The result of TryParse isn't needed: a missing or unreadable length leaves size at 0,
        // and the metric is still sent.
        float.TryParse(length, NumberStyles.Any, CultureInfo.InvariantCulture, out var size);
        MetricDimension[] dimensions =
        [
            new("status-code", reply.Code.ToString(CultureInfo.InvariantCulture)),
            new("host", reply.Request.Address.Host),
            new("path", reply.Request.Address.AbsolutePath),
            new("status", reply.IsSuccess ? "OK" : "Error"),
        ];
        metrics.Send(HttpMetrics.Time, (float)duration.TotalMilliseconds, dimensions);
        metrics.Send(HttpMetrics.ResponseSize, size, dimensions);
    }

    private void HandOnHeaders(IReadOnlyDictionary<string, string> headers)
    {
        foreach (var handler in responseHeaderHandlers)
        {
            // Caught for each handler on its own, so one that throws neither stops the others nor
            // fails a request that has already been answered.
            try
            {
                handler.ProcessHeaders(headers);
            }
            catch (Exception e)
            {
                logger.Exception(e);
            }
        }
    }
}
