/*
 * Speaks the game's socket protocol as a client. Frame builds the text and counts the index, Write
 * sends it, and NextAck reads on until an acknowledgement arrives. Whatever else comes in on the
 * way is kept in _unread, from which Ask takes its reply and Heard the messages of a topic.
 * Messages are therefore read only while something waits for an acknowledgement, or by a direct
 * call of Read.
 */
using System.Net.WebSockets;
using System.Text;
using System.Text.Json.Nodes;

namespace Oravine.Clients;

/// <summary>A real socket that speaks the game's envelope. It waits for acknowledgements, never for time to pass.</summary>
public sealed class PlayerSocket : IDisposable
{
    /// <summary>
    /// The limit holds for each message, not for a whole wait. When it runs out, Read ends with a
    /// cancellation.
    /// </summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    private readonly ClientWebSocket _socket = new();
    private readonly List<JsonNode> _unread = [];
    /// <summary>
    /// One buffer serves all reads, so two reads must not run at once.
    /// </summary>
    private readonly byte[] _piece = new byte[16 * 1024];

    /// <summary>The index of the last frame made.</summary>
    public int Index { get; set; }

    public static async Task<PlayerSocket> Open(Caller caller, string sessionId, string? origin = null)
    {
        var opened = new PlayerSocket();
        opened._socket.Options.Proxy = null;
        opened._socket.Options.SetRequestHeader("Authorization", $"Bearer {caller.Token}");
        opened._socket.Options.SetRequestHeader("X-Session-Id", sessionId);
        opened._socket.Options.SetRequestHeader("Origin", origin);
        await opened._socket.ConnectAsync(new Uri($"ws://{caller.Address.Authority}/ws"), CancellationToken.None);
        return opened;
    }

    /// <summary>
    /// The space between the last two braces is needed: in a string with two dollar signs, two
    /// closing braces in a row would end an insertion. The values go in unescaped, so they must not
    /// hold quotes.
    /// </summary>
    public static string Attempt(string action, int level, string id, string progression = "regular") =>
        $$"""{"action":"{{action}}","payload":{"levelIndex":{{level}},"progression":"{{progression}}","attemptId":"{{id}}"} }""";

    /// <summary>The text of the next frame.</summary>
    public string Frame(string topic, string action, string payload = "{}", string? requestId = null, params (string Key, string Value)[] more)
    {
        // The index rises when the frame is made, not when it is sent, so a frame that is built
        // and dropped leaves a gap. The first frame has index 1, unless Index was set before.
        var metadata = new JsonObject { ["profile_version"] = "", ["msg_index"] = $"{++Index}" };
        if (requestId != null)
            metadata["msg_uuid"] = requestId;
        // These come last and can replace the entries above, for example to send a wrong
        // msg_index.
        foreach (var (key, value) in more)
            metadata[key] = value;
        var wantsReply = requestId == null ? "" : "\"request_reply\":true,";
        // Of three braces in a row, one is text and two belong to the insertion. The payload goes
        // in as raw JSON.
        return $$"""{{{wantsReply}}"topic":"{{topic}}","action":"{{action}}","payload":{{payload}},"metadata":{{metadata.ToJsonString()}}}""";
    }

    public Task Write(string text, WebSocketMessageType type = WebSocketMessageType.Text) =>
        _socket.SendAsync(Encoding.UTF8.GetBytes(text), type, endOfMessage: true, CancellationToken.None);

    /// <summary>Sends a frame and gives the index that is acknowledged.</summary>
    public async Task<int> Deliver(string frame)
    {
        await Write(frame);
        // Returns the index of whichever acknowledgement comes next, without comparing it to the
        // frame; the caller can check it.
        return await NextAck();
    }

    public Task<int> Send(string topic, string action, string payload = "{}", params (string Key, string Value)[] more) =>
        Deliver(Frame(topic, action, payload, null, more));

    public Task<int> Win(int level, string id, string progression = "regular") =>
        Send("client-actions", "clientAction", Attempt("winAttempt", level, id, progression));

    /// <summary>Gives the payload of the reply; null for a request that has failed.</summary>
    public async Task<JsonNode?> Ask(string topic, string action, string payload = "{}")
    {
        var id = Guid.NewGuid().ToString();
        await Deliver(Frame(topic, action, payload, id));
        // Looks only at what was read before the acknowledgement, so the reply must come ahead of
        // it. Single throws if there is none, or more than one.
        return Take(message => (string?)message["topic"] == "replies" && (string?)message["id"] == id).Single();
    }

    /// <summary>The payloads that the backend has sent on a topic up to now, each given once.</summary>
    public async Task<List<JsonNode>> Heard(string topic)
    {
        // The request serves as a marker: once it is acknowledged, everything sent before has been
        // read into _unread. Its own reply is taken out by Ask.
        await Ask("requestsAggregator", "getStates", """{"nses":[]}""");
        return Take(message => (string?)message["topic"] == topic)!;
    }

    public async Task<int> NextAck()
    {
        while (true)
        {
            var message = await Read();
            if ((string?)message["topic"] == "external-message-ack")
                return (int)message["payload"]!["MessageIndex"]!;
            // Kept in the order of arrival for a later Ask or Heard.
            _unread.Add(message);
        }
    }

    public async Task<JsonNode> Read()
    {
        using var limit = new CancellationTokenSource(Patience);
        using var text = new MemoryStream();
        WebSocketReceiveResult result;
        // A message longer than 16 KB comes in several pieces, which are joined before parsing.
        do
        {
            result = await _socket.ReceiveAsync(new ArraySegment<byte>(_piece), limit.Token);
            text.Write(_piece, 0, result.Count);
        }
        while (!result.EndOfMessage);
        return JsonNode.Parse(text.ToArray())!;
    }

    public void Dispose() => _socket.Dispose();

    /// <summary>
    /// Removes what it returns, so that no message is given twice. A message without a payload
    /// gives null.
    /// </summary>
    private List<JsonNode?> Take(Predicate<JsonNode> isMeant)
    {
        var taken = _unread.FindAll(isMeant);
        _unread.RemoveAll(isMeant);
        return [.. taken.Select(message => message["payload"])];
    }
}
