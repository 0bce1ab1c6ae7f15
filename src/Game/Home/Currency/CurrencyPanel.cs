/*
 * Builds the object tree of the shared currency panel and hands its parts to
 * CurrencyVisualizerContainer, which from then on decides what shows. The root starts inactive and
 * appears once the container applies a visibility that shows something. The crown hangs on the
 * profile button and stays hidden until the container activates it.
 */
using Oravine.Game.Home.Lobby.Settings;
using Oravine.Game.Home.Profile;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.Play.Lives;

namespace Oravine.Game.Home.Currency;

internal static class CurrencyPanel
{
    public const string Template = "CurrencyPanel";

    public static readonly Vector2 Corner = new(76, -72);
    public static readonly Vector2 PillSize = new(262, 80);

    [Template(Template)]
    private static SceneObject Build()
    {
        var lives = new LifeSystemDataVisualizer();
        var coins = new CoinVisualizer();
        var profile = new LobbyProfileButton();
        var crown = new Picture("icons/crown", "Crown") { Anchor = Side.TopLeft, Offset = new(14, -4), Size = new(72), EulerAngles = new(0, 0, 24), Active = false };
        profile.Add(crown);
        var pills = new Row(92, "Pills") { Padding = new(40, 0, 0, 0), Content = [lives.Pill, coins.Pill] };
        // The pivot lies at half height, so half a pill is taken off the corner: -72 - 80 / 2 =
        // -112.
        var left = new Row(32, "Left") { Anchor = Side.TopLeft, Pivot = Side.Left, Offset = new(36, Corner.Y - PillSize.Y / 2), Content = [profile, pills] };
        var topBadges = LobbyIcons.TopBadges();
        var settings = SettingsScreenOpenButton.Build(SettingsLocation.Lobby).At(Side.TopRight, -44, -64);
        return new Slot("Currencies")
        {
            Inset = default, Active = false,
            Content = [new PlayArea { left, settings, topBadges }, new CurrencyVisualizerContainer(coins, lives, settings, profile, topBadges, crown)],
        };
    }
}
