/*
 * Drives the socket's connection logic from both ends: a test starts a ScriptedChannel, moves its
 * clock with Run or Step, and plays the backend through Accept, Fail, Say and CloseFromServer.
 * Toggles and defaults are set before Start here, so the first attempt already runs under them.
 * The results are read from the probes, the list of sockets, the headers, the metrics and the log.
 * Tests with isPolled run once for each transport and mostly expect the same behaviour from both.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Tests.Base.Realtime;

/// <summary>When the socket opens and closes, and what its transports make of trouble.</summary>
public sealed class SocketKeeperTests : IDisposable
{
    private readonly ScriptedChannel _channel = new();

    public void Dispose() => _channel.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_port_that_refuses_is_tried_after_growing_waits(bool isPolled)
    {
        _channel.Toggles[ScriptedChannel.Polled] = isPolled;
        _channel.Start();

        // The condition does work as well: at each check it refuses a socket that is still
        // connecting, so every attempt fails until the sixth probe ends the run.
        _channel.RunUntil(() =>
        {
            if (_channel.Socket.State == SocketState.Connecting)
                _channel.Socket.Fail(new("refused"));
            return _channel.Probes.Count == 6;
        });

        // The times count from the first probe, and rounding hides the clock's small steps. The
        // gaps are 2, 2, 4, 5 and 5 seconds, so the wait grows and then stays at five.
        Assert.Equal([0, 2, 4, 8, 13, 18], _channel.Probes.Select(time => Math.Round(time - _channel.Probes[0])));
    }

    [Fact]
    public void No_socket_opens_without_a_valid_session_and_only_a_return_ends_giving_up()
    {
        _channel.IsSessionValid = false;
        _channel.Defaults["web_socket_max_connection_attempts_number"] = "2";
        _channel.Start().Run(30);
        // A limit of 2 allows the first probe and two more. The fourth would fall about eight
        // seconds in, so 30 seconds are enough to show that it never comes. Probes are counted
        // even though the invalid session keeps any socket from being opened.
        Assert.Equal((3, 0), (_channel.Probes.Count, _channel.Internet.Sockets.Count));

        _channel.IsSessionValid = true;
        // No time runs between this signal and the check, so the return itself must open the
        // socket and not a timer that was still pending.
        SignalBus.Get<OnApplicationPauseSignal>().Invoke(false);

        Assert.Single(_channel.Internet.Sockets);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_backend_never_sees_two_sockets(bool isPolled)
    {
        _channel.Toggles[ScriptedChannel.Polled] = isPolled;
        // Start already leads to a connection attempt, so OpenConnection asks for a second one
        // while the first is under way. It must not add a socket.
        _channel.Start().Get<IWebSocketConnectionService>().OpenConnection();
        Assert.Single(_channel.Internet.Sockets, socket => socket.State != SocketState.Closed);

        var hanging = _channel.Socket;
        _channel.Run(4.9);
        Assert.Equal(SocketState.Connecting, hanging.State);
        // Together 7.2 seconds have passed. That covers a limit of about five seconds on the
        // hanging attempt and the first wait of two, after which another socket has taken its
        // place.
        _channel.Run(2.3);

        Assert.NotSame(hanging, Assert.Single(_channel.Internet.Sockets, socket => socket.State != SocketState.Closed));
    }

    [Fact]
    public void A_new_token_keeps_the_session_and_a_reset_begins_another()
    {
        var first = _channel.Open().Socket.Options.Headers;
        Assert.Equal(["X-Platform", "X-App-Version", "X-Session-Id", "X-New-Session", "Authorization"], first.Keys);
        Assert.Equal(("true", "Bearer secret"), (first["X-New-Session"], first["Authorization"]));

        _channel.Get<AuthenticationHeaderProvider>().UserToken = "other";
        // The provider only holds the token; it is the signal that brings a socket with new
        // headers. It does so at once, as no time runs before the headers are read.
        SignalBus.Get<OnAuthenticationTokenChangedSignal>().Invoke();
        var second = _channel.Socket.Options.Headers;
        Assert.Equal((first["X-Session-Id"], "false", "Bearer other"), (second["X-Session-Id"], second["X-New-Session"], second["Authorization"]));

        _channel.Socket.Accept();
        // This message is still waiting when the reset comes. At the end Sent holds only "new:1",
        // so a reset both empties the queue and starts the numbering again at 1.
        _channel.Send("dropped");
        SignalBus.Get<WebSocketResetSessionSignal>().Invoke("backendError");
        // Slightly longer than the first wait of two seconds, so that the new socket is there to
        // be accepted.
        _channel.Run(2.1);
        _channel.Socket.Accept();
        _channel.Send("new");

        Assert.NotEqual(first["X-Session-Id"], _channel.Socket.Options.Headers["X-Session-Id"]);
        Assert.Equal("true", _channel.Socket.Options.Headers["X-New-Session"]);
        Assert.Equal(["new:1"], _channel.Sent);
    }

    [Theory]
    [InlineData(false, 0, "type=error,reason=it broke")]
    [InlineData(true, 0, null)]
    [InlineData(true, 503, "type=error,reason=Request Finished Successfully, but the server sent an error. Status Code: 503")]
    public void Each_transport_reports_a_failure_in_its_own_words(bool isPolled, int status, string? metric)
    {
        _channel.Toggles[ScriptedChannel.Polled] = isPolled;

        _channel.Start().Socket.Fail(new("it broke", status, new IOException("cause")));

        // SingleOrDefault gives null when nothing was reported and throws on a second metric, so
        // this also proves that a failure is reported at most once. A polled failure without a
        // status reports none.
        Assert.Equal(metric, _channel.Metrics.SingleOrDefault());
        Assert.Contains(_channel.Logger.Lines, line => line.StartsWith(isPolled ? "cause, " : "it broke, System.IO.IOException: cause"));
        Assert.False(_channel.Get<IWebSocketService>().IsTryingToConnect);
    }

    [Fact]
    public void What_the_backend_says_just_before_it_closes_is_heard_and_nothing_after()
    {
        var socket = _channel.Open().Socket;

        socket.Say("""{"topic":"last"}""");
        socket.CloseFromServer(4001);
        socket.Say("""{"topic":"late"}""");
        // The wait lets the parsing finish without moving the game's clock. The second that
        // follows gives the late message its chance to show up wrongly.
        _channel.WaitWithoutTime(() => _channel.Metrics.Count == 3);
        _channel.Run(1);

        Assert.Equal(["type=open", "type=message_received,topic=last", "type=close,code=4001"], _channel.Metrics);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_last_sign_of_life_is_told_in_server_time(bool isPolled)
    {
        const long serverSeconds = 2_000_000_000;
        _channel.Toggles[ScriptedChannel.Polled] = isPolled;
        var socket = _channel.Start().Get<IWebSocketService>();
        Assert.Equal(0, socket.LastMessageReceived);
        ServerClock.Current.OnServerTimeUpdated(serverSeconds);
        _channel.Socket.Accept();

        // The ping is answered three seconds after the server time was set, and the socket closes
        // a second later. Only the answer counts, so the result is 2,000,000,003 seconds, told in
        // milliseconds.
        _channel.Step(3);
        _channel.Socket.AnswerPing();
        _channel.Step(1);
        _channel.Get<IWebSocketConnectionService>().CloseConnection();
        _channel.Step(1);

        Assert.Equal((serverSeconds + 3) * 1000, socket.LastMessageReceived);
    }

    [Fact]
    public void The_verbose_trace_tells_each_step_and_never_the_token()
    {
        var trace = new List<WebsocketVerboseLogAnalyticPayload>();
        // Subscribed before the start, as the first three entries are written while the channel is
        // opening.
        SignalBus.Get<WebsocketVerboseLogAnalyticSignal>().Subscribe(trace.Add);
        _channel.Toggles["use_verbose_websocket_analytics"] = true;

        _channel.Open().Send("a");
        _channel.Acknowledge(1);
        _channel.Stop();

        Assert.Equal(
            ["reset_buffer", "set_session_id", "open_connection", "opened_connection", "queue_socket_msg", "send_socket_msg", "received_ack", "closed_connection"],
            trace.Select(entry => entry.Topic));
        // The range leaves out its end, so it takes entries 4, 5 and 6: queued, sent and
        // acknowledged.
        Assert.Equal(["t.a:1", "t.a:1", "local:-1, remote:1"], trace[4..7].Select(entry => entry.Data));
        Assert.Contains("X-Session-Id", trace[2].Data);
        // "secret" is the token that the Authorization header carries. The trace names the headers
        // when it opens a connection, so the token could easily slip in there.
        Assert.DoesNotContain("secret", string.Concat(trace) + string.Concat(_channel.Logger.Lines));
    }
}
