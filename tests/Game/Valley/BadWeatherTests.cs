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

    private readonly Ledger _ledger = new();

    [Theory, InlineData(7, 50)]
    public void Nothing_is_lost_or_doubled_and_nothing_sticks(int seed, int visits)
    {
        using var game = new TestGame
        {
            Date = new(2027, 3, 1, 9, 0, 0), Bind = bind => bind.Instance<IEarnedEventDecorator>(_ledger), PaintsPictures = false,
        }.AsShipped();
        game.AllowErrors("");
        game.Play(() => LiveThrough(game, new(seed), visits));
        Assert.DoesNotContain(game.Logged, line => line.Level >= LogLevel.Error && Faults.Any(line.Text.Contains));
    }

    private void LiveThrough(TestGame game, Random dice, int visits)
    {
        var weather = new Weather(game, dice);
        var player = new ValleyPlayer(game, dice.Next()) { EachFrame = weather.Blow };
        var (spent, progress) = (0, 0);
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
                    player.Play(wins: dice.Next(6) > 0);
                }
            }
            catch (PowerCut)
            {
                player.Note("The power is cut");
                game.Kill();
                continue;
            }

            Assert.Equal(FirstCoins + _ledger.Coins - spent, PlayerData.Coin);
            Assert.True(PlayerData.Progress >= progress, $"{PlayerData.Progress} levels are left of {progress}");
            progress = PlayerData.Progress;
            if (dice.Next(7) > 0)
                continue;

            // The player goes away, with the game left open or closed.
            if (dice.Next(3) > 0)
                game.Close();
            game.Skip(TimeSpan.FromHours(dice.Next(6, 120)));
            player.Note($"Back on {game.Date}");
        }

        output.WriteLine($"{progress} levels and {PlayerData.Coin} coins after {weather.Storms} storms");
        Assert.True(progress > visits / 4, $"Only {progress} levels were won");
    }

    private sealed class PowerCut : Exception;

    /// <summary>Breaks one thing at a time, and mends it after a while.</summary>
    private sealed class Weather(TestGame game, Random dice)
    {
        private const int FramesBetweenStorms = 700;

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
