/*
 * Checks two things beside the lobby pages in a started game: the reports sent by the golden tile
 * explanation, and the menu bar's resting mode.
 */
using Oravine.Game.Events.StreakQuest;
using Oravine.Game.Home.Lobby.Pages;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Tests.Home;

public sealed class LobbySidePagesTests
{
    [Fact]
    public void The_golden_tiles_explanation_reports_that_it_was_seen_and_closed()
    {
        using var game = new TestGame { Level = 12 }.Start();
        game.Get<GoldenTileServiceProxy>().Implementation = new TestGoldenTileQuest();
        game.Screens.OpenScreen(GoldenTileExplanationPopUp.Name);
        game.PressWhenReady("Close");
        game.SendReports();
        // Counts events, not parameters: an event with "Info" in several parameters still counts
        // once, and three events must have it.
        Assert.Equal(3, game.Events().Count(sent => sent.Parameters.Properties().Any(parameter => $"{parameter.Value}" == "Info")));
    }

    [Fact]
    public void The_bar_can_rest_and_come_back()
    {
        using var game = new TestGame { Level = 12 }.Start();
        var menu = UIContainer.Instance!.MenuManager;
        menu.ActivateRestingModeNow();
        // Hiding shows at once, without a frame; on the way back a frame passes before the tab has
        // to be pressable.
        Assert.Equal((false, false), (game.IsVisible("TAB_ALBUM"), menu.IsSwipeEnabled));
        menu.ActivateActiveModeNow();
        game.Step();
        Assert.Equal((true, true), (game.CanPress("TAB_ALBUM"), menu.IsSwipeEnabled));
    }
}
