using System.Net;
using System.Net.Sockets;
using System.Text;
using WebClient = Oravine.Engine.Web.WebClient;
using WebRequest = Oravine.Engine.Web.WebRequest;

namespace Oravine.Engine.Tests.Web;

/// <summary>The real client against a server on this machine that sends exactly the given bytes.</summary>
public sealed class WebClientTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly TcpListener _server = new(IPAddress.Loopback, 0);
    private readonly WebClient _client = new();
    private readonly string _file = Path.GetTempFileName();
    private string _received = "";

    public WebClientTests() => _server.Start();

    private string Address => $"http://{_server.LocalEndpoint}/picture.png";

    public void Dispose()
    {
        _server.Stop();
        File.Delete(_file);
        _host.Dispose();
    }

    [Fact]
    public void Sends_headers_as_given_even_on_a_get_without_body()
    {
        Serve("HTTP/1.1 200 OK\r\nX-Server-Time: 5\r\nContent-Length: 2\r\n\r\nhi");
        var request = new WebRequest("GET", Address)
        {
            Headers = { ["Content-Type"] = "application/json; charset=utf-8", ["Authorization"] = "Bearer " },
        };

        var reply = Send(request);

        Assert.Equal((200, "hi", null, "5"), (reply.Code, reply.Text, reply.Error, reply.Headers["x-server-time"]));
        Assert.Contains("\r\nContent-Type: application/json; charset=utf-8\r\n", _received);
        Assert.Contains("\r\nAuthorization: Bearer", _received);
    }

    [Fact]
    public void A_refusal_keeps_what_the_server_said()
    {
        Serve("HTTP/1.1 409 Conflict\r\nContent-Length: 10\r\n\r\n{\"type\":1}");

        var reply = Send(new WebRequest("POST", Address) { Body = "{}"u8.ToArray(), SaveTo = _file + ".none" });

        Assert.Equal((409, "HTTP/1.1 409 Conflict", "{\"type\":1}"), (reply.Code, reply.Error, reply.Text));
        Assert.False(File.Exists(_file + ".none"));
    }

    [Theory]
    [InlineData("", WebErrors.NoData)]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 10\r\n\r\nhalf", WebErrors.CannotReceive)]
    [InlineData("HTTP/1.1 302 Found\r\nLocation: /next\r\nContent-Length: 0\r\n\r\n", WebErrors.TooManyRedirects)]
    public void Failures_have_their_own_texts_and_leave_no_content(string answer, string error)
    {
        Serve(answer);

        var reply = Send(new WebRequest("GET", Address) { RedirectLimit = 0, SaveTo = _file });

        Assert.Equal(error, reply.Error);
        Assert.Equal("", File.Exists(_file) ? File.ReadAllText(_file) : "");
    }

    [Fact]
    public void An_answer_without_end_is_cut()
    {
        Serve("HTTP/1.1 200 OK\r\n\r\n" + new string('x', 1001));

        Assert.Equal(WebErrors.CannotReceive, Send(new WebRequest("GET", Address) { SizeLimit = 1000 }).Error);
    }

    [Fact]
    public void Unreachable_silent_and_unknown_hosts_differ()
    {
        var silent = Send(new WebRequest("GET", Address) { Timeout = 1 });
        var address = Address;
        _server.Stop();
        var closed = Send(new WebRequest("GET", address));

        Assert.Equal((0, WebErrors.Timeout), (silent.Code, silent.Error));
        Assert.Equal((0, WebErrors.CannotConnect), (closed.Code, closed.Error));

        // Behind a proxy it is the proxy that looks names up.
        var unknown = new Uri("http://nowhere.invalid/");
        if (HttpClient.DefaultProxy.IsBypassed(unknown))
            Assert.Equal(WebErrors.CannotResolve, Send(new WebRequest("GET", unknown)).Error);
    }

    [Fact]
    public void Downloads_as_sent_into_a_file()
    {
        Serve("HTTP/1.1 200 OK\r\nContent-Encoding: gzip\r\nContent-Length: 4\r\n\r\nzip!");
        var request = new WebRequest("GET", Address) { SaveTo = _file };

        var reply = Send(request);

        Assert.Equal("4", reply.Headers["Content-Length"]);
        Assert.Equal("zip!", File.ReadAllText(_file));
        Assert.Equal((4, 1f), (request.ReceivedBytes, request.Progress));
    }

    [Fact]
    public void The_fake_answers_like_the_network()
    {
        _host.Internet.Answer("/level", """{"id":1}""");
        _host.Internet.Answer("/level/2", "gone", 404);
        _host.Internet.Delay = 3;

        Assert.Equal("""{"id":1}""", Send(new WebRequest("GET", "http://any/level/1"), Internet.Current).Text);
        Assert.Equal("HTTP/1.1 404 Not Found", Send(new WebRequest("GET", "http://any/level/2"), Internet.Current).Error);
        Assert.Equal(WebErrors.Timeout, Send(new WebRequest("GET", "http://any/level/1") { Timeout = 2 }, Internet.Current).Error);
        Assert.Equal(WebErrors.CannotConnect, Send(new WebRequest("GET", "http://any/other"), Internet.Current).Error);
    }

    private WebReply Send(WebRequest request, IWebClient? client = null) => _host.Finish((client ?? _client).Send(request));

    private void Serve(string answer) => _ = Task.Run(async () =>
    {
        while (true)
        {
            using var connection = await _server.AcceptTcpClientAsync();
            var buffer = new byte[4096];
            var count = await connection.GetStream().ReadAsync(buffer);
            _received = Encoding.ASCII.GetString(buffer, 0, count);
            await connection.GetStream().WriteAsync(Encoding.ASCII.GetBytes(answer));
        }
    });
}
