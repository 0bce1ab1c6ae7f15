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

    /// <summary>Ends the game, and leaves all that player and backend have kept where the real program looks for it.</summary>
    public static void MoveTo(string home, TestGame game)
    {
        game.Close();
        game.Backend.Stop();
        Copy(game.DataFolder, Path.Combine(home, "OravineVale"));
        Copy(game.Backend.DataFolder, Path.Combine(home, "OravineVale", "Backend"));
    }

    private static void Copy(string from, string to)
    {
        foreach (var file in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy, overwrite: true);
        }
    }

    public static TestGame Start()
    {
        var game = new TestGame { Level = 50, Date = Morning }.AsShipped();
        // The real program will find the device's clock where it is now.
        game.Clock.UtcNow = DateTime.UtcNow;
        game.AllowErrors("");
        _ = game.BeginStart();
        new ValleyPlayer(game).Settle();
        return game;
    }
}
