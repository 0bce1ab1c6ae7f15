namespace Oravine.Engine.Storage;

/// <summary>Files that only their owner may read, for what holds secrets.</summary>
public static class OwnerFile
{
    /// <summary>Opens the file for writing, empty.</summary>
    public static FileStream Create(string path)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, Share = FileShare.None };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return new FileStream(path, options);
    }
}
