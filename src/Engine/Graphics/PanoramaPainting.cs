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

    /// <summary>Only the last size of each panorama is kept.</summary>
    public static byte[] Load(string folder, string name, string[] layers, PanoramaCut cut) =>
        PixelCache.Load(folder, name, PixelCache.Stamp($"{cut}", layers), cut.PixelWidth, cut.PixelHeight, () => Paint(layers, cut));

    private static byte[] Paint(string[] layers, PanoramaCut cut) => Pixels.Draw(cut.PixelWidth, cut.PixelHeight, canvas =>
    {
        canvas.Scale(cut.PixelWidth / cut.Width, cut.PixelHeight / Display.Height);
        canvas.Translate((cut.Width - Panorama.Width) / 2, cut.Lowered);
        foreach (var layer in layers)
            Pictures.DrawOn(canvas, layer);
    });
}
