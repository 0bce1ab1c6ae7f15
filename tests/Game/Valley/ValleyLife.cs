using System.Text.Json.Nodes;
using Oravine.Backend.LiveOps;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Events.SeasonPass.Balance;
using Oravine.Harness.Merge;

namespace Oravine.Game.Tests.Valley;

/// <summary>What a player does with the window each evening.</summary>
public enum Habit
{
    LeavesItOpen,
    ClosesIt,
    ClosesItInALevel,
    IsKilledAfterAWin,

    /// <summary>Closes it each evening, and has no line on one morning.</summary>
    StartsOnceWithoutALine,
}

/// <summary>
/// A player's days with everything that ships. Whatever the habit is, they do the same on each of them: win levels, buy each pass and claim nothing on its
/// page. Once they finish the first round of a merge game and begin the second, and on the last evening they have few lives.
/// </summary>
/// <param name="dayOfMerging">From 1. On the morning after it there may be no line.</param>
public sealed class ValleyLife(Habit habit, DateTime firstDay, int days, int dayOfMerging)
{
    private const string Energy = "merge_energy";

    // Marks of time and chance, what a page has shown last, and a count that nobody reads. Coins and endless lives are counted as they are paid.
    private static readonly string[] Noise =
    [
        "Ttl", "ttl", "token", "_seed", "MissionProgress_", "lastMission_", "tooltip", "WinStreakDataModel.currentStreak",
        "PlayerModel.coin", "limitlessLife", "DailyReward",
    ];

    private readonly Ledger _ledger = new();
    private readonly SortedDictionary<string, string> _worth = new(StringComparer.Ordinal);
    private readonly TestGame _game = new() { Level = 60, Date = firstDay.AddHours(9), PaintsPictures = false, Prepare = () => PlayerData.Coin = 1000 };
    private ValleyPlayer _player = null!;
    private int _starts;

    /// <summary>All that the player has in the end, was paid and has reached, by name.</summary>
    public IReadOnlyDictionary<string, string> Worth => _worth;

    public void Live()
    {
        using var game = _game.AsShipped();
        (game.HasLessons, game.AsksForTerms, game.HasAnnouncements, game.Bind) = (false, false, false, bind => bind.Instance<IEarnedEventDecorator>(_ledger));
        game.Backend.Edit("calendar", ValleyDays.SkipLessons);
        game.Backend.Edit("merge-games", Shorten);
        _player = new(game) { Frame = 0.25 };
        game.Play(() =>
        {
            Start();
            Greet();
            for (var day = 1; day <= days; day++)
            {
                SpendDay(day);
                SpendEvening(day);
                SpendNight(day);
                if (day == days)
                    _worth["lives on the last morning"] = $"{LifeSystemData.CurrentLifeCount} of {LifeSystemData.MaxLifeCount}";
                Greet();
            }

            _player.Play();
            _player.Rest();
            WriteWorth();
        });
    }

    private static bool IsDailyGift(Gain gain) => gain.Reason == nameof(InventoryUpdateReason.DailyRewardWelcomeBack);

    // Two orders finish a round.
    private static void Shorten(JsonObject games)
    {
        foreach (var game in (string[])["orchard", "workshop"])
        {
            games[game]!.AsObject().Remove("areas");
            var orders = games[game]!["orders"]!.AsObject();
            foreach (var order in orders.Select(order => order.Key).Skip(2).ToList())
                orders.Remove(order);
        }
    }

    private void SpendDay(int day)
    {
        // Chance is the same for everybody.
        Dice.Seed(day);

        // On one day so many that they bring a prize of the pass of which an offline start knows nothing yet.
        for (var wins = day == dayOfMerging ? 4 : 1; wins > 0; wins--)
            _player.Play();
        _player.Rest();
        if (_game.Pass() is { } pass && !_game.Get<QiroPassBalanceData>().GetOrCreate(pass.EventId).Purchased)
        {
            _game.OpenPass();
            _game.BuyPass();
            _game.ClosePass();
            _player.Rest();
        }

        if (day == dayOfMerging)
            PlayBothRounds(ValleyPlayer.Sights().First(sight => sight is "Orchard icon" or "Toy Workshop icon"));
    }

    private void PlayBothRounds(string icon)
    {
        var purse = _game.Get<IDynamicCurrencyService>();
        purse.SetCurrencyAmount(Energy, 500);
        for (var visit = Open(); !_game.CanPress("Claim grand prize"); _player.Pass(0.1))
            visit.MakeMove();
        _game.Press("Claim grand prize");
        _player.Rest();

        // The badge of the next round takes the place of this one's.
        _player.Pass(5);
        for (var visit = Open(); visit.Data.OrdersController.CompletedOrders.Count == 0; _player.Pass(0.1))
            visit.MakeMove();
        _game.Press("Close");
        _player.Rest();
        purse.SetCurrencyAmount(Energy, 200);

        MergeGameVisit Open()
        {
            _game.PressWhenReady(icon);
            _game.RunUntil(() => _game.CanPress("Main producer"));
            return MergeGameVisit.In(_game);
        }
    }

    private void SpendEvening(int day)
    {
        // Until then the lives that the pass has made endless count again.
        if (day == days)
            _game.Skip(TimeSpan.FromHours(3));
        _player.EnterLevel();
        _game.WinLevel();
        for (var lost = 0; day == days && lost < 5; lost++)
            LifeSystemData.LooseLife();
        _game.Step();
        if (habit == Habit.IsKilledAfterAWin)
        {
            // What the game does while the harness ends it never reaches the disk.
            var paid = _ledger.Gains.Count;
            _game.Kill();
            _ledger.Gains.RemoveRange(paid, _ledger.Gains.Count - paid);
            return;
        }

        _player.Rest();
        if (habit == Habit.ClosesItInALevel && !HasNewsBefore(MorningAfter(day)))
            _player.EnterLevel();
    }

    private void SpendNight(int day)
    {
        if (habit == Habit.LeavesItOpen)
        {
            _game.Skip(MorningAfter(day) - _game.Date);
            return;
        }

        if (_game.IsRunning)
            _game.Close();
        _game.Date = MorningAfter(day);
        _game.Network.IsConnected = habit != Habit.StartsOnceWithoutALine || day != dayOfMerging;
        Start();
    }

    private DateTime MorningAfter(int day) => firstDay.AddDays(day).AddHours(9);

    /// <summary>
    /// What follows an event begins once the lobby has told of its end, and a contest once the player joins. A level in which the player still sits comes
    /// before that, and doesn't count for it.
    /// </summary>
    private bool HasNewsBefore(DateTime morning) => Listed().Exists(listed => listed.Entry.Lane != null && listed.Run.End <= morning)
        || _game.Backend.Server.Office.With((CalendarDocument calendar) =>
            calendar.Value.Values.Any(entry => entry.Name.StartsWith("contest-", StringComparison.Ordinal) && entry.Schedule.RunAt(morning)?.Start > _game.Date));

    private List<PlayerEvent> Listed() => _game.Backend.Server.Office.With((PlayerEvents events) => events.Listed(_game.Backend.Server.Office.Players[0]));

    private void Start()
    {
        _starts++;
        var start = _game.BeginStart();
        _game.RunUntil(() => start.IsCompleted);
        _game.RunUntilFirstScreen();
    }

    private void Greet()
    {
        _player.Settle(endsInLevel: true);
        if (!_game.Network.IsConnected)
            _game.RegainConnection();

        // One follows the other after some seconds: the line comes back, what has ended is told, and the next begins.
        for (var looks = 0; looks < 4; looks++)
        {
            _player.Pass(12);
            if (!_game.IsInLevel)
                _player.Rest();
        }
    }

    private void WriteWorth()
    {
        // The gift of the day greets whoever starts the game, so a window that stays open brings only the first one.
        var gifts = _ledger.Gains.FindAll(gain => IsDailyGift(gain) && gain.IsCoins);
        _worth["starts without a daily gift"] = $"{_starts - gifts.Count}";
        _worth["other coins"] = $"{PlayerData.Coin - gifts.Sum(gain => gain.Amount)}";
        foreach (var gains in _ledger.Gains.Where(gain => !IsDailyGift(gain)).GroupBy(gain => $"{gain.Name} from {gain.Source}"))
            _worth[gains.Key] = $"{gains.Sum(gain => gain.Amount)}";

        // An event that is over, and in which nothing was done, may stay in the list until the next start.
        foreach (var listed in Listed().Where(listed => listed.Own.Count > 0 || listed.Run.End > _game.Date))
        {
            (listed.Own["entry"] as JsonObject)?.Remove("streakStamp");
            _worth[$"progress in {listed.Id}"] = listed.Own.ToJsonString();
        }

        foreach (var (name, value) in new Cuts(_game).Worth().Where(kept => !Noise.Any(kept.Key.Contains)))
            _worth[name] = value;
    }
}
