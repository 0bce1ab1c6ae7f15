using System.Security.Cryptography;
using System.Text;

namespace Oravine.Game.Base.Foundation;

/// <summary>
/// The id of the data folder, by which accounts and reports know it. It lies in the folder, so that a player who moves the
/// folder stays the same player.
/// </summary>
internal static class DeviceId
{
    private const string FileName = "device-id";
    private const int KeySize = 32;

    private static Known? _known;
    private static byte[]? _key;

    public static string Current
    {
        get
        {
            var folders = Folders.Current;
            var known = _known;
            if (known?.Folders != folders)
                _known = known = new(folders, ReadOrMake(Path.Combine(folders.Persistent, FileName)));
            return known.Id;
        }
    }

    private static byte[] Key => _key ??= ReadOrMakeKey();

    private static string ReadOrMake(string path)
    {
        try
        {
            if (AtomicFile.Read(path, Parse) is { } kept)
                return kept;

            var made = Make();
            AtomicFile.Write(path, Encoding.ASCII.GetBytes(made), keepsLast: false);
            return made;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Exception(e, "Storage");
            return Make();
        }
    }

    private static string Parse(byte[] content) => Encoding.ASCII.GetString(content).Trim() is { Length: 32 } id && id.All(char.IsAsciiHexDigitLower)
        ? id
        : throw new InvalidDataException("it holds no id");

    // The same each time, for a folder that was emptied or could not be written. The backend takes it for the proof of who one is, hence the key.
    private static string Make() => Convert.ToHexStringLower(HMACSHA256.HashData(Key, Encoding.UTF8.GetBytes(Path.TrimEndingDirectorySeparator(Folders.Current.Root))))[..32];

    // Outside of all data folders, and for the machine's user alone.
    private static byte[] ReadOrMakeKey()
    {
        var path = Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData, Environment.SpecialFolderOption.DoNotVerify), GameConfiguration.DefaultProductName, "device-key");
        try
        {
            if (AtomicFile.Read(path, static content => content.Length == KeySize ? content : throw new InvalidDataException("it holds no key")) is { } kept)
                return kept;

            var made = RandomNumberGenerator.GetBytes(KeySize);
            AtomicFile.Write(path, made, keepsLast: false);
            return made;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Exception(e, "Storage");
            return RandomNumberGenerator.GetBytes(KeySize);
        }
    }

    private sealed record Known(Folders Folders, string Id);
}
