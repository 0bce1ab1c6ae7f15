using System.Security.Cryptography;
using System.Text;

namespace Oravine.Backend.Teams.MadeUp;

/// <summary>Chance that follows from a text, so that the same team always has the same members.</summary>
internal sealed class Dice(string seed)
{
    private readonly Random _random = new(BitConverter.ToInt32(SHA256.HashData(Encoding.UTF8.GetBytes(seed))));

    /// <summary>Both ends can come.</summary>
    public int Between(int least, int most) => _random.Next(least, most + 1);

    /// <summary>A wait in milliseconds.</summary>
    public long Seconds(int least, int most) => Between(least, most) * 1000L;

    /// <inheritdoc cref="Seconds"/>
    public long Minutes(int least, int most) => Seconds(least * 60, most * 60);

    /// <summary>Null for an empty list.</summary>
    public T? Pick<T>(IReadOnlyList<T> items) where T : class => items.Count == 0 ? null : items[_random.Next(items.Count)];
}
