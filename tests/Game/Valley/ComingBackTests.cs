using System.Globalization;

namespace Oravine.Game.Tests.Valley;

/// <summary>A player with everything that ships stays away for some days, and wants to play when they come back.</summary>
public sealed class ComingBackTests(ITestOutputHelper output)
{
    // How much there is to say is up to the calendar. The fewer the better.
    private const int MostTaps = 45;

    [Theory]
    [InlineData(42, 0, "2027-03-02", "2027-03-06")]
    [InlineData(42, 0, "2027-03-20", "2027-04-03")]
    [InlineData(50, 0, "2027-03-02", "2027-03-16")]
    [InlineData(60, 25, "2027-03-02", "2027-03-06")]
    public void What_opens_by_itself_is_soon_over(int level, int wins, string left, string back)
    {
        using var game = new TestGame { Level = level, Date = DayOf(left), PaintsPictures = false }.AsShipped();
        game.Play(() =>
        {
            var player = new ValleyPlayer(game) { IsPatient = true };
            _ = game.BeginStart();
            player.Settle(endsInLevel: true);
            for (var win = 0; win < wins; win++)
                player.Play();
            SeeAll(player);
            game.Close();

            game.Date = DayOf(back);
            player.TakeGreetings();
            var (taps, lines) = (player.Presses, game.Logged.Count);
            _ = game.BeginStart();
            SeeAll(player);
            taps = player.Presses - taps;
            var opened = player.TakeGreetings().SelectMany(one => one).ToList();
            output.WriteLine($"{taps} taps: {string.Join(", ", opened)}");
            output.WriteLine(string.Join(", ", game.Logged.Skip(lines).Where(line => line.Tag == "Player").Select(line => line.Text)));
            Assert.InRange(taps, 0, MostTaps);
        });
    }

    [Fact]
    public void After_the_last_level_the_gem_and_the_league_come_before_any_news()
    {
        // On this day two wins bring a piece of news, and missions open by themselves.
        using var game = new TestGame { Level = 119, Date = DayOf("2027-03-23"), PaintsPictures = false }.AsShipped();
        game.Play(() =>
        {
            var player = new ValleyPlayer(game) { IsPatient = true };
            _ = game.BeginStart();
            player.Settle(endsInLevel: true);
            player.Play();
            SeeAll(player);
            var lines = game.Logged.Count;
            player.Play();
            SeeAll(player);

            // Who enters the league at once meets the news after it.
            var opened = game.Logged.Skip(lines).Where(line => line.Tag == "Player" && line.Text.StartsWith("There ")).Select(line => line.Text.Split(' ', 3)[2])
                .SkipWhile(popup => popup.StartsWith("PreBooster")).ToList();
            output.WriteLine(string.Join(", ", opened));
            Assert.StartsWith("QiroMasterCollectable", opened[0]);
            Assert.StartsWith("QiroMasterRooms", opened[1]);
            Assert.Contains(opened.Skip(2), popup => popup.StartsWith("Announcement") || popup.StartsWith("Promotion"));
        });
    }

    private static DateTime DayOf(string date) => DateTime.Parse(date, CultureInfo.InvariantCulture).AddHours(9);

    // Some things come only when the lobby has stood for a while.
    private static void SeeAll(ValleyPlayer player)
    {
        for (var looks = 0; looks < 5; looks++)
        {
            player.Rest();
            player.Pass(3);
        }

        player.Rest();
    }
}
