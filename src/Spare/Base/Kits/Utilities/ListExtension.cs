using System.Diagnostics.CodeAnalysis;

namespace Oravine.Game.Base.Kits.Utilities;

public static class ListExtension
{
    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] this IReadOnlyList<T>? list) => list is null or { Count: 0 };

    /// <summary>Whether the set holds all of the list.</summary>
    /// <param name="countSensitive">Whether both must be of one size, too.</param>
    public static bool HashSetCompare(this IReadOnlyList<string> setA, IReadOnlySet<string> setB, bool countSensitive) =>
        (!countSensitive || setA.Count == setB.Count) && setA.All(setB.Contains);
}
