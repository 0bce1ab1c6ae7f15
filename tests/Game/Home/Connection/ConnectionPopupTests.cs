/*
 * Plays through the loss of the connection with offline mode switched off: a banner first, then a
 * pop-up with a retry, and a panel when the very first start has no network. The loss is made by
 * failing the liveness probe, by stopping the backend, or by cutting the network. StartWithProbe
 * has to come before FailProbe, since it turns the socket's own check off and starts the game.
 * Some runs are timed closely, because the delays themselves are under test.
 */
using Oravine.Game.Base.Realtime;
using Oravine.Game.Home.Connection;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Tests.Home.Connection;

/// <summary>What a player sees of a lost connection where the game cannot go offline.</summary>
public sealed class ConnectionPopupTests : IDisposable
{
    private const string Banner = "WeakConnection";

    private readonly TestGame _game = new() { Level = 3, Toggles = { ["enable_offline_mode"] = false, ["online_mode"] = true } };

    private bool IsPopupOpen => _game.Screens.IsScreenActive(ConnectionLostPopup.Name);

    private IConnectionCheckService Connection => _game.Get<IConnectionCheckService>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_failing_probe_brings_the_banner_then_the_pop_up_which_a_retry_closes_once_the_backend_answers()
    {
        StartWithProbe();
        // An answer of 404 still counts as a connection: 16 seconds pass without a banner, while
        // the 503 in FailProbe does bring one.
        _game.Internet.Answer("client-liveness-probe", "", 404);
        _game.Run(16);
        Assert.False(_game.IsVisible(Banner));

        FailProbe();
        // The runs close in on two delays, counted from the moment the loss is noticed: no banner
        // at 9.8 seconds but one at 10.5, no pop-up at 59.8 but one at 60.5.
        _game.Run(9.8);
        Assert.False(_game.IsVisible(Banner));
        _game.Run(0.7);
        Assert.True(_game.IsVisible(Banner));
        _game.Run(49.3);
        Assert.False(IsPopupOpen);
        _game.Run(0.7);
        Assert.True(IsPopupOpen);
        Assert.False(_game.IsVisible(Banner));

        Retry();
        Assert.True(IsPopupOpen);

        _game.Internet.Answer("client-liveness-probe", "");
        // An answering backend does not close the pop-up by itself; it stays until the player
        // retries.
        _game.Run(5.5);
        Assert.True(IsPopupOpen);
        Retry();
        Assert.False(IsPopupOpen);

        _game.SendReports();
        Assert.Single(_game.Events("weak_connection_impression"));
        Assert.Equal(["connection_lost_impression", "connection_lost_click", "connection_lost_click"], _game.Events("connection_lost").Select(sent => sent.Name));
        // One change to lost and one back; the failed retry in between adds none.
        Assert.Equal(2, _game.Metrics("client_connection_state_changed_counter").Count);
    }

    [Fact]
    public void The_pop_up_pauses_a_level_until_the_backend_is_back()
    {
        _game.Toggles["ws_connection_lost_on"] = true;
        _game.Defaults["connectionLostPopUpDelay"] = "12";
        _game.Defaults["connection_lost_retry_cooldown_sec"] = "3";
        _game.Start().EnterLevel();
        var board = _game.Get<BoardClock>().Movement;

        _game.Backend.Stop();
        _game.RunUntil(() => _game.IsVisible(Banner));
        // The banner alone leaves the board running; the pause comes with the pop-up.
        Assert.False(board.IsPaused);
        _game.RunUntil(() => IsPopupOpen);
        _game.Run(0.5);
        Assert.True(board.IsPaused);
        Assert.Equal("Retry (3)", _game.Text("TRY_AGAIN"));

        // A feature that asks meanwhile must not add a pause that nothing ends.
        var hasGoneOn = false;
        // Accepted although the pop-up is already open. Its callback has to run when the one retry
        // below succeeds.
        Assert.True(Connection.ConnectionLostView!.TryShowInternetConnectionLostPopup("test", () => hasGoneOn = true));
        _game.Backend.Start();
        _game.RunUntil(Connection.GetConnectionState);
        _game.Run(3);
        Retry();

        Assert.Equal((false, false, true), (IsPopupOpen, board.IsPaused, hasGoneOn));
    }

    [Fact]
    public void A_level_is_left_in_peace_unless_the_configuration_says_otherwise()
    {
        _game.Defaults["connectionLostPopUpDelay"] = "20";
        StartWithProbe();
        FailProbe();
        _game.RunUntil(() => _game.IsVisible(Banner));

        // The banner is up and the pop-up is due after 20 seconds. Entering the level has to
        // remove the first and hold back the second, even once the connection counts as offline.
        _game.EnterLevel();
        _game.RunUntil(() => Connection.GetConnectionHealthKind() == ConnectionHealthKind.Offline);
        _game.Run(1);

        Assert.False(IsPopupOpen || _game.IsVisible(Banner));
    }

    [Fact]
    public void A_pop_up_that_the_game_has_closed_comes_again_at_the_next_loss()
    {
        _game.Defaults["connectionLostPopUpDelay"] = "1";
        StartWithProbe();
        FailProbe();
        _game.RunUntil(() => IsPopupOpen);
        // Here the pop-up goes away without a retry, and the second loss must still be able to
        // open it.
        _game.Screens.CloseAllPopUpsUntilScreen();
        _game.Internet.Answer("client-liveness-probe", "");
        _game.RunUntil(Connection.GetConnectionState);

        FailProbe();
        // Twice the configured delay of one second, so the pop-up is due by now.
        _game.Run(2);

        Assert.True(IsPopupOpen);
    }

    /// <summary>
    /// Both buttons close the pop-up, but only TRY_AGAIN runs the callback.
    /// </summary>
    [Theory]
    [InlineData("TRY_AGAIN", 1)]
    [InlineData("Close", 0)]
    public void A_technical_error_is_retried_only_by_its_green_button(string button, int expected)
    {
        _game.Start().ExpectError("Technical error popup shown during startup: no board [reason=download]");
        var retries = 0;

        Connection.ConnectionLostView!.ShowTechnicalErrorPopup("no board", "download", "test", () => retries++);
        _game.Run(1);
        _game.Press(button);
        _game.Run(1);

        Assert.Equal((expected, false), (retries, _game.IsVisible("TechnicalErrorPopup")));
    }

    [Fact]
    public void A_first_start_without_a_network_waits_on_its_panel_until_a_retry_gets_through()
    {
        _game.ExpectError("Connection lost popup shown during startup");
        _game.Network.IsConnected = false;
        // Not waited for here, because the start can't finish until the network is back. The first
        // retry fails and must lead to the panel again.
        var start = _game.BeginStart();
        _game.PressWhenReady("TRY_AGAIN");
        _game.RunUntil(() => _game.IsVisible("NoInternet"));
        Assert.False(start.IsCompleted);

        _game.Network.IsConnected = true;
        _game.PressWhenReady("TRY_AGAIN");
        Assert.True(_game.IsVisible("Spinner"));
        _game.Finish(start);

        _game.RunUntil(() => _game.Get<IWebSocketService>().IsOpen);
    }

    private void StartWithProbe()
    {
        _game.Toggles["ws_connection_lost_on"] = false;
        _game.Start();
    }

    /// <summary>
    /// Returns once the service itself has noticed the failure, so the delays in the tests count
    /// from there. The limit makes a late detection fail the test.
    /// </summary>
    private void FailProbe()
    {
        _game.Internet.Answer("client-liveness-probe", "", 503);
        _game.RunUntil(() => !Connection.GetConnectionState(), limit: 6);
    }

    /// <summary>
    /// Waiting until the button can be pressed covers a retry cooldown such as "Retry (3)". The
    /// short run afterwards lets the pop-up close, so callers can check it at once.
    /// </summary>
    private void Retry()
    {
        _game.PressWhenReady("TRY_AGAIN");
        _game.Run(0.6);
    }
}
