using Oravine.Game.Base.Foundation;

namespace Oravine.App;

/// <summary>The player's data folder, which one running game has to itself.</summary>
internal static class DataFolder
{
    // Whoever closes the game and opens it again at once meets the former one on its way out, which may write for ten seconds.
    private const int MostTries = 120;
    private const int MillisecondsBetweenTries = 100;

    /// <summary>Makes it and holds it until the result is disposed. Null when that fails, after one line that says why.</summary>
    /// <param name="inner">A folder inside the usual one that takes its place.</param>
    public static IDisposable? Open(string? inner)
    {
        try
        {
            if (inner != null)
                Folders.Use(Path.Combine(Folders.Current.Root, inner));
            for (var tries = 0; tries < MostTries; tries++)
            {
                if (FolderLock.TryTake(Folders.Current) is { } held)
                    return held;
                Thread.Sleep(MillisecondsBetweenTries);
            }

            Console.Error.WriteLine($"{GameConfiguration.ProductName} is open already, with the saved games in {Folders.Current.Root}.");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"The data folder can't be used: {e.Message} Make it yours to read and write, or name another one in ORAVINE_DATA.");
        }

        return null;
    }
}
