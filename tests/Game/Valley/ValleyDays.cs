using System.Globalization;
using System.Text.Json.Nodes;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.MiniGames.Picking.Views;
using Oravine.Game.Teams.Service.Lives;
using Oravine.Harness.Merge;

namespace Oravine.Game.Tests.Valley;

/// <summary>
/// Days in the valley with everything that ships: a player wins ten levels on each, loses one, plays all that stands in the lobby
/// and buys nothing. What was earned, and what opened by itself, is written down and held against the plan.
/// </summary>
public sealed class ValleyDays(ITestOutputHelper output)
{
    public const int FirstCoins = 1000;

    private const int MostMoves = 60;
    private const int FirstLevelWithEvents = 13;

    // A day 1 of the calendar, which begins anew after four weeks.
    private static readonly DateTime FirstDay = new(2026, 1, 5);

    // Pop-ups that bring something may come in any number.
    private static readonly string[] Gifts =
    [
        "DailyReward", "UnclaimedRewards", "AccumulatedRewards", "ChestOpening", "QiroMasterCollectable", "Tournament result", "Streak quest result", "Pass rewards",
        "Starter packs", "Super booster charged", "Milestone",
    ];

    // A bubble is no window, and who joins a race is led on to its level.
    private static readonly string[] Others = ["Tooltip", "PreBoosterPopUp"];

    private static readonly string[] Offers = ["Promotion", "PiggyBank", "Pass offer", "Sale"];

    private readonly Dictionary<string, int> _visits = [];
    private readonly List<List<List<string>>> _greetings = [];
    private readonly List<int> _mornings = [];
    private readonly Ledger _ledger = new();
    private ValleyPlayer _player = null!;
    private int _coins = FirstCoins;
    private DateTime _lastDay;

    public int WinsOnADay { get; init; } = 10;

    /// <summary>Whether the player goes on as soon as anything takes a press, and looks at nothing.</summary>
    public bool IsInHaste { get; init; }

    public List<DayInTheLobby> Days { get; } = [];

    public List<Gain> Paid { get; } = [];

    public static int LevelNow => PlayerData.Progress + 1 + Math.Max(0, PlayerData.Round);

    // Late in the day there is something to spend. A player who wins only a few levels hasn't the time.
    private int WinsBeforePlaying => Math.Min(8, WinsOnADay - 2);

    private static string[] Tabs => ["TAB_DAILY", "TAB_TEAM"];

    /// <summary>Whether a player counts it among the windows that nobody has asked for. A lesson comes at its own time.</summary>
    public static bool IsNews(string popup) => IsOffer(popup) || !IsLesson(popup) && !popup.EndsWith(ValleyPlayer.Paid) && !Gifts.Concat(Others).Any(popup.StartsWith);

    public static bool IsLesson(string popup) => popup.Contains("lesson", StringComparison.OrdinalIgnoreCase);

    public static int DayOf(DateTime date) => (date.Date - FirstDay).Days % 28 + 1;

    /// <summary>Edits a calendar so that no event teaches.</summary>
    public static void SkipLessons(JsonObject calendar)
    {
        foreach (var (_, entry) in calendar["events"]!.AsObject())
        {
            entry!["data"]?["config"]?["generalSettings"]?["miniGameFtue"] = false;
            if (entry["data"]?["ftue"] != null)
                entry["data"]!["ftue"] = false;
        }
    }

    public TestGame CreateGame() =>
        new TestGame { Bind = bind => bind.Instance<IEarnedEventDecorator>(_ledger), PaintsPictures = false }.AsShipped();

    /// <summary>Starts the game on that day, and ends it in the evening.</summary>
    public void Live(TestGame game, DateTime date)
    {
        game.Date = date.Date.AddHours(9);
        _player ??= new(game) { IsHasty = IsInHaste };
        _ = game.BeginStart();
        var spent = 0;
        using var spending = new Subscriptions().On(SignalBus.Get<SpentCoinSignal>(), amount =>
        {
            spent += amount;
            output.WriteLine($"  {amount} coins are spent at '{_player.LastPress}'");
        });
        _player.Settle(endsInLevel: true);
        SeeAll();

        // The team's thanks are announced in a way of their own.
        game.Get<ITeamsLivesService>().HelpRewardReceived += thanks => _ledger.Gains.Add(new("TeamHelp", nameof(GiftType.Coin), "", thanks, "", ""));
        Days.Add(new(DayOf(date), LevelNow, 0, []));
        var greetings = _player.TakeGreetings();
        for (var win = 1; win <= WinsOnADay; win++)
        {
            // On Saturdays the ducklings get their seven wins in a row.
            if (win == 5 && date.DayOfWeek != DayOfWeek.Saturday)
                _player.Play(wins: false);
            _player.Play();
            SeeAll();
            greetings.AddRange(_player.TakeGreetings());
            if (win != 2 && win != WinsBeforePlaying || IsInHaste)
                continue;

            // What opens on the way has been asked for.
            LookAround(game, plays: win == WinsBeforePlaying);
            _player.TakeGreetings();
        }

        Days[^1] = Days[^1] with { Last = LevelNow };
        Write(date, spent, greetings);
        Assert.Equal((_coins + _ledger.Coins, 0), (PlayerData.Coin, spent));
        _coins = PlayerData.Coin;
        _greetings.Add(greetings);

        // The first morning before a later level brings at once what others have met on the way there.
        if (date.Date - _lastDay.Date <= TimeSpan.FromDays(1))
            _mornings.Add(greetings[0].Count(IsWindow));
        _lastDay = date;
        Paid.AddRange(_ledger.Gains);
        _ledger.Gains.Clear();
        game.Close();
    }

    /// <summary>Nothing has opened over what the player had opened, and no offer twice on one day.</summary>
    public void CheckGreetings()
    {
        Assert.True(_player.Intrusions.Count == 0, string.Join('\n', _player.Intrusions));
        Assert.All(_greetings, greetings =>
        {
            var offers = greetings.SelectMany(one => one).Where(IsOffer).Select(popup => popup.Replace(ValleyPlayer.Paid, "")).ToList();
            Assert.Equal(offers.Distinct(), offers);
        });
    }

    /// <summary>Home has little to say: few windows before the day's first level, and hardly any after a won one. A return after days away is another matter.</summary>
    public void CheckCalm()
    {
        var afterWins = _greetings.SelectMany(static day => day.Skip(1)).Sum(static one => one.Count(IsWindow)) / (double)(Days.Count * WinsOnADay);
        output.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"Windows before a day's first level: {_mornings.Average():0.0}, {_mornings.Max()} at most. After a win: {afterWins:0.00}."));
        Assert.InRange(_mornings.Average(), 0, 4);
        Assert.InRange(_mornings.Max(), 0, 7);
        Assert.InRange(afterWins, 0, 0.5);
    }

    /// <summary>Each of the sources has paid something of worth, and no held reward came twice.</summary>
    /// <param name="sources">The beginnings of the ids of events and rewards, or the reasons of gains.</param>
    public void CheckPayments(string[] sources)
    {
        Assert.DoesNotContain(sources, source => !Paid.Exists(gain => gain.Worth > 0 && gain.IsOf(source)));
        Assert.All(Paid.Where(gain => gain.Reason == "AccumulatedRewards").GroupBy(gain => (gain.Reason, gain.RewardId, gain.Kind, gain.Name)), same => Assert.Single(same));
    }

    /// <summary>Says what all gifts of the days were worth, by who gave them.</summary>
    public void WriteWorth()
    {
        var boosters = Paid.Where(gain => gain.Kind is nameof(GiftType.Booster) or nameof(GiftType.NewPrebooster)).Sum(gain => gain.Amount);
        var livesSeconds = Paid.Where(gain => gain.Kind == nameof(GiftType.LimitlessLife)).Sum(gain => gain.Amount);
        output.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"A day of {WinsOnADay} wins: {Paid.Where(gain => gain.IsCoins).Sum(gain => gain.Amount) / Days.Count} coins, "
            + $"{(double)boosters / Days.Count:0.0} boosters, {livesSeconds / 60 / Days.Count} minutes of unlimited lives"));
        output.WriteLine($"Worth over {Days.Count * WinsOnADay} wins:");
        foreach (var source in Paid.GroupBy(gain => gain.Source).OrderByDescending(source => source.Sum(gain => gain.Worth)))
            output.WriteLine($"  {source.Key}: {source.Sum(gain => gain.Worth)}, of it {source.Where(gain => gain.IsCoins).Sum(gain => gain.Amount)} coins");
    }

    private static bool IsWindow(string popup) => !Others.Any(popup.StartsWith);

    private static bool IsOffer(string popup) => Offers.Any(popup.StartsWith);

    private void Write(DateTime date, int spent, List<List<string>> greetings)
    {
        var sources = _ledger.Gains.Where(gain => gain.IsCoins).GroupBy(gain => gain.Source).Select(source => (source.Key, Coins: source.Sum(gain => gain.Amount)));
        output.WriteLine($"{date:ddd} {Days[^1].Day}, levels {Days[^1].First} to {LevelNow - 1}: {_ledger.Coins} coins earned, {spent} spent.");
        output.WriteLine($"  {string.Join(", ", sources.OrderByDescending(source => source.Coins).Select(source => $"{source.Key} {source.Coins}"))}");
        output.WriteLine($"  {string.Join("; ", greetings.Where(one => one.Count > 0).Select(one => string.Join(", ", one)))}");
    }

    /// <summary>Waits for whatever else may open, where levels lead back to the lobby.</summary>
    private void SeeAll()
    {
        if (LevelNow > FirstLevelWithEvents && !IsInHaste)
            _player.Rest();
    }

    private void LookAround(TestGame game, bool plays)
    {
        _player.Rest();
        foreach (var sight in ValleyPlayer.Sights().Concat(plays ? Tabs : []))
        {
            Days[^1].Sights.Add(sight);
            var isNew = _visits.TryAdd(sight, Days.Count);
            if (isNew)
                _player.Visit(sight, 8);
            else if (Days.Count - _visits[sight] >= 4)
                _player.Visit(sight, 3);
            else if (!plays)
                continue;
            if (plays)
                PlayAt(game, sight);
            if (isNew || Days.Count - _visits[sight] >= 4)
                _visits[sight] = Days.Count;
        }
    }

    private void PlayAt(TestGame game, string sight)
    {
        switch (sight)
        {
            case "TAB_DAILY":
                _player.Visit(sight, 3, "Play day");
                break;
            case "TAB_TEAM":
                _player.Visit(sight, 6, "Join team", "Help", "Request lives", "View team");
                break;
            case "Garden Dig icon":
                Play(() => NextSlab() != null, () => Dig(game), mostMoves: 100);
                break;
            case "Acorn Drop icon":
                Play(() => game.CanPress("Board"), () => DropAcorn(game));
                break;
            case "Island badge":
                _player.Visit(sight, 10, "Continue", "Build", "Choose");
                break;
            case "Expedition badge":
                _player.Visit(sight, 30, "Go");
                _player.Visit(sight, 30, "CAVE_GO_ON", "Cave tile", "Mole Hill icon");
                _player.Visit(sight, 4, "Tree button", "Tree icon");
                break;
            case PicnicVisit.Icon:
                Play(() => PicnicVisit.In(game) != null, () => PicnicVisit.In(game)?.MakeMove() == true);
                break;
            case "Orchard icon" or "Toy Workshop icon":
                Play(() => game.CanPress("Main producer"), () => game.CanPress("Main producer") && MergeGameVisit.In(game).MakeMove());
                _player.Visit(sight, 5, "Claim", "Reward map");
                break;
        }

        void Play(Func<bool> isThere, Func<bool> makeMove, int mostMoves = MostMoves)
        {
            for (var move = _player.Enter(sight, isThere) ? 0 : mostMoves; move < mostMoves && makeMove(); move++)
                _player.Pass(0.1);
            _player.Settle();
        }
    }

    private static Element? NextSlab() => HeadlessHost.Pressable().FirstOrDefault(target => target.GetBelow<PickingGameBoardTileComponent>() is { IsTileBroken: false });

    /// <summary>False without hammers: then some are offered, which cover the slabs.</summary>
    private bool Dig(TestGame game)
    {
        string? target = null;
        for (var looks = 0; looks < 20 && target == null; looks++)
        {
            _player.Pass(0.5);
            target = game.CanPress("Claim stage") ? "Claim stage" : NextSlab()?.Name;
        }

        if (target != null)
            game.Press(target);
        return target != null;
    }

    /// <summary>False without acorns: then some are offered for coins.</summary>
    private bool DropAcorn(TestGame game)
    {
        var target = game.CanPress("Claim prize") ? "Claim prize" : "Board";
        if (!game.CanPress(target) || game.Text("Acorns") == "0")
            return false;
        game.Press(target);
        _player.Pass(1);
        return true;
    }

    /// <param name="Day">In the calendar of four weeks, from 1.</param>
    public sealed record DayInTheLobby(int Day, int First, int Last, HashSet<string> Sights)
    {
        public bool Shows(string badge) => Sights.Any(sight => sight.StartsWith(badge, StringComparison.Ordinal));
    }
}
