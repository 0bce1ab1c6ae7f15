using System.Buffers;
using Newtonsoft.Json;

namespace Oravine.Game.Events.MiniGames.Scripted.Data;

/// <summary>Lends the JSON reader its buffers, for scripts ask many times in a frame.</summary>
public sealed class DynamicMiniGameJsonArrayPool : IArrayPool<char>
{
    public static readonly DynamicMiniGameJsonArrayPool Shared = new();

    private readonly ArrayPool<char> _buffers = ArrayPool<char>.Create(maxArrayLength: 0x4000, maxArraysPerBucket: 2);

    public char[] Rent(int minimumLength) => _buffers.Rent(minimumLength);

    public void Return(char[]? array)
    {
        if (array != null)
            _buffers.Return(array, clearArray: true);
    }
}
