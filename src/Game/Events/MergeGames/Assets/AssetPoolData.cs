namespace Oravine.Game.Events.MergeGames.Assets;

/// <summary>What a pool of views makes, and how many at once.</summary>
public sealed class AssetPoolData<T>(string key, Func<T> asset, int initialAmount) where T : Component
{
    public string Key { get; set; } = key;

    public Func<T> Asset { get; set; } = asset;

    public int InitialAmount { get; set; } = initialAmount;

    public void SetInitialAmount(int amount) => InitialAmount = amount;
}

public static class DictionaryExtensions
{
    /// <summary>A new map of both. Where both have a key, the second one's value holds.</summary>
    public static Dictionary<TKey, TValue> ConcatWith<TKey, TValue>(this IReadOnlyDictionary<TKey, TValue>? first, IReadOnlyDictionary<TKey, TValue>? second)
        where TKey : notnull
    {
        Dictionary<TKey, TValue> all = first == null ? [] : new(first);
        foreach (var (key, value) in second ?? new Dictionary<TKey, TValue>())
            all[key] = value;
        return all;
    }
}
