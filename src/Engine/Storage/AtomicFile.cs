namespace Oravine.Engine.Storage;

/// <summary>
/// Files that hold their old or their new content whatever happens while they are written, and of which the last
/// good copy lies beside them.
/// </summary>
public static class AtomicFile
{
    private const string NewSuffix = ".new";
    private const string BackupSuffix = ".last";

    /// <summary>Whether a write returns only when the disk has it, so that a power cut takes nothing back. It costs much of the time of a write.</summary>
    public static bool IsDurable { get; set; } = true;

    /// <summary>Replaces the file's content. One writer at a time for each path.</summary>
    /// <param name="keepsLast">Whether the former content stays beside it, for <see cref="Read"/>.</param>
    public static void Write(string path, ReadOnlySpan<byte> content, bool keepsLast = true)
    {
        var fresh = path + NewSuffix;
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using (var stream = OwnerFile.Create(fresh))
        {
            stream.Write(content);
            stream.Flush(flushToDisk: IsDurable);
        }

        if (keepsLast && File.Exists(path))
            File.Replace(fresh, path, path + BackupSuffix, ignoreMetadataErrors: true);
        else
            File.Move(fresh, path, overwrite: true);
    }

    /// <summary>
    /// Reads the file through a function that fails on damaged content. What is damaged is replaced by the last good
    /// copy; none when neither can be used. A file that cannot be read just now is not damaged: that error is the caller's.
    /// </summary>
    public static T? Read<T>(string path, Func<byte[], T> parse) where T : class
    {
        if (TryRead(path, parse) is { } content)
            return content;

        var backup = path + BackupSuffix;
        if (TryRead(backup, parse) is not { } former)
            return null;

        Log.Warning($"{path} came back from its last good copy", "Storage");
        try
        {
            File.Copy(backup, path, overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A full or locked disk keeps nobody from playing with what was read.
            Log.Exception(e, "Storage");
        }

        return former;
    }

    private static T? TryRead<T>(string path, Func<byte[], T> parse) where T : class
    {
        if (!File.Exists(path))
            return null;

        var content = File.ReadAllBytes(path);
        try
        {
            return parse(content);
        }
        catch (Exception e)
        {
            Log.Error($"{path} is damaged: {e.Message}", "Storage");
            return null;
        }
    }
}
