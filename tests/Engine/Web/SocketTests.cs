using System.Net;
using System.Net.WebSockets;
using System.Text;

namespace Oravine.Engine.Tests.Web;

/// <summary>The real socket against a listener on this machine.</summary>
public sealed class SocketTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly HttpListener _server = new();
    private readonly string _address = $"127.0.0.1:{FindPort()}/live/";
    private readonly List<string> _events = [];
    private readonly TaskCompletionSource _ended = new();

    public SocketTests()
    {
        _server.Prefixes.Add("http://" + _address);
        _server.Start();
    }

    public void Dispose()
    {
        _server.Close();
        _host.Dispose();
    }

    [Fact]
    public void Carries_messages_in_order_and_tells_the_close_code()
    {
        var headers = Serve(async socket =>
        {
            var answer = await Hear(socket) + await Hear(socket);
            await Say(socket, answer);
            await Say(socket, new string('x', 50_000));
            await socket.CloseAsync((WebSocketCloseStatus)4001, "elsewhere", default);
        });
        var socket = Connect(new SocketOptions(new Uri("ws://" + _address))
        {
            Headers = new Dictionary<string, string> { ["X-Session-Id"] = "7" },
            Origin = "https://game.example",
            SubProtocol = "tls13",
        });
        socket.Send("too early");
        socket.Opened += () =>
        {
            socket.Send("a");
            socket.Send("ü");
        };

        _host.Finish(_ended.Task);

        Assert.Equal(["opened", "aü", "50000 characters", "closed 4001 elsewhere"], _events);
        Assert.Equal("7 https://game.example tls13", _host.Finish(headers));
        Assert.Equal(SocketState.Closed, socket.State);
    }

    [Fact]
    public void Our_own_close_sends_what_was_queued_first()
    {
        var heard = "";
        _ = Serve(async socket =>
        {
            heard = await Hear(socket) + await Hear(socket);
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, default);
        });
        var socket = Connect(new SocketOptions(new Uri("ws://" + _address)));
        socket.Opened += () =>
        {
            socket.Send("last");
            socket.Close();
        };

        _host.Finish(_ended.Task);

        Assert.Equal("last[close 1000]", heard);
        Assert.Equal(["opened", "closed 1000 "], _events);
    }

    [Fact]
    public void A_message_without_end_is_cut()
    {
        _ = Serve(async socket =>
        {
            await Say(socket, new string('x', 1001));
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, default);
        });

        Connect(new SocketOptions(new Uri("ws://" + _address)) { SizeLimit = 1000 });
        _host.Finish(_ended.Task);

        Assert.Equal(["opened", "failed 101"], _events);
    }

    [Fact]
    public void A_refused_handshake_tells_its_status()
    {
        _ = Task.Run(async () =>
        {
            var context = await _server.GetContextAsync();
            context.Response.StatusCode = 401;
            context.Response.Close();
        });

        Connect(new SocketOptions(new Uri("ws://" + _address)));
        _host.Finish(_ended.Task);

        Assert.Equal(["failed 401"], _events);
    }

    [Fact]
    public void The_answer_to_a_ping_ends_the_silence()
    {
        _ = Serve(Hear);
        var socket = Connect(new SocketOptions(new Uri("ws://" + _address))
        {
            PingInterval = TimeSpan.FromMilliseconds(40),
            PingTimeout = TimeSpan.FromMinutes(1),
        });
        Assert.Null(socket.Silence);

        // Without anything heard, the silence could only grow.
        var longest = TimeSpan.Zero;
        _host.Finish(Wait.Until(() =>
        {
            var silence = socket.Silence ?? TimeSpan.Zero;
            longest = silence > longest ? silence : longest;
            return silence < longest;
        }));

        Assert.Equal(["opened"], _events);
        socket.Close();
    }

    private static int FindPort()
    {
        using var listener = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }

    private static async Task<string> Hear(WebSocket socket)
    {
        var buffer = new byte[1024];
        var part = await socket.ReceiveAsync(buffer, default);
        return part.MessageType == WebSocketMessageType.Close
            ? $"[close {(int)socket.CloseStatus!}]"
            : Encoding.UTF8.GetString(buffer, 0, part.Count);
    }

    private static Task Say(WebSocket socket, string text) =>
        socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, true, default);

    private ISocket Connect(SocketOptions options)
    {
        var socket = new Socket(options);
        socket.Opened += () => _events.Add("opened");
        socket.MessageReceived += text => _events.Add(text.Length < 100 ? text : $"{text.Length} characters");
        socket.Closed += (code, reason) =>
        {
            _events.Add($"closed {code} {reason}");
            _ended.SetResult();
        };
        socket.Failed += failure =>
        {
            _events.Add($"failed {failure.HandshakeCode}");
            _ended.SetResult();
        };
        return socket;
    }

    /// <summary>Takes one connection; gives the interesting headers of its handshake.</summary>
    private Task<string> Serve(Func<WebSocket, Task> talk) => Task.Run(async () =>
    {
        var context = await _server.GetContextAsync();
        var headers = context.Request.Headers;
        var accepted = await context.AcceptWebSocketAsync(headers["Sec-WebSocket-Protocol"]);
        await talk(accepted.WebSocket);
        return $"{headers["X-Session-Id"]} {headers["Origin"]} {headers["Sec-WebSocket-Protocol"]}";
    });
}
