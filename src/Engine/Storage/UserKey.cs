using System.Security.Cryptography;

namespace Oravine.Engine.Storage;

/// <summary>
/// A secret that the machine's user has once, whatever data folders he plays in. What is made with it is the same again after a folder was
/// emptied, and nobody else can compute it.
/// </summary>
public static class UserKey
{
    private const int Size = 32;

    private static byte[]? _current;

    /// <summary>A headless host puts its own here.</summary>
    public static byte[] Current { get => _current ??= ReadOrMake(UsualFile); set => _current = value; }

    // A file of its own: on some systems the folders for settings and for data are one, and a data folder may be emptied.
    private static string UsualFile =>
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData, Environment.SpecialFolderOption.DoNotVerify), "OravineVale.key");

    /// <summary>The key in the file, which is made if need be; one for this run alone when that fails.</summary>
    public static byte[] ReadOrMake(string path)
    {
        var key = new byte[Size];
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            using var file = OpenAlone(path);
            if (file.Length == Size)
            {
                file.ReadExactly(key);
                return key;
            }

            RandomNumberGenerator.Fill(key);
            file.SetLength(0);
            file.Write(key);
            file.Flush(flushToDisk: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Exception(e, "Storage");
            RandomNumberGenerator.Fill(key);
        }

        return key;
    }

    // Programs that start for the first time at once wait for each other, so that all get the key of the first.
    private static FileStream OpenAlone(string path)
    {
        var options = new FileStreamOptions { Mode = FileMode.OpenOrCreate, Access = FileAccess.ReadWrite, Share = FileShare.None };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        for (var triesLeft = 100; ; triesLeft--)
        {
            try
            {
                return new FileStream(path, options);
            }
            catch (IOException) when (triesLeft > 0 && File.Exists(path))
            {
                Thread.Sleep(10);
            }
        }
    }
}
