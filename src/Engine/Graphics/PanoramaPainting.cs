using Oravine.Engine.Storage;
using SkiaSharp;

namespace Oravine.Engine.Graphics;

/// <summary>The middle part of a panorama's layers, and the pixels it is painted in.</summary>
/// <param name="InEvening">The layers that lie in the light of the evening.</param>
public readonly record struct PanoramaCut(float Width, float Lowered, int PixelWidth, int PixelHeight, Range InEvening = default);

/// <summary>Paints the layers of a panorama on another thread, or reads them from the cache folder.</summary>
public static class PanoramaPainting
{
    // Greens turn to teal and violet, while what is bright keeps a warm glow.
    private static readonly float[] Evening =
    [
        1.42f, -0.52f, 0, 0, 0.02f,
        0.1f, 0.72f, 0, 0, 0,
        0, 0.1f, 0.85f, 0, 0.03f,
        0, 0, 0, 1, 0,
    ];

    private static string Folder => Path.Combine(Folders.Current.Cache, "Scenery");

    public static Task<Texture> Start(string name, string[] layers, PanoramaCut cut)
    {
        var folder = Folder;
        return Task.Run(() => Texture.TakeOver(cut.PixelWidth, cut.PixelHeight, Load(folder, FileFor(name, cut), layers, cut), name));
    }

    /// <summary>The picture, if the cache folder has it. That takes a few milliseconds.</summary>
    public static Texture? Find(string name, string[] layers, PanoramaCut cut) =>
        PixelCache.Find(Folder, FileFor(name, cut), PixelCache.Stamp($"{cut}", layers), cut.PixelWidth, cut.PixelHeight) is { } pixels
            ? Texture.TakeOver(cut.PixelWidth, cut.PixelHeight, pixels, name)
            : null;

    /// <summary>Only the last size of each panorama is kept.</summary>
    public static byte[] Load(string folder, string name, string[] layers, PanoramaCut cut) =>
        PixelCache.Load(folder, name, PixelCache.Stamp($"{cut}", layers), cut.PixelWidth, cut.PixelHeight, () => Paint(layers, cut));

    // Many players go to and fro between a narrow window and a wide one.
    private static string FileFor(string name, PanoramaCut cut) => cut.Width > Display.Height ? $"{name}-wide" : name;

    private static byte[] Paint(string[] layers, PanoramaCut cut) => Pixels.Draw(cut.PixelWidth, cut.PixelHeight, canvas =>
    {
        canvas.Scale(cut.PixelWidth / cut.Width, cut.PixelHeight / Display.Height);
        canvas.Translate((cut.Width - Panorama.Width) / 2, cut.Lowered);
        using var light = SKColorFilter.CreateColorMatrix(Evening);
        using var evening = new SKPaint { ColorFilter = light };
        var (first, count) = cut.InEvening.GetOffsetAndLength(layers.Length);
        foreach (var (index, layer) in layers.Index())
        {
            var isLit = index >= first && index < first + count;
            if (isLit)
                canvas.SaveLayer(evening);
            Pictures.DrawOn(canvas, layer);
            if (isLit)
                canvas.Restore();
        }
    });
}
