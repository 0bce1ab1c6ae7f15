using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Teams.Service.Lives;

namespace Oravine.Game.Tests.Valley;

/// <summary>A child has the mouse: whatever is pressed, in whatever order, there is a way home and the next level can be played.</summary>
public sealed class WanderTests(ITestOutputHelper output)
{
    private const int FirstCoins = 3000;

    private static readonly int[] FirstLevels = [24, 46, 112, 30, 50, 121, 14, 38, 60, 118, 20];

    /// <summary>Seeds for a long look, such as "100-139" in WANDER_SEEDS. Those that fail leave their log in the folder WANDER_LOG.</summary>
    public static IEnumerable<TheoryDataRow<int>> ManySeeds()
    {
        var range = (Environment.GetEnvironmentVariable("WANDER_SEEDS") ?? "100-109").Split('-').Select(int.Parse).ToArray();
        return Enumerable.Range(range[0], range[^1] - range[0] + 1).Select(seed => new TheoryDataRow<int>(seed));
    }

    [Theory, InlineData(1, 6)]
    public void There_is_always_a_way_home(int seed, int visits) => Wander(seed, visits);

    [Theory(Explicit = true), MemberData(nameof(ManySeeds))]
    public void There_is_a_way_home_from_anywhere(int seed) => Wander(seed, visits: 40);

    // Each seed begins at another level and on another day of the calendar's four weeks.
    private void Wander(int seed, int visits)
    {
        var ledger = new Ledger();
        using var game = new TestGame
        {
            Level = FirstLevels[seed % FirstLevels.Length], Date = new DateTime(2027, 3, 1, 9, 0, 0).AddDays(seed * 5 % 28), PaintsPictures = false,
            Bind = bind => bind.Instance<IEarnedEventDecorator>(ledger), Prepare = () => PlayerData.Coin = FirstCoins,
        }.AsShipped();

        // Two presses on what sells a pass ask for it twice.
        game.AllowErrors("offer SKU is already purchased");
        try
        {
            game.Play(() => Wander(game, ledger, new(game, seed), visits));
        }
        catch when (Environment.GetEnvironmentVariable("WANDER_LOG") is { } folder)
        {
            File.WriteAllLines(Path.Combine(folder, $"{seed}.log"), game.Logged.Select(line => $"{line.Level} {line.Tag} {line.Text}"));
            throw;
        }
    }

    private void Wander(TestGame game, Ledger ledger, ValleyPlayer player, int visits)
    {
        var spent = 0;
        _ = game.BeginStart();
        using var spending = new Subscriptions().On(SignalBus.Get<SpentCoinSignal>(), amount => spent += amount);
        player.Settle(endsInLevel: true);

        // The team's thanks are announced in a way of their own.
        game.Get<ITeamsLivesService>().HelpRewardReceived += thanks => spent -= thanks;
        for (var visit = 0; visit < visits; visit++)
        {
            player.Wander(25);
            player.Rest();

            // A player without lives waits for them.
            if (LifeSystemData.CurrentLifeCount == 0)
                game.Skip(TimeSpan.FromHours(3));
            player.Play();
            Assert.Equal(FirstCoins + ledger.Coins - spent, PlayerData.Coin);
        }

        output.WriteLine($"{PlayerData.Progress} levels won, {PlayerData.Coin} coins left, {spent} spent");
    }
}
