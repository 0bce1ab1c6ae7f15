using System.Text.Json.Nodes;
using Oravine.Backend.LiveOps;
using Oravine.Backend.Promotions;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Events.Expedition;
using Oravine.Game.Events.Expedition.Progress;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.StreakQuest;
using Oravine.Game.Events.Tournaments;
using Oravine.Game.LiveOps;
using Oravine.Harness.Merge;

namespace Oravine.Game.Tests.Valley;

/// <summary>
/// The valley with everything that ships, for a player who earns a prize in all that runs on a day, takes none and stays away.
/// The island and the Mole Hill have nothing that could wait: they pay at once.
/// </summary>
public sealed class AwayTests(ITestOutputHelper output)
{
    private const int Level = 60;
    private const int FirstCoins = 1000;
    private const int Plenty = 500;
    private const int MostWins = 6;

    /// <summary>Each of them ends on the day on which the player leaves, and others of other kinds with it.</summary>
    private static readonly string[] Ends =
        ["garden-dig-1", "acorn-drop", "merge-orchard", "merge-workshop", "merge-picnic", "contest-rush", "orchard", "season-pass", "expedition", "island-pond"];

    // A day 1 of all cycles.
    private static readonly DateTime FirstDay = new(2027, 3, 1);

    private readonly Ledger _ledger = new();

    public static IEnumerable<TheoryDataRow<string, int>> AllAbsences() => from name in Ends from days in (int[])[2, 7, 27] select new TheoryDataRow<string, int>(name, days);

    [Theory]
    [InlineData("garden-dig-1", 27)]
    [InlineData("acorn-drop", 7)]
    [InlineData("merge-picnic", 2)]
    [InlineData("expedition", 27)]
    [InlineData("garden", 14)]
    public void What_was_earned_is_paid_once_on_the_return_and_the_next_runs_begin(string lastDayOf, int daysAway) => StayAway(lastDayOf, daysAway);

    [Theory(Explicit = true), MemberData(nameof(AllAbsences))]
    public void Whatever_ends_waits_for_its_player(string lastDayOf, int daysAway) => StayAway(lastDayOf, daysAway);

    private void StayAway(string lastDayOf, int daysAway)
    {
        using var game = new TestGame
        {
            Level = Level, Date = LastDayOf(lastDayOf).AddHours(18), PaintsPictures = false,
            Bind = bind => bind.Instance<IEarnedEventDecorator>(_ledger), Prepare = () => PlayerData.Coin = FirstCoins,
        }.AsShipped();
        (game.HasLessons, game.HasDailyReward, game.AsksForTerms) = (false, false, false);
        game.Backend.Edit("calendar", ValleyDays.SkipLessons);
        var player = new ValleyPlayer(game);
        game.Play(() =>
        {
            game.Start();
            player.Rest();
            PlayPages(game, player);
            List<string> earned = [.. EarnElsewhere(game), .. Listed(game).Where(HasPrize).Select(listed => listed.Id)];
            _ledger.Gains.Clear();
            var (coins, progress) = (PlayerData.Coin, PlayerData.Progress);
            game.Close();

            game.Date = game.Date.Date.AddDays(daysAway).AddHours(9);
            _ = game.BeginStart();
            player.Rest();

            // What has ended is told on one visit after the other.
            var wins = 0;
            for (; wins < MostWins && OfThePast(game).Any(); wins++)
            {
                player.Play();
                player.Rest();
            }

            output.WriteLine($"All was told after {wins} wins. Paid: {string.Join(", ", _ledger.Gains.Select(gain => $"{gain.Source} {gain.Amount} {gain.Name}"))}");
            Assert.Equal([], OfThePast(game));
            Assert.Equal(coins + _ledger.Coins, PlayerData.Coin);
            var listed = Listed(game);
            Assert.Equal([], earned.Where(id => !listed.Exists(each => id.StartsWith(each.Id, StringComparison.Ordinal)) && !_ledger.Gains.Exists(gain => IsOf(gain, id))));
            Assert.Equal([], RunningNow(game).Where(run => !earned.Contains(run.Id)
                && !listed.Exists(each => each.Id == run.Id || (run.Lane != null && each.Entry.Lane == run.Lane))).Select(run => run.Id));

            // Each reward is paid in one go, and never again. Missions that run anew know nothing of the old ones.
            var rewards = _ledger.Gains.Where(gain => gain.RewardId != "").Select(gain => (gain.Reason, gain.RewardId)).ToList();
            Assert.Distinct(rewards.Where((reward, i) => i == 0 || reward != rewards[i - 1]));
            var missions = listed.Where(each => each.Entry.Type == Missions.Type && !earned.Contains(each.Id)).SelectMany(each => Missions.ProgressOf(each));
            Assert.Equal([], missions.Where(mission => (int)mission.Value! > PlayerData.Progress - progress).Select(mission => mission.Key));
        });
    }

    /// <summary>The day on which the first run of a calendar entry ends.</summary>
    internal static DateTime LastDayOf(string name)
    {
        var all = Directory.GetFiles(ContentFolder.File("backend/calendar")).Select(file => JsonNode.Parse(File.ReadAllText(file))!);
        var run = all.Select(calendar => calendar["events"]?[name] ?? calendar["promotions"]?[name]).First(entry => entry != null)!["runs"]![0]!;
        return FirstDay.AddDays((int)run["day"]! + (int)run["days"]! - 2);
    }

    private static bool IsOf(Gain gain, string id) => gain.EventId == id || gain.RewardId.StartsWith(id, StringComparison.Ordinal);

    private static List<PlayerEvent> Listed(TestGame game) => game.Backend.Server.Office.With((PlayerEvents events) => events.Listed(game.Backend.Server.Office.Players[0]));

    private static IEnumerable<string> OfThePast(TestGame game) => Listed(game).Where(listed => listed.Run.End <= game.Date).Select(listed => listed.Id);

    private static List<(string Id, string? Lane)> RunningNow(TestGame game) => game.Backend.Server.Office.With((CalendarDocument calendar) => (
        from entry in calendar.Value.Values
        where Level >= entry.FromLevel && Level <= entry.UntilLevel && entry.Type is not ("genericPopup" or "locked_event")
        let run = entry.Schedule.RunAt(game.Date)
        where run != null
        select (entry.IdOf(run), entry.Lane)).ToList());

    private static bool HasPrize(PlayerEvent listed) => listed.Entry.Type is "generic_progress" or "pass" or Missions.Type || listed.Entry.Name == "orchard";

    /// <summary>On the pages of the games, which are then left by closing the window.</summary>
    private static void PlayPages(TestGame game, ValleyPlayer player)
    {
        var purse = game.Get<IDynamicCurrencyService>();
        foreach (var currency in (string[])["acorns", "merge_energy", "expedition_acorn", "expedition_planks", "expedition_rope", "expedition_gear", "expedition_key"])
        {
            if (purse.IsCurrencyRegistered(currency))
                purse.SetCurrencyAmount(currency, Plenty);
        }

        if (player.Enter("Acorn Drop icon", () => game.CanPress("Board")))
        {
            while (!game.CanPress("Claim prize"))
            {
                game.Press("Board");
                player.Pass(1);
            }
        }

        foreach (var icon in (string[])["Orchard icon", "Toy Workshop icon"])
        {
            if (!player.Enter(icon, () => game.CanPress("Main producer")))
                continue;
            for (var visit = MergeGameVisit.In(game); visit.Data.OrdersController.UnclaimedOrdersAmount == 0;)
            {
                Assert.True(visit.MakeMove());
                player.Pass(0.1);
            }
        }

        if (!player.Enter(PicnicVisit.Icon, () => PicnicVisit.In(game) != null))
            return;
        for (var visit = PicnicVisit.In(game)!; visit.Data.State.PendingRewards.Count == 0;)
        {
            Assert.True(visit.MakeMove());
            player.Pass(0.1);
        }
    }

    /// <summary>Whatever doesn't need its page.</summary>
    /// <returns>The ids of the events that owe something now.</returns>
    private static IEnumerable<string> EarnElsewhere(TestGame game)
    {
        game.Get<IPlayerCredentialsService>().UpdateCredentials("Ada", 1);
        var contests = game.Get<ILiveOpsService>().GetActiveEvents<TournamentLiveOp>().Select(contest => contest.Id).ToList();
        contests.ForEach(id => SignalBus.Get<TournamentPopupSentEnroll>().Invoke(id, "test"));
        game.Run(2);
        game.ReportWins(40);
        game.WinDays(1, 2, 3);
        game.Get<GoldenTileServiceProxy>().AddToGoldenTileQueue(2);

        var games = Listed(game).Where(listed => listed.Entry.Type is "mini_game" or "merge_game" or "bingo_merge").Select(listed => listed.Id).ToList();
        foreach (var id in games.Where(id => id.StartsWith("garden-dig")))
            game.Get<IMiniGamesBalanceData>().SetStageIndex(id, 2);
        return [.. contests, .. games, .. game.Get<IExpeditionActiveEvent>().IsActive ? Explore(game) : []];
    }

    /// <summary>Does all that can be done in the first two lands.</summary>
    private static IEnumerable<string> Explore(TestGame game)
    {
        var way = game.Get<IExpeditionProgressionController>();
        foreach (var land in (string[])["c1", "c2"])
        {
            if (land == "c2")
                game.Finish(way.ChangeChapter(land));
            foreach (var (id, _) in JsonNode.Parse(File.ReadAllText(ContentFolder.File($"backend/expedition/{land}.json")))![land]!["interactions"]!.AsObject())
                way.MakeInteraction(land, id);
            game.Run(3);
            yield return $"{game.Get<IExpeditionActiveEvent>().EventId}-{land}";
        }
    }
}
