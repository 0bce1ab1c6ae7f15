using System.Security.Cryptography;
using System.Text;
using Oravine.Engine.Storage;

namespace Oravine.Engine.Graphics;

/// <summary>The middle part of a panorama's layers, and the pixels it is painted in.</summary>
public readonly record struct PanoramaCut(float Width, float Lowered, int PixelWidth, int PixelHeight);

/// <summary>Paints the layers of a panorama on another thread, or reads them from the cache folder.</summary>
public static class PanoramaPainting
{
    public static Task<Texture> Start(string name, string[] layers, PanoramaCut cut)
    {
        var folder = Path.Combine(Folders.Current.Cache, "Scenery");
        return Task.Run(() => Texture.TakeOver(cut.PixelWidth, cut.PixelHeight, Load(folder, name, layers, cut), name));
    }

    /// <summary>Only the last size of each panorama is kept. A cache that can't be used costs nothing but time.</summary>
    public static byte[] Load(string folder, string name, string[] layers, PanoramaCut cut)
    {
        var path = Path.Combine(folder, $"{name}.pixels");
        var stamp = Stamp(layers, cut);
        if (Read(path, stamp, cut) is { } cached)
            return cached;
        var pixels = Paint(layers, cut);
        // Reading the layers leaves tens of megabytes behind, and a game that makes no garbage would never collect them.
        // It holds up one frame, and only when the cache had nothing.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        try
        {
            AtomicFile.Write(path, [.. stamp, .. pixels], keepsLast: false);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The scenery '{name}' can't be cached: {e.Message}", "Graphics");
        }

        return pixels;
    }

    private static byte[] Paint(string[] layers, PanoramaCut cut) => Pixels.Draw(cut.PixelWidth, cut.PixelHeight, canvas =>
    {
        canvas.Scale(cut.PixelWidth / cut.Width, cut.PixelHeight / Display.Height);
        canvas.Translate((cut.Width - Panorama.Width) / 2, cut.Lowered);
        foreach (var layer in layers)
            Pictures.DrawOn(canvas, layer);
    });

    private static byte[]? Read(string path, byte[] stamp, PanoramaCut cut)
    {
        try
        {
            using var file = File.OpenRead(path);
            var found = new byte[stamp.Length];
            file.ReadExactly(found);
            if (!found.AsSpan().SequenceEqual(stamp))
                return null;
            var pixels = new byte[cut.PixelWidth * cut.PixelHeight * 4];
            file.ReadExactly(pixels);
            return pixels;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>Changes with the cut and with any of the drawings.</summary>
    private static byte[] Stamp(string[] layers, PanoramaCut cut)
    {
        var files = layers.Select(layer => $"{layer} {File.GetLastWriteTimeUtc(ContentFolder.File($"art/{layer}.svg")).Ticks}");
        return SHA256.HashData(Encoding.UTF8.GetBytes($"{cut} {string.Join(' ', files)}"));
    }
}
