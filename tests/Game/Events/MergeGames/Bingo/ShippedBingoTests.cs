/*
 * Measures whether the shipped picnic can be finished, and with how many won levels. Load combines
 * sample event data with the shipped board and currency settings, and Play makes moves and grants
 * the pay of a win when the energy is gone. Five seeded runs are played, and the average number of
 * wins must lie between 30 and 40.
 */
using Newtonsoft.Json.Linq;
using Oravine.Backend;
using Oravine.Backend.MiniGames;
using Oravine.Game.Events.MiniGames;
using Oravine.Harness.Merge;

namespace Oravine.Game.Tests.Events.MergeGames.Bingo;

/// <summary>The picnic can be finished with what its four days bring, and needs them.</summary>
public sealed class ShippedBingoTests
{
    [Fact]
    public void A_simple_player_finishes_it_with_the_energy_of_thirty_to_forty_wins()
    {
        using var game = new TestGame { Level = 40 }.Start();
        List<int> wins = [];
        for (var seed = 1; seed <= 5; seed++)
        {
            // The seed makes a run repeatable, and the round gives it an event id of its own.
            Dice.Seed(seed);
            using var run = new BingoEventRun(game, Load(game, round: seed));
            run.Open();
            wins.Add(Play(run, winPays: (int)Settings["currencyPerLevel"]![0]!["regularLevel"]!));
            Assert.True(run.IsCompleted, $"Nothing was left to do after {wins[^1]} wins, on card {run.Card.CurrentStage}");
        }

        Assert.InRange(wins.Average(), 30, 40);
    }

    /// <summary>
    /// The calendar file is read again at each access.
    /// </summary>
    private static JToken Settings => Json.Tree(File.ReadAllText(ContentFolder.File("backend/calendar/merge-picnic.json")))["events"]!["merge-picnic"]!["data"]!["config"]!["generalSettings"]!;

    /// <summary>
    /// Ends when the event is completed, when no move is left or after 100 wins. The count alone
    /// doesn't tell which, so the caller checks IsCompleted as well. The initial energy is played
    /// before the first win is counted.
    /// </summary>
    private static int Play(BingoEventRun run, int winPays)
    {
        var wins = 0;
        while (!run.IsCompleted && wins < 100 && run.MakeMove())
        {
            if (run.Energy > 0)
                continue;
            run.View.CurrencyController.AddCurrency(winPays);
            wins++;
        }

        return wins;
    }

    /// <summary>
    /// The backend works with System.Text.Json and the event with Newtonsoft, so the board passes
    /// over as text. Load has to come before Value is read.
    /// </summary>
    private static MiniGameLiveOpData Load(TestGame game, int round)
    {
        var document = new MergeGameDocument(new BackendOptions(game.DataFolder, ContentFolder.File("backend")));
        document.Load();
        var data = SampleBingo.Create(game);
        data.EventId = $"picnic_{round}";
        var settings = data.Config!.GeneralSettings! with { InitialCurrency = (int)Settings["initialCurrency"]!, DynamicCurrencyName = (string)Settings["dynamicCurrencyName"]! };
        data.Config = new(settings, JObject.Parse(document.Value["picnic"].Config.ToJsonString()));
        return data;
    }
}
