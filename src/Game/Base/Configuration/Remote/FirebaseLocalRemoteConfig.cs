namespace Oravine.Game.Base.Configuration.Remote;

/// <summary>The remote values: texts by exact keys.</summary>
public interface IFirebaseRemoteConfig
{
    IEnumerable<string> Keys { get; }

    /// <summary>False when there are none to be had; those of the last fetch stay then.</summary>
    Task<bool> FetchAsync();

    /// <summary>The empty text for a key that isn't there.</summary>
    string GetValue(string key);
}

/// <summary>
/// Remote values that ship with the game. They are the built-in configuration with "firebaseDefaultConfig.json" laid
/// over it, so that file holds only what differs or has no built-in value, and no document stands in two places.
/// </summary>
public sealed class FirebaseLocalRemoteConfig(string file, Func<Dictionary<string, string>> builtInValues) : IFirebaseRemoteConfig
{
    private Dictionary<string, string> _configs = [];

    public IEnumerable<string> Keys => _configs.Keys;

    public async Task<bool> FetchAsync()
    {
        if (!File.Exists(file))
            return false;

        var values = builtInValues();
        var overrides = await Wait.OnWorker(() => Json.Read<Dictionary<string, string?>>(File.ReadAllText(file)));
        foreach (var (key, value) in overrides ?? throw new InvalidDataException($"There is nothing in {file}"))
            values[key] = value ?? "";
        _configs = values;
        return true;
    }

    public string GetValue(string key) => _configs.GetValueOrDefault(key, "");
}
