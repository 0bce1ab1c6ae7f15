using System.Net.Sockets;
using System.Net.WebSockets;
using Oravine.Backend.Sockets;

namespace Oravine.Backend.Tests;

public sealed class SocketTests : BackendTest
{
    public SocketTests() => Options = Options with { ExtraServices = CountingFeature.Services };

    [Fact]
    public async Task A_request_gets_its_pushes_then_its_reply_then_the_acknowledgement()
    {
        var socket = await Connect();

        await socket.Write(socket.Frame("counter", "add", requestId: "r1"));

        AssertJson("""{"topic":"counted","payload":1}""", await socket.Read());
        AssertJson("""{"topic":"replies","id":"r1","payload":1}""", await socket.Read());
        AssertJson("""{"topic":"external-message-ack","payload":{"MessageIndex":1}}""", await socket.Read());
    }

    [Fact]
    public async Task Strangers_connections_are_limited_and_leave_the_open_sockets_alone()
    {
        var ann = await LogIn();
        Options = Options with { MostConnections = 2 };
        await Start();
        ann = ann with { Address = Server.Address };
        using PlayerSocket one = await ann.Connect(), other = await ann.Connect();

        await Assert.ThrowsAsync<WebSocketException>(() => ann.Connect());
        using TcpClient idle = new("127.0.0.1", ann.Address.Port), idler = new("127.0.0.1", ann.Address.Port), last = new("127.0.0.1", ann.Address.Port);
        await Assert.ThrowsAsync<HttpRequestException>(() => ann.Get("client-liveness-probe"));

        await one.Send("counter", "add");
        Assert.Equal(2, (int?)await other.Ask("counter", "add"));
    }

    [Fact]
    public async Task A_frame_that_comes_again_counts_once_and_gets_the_same_reply_also_after_a_restart()
    {
        var socket = await Connect(sessionId: "s");
        var (plain, request) = (socket.Frame("counter", "add"), socket.Frame("counter", "add", requestId: "r"));
        await socket.Deliver(plain);
        await socket.Deliver(request);

        await Start();
        socket = await Connect(sessionId: "s");
        socket.Index = 2;
        int[] acks = [await socket.Deliver(plain), await socket.Deliver(request), await socket.Deliver(socket.Frame("counter", "add", requestId: "r"))];

        Assert.Equal([2, 2, 3], acks);
        Assert.Equal([2, 2], (await socket.Heard("replies")).Select(reply => (int)reply));
        Assert.Equal(3, (int?)await socket.Ask("counter", "add"));
    }

    [Fact]
    public async Task A_frame_that_was_overtaken_still_counts_once()
    {
        var socket = await Connect();
        var (first, second) = (socket.Frame("counter", "add"), socket.Frame("counter", "add"));

        foreach (var frame in (string[])[second, first, second, first])
            Assert.Equal(2, await socket.Deliver(frame));

        Assert.Equal(2, (await socket.Heard("counted")).Count);
    }

    [Fact]
    public async Task A_push_reaches_all_sockets_of_its_player_and_sessions_count_apart()
    {
        var (ann, annAgain, bob) = (await Connect("ann", "same"), await Connect("ann"), await Connect("bob", "same"));
        await annAgain.Heard("counted");

        await ann.Send("counter", "add");

        Assert.Equal(1, (int?)await bob.Ask("counter", "add"));
        Assert.Single(await ann.Heard("counted"));
        Assert.Single(await annAgain.Heard("counted"));
        Assert.Single(await bob.Heard("counted"));
    }

    [Fact]
    public async Task The_offline_buffer_is_told_the_last_index_first()
    {
        WriteContent("game-config/socket.json", """{"featureToggles":{"enable_offline_buffer_v2":true}}""");
        var socket = await Connect(sessionId: "s");
        AssertJson("""{"topic":"offline-buffer-state-message","payload":{"MessageIndex":0}}""", await socket.Read());
        await socket.Send("counter", "add");

        AssertJson("""{"topic":"offline-buffer-state-message","payload":{"MessageIndex":1}}""", await (await Connect(sessionId: "s")).Read());
    }

    [Theory]
    [InlineData("counter", "addAndFail", "{}", "Boom")]
    [InlineData("nobody", "hears", "{}", "nobody/hears")]
    [InlineData("requestsAggregator", "getStates", """{"nses":5}""", "$.nses")]
    [InlineData("requestsAggregator", "getStates", """{"nses":[null]}""", "no name")]
    [InlineData("requestsAggregator", "putStates", """{"states":{"good":{},"bad":[]}}""", "\"bad\"")]
    [InlineData("levelProgression", "getProgression", """{"progressionsLevel":[{"progressionType":"regular","levelIndex":-5}]}""", "no level")]
    [InlineData("client-actions", "clientAction", """{"action":"winAttempt","payload":{"levelIndex":2147483647,"progression":"regular"}}""", "no level")]
    [InlineData("client-actions", "clientAction", """{"action":"winAttempt","payload":null}""", "null")]
    [InlineData("liveops-service", "activate", "[]", "wrong form")]
    public async Task A_failing_frame_is_acknowledged_and_changes_nothing(string topic, string action, string payload, string error)
    {
        var socket = await Connect();

        Assert.Null(await socket.Ask(topic, action, payload));

        Assert.Contains(error, Assert.Single(TakeErrors()));
        Assert.Empty(await socket.Heard("counted"));
        Assert.Equal(0L, Sql("SELECT (SELECT count(*) FROM states) + (SELECT count(*) FROM counts) + (SELECT count(*) FROM progress)"));
    }

    [Fact]
    public async Task What_is_no_envelope_costs_an_error_line_and_the_socket_goes_on()
    {
        var socket = await Connect();
        string[] texts =
        [
            "{", "null", "[]", "", """{"topic":"counter","action":"add"}""", """{"topic":5,"metadata":{"msg_index":"1"}}""",
            """{"topic":"counter","action":"add","metadata":{"msg_index":"-1"}}""",
            socket.Frame("counter", "add", """{"a":1,"a":2}"""),
            socket.Frame("counter", "add", "\"\\ud800\""),
            socket.Frame("counter", "add", new string('[', 63) + new string(']', 63)),
            socket.Frame("counter", "add", $"\"{new string('x', 9_000_000)}\""),
        ];

        foreach (var text in texts)
            await socket.Write(text);
        await socket.Write(socket.Frame("counter", "add"), WebSocketMessageType.Binary);

        Assert.Equal(1, (int?)await socket.Ask("counter", "add"));
        Assert.Equal(texts.Length + 1, TakeErrors().Count(error => error.Contains("was refused")));
    }

    [Fact]
    public async Task A_frame_that_cannot_be_stored_is_not_acknowledged()
    {
        var socket = await Connect(sessionId: "s");
        await socket.Send("counter", "add");
        var frame = socket.Frame("requestsAggregator", "putStates", $$"""{"states":{"big":{"text":"{{new string('x', 500_000)}}"} } }""");
        Server.Office.Do((Storage.Database database) => database.Number($"PRAGMA max_page_count = 1"));

        await Assert.ThrowsAsync<WebSocketException>(() => socket.Deliver(frame));
        Assert.Contains("full", Assert.Single(TakeErrors()));

        await Start();
        Assert.Equal(2, await (await Connect(sessionId: "s")).Deliver(frame));
        Assert.NotNull(Server.Office.GetState(Server.Office.Players[0], "big"));
    }

    [Theory]
    [InlineData(false, "s", null, "401")]
    [InlineData(true, "", null, "400")]
    [InlineData(true, "s", "https://example.org", "403")]
    public async Task The_handshake_needs_a_token_a_session_and_no_foreign_origin(bool hasToken, string session, string? origin, string status)
    {
        var player = await LogIn();

        var failure = await Assert.ThrowsAsync<WebSocketException>(() => PlayerSocket.Open(hasToken ? player : Stranger, session, origin));

        Assert.Contains(status, failure.Message);
    }

    [Fact]
    public async Task A_client_that_asks_and_does_not_read_is_cut_off()
    {
        var socket = await Connect();
        await PutLargeState(socket);
        await Assert.ThrowsAnyAsync<Exception>(async () =>
        {
            for (var request = 0; request < 1000; request++)
            {
                await socket.Write(socket.Frame("requestsAggregator", "getStates", """{"nses":["large"]}""", $"r{request}"));
                await Task.Delay(20);
            }
        });
    }

    [Fact]
    public async Task Of_large_replies_only_the_newest_are_kept()
    {
        var socket = await Connect();
        await PutLargeState(socket);
        for (var request = 0; request < 5; request++)
            await socket.Ask("requestsAggregator", "getStates", """{"nses":["large"]}""");
        Assert.Equal(2L, Sql("SELECT count(*) FROM session_replies"));
    }

    [Fact]
    public async Task Only_recent_sessions_and_replies_are_kept()
    {
        for (var session = 0; session < Sessions.KeptPerPlayer + 3; session++)
            await (await Connect()).Ask("counter", "add");
        var busy = await Connect();
        for (var request = 0; request < Sessions.KeptReplies + 3; request++)
            await busy.Ask("counter", "add");

        Assert.Equal((long)Sessions.KeptPerPlayer, Sql("SELECT count(*) FROM sessions"));
        Assert.Equal(Sessions.KeptReplies + Sessions.KeptPerPlayer - 1L, Sql("SELECT count(*) FROM session_replies"));
    }

    private static Task<int> PutLargeState(PlayerSocket socket) =>
        socket.Send("requestsAggregator", "putStates", $$"""{"states":{"large":{"text":"{{new string('x', 900_000)}}"} } }""");
}
