using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Tests.Valley;

/// <summary>The valley with everything that ships, while power, network and backend fail at any moment and the player stays away for days.</summary>
public sealed class BadWeatherTests(ITestOutputHelper output)
{
    private const int FirstCoins = 1000;

    // What no lost connection excuses.
    private static readonly string[] Faults = [nameof(NullReferenceException), "InjectionException", "has not been started", "does not stand yet"];

    private static readonly int[] FirstLevels = [1, 24, 46, 112, 30, 50, 121, 14, 38, 60, 118];

    private readonly Ledger _ledger = new();

    /// <summary>Seeds for a long look, such as "100-139" in WEATHER_SEEDS. Those that fail leave their log in the folder WEATHER_LOG.</summary>
    public static IEnumerable<TheoryDataRow<int>> ManySeeds()
    {
        var range = (Environment.GetEnvironmentVariable("WEATHER_SEEDS") ?? "100-109").Split('-').Select(int.Parse).ToArray();
        return Enumerable.Range(range[0], range[^1] - range[0] + 1).Select(seed => new TheoryDataRow<int>(seed));
    }

    [Theory, InlineData(7, 40)]
    public void Nothing_is_lost_or_doubled_and_nothing_sticks(int seed, int visits) => LiveThrough(seed, visits, level: 1, day: 1);

    // Each seed begins at another level and on another day of the calendar's four weeks.
    [Theory(Explicit = true), MemberData(nameof(ManySeeds))]
    public void Nothing_is_lost_in_any_weather(int seed) => LiveThrough(seed, visits: 60, FirstLevels[seed % FirstLevels.Length], day: 1 + seed * 5 % 28);

    // The league's rounds follow the last level.
    private static int LevelsWon => PlayerData.Progress + Math.Max(0, PlayerData.Round);

    private void LiveThrough(int seed, int visits, int level, int day)
    {
        using var game = new TestGame
        {
            Level = level, Date = new DateTime(2027, 3, 1, 9, 0, 0).AddDays(day - 1), Bind = bind => bind.Instance<IEarnedEventDecorator>(_ledger), PaintsPictures = false,
            Prepare = level > 1 ? () => PlayerData.Coin = FirstCoins : null,
        }.AsShipped();
        game.AllowErrors("");
        try
        {
            game.Play(() => LiveThrough(game, new(seed), visits));
        }
        catch when (Environment.GetEnvironmentVariable("WEATHER_LOG") is { } folder)
        {
            File.WriteAllLines(Path.Combine(folder, $"{seed}.log"),
            [
                .. game.Logged.Select(line => $"{line.Level} {line.Tag} {line.Text}"),
                .. game.Network.Requests.TakeLast(30).Select(request => $"Request {request.Method} {request.Address}"),
                .. game.Network.Sent.TakeLast(30).Select(message => $"Sent {message}"),
            ]);
            throw;
        }

        Assert.DoesNotContain(game.Errors(), error => Faults.Any(error.Contains));
    }

    private void LiveThrough(TestGame game, Random dice, int visits)
    {
        var weather = new Weather(game, dice);
        var player = new ValleyPlayer(game, dice.Next()) { EachFrame = weather.Blow };
        var (spent, first) = (0, game.Level - 1);
        var progress = first;
        using var spending = new Subscriptions();
        for (var visit = 0; visit < visits; visit++)
        {
            try
            {
                if (!game.IsRunning)
                {
                    _ = game.BeginStart();
                    spending.Clear();
                    spending.On(SignalBus.Get<SpentCoinSignal>(), amount => spent += amount);
                    player.Settle(endsInLevel: true);
                }
                else if (dice.Next(4) == 0 && ValleyPlayer.Sights() is { Count: > 0 } sights)
                {
                    player.Visit(sights[dice.Next(sights.Count)], curiosity: 6);
                }
                else
                {
                    // A player without lives waits for them.
                    if (LifeSystemData.CurrentLifeCount == 0)
                        game.Skip(TimeSpan.FromHours(3));
                    player.Play(wins: dice.Next(6) > 0);
                }
            }
            catch (PowerCut)
            {
                // What the game does while the harness ends it never reaches the disk.
                var (lastSpent, lastGain) = (spent, _ledger.Gains.Count);
                player.Note("The power is cut");
                game.Kill();
                spent = lastSpent;
                _ledger.Gains.RemoveRange(lastGain, _ledger.Gains.Count - lastGain);
                continue;
            }

            Assert.Equal(FirstCoins + _ledger.Coins - spent, PlayerData.Coin);
            Assert.True(LevelsWon >= progress, $"{LevelsWon} levels are left of {progress}");
            progress = LevelsWon;
            if (dice.Next(7) > 0)
                continue;

            // The player goes away, with the game left open or closed.
            if (dice.Next(3) > 0)
                game.Close();
            game.Skip(TimeSpan.FromHours(dice.Next(6, 120)));
            player.Note($"Back on {game.Date}");
        }

        output.WriteLine($"{progress} levels and {PlayerData.Coin} coins after {weather.Storms} storms");

        // Each reward is paid in one go, and never again. Two events may give theirs the same id.
        var rewards = _ledger.Gains.Where(gain => gain.RewardId != "").Select(gain => (gain.Reason, gain.EventId, gain.RewardId)).ToList();
        Assert.Distinct(rewards.Where((reward, i) => i == 0 || reward != rewards[i - 1]));
        Assert.True(progress - first > visits / 4, $"Only {progress - first} levels were won");
    }

    private sealed class PowerCut : Exception;

    /// <summary>Breaks one thing at a time, and mends it after a while.</summary>
    private sealed class Weather(TestGame game, Random dice)
    {
        private const int FramesBetweenStorms = 200;

        private int _framesLeft;

        public int Storms { get; private set; }

        public void Blow()
        {
            if (_framesLeft > 0)
            {
                if (--_framesLeft == 0)
                    Clear();
                return;
            }

            if (dice.Next(FramesBetweenStorms) > 0 || !game.IsRunning)
                return;
            Storms++;
            switch (dice.Next(3))
            {
                case 0:
                    throw new PowerCut();
                case 1:
                    game.Network.IsConnected = false;
                    break;
                default:
                    game.Backend.Stop();
                    break;
            }

            _framesLeft = dice.Next(5, FramesBetweenStorms);
        }

        private void Clear()
        {
            game.Network.IsConnected = true;
            game.Backend.Start();
        }
    }
}
