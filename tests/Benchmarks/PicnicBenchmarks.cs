/*
 * Measures the picnic in a running game, both its opening from the badge and its frames while
 * items fly. Begin prepares the visit with the board in Full and returns it with the frame action.
 * Both benchmarks time themselves and return the middle of their sorted figures.
 */
using System.Diagnostics;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Events.MergeGames.Bingo.Views;
using Oravine.Harness.Merge;

namespace Oravine.Benchmarks;

/// <summary>The bingo game "Picnic".</summary>
internal static class PicnicBenchmarks
{
    /// <summary>
    /// Five strings of five items, 25 in all, so no cell of the board is left empty.
    /// </summary>
    private static readonly string[] Full =
    [
        "bread-1 lemonade-2 bakery-1 bread-4 bread-2", "bakery-2 bread-2 lemonade-1 lemonade-4 bread-3", "bakery-4 hamper bread-1 cool-box lemonade-3",
        "lemonade-2 bakery-1 bread-2 bakery-5 lemonade-5", "bread-5 lemonade-3 bakery-3 bread-1 lemonade-1",
    ];

    [Benchmark("From the tap on the picnic's badge to its first frame", 100)]
    private static Func<double> Opening(TestGame game)
    {
        var (_, frame) = Begin(game);
        return () => Enumerable.Range(0, 9).Select(_ =>
        {
            var started = Stopwatch.GetTimestamp();
            game.Press(PicnicVisit.Icon);
            // The view can be there before its game is, so the wait is for both; only then is the
            // first frame drawn.
            game.RunUntil(() => game.Get<IPopupService>().PopupsContainer?.GetBelow<BingoMergeMainPopupView>() is { Game: not null });
            frame();
            var taken = Stopwatch.GetElapsedTime(started).TotalMilliseconds;
            // From here on the time is already taken: the pop-up is closed again so that the next
            // round starts from the lobby.
            game.Run(1);
            game.Press("Close");
            game.Run(1);
            return taken;
        }).Order().ElementAt(4);
    }

    /// <summary>The last card and a full board; nine items fly, and rows light up.</summary>
    [Benchmark("Frame of the picnic while items fly to the card", 1)]
    private static Func<double> Busy(TestGame game)
    {
        var (visit, frame) = Begin(game);
        visit.Open();
        return () =>
        {
            // The list is fixed before anything is submitted, since submitting may change which
            // cells are ready. With fewer than three ready, fewer are submitted.
            foreach (var cell in visit.Card.CurrentLevel.Cells.Where(cell => visit.Card.IsReady(cell.CellId)).Take(3).ToList())
                visit.Card.TrySubmit(cell.CellId);
            return Enumerable.Range(0, 60).Select(_ =>
            {
                var started = Stopwatch.GetTimestamp();
                frame();
                return Stopwatch.GetElapsedTime(started).TotalMilliseconds;
            }).Order().ElementAt(30);
        };
    }

    private static (PicnicVisit Visit, Action Frame) Begin(TestGame game)
    {
        var visit = new PicnicVisit(game, Full, cards: [5], energy: 86);
        game.SwitchTo("guest");
        game.Close();
        visit.Start();
        game.Run(2);
        return (visit, DrawingBenchmarks.FrameOf(new SceneObject()));
    }
}
