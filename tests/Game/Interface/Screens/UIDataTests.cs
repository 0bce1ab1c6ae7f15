using Oravine.Game.Base.Network;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Tests.Interface.Screens;

public class UIDataTests
{
    private const string Old = "Screens/Garden";

    [Theory]
    [InlineData(Old)]
    [InlineData("Variants/Garden of boards", "new_board_ui")]
    [InlineData("Variants/Garden of riddles", "new_daily_puzzle", "new_board_ui")]
    [InlineData("Variants/Newest garden", "vi_ui_revamp_lobby", "new_board_ui", "new_daily_puzzle", "teams_feature_enable")]
    public void Features_choose_the_looks_of_screens_and_the_tabs(string template, params string[] features)
    {
        var toggles = new ConfigDefaultsService();
        toggles.Init(features.ToDictionary(feature => feature, _ => true), null);
        var catalogue = new UIData();
        catalogue.CreateDictionary(toggles);
        Assert.Equal((template, "Screens/Map"), (catalogue["Garden"].Template, catalogue["Map"].Template));
        Assert.Equal(features.Contains("teams_feature_enable"), catalogue.NavigationMenuItemModels.Single(tab => tab.ScreenName == "TeamsScreen").IsActive);

        catalogue.CreateDictionary(new ConfigDefaultsService());
        Assert.Equal(Old, catalogue["Garden"].Template);
    }

    [Template("Variants/Garden of boards"), UIVariant(Old, "new_board_ui")]
    private static SceneObject OfBoards() => new();

    [Template("Variants/Garden of riddles"), UIVariant(Old, "new_daily_puzzle")]
    private static SceneObject OfRiddles() => new();

    [Template("Variants/Newest garden"), UIVariant(Old, "vi_ui_revamp_lobby")]
    private static SceneObject Newest() => new();
}
