using System.Buffers;
using System.IO.Compression;

namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>Brings the packed pixels of texture files into the form in which textures take them.</summary>
internal static class TexturePixels
{
    /// <summary>
    /// Unpacks the rest of the file for somebody who keeps none of the pixels. It may hold less than the texture, whose
    /// rest stays empty, but never more. Of several sizes the first is taken. Any thread.
    /// </summary>
    public static T Read<T>(Stream file, int width, int height, int levels, TextureFormat format, Func<ReadOnlySpan<byte>, T> take)
    {
        var length = Enumerable.Range(0, levels).Sum(level => LengthOf(Math.Max(1, width >> level), Math.Max(1, height >> level), format));
        var raw = ArrayPool<byte>.Shared.Rent(length);
        try
        {
            var unpacked = raw.AsSpan(0, length);
            Unpack(file, unpacked);
            var pixels = format == TextureFormat.Etc2Rgba8 ? Etc2.Unpack(unpacked, width, height) : unpacked[..(width * height * 4)];
            TurnOver(pixels, width * 4);
            Multiply(pixels);
            return take(pixels);
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(raw);
        }
    }

    private static void Unpack(Stream file, Span<byte> target)
    {
        using var unpacked = new GZipStream(file, CompressionMode.Decompress, leaveOpen: true);
        var read = unpacked.ReadAtLeast(target, target.Length, throwOnEndOfStream: false);
        target[read..].Clear();
        if (read == target.Length && unpacked.ReadByte() >= 0)
            throw new InvalidDataException($"Decompressed data overflow: {read + 1} bytes exceeds allocated buffer of {read} bytes.");
    }

    private static int LengthOf(int width, int height, TextureFormat format) => format switch
    {
        TextureFormat.Rgba32 => width * height * 4,
        TextureFormat.Etc2Rgba8 => (width + 3) / 4 * ((height + 3) / 4) * Etc2.BlockSize,
        _ => throw new NotSupportedException($"Texture format {(int)format} is not supported"),
    };

    // Files begin with the lowest row, textures with the highest.
    private static void TurnOver(Span<byte> pixels, int rowLength)
    {
        var spare = new byte[rowLength];
        for (int low = 0, high = pixels.Length - rowLength; low < high; low += rowLength, high -= rowLength)
        {
            pixels.Slice(low, rowLength).CopyTo(spare);
            pixels.Slice(high, rowLength).CopyTo(pixels[low..]);
            spare.CopyTo(pixels[high..]);
        }
    }

    private static void Multiply(Span<byte> pixels)
    {
        for (var i = 0; i < pixels.Length; i += 4)
        {
            int alpha = pixels[i + 3];
            if (alpha == 255)
                continue;
            for (var channel = i; channel < i + 3; channel++)
                pixels[channel] = (byte)((pixels[channel] * alpha + 127) / 255);
        }
    }
}
