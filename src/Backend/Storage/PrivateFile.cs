namespace Oravine.Backend.Storage;

/// <summary>Files that only their owner may read.</summary>
internal static class PrivateFile
{
    private const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    /// <summary>Makes an empty file unless there is one.</summary>
    public static void Ensure(string path)
    {
        if (!File.Exists(path))
            Create(path, FileMode.OpenOrCreate).Dispose();
    }

    /// <summary>The file holds its old or its new content, never half of it.</summary>
    public static void Write(string path, byte[] content, bool flushToDisk)
    {
        var fresh = path + ".new";
        using (var file = Create(fresh, FileMode.Create))
        {
            file.Write(content);
            file.Flush(flushToDisk);
        }

        File.Move(fresh, path, overwrite: true);
    }

    private static FileStream Create(string path, FileMode mode)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var options = new FileStreamOptions { Mode = mode, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = OwnerOnly;
        return new FileStream(path, options);
    }
}
