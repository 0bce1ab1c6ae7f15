/*
 * Tests the queue of unacknowledged messages on a ScriptedChannel, within one run and across two.
 * In the tests of a second run, LeaveMessagesFiveToNine first leaves messages 5 to 9 on the disk,
 * and the next Open finds them. The backend's state message then tells which index it has reached,
 * and the tests check what is sent, renumbered or dropped. Frames are compared as "action:index".
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Tests.Base.Realtime;

/// <summary>Acknowledgements and resends, within a run and from one run to the next.</summary>
public sealed class SocketDeliveryTests : IDisposable
{
    private readonly ScriptedChannel _channel = new();

    private static string BufferFile => Path.Combine(Folders.Current.Persistent, "OfflineBuffer.json");

    /// <summary>
    /// Read from the headers of the latest socket, so the values change with a reconnect.
    /// </summary>
    private (string Id, string IsNew) Session => (_channel.Socket.Options.Headers["X-Session-Id"], _channel.Socket.Options.Headers["X-New-Session"]);

    public void Dispose() => _channel.Dispose();

    [Fact]
    public void An_open_resends_the_whole_queue_first_even_right_after_a_resend()
    {
        _channel.Open().Run(1.1);
        _channel.Send("a", "b", "c", "d");
        _channel.Acknowledge(3);
        // Both acknowledgements leave d:4 waiting, but together they resend it only once.
        _channel.Acknowledge(3);
        Assert.Equal(["a:1", "b:2", "c:3", "d:4", "d:4"], _channel.Sent);

        // The pause ends the first socket, so e can only be queued, and the return brings a new
        // socket whose list of frames is empty.
        SignalBus.Get<OnApplicationPauseSignal>().Invoke(true);
        _channel.Send("e");
        SignalBus.Get<OnApplicationPauseSignal>().Invoke(false);
        // Sending from within OnOpen is the hardest case for the order: f must still come after
        // the queued d:4 and e:5.
        _channel.Get<IWebSocketEvents>().OnOpen += () => _channel.Requests.Send("t", "f", null);
        _channel.Socket.Accept();
        _channel.LetMessagesOut();

        Assert.Equal(["d:4", "e:5", "f:6"], _channel.Sent);
    }

    [Fact]
    public void Acknowledgements_that_go_back_are_logged_once_and_none_resends_when_that_is_switched_off()
    {
        _channel.Toggles["client_websocket_dont_send_buffer_on_ack"] = true;
        _channel.Open().Run(1.1);
        _channel.Send("a", "b", "c", "d", "e", "f", "g");

        // After 5, the 3 goes back and is logged, and the 2 is not. The 6 goes forward again, so
        // the 1 is logged anew, which makes two lines. Only message 7 is beyond the highest index
        // and stays in the buffer.
        foreach (var index in new[] { 5, 3, 2, 6, 1 })
            _channel.Acknowledge(index);

        Assert.Equal(2, _channel.Logger.Lines.Count(line => line.StartsWith("socket buffer: received new ack index smaller")));
        Assert.Equal(7, Assert.Single(_channel.Get<IWebSocketDeliveryGuaranteeService>().GetBuffer()).MessageIndex);
        Assert.Equal(7, _channel.Sent.Count());
    }

    [Fact]
    public void The_next_run_resumes_the_session_and_delivers_what_the_whitelist_allows()
    {
        var stored = LeaveMessagesFiveToNine();
        _channel.Open().Send("first", "second");
        Assert.Equal((stored, "false"), Session);
        // The new messages are held until the backend has told its state, because their numbers
        // depend on it.
        Assert.Empty(_channel.Sent);

        // State 6 settles 5 and 6. Of 7, 8 and 9 only 8 is a.x and passes the whitelist, so it
        // goes out as number 7 and the new messages follow from 8.
        TellState(6);
        _channel.Send("third");

        Assert.Equal(["x:7", "first:8", "second:9", "third:10"], _channel.Sent);
        Assert.Contains("""{"was":8,"at":"2026-01-05T12:00:00.000Z"}""", _channel.Socket.Sent[0]);
        Assert.Contains("type=client_offline_buffer_message,topic=a,action=x", _channel.Metrics);
    }

    [Fact]
    public void Messages_that_came_back_stay_on_the_disk_until_the_new_queue_is_there()
    {
        LeaveMessagesFiveToNine();
        // A folder in the new content's place refuses the write, as a full disk would.
        var way = Directory.CreateDirectory(BufferFile + ".tmp");
        _channel.Open();
        TellState(6);
        _channel.LetMessagesOut();
        // The write of the new queue has failed, so the old file must still hold the message, or a
        // crash now would lose it.
        Assert.Contains("\"was\":8", File.ReadAllText(BufferFile));

        way.Delete();
        _channel.Send("new");
        Assert.Equal(["x", "new"], Json.Read<JArray>(File.ReadAllText(BufferFile))!.Select(message => (string?)message["action"]));
    }

    [Fact]
    public void A_state_that_does_not_fit_the_stored_messages_begins_a_new_session()
    {
        var stored = LeaveMessagesFiveToNine();
        _channel.Open();

        // The oldest stored message is 5, so a backend that has only reached 3 would miss number
        // 4, and the session cannot be resumed.
        TellState(3);
        _channel.Run(2.1);
        _channel.Socket.Accept();
        // This state is beyond everything stored, and still the new session begins with index 1.
        TellState(77);
        _channel.Send("new");

        Assert.Contains("Message index received not exist in buffer messageIndex: 3, minMessageInBuffer: 5, maxMessageInBuffer: 9, reconnecting", _channel.Logger.Lines);
        Assert.NotEqual(stored, Session.Id);
        Assert.Equal(["new:1"], _channel.Sent);
    }

    [Fact]
    public void Without_a_state_the_socket_is_closed_and_opened_again()
    {
        LeaveMessagesFiveToNine();
        // Kept here because Socket moves on to the next one after the reconnect.
        var silent = _channel.Open().Socket;

        _channel.Run(2.1);
        Assert.Equal(SocketState.Closed, silent.State);
        Assert.Contains("type=buffer_state_ttl_reached", _channel.Metrics);

        _channel.Run(2.1);
        _channel.Socket.Accept();
        TellState(0);
        _channel.Send("new");
        // This is longer than the 2.1 seconds that closed the silent socket, so it shows that a
        // state, once told, ends the wait.
        _channel.Run(3);
        Assert.Equal((SocketState.Open, "new:1"), (_channel.Socket.State, _channel.Sent.Single()));
    }

    [Theory]
    [InlineData("null")]
    [InlineData("[{\"topic\":")]
    [InlineData("[null]")]
    [InlineData("""[{"topic":"a","metadata":{"msg_index":"five"}}]""")]
    public void A_damaged_file_costs_only_its_messages(string content)
    {
        LeaveMessagesFiveToNine();
        File.WriteAllText(BufferFile, content);

        // No state is told here: with nothing usable on the disk, the new session sends at once.
        _channel.Open().Send("new");

        Assert.Contains(_channel.Logger.Lines, line => line.StartsWith("Error while trying to load offline buffer from disk"));
        Assert.Equal(("true", "new:1"), (Session.IsNew, _channel.Sent.Single()));
    }

    private void TellState(int index) => _channel.Say("offline-buffer-state-message", $$"""{"MessageIndex":{{index}}}""");

    /// <summary>Plays a run that ends with five unacknowledged messages, and gives its session.</summary>
    private string LeaveMessagesFiveToNine()
    {
        // The toggle and the whitelist are set before Open and stay set for the run that the
        // calling test begins.
        _channel.Toggles["enable_offline_buffer_v2"] = true;
        _channel.Defaults["offline_buffer_whitelist"] = "a.x,c";
        _channel.Open();
        TellState(0);
        _channel.Send("1", "2", "3", "4");
        _channel.Acknowledge(4);
        // Messages 1 to 4 are sent and acknowledged before, so "was" equals the index each message
        // gets. The five differ in topic and action, and the whitelist "a.x,c" lets through only 5
        // and 8.
        foreach (var (was, topic, action) in new[] { (5, "a", "x"), (6, "b", "y"), (7, "b", "y"), (8, "a", "x"), (9, "a", "z") })
            _channel.Requests.Send(topic, action, new { was, at = "2026-01-05T12:00:00.000Z" });
        _channel.Stop();
        return Session.Id;
    }
}
