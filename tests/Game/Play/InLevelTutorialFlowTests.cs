/*
 * Checks when a configured tutorial opens as a level begins. A shared helper writes one tutorial
 * entry into the backend configuration, sets its toggle and enters level 12, and the tests then
 * look for a tutorial view on the stage.
 */
using Oravine.Game.Interface.Tutorials;

namespace Oravine.Game.Tests.Play;

public sealed class InLevelTutorialFlowTests
{
    private const string HolderAlert = "ftue_holder_alert_tutorial";

    private static bool IsTeaching => Stage.Find<TutorialView>() != null;

    /// <summary>
    /// The game is at level 12 whatever is passed; level goes only into the configuration, so 11
    /// gives an entry that does not match.
    /// </summary>
    private static TestGame InLevel12(string name, bool isOn = true, int level = 12, int split = 1)
    {
        var game = new TestGame { Level = 12, Toggles = { [name] = isOn } };
        game.Backend.Configure($$"""{ "tutorials": { "ftueTutorials": { "{{name}}": { "level_index": {{level}}, "split_index": {{split}}, "trigger_tile_count": 0 } } } }""");
        game.Start();
        game.EnterLevel();
        game.Run(4);
        return game;
    }

    [Theory]
    [InlineData(true, 12, 1, true)]
    [InlineData(false, 12, 1, false)]
    [InlineData(true, 11, 1, false)]
    [InlineData(true, 12, 2, false)]
    public void A_tutorial_opens_at_the_start_of_its_level_and_only_once(bool isOn, int level, int split, bool opens)
    {
        using var game = InLevel12(HolderAlert, isOn, level, split);
        Assert.Equal(opens, IsTeaching);

        game.GoHome();
        game.EnterLevel();
        game.Run(4);
        Assert.False(IsTeaching);
    }

    [Fact]
    public void A_tutorial_without_a_view_is_reported()
    {
        // Toggle and entry both match here, so only the missing view can keep the tutorial closed.
        using var game = InLevel12("ftue_unknown");
        game.ExpectError("Failed to create tutorial due to missing prefab");
        Assert.False(IsTeaching);
    }
}
