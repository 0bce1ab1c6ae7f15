/*
 * Checks what travels over an open socket, in both directions. Outgoing messages are numbered and
 * queued, and LetMessagesOut puts them on the socket, where a test reads the raw frames from
 * Socket.Sent or the short "action:index" form from Sent. Replies and pushes come in through Say:
 * a reply finds its request by the message id, a push finds its listeners by topic. Finish waits
 * for a request and hands over its result.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Tests.Base.Realtime;

/// <summary>The envelope, requests with their replies, and the routing of pushes.</summary>
public sealed class SocketMessageTests : IDisposable
{
    private readonly ScriptedChannel _channel = new();

    private IWebSocketChannelService Topics => _channel.Get<IWebSocketChannelService>();

    /// <summary>
    /// Read from the newest frame, so LetMessagesOut has to run first and that frame must belong to
    /// a request; messages sent without one carry no msg_uuid.
    /// </summary>
    private string LastRequestId => (string)JObject.Parse(_channel.Socket.Sent[^1])["metadata"]!["msg_uuid"]!;

    public void Dispose() => _channel.Dispose();

    [Fact]
    public void A_request_is_written_with_its_members_in_order()
    {
        _channel.Open().Get<IWebsocketMessageEnrichmentService>().AddEnrichAction("notifications", () => JObject.Parse("""{"n":1}"""));
        // These two take the indexes 1 and 2, which is why the request below is written with
        // msg_index 3.
        _channel.Send("first", "second");

        _ = _channel.Requests.Request<JObject>("reward-service", "acknowledgeRewards", new { ids = new[] { "r1" } });
        _channel.LetMessagesOut();

        // The whole text is compared because the order of the members matters. The id differs from
        // run to run, so it is taken from the frame itself.
        Assert.Equal(
            """{"request_reply":true,"topic":"reward-service","action":"acknowledgeRewards","payload":{"ids":["r1"],"notifications":{"n":1}},"metadata":"""
            + $$$"""{"profile_version":"42","msg_uuid":"{{{LastRequestId}}}","msg_index":"3"}}""",
            _channel.Socket.Sent[^1]);
    }

    [Theory]
    [InlineData(null, "")]
    [InlineData("[1]", "\"payload\":[1],")]
    [InlineData("\"word\"", "\"payload\":\"word\",")]
    [InlineData("""{"extra":0,"b":2}""", "\"payload\":{\"extra\":1,\"b\":2},")]
    public void Only_a_payload_that_is_an_object_is_enriched_and_the_senders_own_is_left_alone(string? payload, string written)
    {
        _channel.Open().Get<IWebsocketMessageEnrichmentService>().AddEnrichAction("extra", () => 1);
        var tree = payload == null ? null : Json.Tree(payload);

        // The sender's profile_version of 7 wins over the usual 42, and a value of null is written
        // as null and not left out.
        _channel.Requests.SendWithExtraData("t", "a", tree, new Dictionary<string, string?> { ["why"] = null, ["profile_version"] = "7" });
        _channel.LetMessagesOut();

        // Without a payload the member is missing altogether, and an array or a word goes out
        // unchanged. In an object the enrichment replaces a member of the same name, so "extra"
        // turns from 0 to 1 and keeps its position.
        Assert.Equal($$$"""{"topic":"t","action":"a",{{{written}}}"metadata":{"profile_version":"7","why":null,"msg_index":"1"}}""", _channel.Socket.Sent[0]);
        // The sender's tree must read as before, so the enrichment may not write into the object
        // it was given.
        Assert.Equal(payload, tree == null ? null : Json.Write(tree));
    }

    [Fact]
    public void A_failing_enrichment_or_an_unwritable_payload_costs_no_other_message()
    {
        _channel.Open().Get<IWebsocketMessageEnrichmentService>().AddEnrichAction("broken", () => throw new InvalidOperationException("no data"));
        var loop = new List<object>();
        // A list that contains itself cannot be written as JSON, so this message fails only when
        // it is turned into text.
        loop.Add(loop);

        _channel.Requests.Send("t", "loop", loop);
        _channel.Requests.Send("t", "fine", new { a = 1 });
        _channel.LetMessagesOut();

        // The unwritable message has already used up index 1, so the next one carries 2 and the
        // backend sees a gap. The failed enrichment costs the second message nothing but the extra
        // member.
        Assert.Equal(["fine:2"], _channel.Sent);
        Assert.Contains(_channel.Logger.Lines, line => line.Contains("no data"));
        Assert.Contains(_channel.Logger.Lines, line => line.StartsWith("Failed to write message t.loop:1"));
    }

    [Fact]
    public void An_unanswered_request_is_sent_three_times_under_one_id_and_then_fails()
    {
        var request = _channel.Open().Requests.Request<JObject>("t", "ask", null);
        _channel.LetMessagesOut();

        // Three attempts of five seconds each end at 15 seconds: at 14.9 the request is still
        // open, at 15.2 it has failed.
        _channel.Run(14.9);
        Assert.False(request.IsCompleted);
        _channel.Run(0.3);

        Assert.Equal(new(false, null, "timeout", "timeout"), _channel.Finish(request));
        // Each attempt takes a new index, while the id stays the same so that a reply to any of
        // them can be matched.
        Assert.Equal(["ask:1", "ask:2", "ask:3"], _channel.Sent);
        Assert.All(_channel.Socket.Sent, frame => Assert.Contains(LastRequestId, frame));
        Assert.Contains("type=request_reply_finished_seconds,status=ERROR,topic=t,action=ask,reason=timeout", _channel.Metrics);

        // The request is over and its id forgotten, so a reply that comes now is only logged.
        _channel.Say("replies", "{}", LastRequestId);
        Assert.StartsWith("can't find websocket request for reply", _channel.Logger.Lines[^1]);
    }

    [Theory]
    [InlineData("\"word\"", false, "word", null)]
    [InlineData("\"2026-01-05T12:00:00.000+02:00\"", true, "2026-01-05T12:00:00.000+02:00", null)]
    [InlineData("null", false, null, "deserialization_failed")]
    public void A_late_reply_ends_the_attempt_that_is_waiting(string payload, bool isDirect, string? data, string? error)
    {
        _channel.Toggles["websocket_direct_payload_conversion"] = isDirect;
        var request = _channel.Open().Requests.Request<string>("t", "ask", null);
        _channel.LetMessagesOut();
        // Six seconds are past the first limit of five, so a second attempt is out when the reply
        // arrives. Both carry one id, so the reply ends the request and no third frame follows.
        _channel.Run(6);
        _channel.LetMessagesOut();

        _channel.Say("replies", payload, LastRequestId);

        var result = _channel.Finish(request);
        // The date has to come back letter for letter, which fails if the JSON reader turns it
        // into a date on the way. A payload of null counts as a failure and not as an empty
        // success.
        Assert.Equal((error == null, data, error), (result.IsSuccess, result.Data, result.ShortError));
        Assert.Equal(2, _channel.Socket.Sent.Count);
    }

    [Theory]
    [InlineData(true, true, 3, "offline-mode")]
    [InlineData(false, false, 3, "Websocket is disabled")]
    [InlineData(false, true, 0, "timeout")]
    public void A_request_that_cannot_go_fails_at_once(bool isOffline, bool isEnabled, int attempts, string error)
    {
        _channel.Open();
        (_channel.IsOffline, _channel.Toggles["enable_web_socket"]) = (isOffline, isEnabled);

        var request = _channel.Requests.Request<JObject>("t", "ask", null, retryCount: attempts);

        // No time has run, so the answer comes straight from the call. The buffer must be empty as
        // well, or the message would still go out later, after its sender was told that it failed.
        Assert.True(request.IsCompleted);
        Assert.Equal(error, _channel.Finish(request).ShortError);
        Assert.Empty(_channel.Get<IWebSocketDeliveryGuaranteeService>().GetBuffer());
    }

    [Fact]
    public void Pushes_reach_each_listener_in_order_although_another_one_throws()
    {
        _channel.Open();
        var heard = new List<int>();
        // Subscribed first, so its exception comes before the other listeners have their turn.
        Topics.Subscribe<WebSocketIncomingMessage>("news", _ => throw new InvalidOperationException("broken listener"));
        Topics.Subscribe<int[]>("news", Hear);
        // The same listener a second time. The list below holds each number once, so a repeated
        // subscription does not double the calls.
        Topics.Subscribe<int[]>("news", Hear);

        // The long ones take a worker longer than the short ones behind them.
        for (var i = 0; i < 20; i++)
            _channel.Socket.Say($$"""{"TOPIC":"news","payload":[{{string.Join(',', Enumerable.Repeat(i, i % 2 == 0 ? 20_000 : 1))}}]}""");
        // The frames spell the topic member in capitals, so they arrive only if names are matched
        // regardless of case.
        _channel.WaitWithoutTime(() => heard.Count >= 20);

        Assert.Equal(Enumerable.Range(0, 20), heard);
        Assert.Contains(_channel.Logged, line => line.Text.Contains("broken listener"));

        void Hear(int[] numbers) => heard.Add(numbers[0]);
    }

    [Fact]
    public void Interceptors_see_every_payload_and_what_nobody_listens_for_is_kept()
    {
        var states = new StatesInterceptor();
        _channel.Interceptors.Add(states);
        _channel.Open();
        // Subscribed and disposed at once: the topic has had a listener but has none when the
        // messages come.
        using (new Subscriptions().OnTopic<JObject>(Topics, "left", _ => Assert.Fail("Heard after leaving")))
        {
        }

        _channel.Say("left", """{"states":1}""");
        _channel.Say("unknown", """{"states":2}""");
        _channel.Say("", """{"states":3}""");

        // The interceptor sees a payload whether or not anyone listens, but not one with an empty
        // topic. Only "unknown", which never had a listener, is kept for later; "left" is dropped.
        Assert.Equal([1, 2], states.Seen);
        Assert.Empty(Topics.GetUnhandledMessagesByTopic<JObject>("left"));
        Assert.Equal(2, (int)Assert.Single(Topics.GetUnhandledMessagesByTopic<JObject>("unknown"))["states"]!);
    }

    private sealed class StatesInterceptor : IResponseInterceptor
    {
        public List<int> Seen { get; } = [];

        /// <summary>
        /// Names the payload member whose value goes to NotifyResponse: from {"states":1} it is
        /// handed the 1.
        /// </summary>
        public string InterceptorKey => "states";

        public void NotifyResponse(JToken part) => Seen.Add((int)part);
    }
}
