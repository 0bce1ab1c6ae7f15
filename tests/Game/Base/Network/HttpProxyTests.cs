/*
 * Checks the game's HTTP layer against a scripted internet: retries, headers, time limits,
 * refusals, addresses and metrics. Each test sets the replies on the host first, then sends
 * through a proxy and looks at the recorded requests or at the exception. Proxy builds one with
 * default parameters whose metrics land in _metrics, and Fail unwraps the exception that a request
 * must end with. The refusal test takes its proxy from the factory instead.
 */
using System.Net;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.Environments;

namespace Oravine.Game.Tests.Base.Network;

public sealed class HttpProxyTests : IDisposable
{
    private static readonly Uri Address = new("http://backend/api/v1/things");

    private readonly HeadlessHost _host = new();
    private readonly Metrics _metrics = new();
    private readonly Container _game;

    public HttpProxyTests()
    {
        // The host is a field and so exists before the game's services are created here.
        _game = QiroApplication.CreateRootContext();
        BackendHost.Address = new Uri("http://backend/");
    }

    public void Dispose() => _host.Dispose();

    [Fact]
    public void A_failed_request_is_sent_twice_under_one_id_and_tells_what_the_backend_said()
    {
        // The body below is 27 characters long, and this header is where the 27 in the metrics
        // comes from.
        _host.Internet.ReplyHeaders["Content-Length"] = "27";
        _host.Internet.Answer("things", """{"type":3,"message":"gone"}""", 500);

        var failure = Fail(Proxy().Post<string>(Address, new { Name = "x", Nothing = (string?)null }));

        Assert.Equal((HttpStatusCode.InternalServerError, Guid.Empty), (failure.StatusCode, failure.RequestId));
        // The details hold the raw body of the answer, from which type 3 and the message are read.
        HttpMigrationUtilities.GetErrorTypeAndMessage(failure.Details, out var type, out var message);
        Assert.Equal((ErrorType.DataNotFound, "gone"), (type, message));

        // Names go out in camel case, and a null property is sent and not dropped.
        Assert.Equal("""{"name":"x","nothing":null}""", _host.Internet.Requests[0].BodyText);
        Assert.Equal(2, _host.Internet.Requests.Count);
        Assert.NotEqual(Guid.Empty, Guid.Parse(_host.Internet.Requests[0].Headers["X-Request-Id"]));
        // The second attempt repeats the first one's id, so whoever compares ids can see that both
        // are one request.
        Assert.Equal(_host.Internet.Requests[0].Headers["X-Request-Id"], _host.Internet.Requests[1].Headers["X-Request-Id"]);
        // Metrics leaves out a value of zero, so a size without a number was reported as 0. Only
        // the first pair carries the size, and only the second the status line.
        Assert.Equal(
            [
                "client_http_request_time 500 backend /api/v1/things Error",
                "client_http_request_response_size=27 500 backend /api/v1/things Error",
                "client_http_request_time 500 backend /api/v1/things HTTP/1.1 500 Internal Server Error Error",
                "client_http_request_response_size 500 backend /api/v1/things HTTP/1.1 500 Internal Server Error Error",
            ],
            _metrics.Sent);
    }

    [Fact]
    public void Headers_depend_on_the_kind_of_request_and_the_callers_own_win()
    {
        _host.Internet.Answer("things", "");
        _game.Resolve<AuthenticationHeaderProvider>().UserToken = "t1";
        var proxy = Proxy();

        // An empty body with a good status is no error; it reads as null.
        Assert.Null(_host.Finish(proxy.Get<Thing>(Address)));
        _host.Finish(proxy.Delete(Address, new Thing()));
        _host.Finish(proxy.SendRequest<string>(HttpMethod.Get, Address, null, headers: new Dictionary<string, string> { ["Authorization"] = "mine" }));

        // GET has a content type but no request id. DELETE is the other way round, even though an
        // object was passed to it. The third request shows that a caller's own header replaces the
        // "Bearer t1" that would be set otherwise.
        var (get, delete, own) = (_host.Internet.Requests[0].Headers, _host.Internet.Requests[1].Headers, _host.Internet.Requests[2].Headers);
        Assert.Equal(("android", "Bearer t1", "application/json; charset=utf-8"), (get["X-Platform"], get["Authorization"], get["Content-Type"]));
        Assert.False(get.ContainsKey("X-Request-Id"));
        Assert.False(delete.ContainsKey("Content-Type"));
        Assert.True(delete.ContainsKey("X-Request-Id"));
        Assert.Equal("mine", own["Authorization"]);
    }

    [Fact]
    public void A_silent_backend_costs_the_patience_of_two_attempts()
    {
        // Far longer than the proxy waits, so both attempts run into their time limit.
        _host.Internet.Delay = 60;
        var start = _host.Clock.Steady;

        var failure = Fail(Proxy().Get<Thing>(Address));

        Assert.Equal((true, "Request Timeout"), (failure.IsTimeout, failure.Details));
        // Ten seconds over two attempts are five for each, with half a second of leeway. The
        // host's clock measures them.
        Assert.Equal(10, (_host.Clock.Steady - start).TotalSeconds, 0.5);
    }

    /// <summary>
    /// The cases differ in address and device token: another address, a login without a token, and
    /// a login whose token is new.
    /// </summary>
    [Theory]
    [InlineData("things", null)]
    [InlineData("users/login", null)]
    [InlineData("users/login", "new")]
    public void A_refusal_that_no_restart_can_mend_starts_none(string path, string? deviceToken)
    {
        _host.Internet.Answer("/", "", 401);
        var authentication = _game.Resolve<AuthenticationHeaderProvider>();
        (authentication.DeviceToken, authentication.IsDeviceTokenNew) = (deviceToken, deviceToken != null);

        var failure = Fail(_game.Resolve<HttpProxyFactory>().Create().Post<string>(new Uri($"http://backend/{path}"), null));

        Assert.Equal((HttpStatusCode.Unauthorized, "Authentication problem"), (failure.StatusCode, failure.Details));
        // A restart would not have to begin at once, so the game runs on for a second before the
        // log is searched for one.
        _host.Run(1);
        Assert.DoesNotContain(_host.Logged, line => line.Text.StartsWith("The game starts over", StringComparison.Ordinal));
    }

    [Fact]
    public void The_answers_headers_set_the_servers_clock()
    {
        // The header counts seconds and the clock milliseconds: 1700000000 becomes
        // 1,700,000,000,000. The range allows a minute for time that passes in between.
        _host.Internet.ReplyHeaders["x-server-time"] = "1700000000";
        // The upper-case key still fills Name, so case does not matter when answers are read.
        _host.Internet.Answer("things", """{"NAME":"x"}""");

        Assert.Equal("x", _host.Finish(Proxy().Get<Thing>(Address))?.Name);
        Assert.InRange(ServerClock.Current.ServerTimeInMilliseconds, 1_700_000_000_000, 1_700_000_060_000);
    }

    [Fact]
    public void What_is_filled_into_an_address_stays_one_segment()
    {
        var backend = _game.Resolve<IBackendConfiguration>();

        // Only filled-in values are escaped; slashes in the literal text stay. Unescaped, "a/b?c"
        // would add a segment and begin the query, and "&z" would begin another parameter.
        Assert.Equal(
            "http://backend/api/v1/users/a%2Fb%3Fc/devices?sections=x%2Cy%26z",
            backend.Address($"api/v1/users/{"a/b?c"}/devices", ("sections", "x,y&z")).AbsoluteUri);

        // Without a backend address the failure comes while the address is built, before any
        // request.
        BackendHost.Address = null;
        Assert.Throws<BackendCommunicationException>(() => backend.Address($"api/v1/devices"));
    }

    /// <summary>
    /// A type may be a name or a number, and a number outside the enum is kept as it is. A name in
    /// the wrong case counts as unreadable, like HTML: the type is then Unspecified and the whole
    /// text becomes the message.
    /// </summary>
    [Theory]
    [InlineData("""{"type":"Unauthorized","message":"who?"}""", ErrorType.Unauthorized, "who?")]
    [InlineData("""{"type":99}""", (ErrorType)99, "")]
    [InlineData("""{"type":"unauthorized"}""", ErrorType.Unspecified, """{"type":"unauthorized"}""")]
    [InlineData("<html>", ErrorType.Unspecified, "<html>")]
    public void Refusals_read_in_all_their_forms(string details, ErrorType expectedType, string expectedMessage)
    {
        HttpMigrationUtilities.GetErrorTypeAndMessage(details, out var type, out var message);

        Assert.Equal((expectedType, expectedMessage), (type, message));
    }

    /// <summary>
    /// The exception handler and the proxy get the same reporter, so what either sends ends up in
    /// one list, in order.
    /// </summary>
    private HttpProxy Proxy() => _game.Create<HttpProxy>(
        new HttpProxyCreationParams(), _game.Create<EngineWebRequestExceptionHandler>(_metrics), _metrics);

    private BackendCommunicationException Fail(Task request) => Assert.Throws<BackendCommunicationException>(() => _host.Finish(request));

    private sealed class Thing
    {
        public string? Name { get; init; }
    }

    /// <summary>
    /// Turns each metric into one line of name, value and dimension values, so that a test can
    /// compare the whole list.
    /// </summary>
    private sealed class Metrics : IMetricsReporter
    {
        public List<string> Sent { get; } = [];

        // Times differ from run to run.
        public void Send(string name, float value, IReadOnlyList<MetricDimension> dimensions) => Sent.Add(
            $"{name}{(value == 0 || name.EndsWith("time") ? "" : $"={value}")} {string.Join(' ', dimensions.Select(dimension => dimension.Value))}");
    }
}
