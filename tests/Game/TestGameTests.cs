using Oravine.Backend.Reports;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Home.Lobby.Menu;

namespace Oravine.Game.Tests;

/// <summary>What the tests of journeys rely on.</summary>
public sealed class TestGameTests
{
    [Fact]
    public void The_game_starts_before_the_chosen_level_with_the_chosen_toggles_and_date()
    {
        using var game = new TestGame { Level = 12, Toggles = { ["made_up"] = true }, Date = new(2027, 3, 1) }.Start();

        Assert.Equal((11, MenuManager.LobbyScreen), (PlayerData.Progress, game.TopScreen));
        Assert.True(game.Get<IConfigDefaultsService>().GetToggle("made_up", false));
        game.Skip(TimeSpan.FromDays(2));
        game.Restart();
        Assert.Equal(new(2027, 3, 3), ServerClock.Current.ServerTimeDate.Date);
    }

    [Fact]
    public void Levels_are_won_and_lost_and_the_next_start_knows_it()
    {
        using var game = new TestGame { Level = 12 }.Start();
        game.WinLevel();
        game.GoHome();
        game.LoseLevel();
        game.GoHome();
        game.Restart();

        Assert.Equal((12, 4), (PlayerData.Progress, LifeSystemData.CurrentLifeCount));
    }

    [Fact]
    public void A_killed_game_writes_nothing_more_and_a_closed_one_does()
    {
        using var game = new TestGame { Level = 12 }.Start();
        Preferences.Current.Set("note", "killed");
        var traffic = (game.Network.Sent.Count, game.Backend.Server.Office.Reports(ReportKind.Analytics).Count());
        game.Kill();
        Assert.Equal(traffic, (game.Network.Sent.Count, game.Backend.Server.Office.Reports(ReportKind.Analytics).Count()));
        game.Start();
        Assert.False(Preferences.Current.Has("note"));

        Preferences.Current.Set("note", "closed");
        game.Restart();
        Assert.Equal("closed", Preferences.Current.GetText("note"));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void The_socket_is_cut_with_the_network_or_the_backend_and_comes_back_with_it(bool isNetwork)
    {
        using var game = new TestGame { Level = 12 }.Start();
        var socket = game.Get<IWebSocketService>();
        Assert.True(socket.IsOpen);

        (isNetwork ? game.LoseConnection : (Action)game.Backend.Stop)();
        game.Run(1);
        Assert.False(socket.IsOpen);

        (isNetwork ? game.RegainConnection : (Action)game.Backend.Start)();
        game.RunUntil(() => socket.IsOpen);
    }

    [Fact]
    public void No_frame_begins_while_another_thread_works()
    {
        using var game = new TestGame();
        for (var i = 0; i < 2000; i++)
        {
            var work = Task.Run(async () =>
            {
                await Task.Yield();
                Thread.SpinWait(i);
            });
            game.Step();
            Assert.True(work.IsCompleted, $"Round {i}");
        }
    }

    [Fact]
    public void Two_players_take_turns()
    {
        using var game = new TestGame { Level = 12 }.Start();
        game.Level = 30;
        game.SwitchTo("second");
        Assert.Equal(29, PlayerData.Progress);

        game.SwitchTo("first");
        Assert.Equal(11, PlayerData.Progress);
    }

    [Fact]
    public void An_error_fails_the_test_unless_it_is_announced_and_so_does_one_that_stays_away()
    {
        var game = new TestGame().Start();
        game.ExpectError("announced");
        game.ExpectError("missing");
        Log.Error("This one is announced");
        Log.Error("A surprise");

        var failure = Assert.Throws<LoggedErrorsException>(game.Dispose);
        Assert.Equal("Logged, but not announced: A surprise\nAnnounced, but not logged: missing", failure.Message);
    }
}
