using System.IO.Compression;

namespace Oravine.Backend.Themes;

/// <summary>
/// Writes pictures in the form in which the game streams them: 48 bytes of measures, then the packed pixels, whose
/// lowest row comes first.
/// </summary>
public static class SpriteFile
{
    private const int Version = 3;
    private const int Rgba32 = 4;

    /// <param name="pixels">Red, green, blue and alpha of each, not multiplied, the top row first.</param>
    /// <param name="pivotX">Counted in pixels from the lower left corner, as is the other one.</param>
    public static byte[] Write(int width, int height, byte[] pixels, float pixelsPerUnit, float pivotX, float pivotY)
    {
        using var file = new MemoryStream();
        using var header = new BinaryWriter(file);
        foreach (var number in (int[])[Version, width, height, 1, Rgba32])
            header.Write(number);
        foreach (var number in (float[])[pixelsPerUnit, pivotX, pivotY, 0, 0, width, height])
            header.Write(number);

        using (var packed = new GZipStream(file, CompressionLevel.SmallestSize, leaveOpen: true))
        {
            for (var row = height - 1; row >= 0; row--)
                packed.Write(pixels, row * width * 4, width * 4);
        }

        return file.ToArray();
    }
}
