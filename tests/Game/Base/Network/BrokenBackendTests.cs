/*
 * Puts a bare TCP listener in the backend's place, so that answers can be broken below the level
 * of HTTP as well as in their JSON. Serve starts the listener and points the game at it, and must
 * run before the game sends anything. One test looks at the exception a single request ends with,
 * the other at a login that has to fail quietly.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.Environments;
using Oravine.Game.Base.Network.Login;

namespace Oravine.Game.Tests.Base.Network;

/// <summary>The game against servers that answer wrongly or not at all.</summary>
public sealed class BrokenBackendTests : IDisposable
{
    private readonly LocalBackend _game = new();
    /// <summary>
    /// Port 0 lets the system choose a free port, which is known only once the listener has
    /// started.
    /// </summary>
    private readonly TcpListener _server = new(IPAddress.Loopback, 0);

    public void Dispose()
    {
        _server.Dispose();
        _game.Dispose();
    }

    /// <summary>
    /// Status 0 means that no complete answer arrived. The third row promises 90 bytes and sends
    /// 10, so it counts as broken off; the fourth sends the same 10 bytes with the right length, so
    /// its 200 stands and only the JSON is bad.
    /// </summary>
    [Theory]
    [InlineData("", 0)]
    [InlineData("not a word of HTTP\r\n\r\n", 0)]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 90\r\n\r\n{\"userId\":", 0)]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 10\r\n\r\n{\"userId\":", 200)]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 15\r\n\r\n<html>Hi</html>", 200)]
    [InlineData("HTTP/1.1 503 Busy\r\nContent-Length: 0\r\n\r\n", 503)]
    public void A_wrong_answer_costs_the_request_and_nothing_else(string answer, int status)
    {
        Serve(answer);
        var game = _game.StartGame();
        var proxy = game.Resolve<HttpProxyFactory>().Create(new() { RetryAttempts = 1, Timeout = 1 });

        var failure = Assert.Throws<BackendCommunicationException>(
            () => _game.Host.Finish(proxy.Get<LoginResponse>(game.Resolve<IBackendConfiguration>().Address($"api/v1/things"))));

        Assert.Equal(status, (int)failure.StatusCode);
        Assert.False(failure.IsTimeout);
    }

    [Theory]
    [InlineData("""[1,2]""")]
    [InlineData("""{"userId":"u1","token":"t1"}""")]
    [InlineData("""{"userId":"u1","token":{"a":1},"profileData":{},"userData":{}}""")]
    [InlineData("null")]
    public void A_login_answer_that_lacks_something_is_no_login(string answer)
    {
        // Length counts characters, which equals the bytes sent because the answers are plain
        // ASCII.
        Serve($"HTTP/1.1 200 OK\r\nContent-Length: {answer.Length}\r\n\r\n{answer}");
        var login = _game.StartGame().Resolve<ILoginService>();

        Assert.Null(_game.Host.Finish(login.LoginWithDevice(true, "1", 1)));
        Assert.False(login.IsLoggedIn);
        Assert.DoesNotContain(_game.Host.Logged, line => line.Level == LogLevel.Exception);
    }

    private void Serve(string answer)
    {
        _server.Start();
        BackendHost.Address = new Uri($"http://{_server.LocalEndpoint}/");
        // Gives each connection the same answer, so a retry meets it again. Reading one byte or
        // more is enough to know that a request has begun, and closing the client is what ends an
        // answer that states no length.
        _ = Task.Run(async () =>
        {
            while (true)
            {
                var client = await _server.AcceptTcpClientAsync();
                await client.GetStream().ReadAtLeastAsync(new byte[65536], 1);
                await client.GetStream().WriteAsync(Encoding.UTF8.GetBytes(answer));
                client.Close();
            }
        });
    }
}
