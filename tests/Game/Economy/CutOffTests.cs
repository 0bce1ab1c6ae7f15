using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.SeasonPass.Balance;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Harness.Merge;

namespace Oravine.Game.Tests.Economy;

/// <summary>
/// Something is paid or earned, and the game is killed after any of its frames. Whoever starts it again and does what is still to
/// be done must have the same as a player whose game went on.
/// </summary>
public sealed class CutOffTests
{
    private static readonly Dictionary<string, Flow> Flows = new()
    {
        ["a cup's prize"] = new(
            () =>
            {
                var game = new TestGame().WithTournaments(DayOfWeek.Thursday, "cup").StartNamed();
                game.ClosePopup("Tournament invitation");
                game.ReportWins(70);
                game.Skip(TimeSpan.FromHours(16));
                return game;
            },
            game =>
            {
                // The next start shows it by itself.
                if (!game.IsVisible("Tournament result"))
                    game.PressBadge("cup");
            },
            game => game.PressWhenReady("Tournament result/Claim"),
            _ => PlayerData.Coin),
        ["coins from the store"] = new(
            () => new TestGame { Level = 20 }.Start(),
            game => game.PressWhenReady("Coins"),
            game =>
            {
                game.PressWhenReady("Buy qiro.starterbundle");
                game.PressWhenReady("PLATFORM_BUY");
                game.PressWhenReady("PurchaseCompletedPopUp/CONTINUE");
            },
            _ => PlayerData.Coin),
        ["the pass"] = new(
            () =>
            {
                var game = new TestGame { Level = 30 }.WithShortPass().StartPass();
                game.ClosePass();
                return game;
            },
            game => game.OpenPass(),
            game => game.BuyPass(),
            game => game.Get<QiroPassBalanceData>().GetOrCreate(game.Pass()!.EventId).Purchased,
            game =>
            {
                if (game.CanPress("PurchaseCompletedPopUp/CONTINUE"))
                    game.Press("PurchaseCompletedPopUp/CONTINUE");
                if (!game.Get<QiroPassBalanceData>().GetOrCreate(game.Pass()!.EventId).FirstMissionRewardsClaimed)
                    game.PressWhenReady("Claim perks");
            }),
        ["a day of the puzzle"] = new(
            () => new TestGame { Level = 21, Date = new(2026, 4, 15, 10, 0, 0) }.Start(),
            game =>
            {
                game.OpenDailyPage();
                game.PlayChosenDay();
            },
            game =>
            {
                SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Invoke();
                game.PressWhenReady("Leave won day");
            },
            _ => PlayerData.Coin,
            Costs: "CurrentBlueHearts"),
        ["a level and its points"] = new(
            () =>
            {
                var game = new TestGame().WithTournaments(DayOfWeek.Thursday, "cup").StartNamed();
                game.ClosePopup("Tournament invitation");
                return game;
            },
            game =>
            {
                if (!game.IsInLevel)
                    game.EnterLevel();
            },
            game =>
            {
                game.WinLevel();
                game.GoHome();
            },
            _ => PlayerData.Progress,
            Also: game => game.Standing("cup").Score),
        ["an item of the orchard"] = new(
            () =>
            {
                var game = new TestGame();
                new MergeGameVisit(game, MergeGameVisit.Orchard, entry => HittingGame.Settings(entry)["initialCurrency"] = 20).Start();
                return game;
            },
            game => game.PressWhenReady("Orchard icon"),
            game => game.PressWhenReady("Main producer"),
            game => game.Get<DynamicCurrencyBalanceData>().GetCurrency("merge_energy")),
        ["a step of a promotion"] = new(
            () => new TestGame { Prepare = () => PlayerData.Coin = 1000 }.WithPromotion("orchard").Start(),
            game => game.OpenPromotion(),
            game => game.TakeOffer("step1"),
            _ => PlayerData.Coin),
        ["a team"] = new(
            () => new TestGame { Level = 30, Prepare = () => PlayerData.Coin = 100 }.Start(),
            game =>
            {
                game.OpenTeams().PressWhenReady("Create team");
                game.PressWhenReady("Team form/Name");
                game.Type("Night Owls");
            },
            game => game.PressWhenReady("Save team"),
            _ => PlayerData.Coin),
        ["a treasure"] = new(
            () =>
            {
                var game = new TestGame { Level = 34, Date = new(2027, 2, 8, 12, 0, 0), HasMiniGames = true };
                game.Backend.Edit("calendar", calendar =>
                {
                    var settings = calendar["events"]!["garden-dig-1"]!["data"]!["config"]!["generalSettings"]!;
                    (settings["miniGameFtue"], settings["initialCurrency"]) = (false, 10);
                });
                return game.Start();
            },
            game => game.PressWhenReady("Garden Dig icon"),
            game => game.PressWhenReady("Slab 0 0"),
            game => game.Get<IMiniGamesBalanceData>().GetState("garden-dig-1-20270208_1")!.Currency),
        ["a card pack"] = new(
            () => new TestGame().StartWithAlbum(),
            _ => { },
            game =>
            {
                var opened = game.Get<IGenericRewardsDataFlowHandler>().PlayRewardsClaim([new GenericRewardPackData("pack_green", 1)]);
                game.RunUntil(() =>
                {
                    foreach (var button in new[] { "Tap to continue", "CLAIM" }.Where(game.CanPress))
                        game.Press(button);
                    return opened.IsCompleted;
                });
            },
            game => game.Album().TotalCardsCollected),
    };

    /// <param name="Open">Leads from the lobby to where it can be done.</param>
    /// <param name="Do">Pays, or earns.</param>
    /// <param name="Purse">Changes with it.</param>
    /// <param name="Finish">Takes what the next start still has to give.</param>
    /// <param name="Also">What the backend keeps of it.</param>
    /// <param name="Costs">What a kill costs by the rules: no daily board comes back.</param>
    private sealed record Flow(
        Func<TestGame> Begin, Action<TestGame> Open, Action<TestGame> Do, Func<TestGame, object> Purse, Action<TestGame>? Finish = null, Func<TestGame, object>? Also = null,
        string Costs = "nothing");

    [Theory]
    [InlineData("a cup's prize")]
    [InlineData("the pass")]
    [InlineData("a level and its points")]
    [InlineData("an item of the orchard")]
    [InlineData("a team")]
    public void A_kill_at_a_decisive_moment_neither_loses_nor_doubles(string flow) => Check(Flows[flow], cuts => cuts.Decisive());

    public static TheoryData<string> AllFlows => [.. Flows.Keys];

    /// <summary>Takes some minutes.</summary>
    [Theory(Explicit = true), MemberData(nameof(AllFlows))]
    public void A_kill_after_any_frame_neither_loses_nor_doubles(string flow) => Check(Flows[flow], cuts => cuts.All);

    [Fact]
    public void A_level_that_was_won_on_a_dead_line_brings_its_points_at_the_next_start()
    {
        var flow = Flows["a level and its points"];
        using var game = flow.Begin();
        game.Network.Loses = _ => true;
        game.WinLevel();
        game.Run(1);
        game.Close();
        game.Network.Loses = _ => false;
        game.Start().Run(3);
        Assert.Equal(1, game.Standing("cup").Score);
    }

    private static void Check(Flow flow, Func<Cuts, IEnumerable<Cuts.Cut>> select)
    {
        using var game = flow.Begin();
        game.Run(3);
        var purse = flow.Purse(game);
        flow.Open(game);
        game.Run(1);
        var cuts = new Cuts(game);
        cuts.Record(() =>
        {
            flow.Do(game);
            game.Run(3);
        });

        var expected = EndFrom(cuts.All[^1]);
        var faults = new List<string>();
        foreach (var cut in select(cuts))
        {
            var end = EndFrom(cut);
            var differences = expected.Keys.Union(end.Keys).Where(key => !key.EndsWith(flow.Costs) && expected.GetValueOrDefault(key) != end.GetValueOrDefault(key)).ToList();
            if (differences.Count > 0)
                faults.Add($"{cut.When}: " + string.Join(", ", differences.Select(key => $"{key} is {end.GetValueOrDefault(key) ?? "gone"}, not {expected.GetValueOrDefault(key)}")));
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));

        Dictionary<string, string> EndFrom(Cuts.Cut cut)
        {
            cuts.StartFrom(cut);
            game.Run(3);
            if (flow.Purse(game).Equals(purse))
            {
                flow.Open(game);
                game.Run(1);
                flow.Do(game);
            }
            else
            {
                flow.Finish?.Invoke(game);
            }

            game.Run(3);
            return new(cuts.Worth()) { ["backend"] = $"{flow.Also?.Invoke(game)}" };
        }
    }
}
