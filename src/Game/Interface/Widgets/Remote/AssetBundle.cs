using System.IO.Compression;

namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>
/// Assets in one file: a ZIP archive whose entries are called like the assets, with an ending that tells what they
/// are. Pictures are ".svg", ".sprite", ".png", ".jpg" or ".webp", looks of templates ".look", sounds ".wav",
/// and texts, settings and records of items ".json" or ".txt".
/// </summary>
internal static class AssetBundle
{
    // A small archive may unpack to far more than memory holds.
    private const int LargestEntry = 64 << 20;

    private static readonly string[] PictureEndings = [".svg", ".sprite", ".png", ".jpg", ".webp"];
    private static readonly string[] TextEndings = [".json", ".txt"];

    /// <summary>Whether the file is a bundle at all.</summary>
    public static bool IsSound(string file)
    {
        try
        {
            ZipFile.OpenRead(file).Dispose();
            return true;
        }
        catch (InvalidDataException)
        {
            return false;
        }
    }

    public static Sprite? ReadSprite(string file, string key) => Read(file, key, PictureEndings, (content, name) => Path.GetExtension(name) switch
    {
        ".svg" => VectorFile.Read(content, key),
        ".sprite" => SpriteVersionHandlerV3.ImportSprite(new MemoryStream(content), name),
        _ => new Sprite(ImageFile.Read(content, key)),
    });

    /// <summary>No ogg, whatever it is called: its decoder can't be trusted with what comes from outside.</summary>
    public static AudioClip? ReadSound(string file, string key) => Read(file, key, [".wav"], (content, name) =>
        new AudioClip(key, content) is { Length: > 0, IsOgg: false } sound ? sound : throw new InvalidDataException($"{name} is no sound"));

    public static string? ReadText(string file, string key) => Read(file, key, TextEndings, ToText);

    public static string? ReadLook(string file, string key) => Read(file, key, [".look"], ToText);

    // Without the mark that some editors put before a file's text.
    private static string ToText(byte[] content, string name) => System.Text.Encoding.UTF8.GetString(content).TrimStart('\uFEFF');

    private static T? Read<T>(string file, string key, string[] endings, Func<byte[], string, T> read) where T : class
    {
        using var archive = ZipFile.OpenRead(file);
        var entry = endings.Select(ending => archive.GetEntry(key + ending)).FirstOrDefault(entry => entry != null);
        if (entry == null)
            return null;
        if (entry.Length > LargestEntry)
            throw new InvalidDataException($"{entry.FullName} is too large: {entry.Length} bytes");

        var content = new byte[entry.Length];
        using var unpacked = entry.Open();
        unpacked.ReadExactly(content);
        return read(content, entry.FullName);
    }
}
