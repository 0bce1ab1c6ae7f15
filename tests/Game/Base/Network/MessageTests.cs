/*
 * Tests the policies that repeat, time out or refuse an HTTP call, the reuse of HTTP clients, and
 * the metrics a failure leaves behind. Send wraps a made-up attempt in the policies and counts its
 * runs in _attempts; the host's Finish then drives the task to its end, and the waits are read
 * from Clock.Steady. The answer function decides what an attempt meets: a status, an exception or
 * silence. Send resets _attempts, so counts asserted after it belong to the latest call alone.
 */
using System.Net;
using System.Security.Authentication;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.Messages;

namespace Oravine.Game.Tests.Base.Network;

/// <summary>Messages that go out without a proxy, by its policies.</summary>
public sealed class MessageTests : IDisposable
{
    private static readonly Uri Address = new("http://backend:8080/api/things");

    private readonly HeadlessHost _host = new();
    private readonly Refusals _refusals = new();
    private int _attempts;

    public void Dispose() => _host.Dispose();

    [Fact]
    public void What_fails_is_sent_again_after_longer_and_longer_waits()
    {
        // Attempt 1 throws and attempt 2 answers 502, so the waits of 0.75 s and 1.5 s both lie
        // before attempt 3 and at least 2.25 s have to pass.
        var start = _host.Clock.Steady;
        var response = _host.Finish(Send(attempt => attempt switch
        {
            1 => throw new HttpRequestException("no network"),
            2 => HttpStatusCode.BadGateway,
            _ => HttpStatusCode.OK,
        }));

        Assert.Equal((HttpStatusCode.OK, 3), (response.StatusCode, _attempts));
        Assert.True((_host.Clock.Steady - start).TotalSeconds >= 0.75 + 1.5);
        // A bad status on the last attempt is returned as the response, not thrown, after three
        // attempts in all.
        Assert.Equal(HttpStatusCode.BadGateway, _host.Finish(Send(static _ => HttpStatusCode.BadGateway)).StatusCode);
        Assert.Equal(3, _attempts);
    }

    [Fact]
    public void A_silent_host_costs_the_patience_of_each_attempt()
    {
        var start = _host.Clock.Steady;
        var call = Send(static _ => null);
        Assert.Throws<TimeoutException>(() => _host.Finish(call));
        Assert.Equal(3, _attempts);
        // Three attempts of 5 s and the two waits between them make 15 + 0.75 + 1.5 = 17.25 s, so
        // the patience has to start anew for each attempt instead of covering the whole call.
        Assert.True((_host.Clock.Steady - start).TotalSeconds >= 3 * 5 + 0.75 + 1.5);
    }

    [Fact]
    public void A_refused_token_is_told_and_not_tried_again()
    {
        Assert.Equal(HttpStatusCode.Unauthorized, _host.Finish(Send(static _ => HttpStatusCode.Unauthorized)).StatusCode);
        Assert.Equal((1, 1), (_attempts, _refusals.Count));
    }

    [Fact]
    public void Clients_are_shared_by_host_and_port_until_they_are_old()
    {
        var clients = new HttpClientFactory();
        var client = clients.Get(Address);
        Assert.Equal(new Uri("http://backend:8080/"), client.BaseAddress);
        Assert.Same(client, clients.Get(new(Address, "/other")));
        // Without a port the address means port 80, not 8080, and needs a client of its own
        // although the host is the same.
        Assert.NotSame(client, clients.Get(new("http://backend/api/things")));

        // A fresh client also takes the shared place: the next plain Get returns it, not the
        // earlier one.
        var fresh = clients.Get(Address, requireFreshInstance: true);
        Assert.NotSame(client, fresh);
        Assert.Same(fresh, clients.Get(Address));
        _host.Clock.UtcNow += TimeSpan.FromMinutes(16);
        Assert.NotSame(fresh, clients.Get(Address));
    }

    /// <summary>
    /// The literal 0 converts to HttpStatusCode and marks failures without a status. Details and
    /// reason are separate columns because they differ for the timeout and for the unknown type.
    /// </summary>
    public static TheoryData<Exception, HttpStatusCode, string, string> Failures => new()
    {
        { new HttpRequestException("x"), 0, "network problem", "network problem" },
        { new HttpRequestException("x", new WebException("x", WebExceptionStatus.NameResolutionFailure)), 0, "NameResolutionFailure", "NameResolutionFailure" },
        { new TimeoutException(), HttpStatusCode.RequestTimeout, "HttpProxy enforced timeout", "enforced timeout" },
        { new AuthenticationException(), 0, "Authentication problem", "Authentication problem" },
        { new FormatException(), 0, "Unhandled exception type", "Unknown System.FormatException" },
    };

    /// <summary>
    /// Exceptions can't be serialized for test discovery, so the rows are enumerated only when the
    /// test runs.
    /// </summary>
    [Theory]
    [MemberData(nameof(Failures), DisableDiscoveryEnumeration = true)]
    public void A_failure_is_counted_with_its_reason(Exception exception, HttpStatusCode status, string details, string reason)
    {
        var (metrics, id) = (new Metrics(), Guid.NewGuid());
        var failure = new HttpExceptionHandler(metrics).HandleException(exception, Address, id);
        Assert.Equal((status, details, id), (failure.StatusCode, failure.Details, failure.RequestId));
        Assert.Same(exception, failure.InnerException);
        Assert.Equal(["client_http_request_time", "client_http_request_response_size"], metrics.Sent.Select(sent => sent.Name));
        // The first value is "0" for the timeout too, although its StatusCode is 408.
        Assert.All(metrics.Sent, sent => Assert.Equal(["0", "backend", "/api/things", reason, "Error"], sent.Values));
    }

    /// <param name="answer">The status for each attempt; none for silence.</param>
    private Task<HttpResponseMessage> Send(Func<int, HttpStatusCode?> answer)
    {
        _attempts = 0;
        var settings = HttpProxyFactory.CreateDefaultProxyCreationParams([_refusals, new TimeoutPolicyHandler(), new NetworkErrorPolicyHandler()]);
        return settings.RunningPolicy!(async token =>
        {
            if (answer(++_attempts) is { } status)
                return new(status);
            // Silence is a wait that ends only when the token is cancelled, which is how the
            // timeout gets out of a hanging attempt.
            await Wait.Until(static () => false, token);
            return new();
        }, default);
    }

    private sealed class Refusals : UnAuthorizedPolicyHandler
    {
        public int Count { get; private set; }

        protected override void Process() => Count++;
    }

    private sealed class Metrics : IMetricsReporter
    {
        public List<(string Name, IEnumerable<string?> Values)> Sent { get; } = [];

        public void Send(string metricName, float value, IReadOnlyList<MetricDimension> dimensions) =>
            Sent.Add((metricName, dimensions.Select(dimension => dimension.Value)));
    }
}
