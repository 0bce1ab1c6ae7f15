using System.Buffers.Binary;

namespace Oravine.Engine.Audio;

/// <summary>Reads how long a sound is without decoding it.</summary>
internal static class AudioLength
{
    /// <summary>Seconds, or 0 when the data are neither ogg nor wav.</summary>
    public static float Read(ReadOnlySpan<byte> data)
    {
        if (data.StartsWith("OggS"u8))
            return ReadOgg(data);
        return data.Length > 12 && data.StartsWith("RIFF"u8) && data[8..].StartsWith("WAVE"u8) ? ReadWave(data[12..]) : 0f;
    }

    // The first page tells the rate, the last page the number of the last sample.
    private static float ReadOgg(ReadOnlySpan<byte> data)
    {
        var head = data.IndexOf("\u0001vorbis"u8);
        var last = data.LastIndexOf("OggS"u8);
        if (head < 0 || head + 16 > data.Length || last + 14 > data.Length)
            return 0f;
        var rate = BinaryPrimitives.ReadUInt32LittleEndian(data[(head + 12)..]);
        var samples = BinaryPrimitives.ReadInt64LittleEndian(data[(last + 6)..]);
        return rate == 0 || samples < 0 ? 0f : (float)((double)samples / rate);
    }

    private static float ReadWave(ReadOnlySpan<byte> chunks)
    {
        uint bytesPerSecond = 0;
        while (chunks.Length >= 8)
        {
            var size = BinaryPrimitives.ReadUInt32LittleEndian(chunks[4..]);
            if (chunks.StartsWith("fmt "u8) && chunks.Length >= 20)
                bytesPerSecond = BinaryPrimitives.ReadUInt32LittleEndian(chunks[16..]);
            else if (chunks.StartsWith("data"u8))
                return bytesPerSecond == 0 ? 0f : (float)Math.Min(size, chunks.Length - 8) / bytesPerSecond;
            var next = 8 + (long)size + size % 2;
            if (next >= chunks.Length)
                return 0f;
            chunks = chunks[(int)next..];
        }

        return 0f;
    }
}
