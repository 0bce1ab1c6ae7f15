/*
 * Runs functions over sequences and writes sequences as text. Nothing is deferred: each method
 * walks its source during the call, and once only. The overloads with a parameter hand it to each
 * call, so that a static lambda will do. MaxBy needs at least one item, since Aggregate without a
 * seed throws on an empty sequence.
 */
using System.Text;

namespace Oravine.Game.Events.Expedition.Utilities;

/// <summary>Walks through sequences without closures: a parameter travels along with each call.</summary>
public static class EnumerableExtensions
{
    public static void ForEach<T>(this IEnumerable<T> source, Action<T> function)
    {
        // The function must not add to a List that is being walked, or its enumerator throws.
        foreach (var item in source)
            function(item);
    }

    public static void ForEach<T, TParameter>(this IEnumerable<T> source, TParameter parameter, Action<T, TParameter> function)
    {
        foreach (var item in source)
            function(item, parameter);
    }

    public static bool Any<T, TParameter>(this IEnumerable<T> source, TParameter parameter, Func<T, TParameter, bool> predicate)
    {
        // Stops at the first match; an empty sequence gives false.
        foreach (var item in source)
        {
            if (predicate(item, parameter))
                return true;
        }

        return false;
    }

    public static void ForEachWithIndex<T>(this IEnumerable<T> source, Action<T, int> function)
    {
        // Index counts from 0 and yields the number first, while the function takes the item
        // first.
        foreach (var (index, item) in source.Index())
            function(item, index);
    }

    public static void ForEachWithIndex<T, TParameter>(this IEnumerable<T> source, TParameter parameter, Action<T, int, TParameter> function)
    {
        foreach (var (index, item) in source.Index())
            function(item, index, parameter);
    }

    /// <summary>The last of those with the greatest key. The library's own, an extension, gives the first.</summary>
    public static T MaxBy<T, TKey>(IEnumerable<T> target, Func<T, TKey> compareBy) where TKey : IComparable<TKey> =>
        target.Aggregate((greatest, next) => compareBy(greatest).CompareTo(compareBy(next)) <= 0 ? next : greatest);

    /// <summary>
    /// The numbers 1 and 2 give "[1, 2]", with the prefix "#" "[#1, #2]", and an empty sequence
    /// "[]". Any of the strings may be null and then adds nothing.
    /// </summary>
    public static string ToFormattedString<T>(
        this IEnumerable<T> collection, string? separator = ", ", string? openingString = "[", string? closingString = "]", string? itemPrefix = null,
        string? itemSuffix = null)
    {
        var text = new StringBuilder(openingString);
        foreach (var (index, item) in collection.Index())
        {
            if (index > 0)
                text.Append(separator);
            text.AddFormattedItem(item, itemPrefix, itemSuffix);
        }

        return text.Append(closingString).ToString();
    }

    /// <summary>
    /// A null item adds nothing itself, but its prefix and suffix are still written.
    /// </summary>
    public static void AddFormattedItem<T>(this StringBuilder stringBuilder, T item, string? itemPrefix, string? itemSuffix) =>
        stringBuilder.Append(itemPrefix).Append(item).Append(itemSuffix);
}
