/*
 * Plays the full game against the real backend over its socket, and runs most tests once for each
 * transport. Start builds the game with the chosen transport. Note sends a small analytics message
 * and Notes reads back what the backend has recorded, which shows order and duplicates, while
 * AssertAnswers proves that a request still gets its reply.
 */
using Newtonsoft.Json.Linq;
using Oravine.Backend.Reports;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Home.Startup;

namespace Oravine.Game.Tests.Base.Realtime;

/// <summary>The whole game on its socket to the real backend, with either transport.</summary>
public sealed class SocketJourneyTests
{
    public static TheoryData<bool> Transports => [false, true];

    [Theory, MemberData(nameof(Transports))]
    public void The_socket_opens_after_the_login_and_is_closed_only_while_the_window_is_minimised(bool isPolled)
    {
        using var game = Start(isPolled);
        AssertAnswers(game);

        game.Minimise();
        game.Run(30);
        // The backend's own list is asked, so the socket must be gone on its side as well.
        Assert.Empty(game.Backend.Server.Office.ConnectedPlayers);

        game.Restore();
        AssertAnswers(game);
        game.Run(20);
        Assert.True(game.Get<IOfflineService>().IsOnline);
        Assert.False(game.IsVisible("WeakConnection"));
    }

    [Theory, MemberData(nameof(Transports))]
    public void What_is_sent_during_a_gap_arrives_in_order_and_counts_once(bool isPolled)
    {
        using var game = Start(isPolled);
        // The backend receives the first note, but the game never hears of it and has to resend it
        // after the gap. The backend must then recognise it, or it would be listed twice.
        game.Network.Loses = message => message.Contains("external-message-ack");
        Note(game, "unacknowledged");
        game.Settle();
        game.Network.Loses = _ => false;

        game.Backend.Stop();
        // No frame has run since the stop, so the game sends this before it can have noticed the
        // loss.
        Note(game, "as it stopped");
        game.Run(3);
        Note(game, "meanwhile");
        game.Backend.Start();
        game.RunUntil(() => game.Get<IWebSocketService>().IsOpen, limit: 6);
        Note(game, "after");
        game.Settle();

        Assert.Equal(["unacknowledged", "as it stopped", "meanwhile", "after"], Notes(game));
    }

    [Theory, MemberData(nameof(Transports))]
    public void A_frame_that_is_no_json_is_an_error_and_the_game_talks_on(bool isPolled)
    {
        using var game = Start(isPolled);
        game.ExpectError("A frame cannot be read");

        game.Network.Push("<html>");
        game.Settle();

        AssertAnswers(game);
    }

    [Theory, MemberData(nameof(Transports))]
    public void After_starting_over_there_is_one_socket(bool isPolled)
    {
        using var game = Start(isPolled);
        var former = game.Get<IWebSocketService>();

        // The window is minimised and restored afterwards because a socket service left over from
        // before would reopen then, too.
        game.Finish(new RestartGameCommand("test").Restart());
        game.Minimise();
        game.Restore();
        Note(game, "once");
        game.Run(6);

        Assert.False(former.IsOpen);
        Assert.Equal(["once"], Notes(game));
        AssertAnswers(game);
    }

    [Fact]
    public void A_session_that_the_backend_refuses_starts_the_game_over()
    {
        using var game = Start(isPolled: false);
        var former = game.Services;
        var refusals = 0;
        // Only the first probe is refused. If all were, the game that starts over could be refused
        // again.
        game.Internet.Answer("session-probe", _ => (refusals++ == 0 ? 401 : 200, "{}"));

        game.Minimise();
        game.Restore();
        // A changed Services object shows that the game did start over, since an open socket alone
        // would also fit a plain reconnect.
        game.RunUntil(() => game.IsRunning && game.Services != former && game.Get<IWebSocketService>().IsOpen);

        AssertAnswers(game);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_backend_can_win_a_level_only_where_its_cheats_are_allowed(bool isAllowed)
    {
        using var game = new TestGame { Level = 3, Toggles = { ["use_be_cheats"] = isAllowed } }.Start();
        game.EnterLevel();

        var office = game.Backend.Server.Office;
        office.Push(office.Players[0], "BE-Cheats", """{"Message":"MergeAllTiles"}""");
        // Both cases get the same ten seconds, so the missing win is not just a matter of waiting
        // too briefly.
        game.Run(10);

        Assert.Equal(isAllowed, game.WinPopUp != null);
    }

    private static TestGame Start(bool isPolled) => new TestGame { Level = 3, Toggles = { [ScriptedChannel.Polled] = isPolled } }.Start();

    private static void AssertAnswers(TestGame game)
    {
        // The state "none" comes back in the list of failed ones under its own name, so the reply
        // belongs to this request and made the whole way.
        var reply = game.Finish(game.Get<IWebsocketRequestService>().Request<JObject>("requestsAggregator", "getStates", new { nses = new[] { "none" } }));
        Assert.Equal("none", (string?)reply.Data?["failed"]?[0]?["domain"]);
    }

    private static void Note(TestGame game, string note) => game.Get<IWebsocketRequestService>().Send("clientAnalyticsEvents", "send", new { note });

    /// <summary>
    /// Reports without a note, such as the game's own events, give null and are left out by OfType.
    /// </summary>
    private static IEnumerable<string> Notes(TestGame game) =>
        game.Backend.Server.Office.Reports(ReportKind.SocketAnalytics).Select(report => (string?)JObject.Parse(report)["note"]).OfType<string>();
}
