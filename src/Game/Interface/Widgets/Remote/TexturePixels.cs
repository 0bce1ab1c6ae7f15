using System.IO.Compression;

namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>Brings the pixels of texture files into the form in which textures take them.</summary>
internal static class TexturePixels
{
    /// <summary>
    /// Unpacks the rest of the file. It may hold less than the texture, whose rest stays empty, but never more. Of
    /// several sizes the first is taken.
    /// </summary>
    public static byte[] Read(Stream file, int width, int height, int levels, TextureFormat format)
    {
        var length = Enumerable.Range(0, levels).Sum(level => (long)LengthOf(Math.Max(1, width >> level), Math.Max(1, height >> level), format));
        var raw = new byte[length];
        using var unpacked = new GZipStream(file, CompressionMode.Decompress);
        var read = unpacked.ReadAtLeast(raw, raw.Length, throwOnEndOfStream: false);
        if (read == length && unpacked.ReadByte() >= 0)
            throw new InvalidDataException($"Decompressed data overflow: {length + 1} bytes exceeds allocated buffer of {length} bytes.");

        var pixels = format == TextureFormat.Etc2Rgba8 ? Etc2.Unpack(raw, width, height) : raw;
        return FromTheTop(pixels, width, height);
    }

    private static int LengthOf(int width, int height, TextureFormat format) => format switch
    {
        TextureFormat.Rgba32 => width * height * 4,
        TextureFormat.Etc2Rgba8 => (width + 3) / 4 * ((height + 3) / 4) * Etc2.BlockSize,
        _ => throw new NotSupportedException($"Texture format {(int)format} is not supported"),
    };

    // Files begin with the lowest row and keep colour and alpha apart.
    private static byte[] FromTheTop(byte[] pixels, int width, int height)
    {
        var turned = new byte[width * height * 4];
        for (var y = 0; y < height; y++)
        {
            var from = pixels.AsSpan((height - 1 - y) * width * 4, width * 4);
            var to = turned.AsSpan(y * width * 4, width * 4);
            for (var i = 0; i < from.Length; i += 4)
            {
                int alpha = from[i + 3];
                to[i] = (byte)((from[i] * alpha + 127) / 255);
                to[i + 1] = (byte)((from[i + 1] * alpha + 127) / 255);
                to[i + 2] = (byte)((from[i + 2] * alpha + 127) / 255);
                to[i + 3] = (byte)alpha;
            }
        }

        return turned;
    }
}
