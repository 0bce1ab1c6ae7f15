using Oravine.Game.Base.Common;
using Oravine.Game.Play.Boosters.PreLevel;

namespace Oravine.Game.Tests.Play;

/// <summary>The level win streak in the pop-up before a level.</summary>
public sealed class LevelWinStreakLadderTests
{
    [Theory, InlineData("Streak info/Close", "X_button"), InlineData("LEVEL_STREAK_GO", "Play_button")]
    public void A_tap_on_the_ladder_explains_it(string button, string reported)
    {
        using var game = BeforeLevel(14);
        game.Press("Streak");
        game.Run(1);
        Assert.True(game.IsVisible("Step 3"));

        game.Press(button);
        game.Run(0.5);

        Assert.Equal((false, PreBoosterPopUp.Name), (game.IsVisible("Step 3"), game.TopScreen));
        game.SendReports();
        Assert.Single(game.Events("level_streak_pre_booster_info_popup_opened"));
        Assert.Equal(reported, (string?)Assert.Single(game.Events("level_streak_pre_booster_info_popup_clicked"))["clicked_button"]);
    }

    [Fact]
    public void A_locked_ladder_names_its_level_and_explains_nothing()
    {
        using var game = BeforeLevel(10);
        game.Press("Streak");
        game.Run(1);

        Assert.Equal((true, false), (game.Text("Streak").EndsWith("level 14"), game.IsVisible("Streak info")));
    }

    private static TestGame BeforeLevel(int level)
    {
        var game = new TestGame { Level = level }.Start();
        new InLobbyPlayCommand(GameState.NORMALSEQUENCE).Execute();
        game.WaitForScreen(PreBoosterPopUp.Name);
        game.Run(1);
        return game;
    }
}
