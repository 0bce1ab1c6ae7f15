using System.Globalization;

namespace Oravine.Game.Tests.Valley;

/// <summary>The same player lives through the same weeks with one habit after the other, and always has the same in the end.</summary>
public sealed class HabitTests(ITestOutputHelper output)
{
    // By the first day. Each habit is held against a window that stays open.
    private static readonly Dictionary<string, ValleyLife> Undisturbed = [];

    // On the sixth of these days a season pass ends.
    [Theory]
    [InlineData(Habit.ClosesIt)]
    [InlineData(Habit.ClosesItInALevel)]
    [InlineData(Habit.IsKilledAfterAWin)]
    [InlineData(Habit.StartsOnceWithoutALine)]
    public void Whatever_a_player_does_with_the_window_brings_the_same(Habit habit) => Compare("2027-03-25", days: 14, dayOfMerging: 6, habit);

    private void Compare(string firstDay, int days, int dayOfMerging, Habit habit)
    {
        if (!Undisturbed.TryGetValue(firstDay, out var undisturbed))
            Undisturbed[firstDay] = undisturbed = Live(Habit.LeavesItOpen);
        var life = Live(habit);
        var (open, own) = (undisturbed.Worth, life.Worth);
        List<string> differences =
        [
            .. from name in open.Keys.Union(own.Keys).Order(StringComparer.Ordinal)
               where open.GetValueOrDefault(name) != own.GetValueOrDefault(name)
               select $"{name}: {own.GetValueOrDefault(name, "nothing")}, not {open.GetValueOrDefault(name, "nothing")}",
        ];

        // The gift of the day greets whoever starts the game, and an open window doesn't start.
        Assert.Equal(1, undisturbed.DailyGifts);
        if (life.DailyGifts != days + 1)
            differences.Add($"daily gifts: {life.DailyGifts}, not {days + 1}");
        Assert.True(differences.Count == 0, $"{habit} brings something else than a window that stays open:\n{string.Join('\n', differences)}");

        ValleyLife Live(Habit with)
        {
            var (lived, began) = (new ValleyLife(with, DateTime.Parse(firstDay, CultureInfo.InvariantCulture), days, dayOfMerging), TimeProvider.System.GetTimestamp());
            lived.Live();
            output.WriteLine($"{with}: {TimeProvider.System.GetElapsedTime(began).TotalSeconds:0} s");
            return lived;
        }
    }
}
