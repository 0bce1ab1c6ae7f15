/*
 * Plays the leaderboard page in a started game: its tabs and regions, the player's own card and
 * row, and what is shown when lists fail or the connection is gone. The tests go through Open,
 * which waits until the page has settled, except where the page is reached in another way. The
 * last test needs no game; it measures the page's layout alone in a headless host.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.League.Leaderboard;
using Oravine.Game.Events.League.Popups;
using Oravine.Game.Home.Profile;
using Oravine.Game.Home.Social.Leaderboards;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Tests.Events;

public sealed class LeaderboardPageTests
{
    [Fact]
    public void The_tabs_show_their_players_and_the_page_opens_again_on_the_last_region()
    {
        using var game = new TestGame { Level = 32 }.Start();
        List<string> seen = [];
        // Each impression is noted with tab, source and friend count, so one list shows which
        // presses count as a new view.
        using var listening = new Subscriptions().On(SignalBus.Get<LeaderboardImpressionSignal>(), shown => seen.Add($"{shown.LeaderboardToggleType} {shown.Source} {shown.Friends}"));
        Open(game);
        Assert.True(game.IsVisible("Own card") && game.IsVisible("Podium"));

        // The own card leads to the own row, where it gives way to it.
        game.Press("Own card");
        game.Run(1);
        Assert.False(game.IsVisible("Own card"));
        game.Press("To the top");
        game.Run(1);
        Assert.True(game.IsVisible("Own card"));

        game.Press("Country");
        game.Press("Tab Friends");
        // The second press on the tab already open must not be reported; the list below has
        // Friends only once.
        game.Press("Tab Friends");
        game.Press("TAB_HOME");
        game.Run(1);
        Open(game);
        // The friend count is 0 on the friends' tab and -1 on the others. The last entry is
        // Country although the page was left from Friends: the region is remembered, not the tab.
        Assert.Equal(["Global navigation_bar -1", "Country user_click -1", "Friends user_click 0", "Country navigation_bar -1"], seen);

        game.Press("InfoButton");
        Assert.Equal(QiroMasterInfoPopUp.Name, game.TopScreen);
        game.PressWhenReady("Close");
        game.Run(1);
        game.Press("Podium place");
        game.Run(1);
        Assert.True(game.Get<IProfileDisplayService>().IsOpen);
    }

    [Fact]
    public void The_last_of_a_long_list_finds_the_own_row_there_once()
    {
        using var game = new TestGame { Level = 4 }.Start();
        Display.Resize(448, 972);
        Open(game);
        game.Press("Country");
        game.Run(1);
        // Neither jump button shows before the own card is pressed.
        Assert.False(game.IsVisible("To the top") || game.IsVisible("To the bottom"));
        game.Press("Own card");
        game.Run(1);
        // The card gives way to the own row, so the player isn't shown twice.
        Assert.False(game.IsVisible("Own card"));
    }

    [Fact]
    public void Teams_have_their_own_list_and_a_failure_of_it_spoils_no_other_tab()
    {
        using var game = new TestGame { Level = 32 }.Start();
        Open(game);
        game.Press("Tab Teams");
        game.Settle();
        Assert.True(game.IsVisible("Team") && !game.IsVisible("Podium"));
        game.Press("Tab Global");

        game.AllowErrors("");
        // The global list has been loaded by now, so only the teams' list, asked for next, meets
        // the stopped backend.
        game.Backend.Stop();
        game.Press("Tab Teams");
        game.RunUntil(() => game.IsVisible("Failed leaderboard"), limit: 40);
        game.Press("Tab Global");
        game.Run(0.1);
        // The global tab shows its podium again, so the failure belongs to the teams' tab and
        // isn't carried over.
        Assert.True(!game.IsVisible("Failed leaderboard") && game.IsVisible("Podium"));
    }

    [Fact]
    public void Lists_that_never_came_are_not_taken_for_empty_ones()
    {
        using var game = new TestGame { Level = 32 };
        // Set before Start, so that the very first request for the lists already gets the 500.
        game.Internet.Answer("v1/leaderboard", "", 500);
        game.AllowErrors("");
        game.Start();
        Open(game);
        game.RunUntil(() => game.IsVisible("Failed leaderboard"));
        game.Press("Tab Teams");
        game.Settle();
        game.Press("Tab Global");
        game.Run(0.1);
        // Coming back from another tab must show the failure again, not a list without players.
        Assert.True(game.IsVisible("Failed leaderboard"));
    }

    [Fact]
    public void Without_a_connection_the_last_lists_are_shown()
    {
        using var game = new TestGame { Level = 32 }.Start();
        // Gives the lists time to arrive and be kept while there is still a connection. After the
        // restart they can only come from what was kept.
        game.Run(12);
        game.LoseConnection();
        game.AllowErrors("");
        game.Restart();
        game.PressWhenReady("TAB_LEADERBOARD");
        game.Run(2);
        Assert.True(game.IsVisible("Podium") && game.IsVisible("Own card"));
    }

    [Fact]
    public void Without_teams_their_tab_only_promises_them()
    {
        using var game = new TestGame { Level = 32, Toggles = { ["teams_feature_enable"] = false } }.Start();
        Open(game);
        game.Press("Tab Teams");
        game.Run(0.3);
        // The press brings a warning and leaves the current tab in place, so the podium is still
        // there.
        Assert.True(UIContainer.Instance!.WarningNotificationManager.IsShown && game.IsVisible("Podium"));
    }

    [Fact]
    public void Separate_tabs_lead_to_world_and_country()
    {
        using var game = new TestGame { Level = 32 }.Start();
        // The screens are closed first, since this variant isn't opened by the navigation bar.
        game.Screens.CloseAllScreensNow();
        game.ShowLeaderboardWithSeparateTabs();
        game.Run(1);
        Assert.False(game.IsVisible("Regions"));
        game.Press("Tab Country");
        game.Run(0.5);
        Assert.True(game.IsVisible("Podium"));
    }

    /// <summary>
    /// In each row top plus body height times body scale ends 235 above the page's bottom: 311 +
    /// 1890 = 2436 - 235, and 248.8 + 1145.25 × 0.8 = 1400 - 235. The narrow page scales its header
    /// by 900 / 1125 = 0.8, which also brings the top from 311 to 248.8.
    /// </summary>
    [Theory]
    [InlineData(900, 1400, 0.8f, 0.8f, 248.8f, 1145.25f)]
    [InlineData(1125, 2436, 1, 1, 311, 1890)]
    [InlineData(1125, 1500, 1, 0.8295f, 336.7f, 1119)]
    public void The_page_fits_its_height(float width, float height, float headerScale, float bodyScale, float top, float bodyHeight)
    {
        using var host = new HeadlessHost();
        var (header, body) = (new Slot("Header"), new Slot("Body"));
        var page = new Slot("Page") { Size = new(width, height), Content = [header, body, new LeaderboardLayoutMetrics(header, body)] };
        Stage.Add(page);
        // The sizes are worked out during a step, so one has to pass before they are read.
        host.Step();
        Assert.Equal(headerScale, header.Scale.X, 0.001f);
        Assert.Equal(bodyScale, body.Scale.X, 0.001f);
        // The body's offset is negative downwards, hence the sign. The height may be off by almost
        // 1, because the expected scales are rounded.
        Assert.Equal((top, bodyHeight), (-body.Offset.Y, body.Size.Y), (a, b) => MathF.Abs(a.Item1 - b.Item1) < 0.1f && MathF.Abs(a.Item2 - b.Item2) < 1);
    }

    /// <summary>
    /// Leaves the page settled, so callers can look at its lists at once.
    /// </summary>
    private static void Open(TestGame game)
    {
        game.PressWhenReady("TAB_LEADERBOARD");
        game.Run(1);
        game.Settle();
    }
}
