using Oravine.Game.Home.Lobby;
using Oravine.Game.Home.Lobby.Settings;
using Oravine.Game.Home.Profile;
using Oravine.Game.Play.Lives;

namespace Oravine.Game.Home.Currency;

internal static class CurrencyPanel
{
    public const string Template = "CurrencyPanel";

    public static readonly Vector2 Corner = new(60, -104);
    public static readonly Vector2 PillSize = new(250, 80);

    [Template(Template)]
    private static SceneObject Build()
    {
        var lives = new LifeSystemDataVisualizer();
        var coins = new CoinVisualizer();
        var profile = new LobbyProfileButton();
        var pills = new Row(90, "Pills") { Content = [lives.Pill, coins.Pill] };
        var left = new Row(44, "Left") { Anchor = Side.TopLeft, Pivot = Side.Left, Offset = Corner - new Vector2(0, PillSize.Y / 2), Content = [profile, pills] };
        var topBadges = LobbyIcons.TopBadges();
        var settings = SettingsScreenOpenButton.Build(SettingsLocation.Lobby).At(Side.TopRight, -44, -92);
        return new Slot("Currencies")
        {
            Inset = default, Active = false,
            Content = [left, settings, topBadges, new CurrencyVisualizerContainer(coins, lives, settings, profile, topBadges)],
        };
    }
}
