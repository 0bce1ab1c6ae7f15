namespace Oravine.Engine.Storage;

/// <summary>Keeps a second program from a data folder, where each would overwrite what the other saves.</summary>
public static class FolderLock
{
    /// <summary>Holds the folder until the result is disposed or the program ends in any way; null when another program holds it.</summary>
    public static IDisposable? TryTake(Folders folders)
    {
        var path = Path.Combine(folders.Root, "lock");
        try
        {
            // Reading is enough to hold it, so a folder that can't be written to can still be played from.
            return new FileStream(path, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
        }
        catch (IOException) when (File.Exists(path))
        {
            return null;
        }
    }
}
