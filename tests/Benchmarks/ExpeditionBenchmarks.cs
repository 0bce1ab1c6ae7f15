using Oravine.Game.Events.Expedition.Selection;
using Oravine.Harness.Expedition;

namespace Oravine.Benchmarks;

/// <summary>What the expedition thinks about after each step of the player.</summary>
internal static class ExpeditionBenchmarks
{
    private const int Side = 10;

    [Benchmark("Selection and route among 100 interactions", 2)]
    private static Action Select(TestGame game)
    {
        // A square of paths that go both ways, of which the player has taken the first step.
        var square =
            from row in Enumerable.Range(0, Side)
            from column in Enumerable.Range(0, Side)
            select new TestInteraction(Id(row, column), "obstacle")
            {
                Next = [.. Around(row, column)],
            };

        game.Close();
        var expedition = new TestExpedition(game, new Dictionary<string, string> { ["c1"] = TestChapters.Write("c1", [0], [.. square]) }).Start().Enter();
        var selection = game.Get<IInteractionSelectionManager>();
        return () =>
        {
            // With nothing new, the way to the stage's points is looked for.
            expedition.Info.NewAvailableInteractions.Clear();
            expedition.World.Calls.Clear();
            selection.AutoSelectNextInteraction(supportOutOfCurrency: false);
            // Its tooltip waits until the camera has looked ahead.
            if (!expedition.World.Calls.Contains("SelectSpawn"))
                throw new InvalidOperationException("Nothing was selected");
        };
    }

    private static IEnumerable<string> Around(int row, int column)
    {
        (int Row, int Column)[] sides = [(row + 1, column), (row, column + 1), (row - 1, column), (row, column - 1)];
        return sides.Where(side => side.Row is >= 0 and < Side && side.Column is >= 0 and < Side).Select(side => Id(side.Row, side.Column));
    }

    private static string Id(int row, int column) => $"c1_s1_r{row + 1}_i{column + 1}_d1";
}
