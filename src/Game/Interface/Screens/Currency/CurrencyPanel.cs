using Oravine.Engine.Interface;
using Oravine.Engine.Interface.Kit;
using Oravine.Engine.Scenes;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Interface.Screens.Currency;

internal static class CurrencyPanel
{
    public const string Template = "CurrencyPanel";

    [Template(Template)]
    private static SceneObject Build()
    {
        var lives = new Pill("icons/heart", "") { Dock = Side.TopLeft, Offset = new(200, -104) };
        var coins = new Pill("icons/coin", "", SignalBus.Get<BaseCoinVisualizer.CoinVisualizerClickedSignal>().Invoke) { Dock = Side.TopLeft, Offset = new(530, -104), Size = new(280, 80) };
        return new Slot("Currencies")
        {
            Inset = default, Active = false,
            Content = [lives, coins, new CurrencyVisualizerContainer { Coins = coins, Lives = lives }],
        };
    }
}
