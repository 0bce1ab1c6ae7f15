using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.Expedition.Utilities;

/// <summary>Adds up and joins maps of amounts.</summary>
public static class DictionaryExtensions
{
    /// <summary>The amounts by reward name; those of one name are added up.</summary>
    public static Dictionary<string, int> ToAmountDictionary(this IEnumerable<IGenericRewardData> rewards)
    {
        var amounts = new Dictionary<string, int>();
        foreach (var reward in rewards)
            amounts[reward.Name ?? ""] = amounts.GetValueOrDefault(reward.Name ?? "") + reward.Amount;
        return amounts;
    }

    /// <summary>None when it can't be written, which is logged.</summary>
    public static string? ToJson(this IReadOnlyDictionary<string, int> dictionary)
    {
        try
        {
            return JsonConvert.SerializeObject(dictionary);
        }
        catch (Exception failure)
        {
            CoreLogger.LogError($"Failed to serialize dictionary{failure.Message}");
            return null;
        }
    }

    /// <summary>False without a map or a key.</summary>
    public static bool AddOrUpdateEntry<TKey, TValue>([NotNullWhen(true)] this IDictionary<TKey, TValue>? dictionary, TKey? key, TValue value)
    {
        if (dictionary == null || key is null)
            return false;
        dictionary[key] = value;
        return true;
    }

    /// <summary>Takes over all of the other map, which may be the same one.</summary>
    public static void SafeAddOrUpdateRange<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, IEnumerable<KeyValuePair<TKey, TValue>>? otherDictionary)
    {
        foreach (var (key, value) in otherDictionary?.ToArray() ?? [])
            dictionary[key] = value;
    }

    /// <summary>Adds the amounts of the other map to those of the first.</summary>
    public static void MigratedDictionaries<TKey>(this IDictionary<TKey, int>? dictionary, IEnumerable<KeyValuePair<TKey, int>>? otherDictionary)
    {
        if (dictionary == null)
            return;
        foreach (var (key, value) in otherDictionary?.ToArray() ?? [])
            dictionary[key] = dictionary.TryGetValue(key, out var held) ? held + value : value;
    }
}
