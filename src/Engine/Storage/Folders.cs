namespace Oravine.Engine.Storage;

/// <summary>Where the program keeps its own files; the folder belongs to its user alone.</summary>
public sealed class Folders
{
    private const string ProgramName = "OravineVale";

    private static string? _root;
    private static Folders? _current;

    private Folders(string root)
    {
        Root = Path.GetFullPath(root);
        Persistent = Path.Combine(Root, "Data");
        Cache = Path.Combine(Root, "Cache");
        CreateForOwner(Root);
        Directory.CreateDirectory(Persistent);
        Directory.CreateDirectory(Cache);
    }

    /// <summary>The running program's folders: those of the machine's user, unless a host or the variable ORAVINE_DATA names others.</summary>
    public static Folders Current => _current ??= new Folders(_root ?? UsualRoot());

    public string Root { get; }

    /// <summary>What the player would miss.</summary>
    public string Persistent { get; }

    /// <summary>What can be fetched or made again.</summary>
    public string Cache { get; }

    /// <summary>Moves the program's files to another folder, which is made when it is first needed.</summary>
    public static void Use(string root)
    {
        _root = root;
        _current = null;
    }

    private static string UsualRoot() => Environment.GetEnvironmentVariable("ORAVINE_DATA") is { Length: > 0 } named
        ? named
        : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), ProgramName);

    private static void CreateForOwner(string path)
    {
        if (OperatingSystem.IsWindows())
        {
            Directory.CreateDirectory(path);
            return;
        }

        const UnixFileMode ownerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;
        Directory.CreateDirectory(path, ownerOnly);
        if (File.GetUnixFileMode(path) != ownerOnly)
            File.SetUnixFileMode(path, ownerOnly);
    }
}
