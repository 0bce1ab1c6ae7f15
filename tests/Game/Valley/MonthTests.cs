using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Harness.Expedition;
using Oravine.Harness.Merge;

namespace Oravine.Game.Tests.Valley;

/// <summary>A player's first thirty days with everything that ships, from an empty folder into the league.</summary>
public sealed class MonthTests(ITestOutputHelper output)
{
    private const int Days = 30;
    private const int WinsOnADay = 10;
    private const int FirstCoins = 1000;
    private const int FirstRound = 121;

    // A day 1 of the calendar, which begins anew after four weeks.
    private static readonly DateTime FirstMorning = new(2027, 3, 1, 9, 0, 0);

    private static readonly int[] EveryDay = [.. Enumerable.Range(1, 28)];

    // What stands in the lobby from which level to which, and on which days of the four weeks.
    private static readonly (string Badge, int From, int Until, int[] Days)[] Plan =
    [
        ("Badge contest-rush", 13, int.MaxValue, Weekly(1, 4)),
        ("Badge contest-race", 27, int.MaxValue, Weekly(2, 3)),
        ("Badge contest-ducklings", 27, int.MaxValue, Weekly(5, 6, 7)),
        ("Badge contest-cup", 27, FirstRound - 1, EveryDay.Except(Weekly(5)).ToArray()),
        ("Badge contest-league", FirstRound, int.MaxValue, EveryDay),
        ("Badge season-pass", 22, int.MaxValue, EveryDay),
        ("Badge berry-trail", 31, int.MaxValue, Weekly(7, 1, 2, 3)),
        ("Badge balloon-ride", 31, int.MaxValue, Weekly(4, 5, 6)),
        ("Garden Dig icon", 34, int.MaxValue, [1, 2, 3, 15, 16, 17]),
        ("Acorn Drop icon", 34, int.MaxValue, [8, 9, 10, 22, 23, 24]),
        ("Orchard icon", 38, int.MaxValue, [4, 5, 6, 7, 25, 26, 27, 28]),
        ("Picnic icon", 38, int.MaxValue, [11, 12, 13, 14]),
        ("Toy Workshop icon", 38, int.MaxValue, [18, 19, 20, 21]),
        ("Island badge", 42, int.MaxValue, [1, 2, 3, 4, 5, .. Enumerable.Range(20, 9)]),
        ("Expedition badge", 46, int.MaxValue, [.. Enumerable.Range(6, 14)]),
    ];

    // Pop-ups that bring something may come in any number.
    private static readonly string[] Gifts =
    [
        "DailyReward", "UnclaimedRewards", "AccumulatedRewards", "ChestOpening", "QiroMasterCollectable", "Tournament result", "Streak quest result", "Pass rewards", "Pass end",
        "Starter packs", "Super booster charged", "Album", "Tournament help", "Expedition lesson", "Tooltip",
    ];

    // The beginnings of the ids of events and rewards, or the reasons of gains.
    private static readonly string[] PaidBy =
    [
        "berry-trail", "balloon-ride", "garden-", "pond-", "workshop-", "contest-rush", "contest-race", "contest-cup", "contest-league", "season-pass", "album-",
        "merge-orchard", "merge-picnic", "GoldenCollection", "GemReward", "ContentChest", "EveryWinStreak", "DailyRewardWelcomeBack",
    ];

    private readonly Dictionary<string, int> _visits = [];
    private readonly List<DayInTheLobby> _days = [];
    private readonly List<List<List<string>>> _greetings = [];
    private readonly Ledger _ledger = new();

    // It takes minutes, so it runs only when it is asked for: with "-explicit on".
    [Fact(Explicit = true)]
    public void A_month_in_the_valley()
    {
        using var game = new TestGame { Date = FirstMorning, Bind = bind => bind.Instance<IEarnedEventDecorator>(_ledger), PaintsPictures = false }.AsShipped();
        // The album's last packs may be opened when its round is over: then the player is told, and so is the log.
        game.AllowErrors("Failed to get packs for chest pack");
        game.Play(() => LiveThrough(game));
    }

    private static int[] Weekly(params int[] days) => [.. EveryDay.Where(day => days.Contains((day - 1) % 7 + 1))];

    private static int LevelNow() => PlayerData.Progress + 1 + Math.Max(0, PlayerData.Round);

    private void LiveThrough(TestGame game)
    {
        var player = new ValleyPlayer(game);
        var (coins, paid) = (FirstCoins, new List<Gain>());
        for (var day = 1; day <= Days; day++)
        {
            game.Date = FirstMorning.AddDays(day - 1);
            _ = game.BeginStart();
            var spent = 0;
            using var spending = new Subscriptions().On(SignalBus.Get<SpentCoinSignal>(), amount => spent += amount);
            player.Greetings.Clear();
            player.Settle(endsInLevel: true);
            _days.Add(new((day - 1) % 28 + 1, 0, 0, []));
            var (level, greetings) = (LevelNow(), new List<List<string>> { player.Greetings.ToList() });
            for (var win = 1; win <= WinsOnADay; win++)
            {
                if (win == 5)
                    player.Play(wins: false);
                player.Play();
                greetings.Add(player.Greetings.ToList());
                if (win is 2 or 8)
                    LookAround(game, player, day);
            }

            output.WriteLine($"Day {day}, levels {level} to {LevelNow() - 1}: {_ledger.Coins} coins earned, {spent} spent. {string.Join("; ", greetings.Where(one => one.Count > 0).Select(one => string.Join(", ", one)))}");
            Assert.Equal(coins + _ledger.Coins - spent, PlayerData.Coin);
            _greetings.Add(greetings);
            _days[^1] = _days[^1] with { First = level, Last = LevelNow() };
            coins = PlayerData.Coin;
            paid.AddRange(_ledger.Gains);
            _ledger.Gains.Clear();
            game.Close();
        }

        Assert.True(LevelNow() > FirstRound, "The league was not reached");
        Assert.Multiple(CheckPlan, () => CheckPayments(paid), () => Assert.All(_greetings, CheckGreetings));
    }

    private static void CheckGreetings(List<List<string>> greetings)
    {
        Assert.All(greetings, one => Assert.InRange(one.Count(popup => !Gifts.Any(popup.StartsWith)), 0, 2));
        var offers = greetings.SelectMany(one => one).Where(popup => popup.StartsWith("Promotion") || popup.StartsWith("PiggyBank")).ToList();
        Assert.Equal(offers.Distinct(), offers);
    }

    private static void CheckPayments(List<Gain> paid)
    {
        Assert.All(PaidBy, source => Assert.Contains(paid, gain => gain.Reason == source || gain.EventId.StartsWith(source) || gain.RewardId.StartsWith(source)));
        Assert.All(paid.Where(gain => gain.Reason == "AccumulatedRewards").GroupBy(gain => (gain.Reason, gain.RewardId, gain.Kind, gain.Name)), same => Assert.Single(same));
    }

    // A run may begin late, when the player has not yet seen the end of the one before it, and end early, when all is won.
    private void CheckPlan()
    {
        foreach (var (badge, from, until, days) in Plan)
        {
            Assert.DoesNotContain(_days, day => day.Last < from && day.Shows(badge));
            var due = _days.FindAll(day => days.Contains(day.Day) && day.First >= from && day.Last <= until);
            var met = due.Count(day => day.Shows(badge));
            Assert.True(met > 0, $"'{badge}' never stood there in {due.Count} days");
        }
    }

    // What is new is tried, and what runs on is seen again every few days.
    private void LookAround(TestGame game, ValleyPlayer player, int day)
    {
        player.Settle();
        foreach (var sight in ValleyPlayer.Sights())
        {
            _days[^1].Sights.Add(sight);
            var isNew = !_visits.TryGetValue(sight, out var last);
            if (!isNew && day - last < 4)
                continue;
            _visits[sight] = day;
            player.Visit(sight, isNew ? 8 : 3);
            if (HeadlessHost.Pressable().Any(target => target.Name == sight) && (isNew || sight != "Expedition badge"))
                PlayAt(game, player, sight);
        }
    }

    private static void PlayAt(TestGame game, ValleyPlayer player, string sight)
    {
        switch (sight)
        {
            case "Garden Dig icon":
                player.Visit(sight, 30, "Slab", "Claim stage");
                break;
            case "Acorn Drop icon":
                player.Visit(sight, 30, "Claim prize", "Board");
                break;
            case "Island badge":
                player.Visit(sight, 8, "Build", "Choose");
                break;
            case "Expedition badge":
                game.ReenterExpedition();
                game.ClearItem("1_1_2");
                player.Settle();
                break;
            case PicnicVisit.Icon:
                Merge(PicnicVisit.OpenIn(game).MakeMove);
                break;
            case "Orchard icon" or "Toy Workshop icon":
                Merge(MergeGameVisit.OpenFrom(sight, game).MakeMove);
                break;
        }

        void Merge(Func<bool> makeMove)
        {
            for (var move = 0; move < 25 && makeMove(); move++)
                player.Pass(0.1);
            player.Settle();
        }
    }

    private sealed record DayInTheLobby(int Day, int First, int Last, HashSet<string> Sights)
    {
        public bool Shows(string badge) => Sights.Any(sight => sight.StartsWith(badge, StringComparison.Ordinal));
    }
}
