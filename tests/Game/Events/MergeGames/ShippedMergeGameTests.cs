using Newtonsoft.Json.Linq;
using Oravine.Backend;
using Oravine.Backend.MiniGames;
using Oravine.Game.Events.MiniGames;
using Oravine.Harness.Merge;

namespace Oravine.Game.Tests.Events.MergeGames;

/// <summary>Plays the boards that ship, to see that they can be finished with what a player earns.</summary>
public sealed class ShippedMergeGameTests(ITestOutputHelper output)
{
    [Theory]
    [InlineData("orchard", MiniGameConst.MergeChainGameSubtype)]
    [InlineData("workshop", MiniGameConst.BoardRevealGameSubtype)]
    public void Measure(string name, string subType)
    {
        using var game = new TestGame { Level = 40 }.Start();
        var document = new MergeGameDocument(new BackendOptions(game.DataFolder, ContentFolder.File("backend")));
        document.Load();
        for (var seed = 1; seed <= 5; seed++)
        {
            Dice.Seed(seed);
            var data = SampleEvent.Create(game, subType);
            data.EventId = $"{name}_{seed}";
            data.Config = data.Config! with { MiniGameConfig = JObject.Parse(document.Value[name].Config.ToJsonString()) };
            using var run = new MergeEventRun(game, data);
            run.Open();
            var energy = run.CurrencyAmount;
            var log = "";
            var known = 0;
            for (var move = 0; move < 20000 && !run.IsCompleted; move++)
            {
                if (run.CurrencyAmount == 0)
                {
                    run.View.CurrencyController.AddCurrency(10);
                    energy += 10;
                }

                if (!MergePlayer.MakeMove(run))
                    break;
                run.Settle();
                if (run.View.OrdersController.CompletedOrders.Count is var now && now != known)
                    log += $" {known = now}@{energy - run.CurrencyAmount}";
            }

            if (!run.IsCompleted)
            {
                foreach (var row in run.Controller.Query.GetAllCellEntities().GroupBy(cell => cell.position.Position.Row).OrderBy(row => row.Key))
                    output.WriteLine($"{row.Key}: " + string.Join(' ', row.OrderBy(cell => cell.position.Position.Column).Select(cell => $"{(cell.isUnavailable ? "!" : "")}{(int)cell.@lock.Type}{run.Controller.Query.GetItemEntityByPosition(cell.position.Position)?.itemId.Id ?? "."}")));
            }
            output.WriteLine($"{name} {seed}: done {run.IsCompleted} energy {energy - run.CurrencyAmount}, tier {run.Controller.EngineAnalyticsDataProvider!.GetProducerTier()}, queue {run.Queue.Count}, orders{log}");
        }
    }
}
