namespace Oravine.Game.Economy.Rewards;

/// <summary>Joins the maps that describe a claim.</summary>
public static class DictionaryExtensions
{
    /// <summary>Changes and returns the first map; on equal keys the second wins.</summary>
    public static Dictionary<TKey, TValue> Merge<TKey, TValue>(this Dictionary<TKey, TValue> first, IReadOnlyDictionary<TKey, TValue> second)
        where TKey : notnull
    {
        foreach (var (key, value) in second)
            first[key] = value;
        return first;
    }
}
