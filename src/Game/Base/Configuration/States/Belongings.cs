namespace Oravine.Game.Base.Configuration.States;

/// <summary>Brings together what an account and a guest who signs in to it have of the same things.</summary>
public static class Belongings
{
    /// <summary>What either has. Where both have something, <paramref name="raise"/> gets the account's and then the guest's.</summary>
    public static Dictionary<TKey, TValue> Raise<TKey, TValue>(
        Dictionary<TKey, TValue>? account, Dictionary<TKey, TValue>? guest, Func<TValue, TValue, TValue> raise) where TKey : notnull
    {
        var all = new Dictionary<TKey, TValue>(account ?? []);
        foreach (var (key, value) in guest ?? [])
            all[key] = all.TryGetValue(key, out var own) ? raise(own, value) : value;
        return all;
    }

    public static Dictionary<string, int> Raise(Dictionary<string, int>? account, Dictionary<string, int>? guest) => Raise(account, guest, Math.Max);

    /// <summary>For marks that are set once, such as lessons that were seen.</summary>
    public static Dictionary<string, bool> Raise(Dictionary<string, bool>? account, Dictionary<string, bool>? guest) =>
        Raise(account, guest, (own, other) => own || other);
}
