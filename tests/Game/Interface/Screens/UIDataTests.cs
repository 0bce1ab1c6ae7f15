/*
 * Checks which template, icon and tabs the screen catalogue picks for a given set of switched-on
 * features. Catalogue turns the feature names into toggles, builds a UIData from a configuration
 * and fills its dictionary. The first test uses the small Config below, the second the
 * configuration that UIConfig loads.
 */
using Oravine.Game.Base.Network;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Tests.Interface.Screens;

public class UIDataTests
{
    /// <summary>
    /// Garden appears in three variants, so the tests can see which one wins. Map has no prefab and
    /// must fall back to its name under "Screens/". StoreScreen is listed twice, first without an
    /// icon, and the entry with the icon must count.
    /// </summary>
    private static readonly UIConfig Config = new()
    {
        UIObjects = [new("Map", UiPrefab: null)],
        UIObjectsRevamp = [new("Garden", "Garden of boards")],
        UINewDailyPuzzle = [new("Garden", "Garden of riddles")],
        UIMenuScreenRevamp = new("Garden", "Newest garden"),
        NavigationItemsRevamp = [new("StoreScreen", null), new("StoreScreen", "icons/coin")],
    };

    [Theory]
    [InlineData("Screens/Garden")]
    [InlineData("Garden of boards", "new_board_ui")]
    [InlineData("Garden of riddles", "new_daily_puzzle", "new_board_ui")]
    [InlineData("Newest garden", "vi_ui_revamp_lobby", "new_board_ui", "new_daily_puzzle", "teams_feature_enable")]
    public void Features_choose_the_looks_of_screens_and_the_tabs(string template, params string[] features)
    {
        var catalogue = Catalogue(Config, features);
        var tabs = catalogue.NavigationMenuItemModels;
        // The menu variant wins over the daily puzzle, and that over the board, even when all of
        // their features are on.
        Assert.Equal((template, "Screens/Map"), (catalogue["Garden"].Template, catalogue["Map"].Template));
        Assert.Equal(features.Contains("teams_feature_enable"), tabs.Single(tab => tab.ScreenName == "TeamsScreen").IsActive);
        Assert.Equal(features.Contains("vi_ui_revamp_lobby") ? "icons/coin" : "icons/shop", tabs[0].Icon);

        // Filling the dictionary again without features must drop the earlier choice and not keep
        // it.
        catalogue.CreateDictionary(new ConfigDefaultsService());
        Assert.Equal("Screens/Garden", catalogue["Garden"].Template);
    }

    [Theory]
    [InlineData("Screens/LobbyScreenLifeSystem")]
    [InlineData("Lobby/New", "new_lobby")]
    [InlineData("Lobby/Map", "new_lobby", "vi_levels_map_lobby")]
    [InlineData("Lobby/MapRevamp", "new_lobby", "vi_levels_map_lobby", "vi_ui_revamp_lobby", "new_board_ui")]
    public void The_newest_lobby_that_is_on_wins_and_each_variant_has_its_templates(string template, params string[] features)
    {
        var catalogue = Catalogue(UIConfig.Load(), features);
        Assert.Equal(template, catalogue[MenuManager.LobbyScreen].Template);
        // Each key in the catalogue must have a registered template; the key is passed along as
        // the message, so a failure names it.
        Assert.All(catalogue.UiDataModels.Select(model => model.Template).Append(catalogue.CurrencyVisualizerContainer), key => Assert.True(Templates.Has(key), key));
    }

    private static UIData Catalogue(UIConfig config, string[] features)
    {
        var toggles = new ConfigDefaultsService();
        // Features that are not in the list are simply absent, not set to false.
        toggles.Init(features.ToDictionary(feature => feature, _ => true), null);
        var catalogue = new UIData(config);
        catalogue.CreateDictionary(toggles);
        return catalogue;
    }
}
