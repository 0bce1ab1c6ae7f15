using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Events.Expedition.TreeOfLife.Popup;
using Oravine.Harness.Expedition;

namespace Oravine.Tools.Gallery;

/// <summary>The tree of the expedition: its icon over the map, its sheet in several states, and the preview for whoever draws one.</summary>
internal static class TreeScenes
{
    private const string Icon = "Tree icon";

    [PlayedScene("tree/preview")]
    private static void ShowPreview(TestGame game)
    {
        game.Start().Screens.CloseAllScreensNow();
        var preview = Templates.Create("TreeOfLife/Preview");
        game.Services.InjectTree(preview);
        Stage.Add(preview);
    }

    [PlayedScene("tree/map")]
    private static void ShowMap(TestGame game) => Enter(game);

    [PlayedScene("tree/seed")]
    private static void ShowSeed(TestGame game)
    {
        Enter(game);
        Open(game);
    }

    /// <summary>As the watering cans are poured.</summary>
    [PlayedScene("tree/growing")]
    private static void ShowGrowth(TestGame game)
    {
        Grow(game, 1, 25);
        game.Press(Icon);
        game.Run(1);
    }

    [PlayedScene("tree/grown")]
    private static void ShowGrown(TestGame game)
    {
        Grow(game, 1, 45);
        OpenGrown(game);
        game.Press("Tree progress");
    }

    [PlayedScene("tree/full")]
    private static void ShowFull(TestGame game)
    {
        Grow(game, 1, 100);
        OpenGrown(game);
        game.Skip(TimeSpan.FromHours(5));
    }

    /// <summary>As the acorns fly.</summary>
    [PlayedScene("tree/collected")]
    private static void ShowCollected(TestGame game)
    {
        ShowFull(game);
        game.Run(1);
        game.Press("Tree button");
    }

    [PlayedScene("tree/help")]
    private static void ShowHelp(TestGame game)
    {
        ShowSeed(game);
        game.Press("Tree help");
    }

    [PlayedScene("tree/comparison")]
    private static void ShowComparison(TestGame game)
    {
        Enter(game);
        game.Get<ITreeOfLifePopupController>().OpenTooltipAsync(2).Forget();
    }

    private static void Enter(TestGame game)
    {
        game.WithExpedition().EnterExpedition();
        game.RunUntil(() => game.CanPress(Icon));
    }

    private static void Open(TestGame game)
    {
        game.Press(Icon);
        game.RunUntil(() => game.CanPress("Tree button"));
        game.Run(1);
    }

    /// <summary>Watches the growth, and puts the explanation away that follows the first one.</summary>
    private static void OpenGrown(TestGame game)
    {
        game.Press(Icon);
        game.RunUntil(() => game.CanPress("Close tree rules"));
        game.Run(1);
        game.Press("Close tree rules");
        game.Run(0.5);
    }

    private static void Grow(TestGame game, int seeds, int cans)
    {
        Enter(game);
        foreach (var (currency, amount) in new[] { ("tree_seed", seeds), ("tree_can", cans) })
            game.Get<IDynamicCurrencyService>().AddDynamicCurrency(currency, amount, useQueue: false, InventoryUpdateReason.Expedition, shouldReportAnalytics: false);
    }
}
