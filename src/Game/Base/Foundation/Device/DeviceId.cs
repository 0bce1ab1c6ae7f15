using System.Security.Cryptography;
using System.Text;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Foundation;

/// <summary>
/// The id of the data folder, by which accounts and reports know it. It lies in the folder, so that a player who moves the
/// folder stays the same player.
/// </summary>
internal static class DeviceId
{
    private const string FileName = "device-id";
    private const string MachineIdFile = "/etc/machine-id";
    private const int Length = 32;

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

            var made = IdInPlayers() ?? Make();
            AtomicFile.Write(path, Encoding.ASCII.GetBytes(made), keepsLast: false);
            return made;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Exception(e, "Storage");
            return MakeOpenly();
        }
    }

    private static string Parse(byte[] content) =>
        Encoding.ASCII.GetString(content).Trim() is var id && IsId(id) ? id : throw new InvalidDataException("it holds no id");

    private static bool IsId(string text) => text.Length == Length && text.All(char.IsAsciiHexDigitLower);

    // A folder that is older than its file of the id has it at the end of the player's own id.
    private static string? IdInPlayers() => Preferences.Current.GetText(LoginConst.QiroIdKey) is { Length: >= Length } player && IsId(player[^Length..])
        ? player[^Length..]
        : null;

    // The same again for a folder that was emptied. The backend takes the id for the proof of who one is, so nobody else may compute it.
    private static string Make() => ToId(HMACSHA256.HashData(UserKey.Current, Encoding.UTF8.GetBytes(Place())));

    // A folder that can't be written holds nothing else by which its player would be found again, and a key may be as short-lived there.
    private static string MakeOpenly() =>
        ToId(SHA256.HashData(Encoding.UTF8.GetBytes($"{GameConfiguration.DefaultProductName}/{Machine()}/{Environment.UserName}/{Place()}")));

    private static string Place() => Path.TrimEndingDirectorySeparator(Folders.Current.Root);

    private static string Machine() => File.Exists(MachineIdFile) ? File.ReadAllText(MachineIdFile).Trim() : Environment.MachineName;

    private static string ToId(byte[] hash) => Convert.ToHexStringLower(hash)[..Length];

    private sealed record Known(Folders Folders, string Id);
}
