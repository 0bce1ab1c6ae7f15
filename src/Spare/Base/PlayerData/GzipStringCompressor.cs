using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;

namespace Oravine.Game.Base.PlayerData;

/// <summary>Packs long documents into short texts: the length of the original in four bytes, then the packed bytes, all as Base64.</summary>
public static class GzipStringCompressor
{
    private const int LengthSize = sizeof(int);

    public static string CompressString(string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        using var packed = new MemoryStream();
        packed.SetLength(LengthSize);
        packed.Position = LengthSize;
        using (var gzip = new GZipStream(packed, CompressionMode.Compress, leaveOpen: true))
            gzip.Write(bytes);

        var result = packed.ToArray();
        BinaryPrimitives.WriteInt32LittleEndian(result, bytes.Length);
        return Convert.ToBase64String(result);
    }

    public static string DecompressString(string compressedText)
    {
        var packed = Convert.FromBase64String(compressedText);
        var bytes = new byte[BinaryPrimitives.ReadInt32LittleEndian(packed)];
        using var gzip = new GZipStream(new MemoryStream(packed, LengthSize, packed.Length - LengthSize), CompressionMode.Decompress);
        gzip.ReadExactly(bytes);
        return Encoding.UTF8.GetString(bytes);
    }
}
