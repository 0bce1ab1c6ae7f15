using System.Security.Cryptography;
using System.Text;
using Oravine.Engine.Storage;

namespace Oravine.Engine.Graphics;

/// <summary>Keeps large paintings in a folder. A cache that can't be used costs nothing but time.</summary>
internal static class PixelCache
{
    /// <summary>Reads the painting, or paints it and keeps it in place of the last one of that name. Any thread.</summary>
    /// <param name="stamp">Tells this painting from others under the same name.</param>
    public static byte[] Load(string folder, string name, byte[] stamp, int width, int height, Func<byte[]> paint)
    {
        if (Find(folder, name, stamp, width, height) is { } cached)
            return cached;
        var pixels = paint();
        // Reading the drawings leaves tens of megabytes behind, and a game that makes no garbage would never collect them.
        // It holds up one frame, and only when the cache had nothing.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        try
        {
            AtomicFile.Write(PathOf(folder, name), [.. stamp, .. pixels], keepsLast: false);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The painting '{name}' can't be cached: {e.Message}", "Graphics");
        }

        return pixels;
    }

    /// <summary>The painting, if it is kept. Any thread.</summary>
    public static byte[]? Find(string folder, string name, byte[] stamp, int width, int height) => Read(PathOf(folder, name), stamp, width * height * 4);

    /// <summary>As <see cref="Load"/>, for a drawing that came from outside. The last ones are kept.</summary>
    public static byte[] LoadDrawing(byte[] drawing, int width, int height, Func<byte[]> paint)
    {
        const int kept = 4;
        var folder = Path.Combine(Folders.Current.Cache, "Drawings");
        var stamp = SHA256.HashData([.. drawing, .. BitConverter.GetBytes(width)]);
        return Load(folder, Convert.ToHexStringLower(stamp, 0, 8), stamp, width, height, () =>
        {
            if (Directory.Exists(folder))
            {
                foreach (var old in new DirectoryInfo(folder).GetFiles("*.pixels").OrderByDescending(file => file.LastWriteTimeUtc).Skip(kept - 1))
                    old.Delete();
            }

            return paint();
        });
    }

    /// <summary>Changes with the text and with any of the drawings.</summary>
    public static byte[] Stamp(string text, IEnumerable<string> drawings)
    {
        var files = drawings.Select(name => $"{name} {File.GetLastWriteTimeUtc(ContentFolder.File($"art/{name}.svg")).Ticks}");
        return SHA256.HashData(Encoding.UTF8.GetBytes($"{text} {string.Join(' ', files)}"));
    }

    private static string PathOf(string folder, string name) => Path.Combine(folder, $"{name}.pixels");

    private static byte[]? Read(string path, byte[] stamp, int length)
    {
        try
        {
            using var file = File.OpenRead(path);
            var found = new byte[stamp.Length];
            file.ReadExactly(found);
            if (!found.AsSpan().SequenceEqual(stamp))
                return null;
            var pixels = GC.AllocateUninitializedArray<byte>(length);
            file.ReadExactly(pixels);
            return pixels;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}
