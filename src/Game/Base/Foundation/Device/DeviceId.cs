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
    private const string MachineIdFile = "/etc/machine-id";

    private static Known? _known;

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

    // The same each time, for a folder that was emptied or could not be written.
    private static string Make() => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(
        $"{GameConfiguration.DefaultProductName}/{Machine()}/{Environment.UserName}/{Path.TrimEndingDirectorySeparator(Folders.Current.Root)}")))[..32];

    private static string Machine() => File.Exists(MachineIdFile) ? File.ReadAllText(MachineIdFile).Trim() : Environment.MachineName;

    private sealed record Known(Folders Folders, string Id);
}
