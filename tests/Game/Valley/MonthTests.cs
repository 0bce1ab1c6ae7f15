using System.Globalization;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Tests.Valley;

/// <summary>A player's thirty days with everything that ships, into the league.</summary>
public sealed class MonthTests(ITestOutputHelper output)
{
    private const int Days = 30;
    private const int NoBreak = 0;
    private const int DaysAway = 4;
    private const int FirstRound = 121;

    private static readonly int[] EveryDay = [.. Enumerable.Range(1, 28)];

    // What stands in the lobby from which level to which, and on which days of the four weeks.
    private static readonly (string Badge, int From, int Until, int[] Days)[] Plan =
    [
        ("Badge contest-rush", 13, int.MaxValue, [5, 6, 7, 26, 27, 28]),
        ("Badge contest-race", 27, int.MaxValue, [19, 20, 21]),
        ("Badge contest-ducklings", 27, int.MaxValue, [12, 13, 14]),
        ("Badge contest-cup", 27, FirstRound - 1, EveryDay),
        ("Badge contest-league", FirstRound, int.MaxValue, EveryDay),
        ("Badge season-pass", 22, int.MaxValue, EveryDay),
        ("Badge berry-trail", 31, int.MaxValue, [.. Enumerable.Range(7, 7), .. Enumerable.Range(21, 7)]),
        ("Badge balloon-ride", 31, int.MaxValue, [1, 2, 3, 4, 5, 6, .. Enumerable.Range(14, 7), 28]),
        ("Garden Dig icon", 34, int.MaxValue, [11, 12, 13, 14]),
        ("Acorn Drop icon", 34, int.MaxValue, [15, 16, 17]),
        ("Orchard icon", 38, int.MaxValue, [.. Enumerable.Range(4, 7)]),
        ("Picnic icon", 38, int.MaxValue, [.. Enumerable.Range(18, 7)]),
        ("Toy Workshop icon", 38, int.MaxValue, [1, 2, 3, 25, 26, 27, 28]),
        ("Island badge", 42, int.MaxValue, [1, 2, 3, 4, 5, .. Enumerable.Range(20, 9)]),
        ("Expedition badge", 46, int.MaxValue, [.. Enumerable.Range(6, 14)]),
    ];

    private static readonly string[] Payers =
    [
        "berry-trail", "balloon-ride", "garden-", "pond-", "workshop-", "contest-rush", "contest-race", "contest-cup", "contest-league", "season-pass", "album-",
        "merge-orchard", "merge-picnic", "GoldenCollection", "GemReward", "ContentChest", "EveryWinStreak", "DailyRewardWelcomeBack",
        "contest-ducklings", "garden-dig", "acorn-drop", "merge-workshop", "island-", "expedition", "mole-hill", "Dailyquest", "TeamHelp",
    ];

    // It takes minutes, so it runs only when it is asked for: with "-explicit on".
    [Theory(Explicit = true)]
    [InlineData("2027-03-01", 1, 10, 26)]
    [InlineData("2027-06-01", 1, 10, 26)]
    [InlineData("2027-03-01", 1, 10, NoBreak)]
    [InlineData("2027-03-15", 1, 12, NoBreak)]
    [InlineData("2027-04-05", 30, 6, NoBreak)]
    public void A_month_in_the_valley(string firstDay, int level, int winsOnADay, int dayOfLeaving)
    {
        var valley = new ValleyDays(output) { WinsOnADay = winsOnADay };
        using var game = valley.CreateGame();
        if (level > 1)
            (game.Level, game.Prepare) = (level, () => PlayerData.Coin = ValleyDays.FirstCoins);
        game.Play(() =>
        {
            var date = DateTime.Parse(firstDay, CultureInfo.InvariantCulture);
            for (var day = 1; day <= Days; day++, date = date.AddDays(day == dayOfLeaving ? DaysAway + 1 : 1))
                valley.Live(game, date);
            valley.WriteWorth();
            Assert.True(ValleyDays.LevelNow > FirstRound, "The league was not reached");

            // The tree pays only acorns.
            Assert.Contains(valley.Paid, gain => gain.EventId.StartsWith("tree"));
            Assert.Multiple(() => CheckPlan(valley), () => valley.CheckPayments(Payers), valley.CheckGreetings, valley.CheckCalm);
        });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_comes_back_after_days_away_meets_no_wall_of_pop_ups(bool isInHaste)
    {
        var valley = new ValleyDays(output) { WinsOnADay = 2, IsInHaste = isInHaste };
        using var game = valley.CreateGame();
        (game.Level, game.Prepare) = (50, () => PlayerData.Coin = ValleyDays.FirstCoins);
        game.Play(() =>
        {
            // Steps of four days meet each part of the calendar.
            for (var visit = 0; visit < 7; visit++)
                valley.Live(game, new DateTime(2027, 3, 16).AddDays(4 * visit));
            valley.CheckGreetings();
        });
    }

    // A run may begin late, when the player has not yet seen the end of the one before it, and end early, when all is won.
    private static void CheckPlan(ValleyDays valley)
    {
        foreach (var (badge, from, until, days) in Plan)
        {
            Assert.DoesNotContain(valley.Days, day => day.Last < from && day.Shows(badge));
            var due = valley.Days.FindAll(day => days.Contains(day.Day) && day.First >= from && day.Last <= until);
            var met = due.Count(day => day.Shows(badge));
            Assert.True(met > 0, $"'{badge}' never stood there in {due.Count} days");
        }
    }
}
