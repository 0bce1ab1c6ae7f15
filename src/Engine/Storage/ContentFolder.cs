namespace Oravine.Engine.Storage;

/// <summary>The folder <c>content</c>: beside the program when it is installed, above it in a checkout.</summary>
public static class ContentFolder
{
    private static readonly Lazy<string> Found = new(Find);

    public static string Path => Found.Value;

    /// <summary>The full path of a file given relative to the content folder.</summary>
    public static string File(string relative) => System.IO.Path.Combine(Path, relative);

    private static string Find()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
        {
            var candidate = System.IO.Path.Combine(folder.FullName, "content");
            if (Directory.Exists(System.IO.Path.Combine(candidate, "art")))
                return candidate;
        }

        throw new DirectoryNotFoundException($"No folder 'content' beside or above {AppContext.BaseDirectory}");
    }
}
