using Oravine.Game.Home.Lobby.Map;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Tests.Home.Startup;

/// <summary>The lobby's background out of a bundle that the backend names.</summary>
public sealed class LobbyBackgroundTests
{
    [Theory]
    [InlineData(true, null, true)]
    [InlineData(false, null, false)]
    [InlineData(true, "themes/gone.bundle", false)]
    public void It_shows_only_by_its_toggle_and_one_that_fails_leaves_the_built_in_one(bool isOn, string? otherBundle, bool isShown)
    {
        using var game = new TestGame { Level = 12, Toggles = { ["vi_lobby_background"] = isOn } };
        if (otherBundle != null)
        {
            game.Backend.Configure($$"""{ "viBackgroundsConfig": { "android": "{{otherBundle}}" } }""");
            game.ExpectError($"Failed to load dynamic lobby background: {otherBundle}");
            game.AllowErrors("gone.bundle");
        }

        game.Start();

        var shown = Assert.Single(Stage.FindAll<ContentBlockBackgroundView>());
        Assert.Equal(isShown, shown.ContentName == LobbyScreenLifeSystemMap.DynamicBackgroundName);
    }
}
