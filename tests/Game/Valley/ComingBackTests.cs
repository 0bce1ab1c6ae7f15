using System.Globalization;

namespace Oravine.Game.Tests.Valley;

/// <summary>A player with everything that ships stays away for some days, and wants to play when they come back.</summary>
public sealed class ComingBackTests(ITestOutputHelper output)
{
    [Theory]
    [InlineData(42, 0, "2027-03-02", "2027-03-06", 8)]
    [InlineData(60, 25, "2027-03-02", "2027-03-06", 8)]
    [InlineData(100, 15, "2027-03-10", "2027-03-14", 8)]
    [InlineData(42, 0, "2027-03-20", "2027-04-03", 14)]
    [InlineData(50, 10, "2027-03-02", "2027-03-16", 14)]
    [InlineData(60, 25, "2027-03-05", "2027-04-04", 18)]
    public void What_opens_by_itself_is_soon_over(int level, int wins, string left, string back, int mostTaps)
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
            var lines = game.Logged.Count;
            _ = game.BeginStart();
            SeeAll(player);
            List<string> steps = [.. game.Logged.Skip(lines).Where(line => line.Tag == "Player").Select(line => line.Text)];
            var taps = TapsWithoutLessons(steps);
            var opened = player.TakeGreetings().SelectMany(one => one).ToList();
            output.WriteLine($"{taps} taps: {string.Join(", ", opened)}");
            output.WriteLine(string.Join(", ", steps));
            Assert.InRange(taps, 0, mostTaps);
            Assert.Empty(player.Intrusions);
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

            // A player who enters the league at once meets the news after it.
            var opened = game.Logged.Skip(lines).Where(line => line.Tag == "Player" && line.Text.StartsWith("There ")).Select(line => line.Text.Split(' ', 3)[2])
                .SkipWhile(popup => popup.StartsWith("PreBooster")).ToList();
            output.WriteLine(string.Join(", ", opened));
            Assert.StartsWith("QiroMasterCollectable", opened[0]);
            Assert.StartsWith("QiroMasterRooms", opened[1]);
            Assert.Contains(opened.Skip(2), popup => popup.StartsWith("Announcement") || popup.StartsWith("Promotion"));
        });
    }

    /// <summary>The first lesson of an event that has begun meanwhile is followed tap by tap, and isn't counted.</summary>
    private static int TapsWithoutLessons(IEnumerable<string> steps)
    {
        var (taps, isLesson) = (0, false);
        foreach (var step in steps)
        {
            if (step.StartsWith("There comes "))
                isLesson = ValleyDays.IsLesson(step);
            else if (step.StartsWith("presses ") && !isLesson)
                taps++;
        }

        return taps;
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
