using SkiaSharp;

namespace Oravine.Engine.Graphics;

/// <summary>Keeps a frame as a picture file.</summary>
public static class Snapshot
{
    /// <summary>Writes the next frame that is drawn into a PNG file.</summary>
    /// <param name="beforeReading">Called when the frame is complete.</param>
    public static Task Take(string path, Action? beforeReading = null)
    {
        var done = new TaskCompletionSource();
        Drawing.Drawn += Save;
        return done.Task;

        void Save()
        {
            Drawing.Drawn -= Save;
            try
            {
                beforeReading?.Invoke();
                var pixels = Drawing.Device!.ReadPixels(Display.PixelWidth, Display.PixelHeight);
                File.WriteAllBytes(path, ToPng(pixels, Display.PixelWidth, Display.PixelHeight));
                done.SetResult();
            }
            catch (Exception e)
            {
                done.SetException(e);
            }
        }
    }

    private static byte[] ToPng(byte[] pixels, int width, int height)
    {
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var image = SKImage.FromPixelCopy(info, pixels);
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
