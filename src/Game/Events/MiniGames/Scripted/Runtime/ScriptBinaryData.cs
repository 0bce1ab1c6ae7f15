/*
 * Wraps the bytes of a script's call without copying them, limits their size, and copies ranges of
 * them into arrays of 4-byte numbers.
 */
using System.Runtime.InteropServices;

namespace Oravine.Game.Events.MiniGames.Scripted.Runtime;

/// <summary>The bytes that come with a call of a script. They are valid only during that call.</summary>
public readonly struct ScriptBinaryData
{
    public const int MaxLength = 0x40000;

    private readonly ReadOnlyMemory<byte> _bytes;

    public ScriptBinaryData(ReadOnlyMemory<byte> bytes)
    {
        if (bytes.Length > MaxLength)
            throw new ArgumentException("Invalid binary payload.");
        _bytes = bytes;
    }

    public int Length => _bytes.Length;

    public void CopyTo(float[] destination, int byteOffset) => Copy(destination, byteOffset);

    public void CopyTo(int[] destination, int byteOffset) => Copy(destination, byteOffset);

    private void Copy<T>(T[] destination, int byteOffset) where T : unmanaged
    {
        ArgumentNullException.ThrowIfNull(destination);
        // With 16 bytes and offset 8 there is room for (16 - 8) / 4 = 2 elements, so an array of 3
        // is refused. The offset needs its own comparison with Length: 5 bytes and offset 8 give
        // -3 / 4 = 0, which an empty array would pass.
        if (byteOffset < 0 || byteOffset % 4 != 0 || byteOffset > Length || (Length - byteOffset) / 4 < destination.Length)
            throw new ArgumentException("Invalid binary copy range.");
        _bytes.Span.Slice(byteOffset, destination.Length * 4).CopyTo(MemoryMarshal.AsBytes(destination.AsSpan()));
    }
}
