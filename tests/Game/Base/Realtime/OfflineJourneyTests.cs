/*
 * Plays the whole game through lost and paused connections and checks what the player notices and
 * what the backend learns later. Each test builds a TestGame with its toggles, starts it, stops
 * the backend or minimises the window, and lets game time run by hand. The services' verdicts are
 * then read from the running game.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Home.Connection;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Tests.Base.Realtime;

/// <summary>The shipped configuration, and a backend that goes away in the middle of a level.</summary>
public sealed class OfflineJourneyTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_player_wins_on_without_the_backend_and_the_events_follow_once(bool closesMeanwhile)
    {
        using var game = new TestGame { Level = 3, Toggles = { ["enable_offline_mode_new_analytics"] = true } }.Start();
        game.EnterLevel();

        game.Backend.Stop();
        game.RunUntil(() => game.Get<IOfflineService>().IsOffline, limit: 16);
        game.Run(55);
        Assert.False(game.Screens.IsScreenActive(ConnectionLostPopup.Name) || game.IsVisible("WeakConnection"));
        game.WinLevel();
        game.GoHome();
        Assert.Equal(3, PlayerData.Progress);

        // The purchase is refused while offline. Its event is reported more than 40 seconds later,
        // so the one-second window below passes only if the event carries the time of the refusal
        // and not that of the sending.
        var refusedAt = new DateTimeOffset(game.Date).ToUnixTimeMilliseconds();
        game.Get<InAppController>().BuyProduct(new("qiro.bundle2"));
        game.Run(0.5);
        Assert.True(UIContainer.Instance!.WarningNotificationManager.IsShown);

        // With a restart in between, the waiting event has to outlive the run that made it, and
        // must still arrive only once.
        if (closesMeanwhile)
            game.Restart();
        game.Run(10);
        game.Backend.Start();
        game.RunUntil(() => game.Get<IOfflineService>().IsOnline, limit: 12);
        game.Run(40);
        game.SendReports();

        var refusal = Assert.Single(game.Events("offline_floating_message_impression"));
        Assert.InRange((long)refusal["client_time"]!, refusedAt - 1000, refusedAt + 1000);
        Assert.Equal(3, PlayerData.Progress);
    }

    [Fact]
    public void A_long_time_in_the_background_is_no_lost_connection()
    {
        using var game = new TestGame { Level = 3 }.Start();
        var verdicts = 0;
        SignalBus.Get<InternetConnectivityChangedSignal>().Subscribe(_ => verdicts++);

        game.Minimise();
        game.Run(20);
        // The clock jumps three hours without frames in between, as for a suspended process, and
        // neither this nor the 20 seconds on each side may raise a connectivity signal.
        game.Skip(TimeSpan.FromHours(3));
        game.Restore();
        game.Run(20);

        Assert.Equal((0, true), (verdicts, game.Get<IOfflineService>().IsOnline));
    }

    [Theory]
    [InlineData(false, 5)]
    [InlineData(true, 9)]
    public void A_backend_that_went_during_the_pause_is_missed_only_after_the_time_to_reconnect(bool hasGrace, int seconds)
    {
        using var game = new TestGame { Level = 3, Toggles = { ["connection_lost_grace_period"] = hasGrace } };
        // The nine seconds are configured in both cases, so the toggle alone decides whether they
        // or the five seconds apply.
        game.Defaults["ws_disconnect_grace_seconds"] = "9";
        game.Start().Minimise();
        game.Backend.Stop();
        game.Run(20);

        game.Restore();
        // The time counts from the restore, not from the backend's stop 20 seconds earlier. With 5
        // seconds the game is still connected at 4.5 and no longer at 5.1.
        game.Run(seconds - 0.5);
        Assert.True(game.Get<IInternetReachabilityService>().IsConnected);
        game.Run(0.6);
        Assert.False(game.Get<IInternetReachabilityService>().IsConnected);
    }
}
