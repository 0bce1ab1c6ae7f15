using Newtonsoft.Json.Linq;
using Oravine.Backend;
using Oravine.Backend.MiniGames;
using Oravine.Game.Events.MiniGames;
using Oravine.Harness.Merge;

namespace Oravine.Game.Tests.Events.MergeGames;

/// <summary>The merge games that ship can be finished with what their four days bring, and need them.</summary>
public sealed class ShippedMergeGameTests
{
    [Theory]
    [InlineData("orchard")]
    [InlineData("workshop")]
    public void A_simple_player_finishes_it_with_the_energy_of_thirty_to_forty_wins(string name)
    {
        using var game = new TestGame { Level = 40 }.Start();
        List<int> wins = [];
        for (var seed = 1; seed <= 3; seed++)
        {
            Dice.Seed(seed);
            using var run = new MergeEventRun(game, Load(game, name, round: seed));
            wins.Add(Play(run, winPays: (int)Settings(name)["currencyPerLevel"]![0]!["regularLevel"]!));
            Assert.True(run.IsCompleted, $"Nothing was left to do after {wins[^1]} wins");
        }

        Assert.InRange(wins.Average(), 30, 40);
    }

    private static int Play(MergeEventRun run, int winPays)
    {
        run.Open();
        var wins = 0;
        do
        {
            run.Settle();
            if (run.CurrencyAmount > 0)
                continue;
            run.View.CurrencyController.AddCurrency(winPays);
            wins++;
        }
        while (!run.IsCompleted && wins < 100 && MergePlayer.MakeMove(run));
        return wins;
    }

    private static MiniGameLiveOpData Load(TestGame game, string name, int round)
    {
        var document = new MergeGameDocument(new BackendOptions(game.DataFolder, ContentFolder.File("backend")));
        document.Load();
        var data = SampleEvent.Create(game, (string)Entry(name)["eventSubType"]!);
        data.EventId = $"{name}_{round}";
        data.Config = new(
            data.Config!.GeneralSettings! with { InitialCurrency = (int)Settings(name)["initialCurrency"]! }, JObject.Parse(document.Value[name].Config.ToJsonString()));
        return data;
    }

    private static JToken Settings(string name) => Entry(name)["config"]!["generalSettings"]!;

    private static JToken Entry(string name) => Json.Tree(File.ReadAllText(ContentFolder.File("backend/calendar/merge-games.json")))["events"]![$"merge-{name}"]!["data"]!;
}
