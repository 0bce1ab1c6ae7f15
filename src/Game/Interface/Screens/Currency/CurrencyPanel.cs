using System.Numerics;
using Oravine.Engine.Interface;
using Oravine.Engine.Scenes;
using Oravine.Game.Home.Lobby.Settings;
using Oravine.Game.Interface.Screens.Lives;

namespace Oravine.Game.Interface.Screens.Currency;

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
        var pills = new Row(90, "Pills") { Dock = Side.TopLeft, Offset = Corner, Content = [lives.Pill, coins.Pill] };
        var settings = SettingsScreenOpenButton.Build(SettingsLocation.Lobby).At(Side.TopRight, -44, -92);
        return new Slot("Currencies")
        {
            Inset = default, Active = false,
            Content = [pills, settings, new EarnedCoins(coins), new CurrencyVisualizerContainer(coins, lives, settings)],
        };
    }
}
