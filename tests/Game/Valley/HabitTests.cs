using System.Globalization;

namespace Oravine.Game.Tests.Valley;

/// <summary>The same player lives through the same weeks with one habit after the other, and always has the same in the end.</summary>
public sealed class HabitTests(ITestOutputHelper output)
{
    // What a window that stays open has brought, by the first day. Each habit is held against it.
    private static readonly Dictionary<string, IReadOnlyDictionary<string, string>> Undisturbed = [];

    private static readonly (string FirstDay, int DayOfMerging)[] Dates = [("2027-03-05", 4), ("2027-04-22", 6), ("2027-06-27", 2)];

    public static IEnumerable<TheoryDataRow<string, int, Habit>> OtherDates() =>
        from date in Dates from habit in Enum.GetValues<Habit>() where habit != Habit.LeavesItOpen select new TheoryDataRow<string, int, Habit>(date.FirstDay, date.DayOfMerging, habit);

    // On the sixth of these days a season pass ends.
    [Theory]
    [InlineData(Habit.ClosesIt)]
    [InlineData(Habit.ClosesItInALevel)]
    [InlineData(Habit.IsKilledAfterAWin)]
    [InlineData(Habit.StartsOnceWithoutALine)]
    public void Whatever_a_player_does_with_the_window_brings_the_same(Habit habit) => Compare("2027-03-25", days: 14, dayOfMerging: 6, habit);

    [Theory(Explicit = true), MemberData(nameof(OtherDates))]
    public void It_brings_the_same_through_all_that_the_calendar_has(string firstDay, int dayOfMerging, Habit habit) => Compare(firstDay, days: 28, dayOfMerging, habit);

    private void Compare(string firstDay, int days, int dayOfMerging, Habit habit)
    {
        if (!Undisturbed.TryGetValue(firstDay, out var open))
            Undisturbed[firstDay] = open = Live(Habit.LeavesItOpen);
        var own = Live(habit);
        List<string> differences =
        [
            .. from name in open.Keys.Union(own.Keys).Order(StringComparer.Ordinal)
               where open.GetValueOrDefault(name) != own.GetValueOrDefault(name)
               select $"{name}: {own.GetValueOrDefault(name, "nothing")}, not {open.GetValueOrDefault(name, "nothing")}",
        ];
        Assert.True(differences.Count == 0, $"{habit} brings something else than a window that stays open:\n{string.Join('\n', differences)}");

        IReadOnlyDictionary<string, string> Live(Habit with)
        {
            var (life, began) = (new ValleyLife(with, DateTime.Parse(firstDay, CultureInfo.InvariantCulture), days, dayOfMerging), TimeProvider.System.GetTimestamp());
            life.Live();
            output.WriteLine($"{with}: {TimeProvider.System.GetElapsedTime(began).TotalSeconds:0} s");
            return life.Worth;
        }
    }
}
