/*
 * Times how long the expedition's tree sheet takes to appear after the tap on its icon. Prepare
 * brings a player into the expedition with watering currency in hand and draws 60 frames; Open
 * then measures one opening and closes the sheet again, and Opening returns the median of nine.
 */
using System.Diagnostics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Harness.Expedition;

namespace Oravine.Benchmarks;

/// <summary>The tree of the expedition, with its crown.</summary>
internal static class TreeBenchmarks
{
    private const string Icon = "Tree icon";

    [Benchmark("From the tap on the tree's icon to its sheet", 50)]
    private static Func<double> Opening(TestGame game)
    {
        var frame = Prepare(game);
        return () => Enumerable.Range(0, 9).Select(_ => Open(game, frame)).Order().ElementAt(4);
    }

    private static double Open(TestGame game, Action frame)
    {
        var started = Stopwatch.GetTimestamp();
        game.Press(Icon);
        // Tested before drawing, as the sheet may already be there after the press; the frame
        // after the loop draws it in any case.
        while (game.Find("Growth") == null)
            frame();
        frame();
        var taken = Stopwatch.GetElapsedTime(started).TotalMilliseconds;
        // The sheet is closed only after the time is taken, which leaves the icon free for the
        // next round.
        game.Run(2);
        game.Press("Close tree");
        game.Run(1);
        return taken;
    }

    private static Action Prepare(TestGame game)
    {
        game.Close();
        // The lessons of the expedition would stand before the icon; a running backend reads its calendar anew for it.
        game.WithExpedition().Backend.Edit("calendar", calendar => calendar["events"]!["expedition"]!["data"]!["config"]!["settings"]!["isExpFtueEnabled"] = false);
        game.SwitchTo("gardener");
        game.EnterExpedition();
        game.Get<IDynamicCurrencyService>().AddDynamicCurrency("tree_can", 75, useQueue: false, InventoryUpdateReason.Expedition, shouldReportAnalytics: false);
        // The currency is given before the restart, so the expedition is entered again with it
        // already in place.
        game.Restart();
        game.ReenterExpedition();
        game.RunUntil(() => game.CanPress(Icon));
        var frame = DrawingBenchmarks.FrameOf(new SceneObject());
        for (var count = 0; count < 60; count++)
            frame();
        return frame;
    }
}
