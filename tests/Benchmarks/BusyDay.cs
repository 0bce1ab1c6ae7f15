namespace Oravine.Benchmarks;

/// <summary>
/// The day on which most runs at once: expedition, tree and cave, cup and race, pass and sale, album, streak quest, track,
/// mini-game, missions and offers. The player stands before level 50, and knows the lobby already.
/// </summary>
internal static class BusyDay
{
    private static readonly DateTime Morning = new(2027, 3, 10, 9, 0, 0);

    /// <summary>Sets the clock of the real program's backend to that day.</summary>
    public const string Clock = "2027-03-10T10:00";

    public static TestGame Start()
    {
        var game = new TestGame { Level = 50, Date = Morning }.AsShipped();
        game.AllowErrors("");
        _ = game.BeginStart();
        new ValleyPlayer(game).Settle();
        return game;
    }
}
