using System.Globalization;
using Oravine.Game.Base.Configuration.Steps;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Base.Configuration.Remote;

/// <summary>
/// Configures the data areas before the login: takes the built-in values, lets the remote ones override them, and hands
/// each key to its owner.
/// </summary>
/// <param name="localConfig">Asked when the table is filled, so that a missing file fails there.</param>
public sealed class ConfigInitializer(Func<LocalConfigScriptableObject> localConfig, KeySteps keys)
{
    public const string IsFirstOpenKey = "isFirstOpen";

    // What builds up to this one left in the queues can't be trusted.
    private const decimal LastVersionWithFaultyQueues = 0.234m;

    private Dictionary<string, string> _configDictionary = [];

    /// <summary>True only for the word "true", in any case.</summary>
    public static bool BoolLocalData(string? rawValue) => bool.TryParse(rawValue, out var value) && value;

    public static void CheckCoinAndLotusQueue()
    {
        if (!decimal.TryParse(PlayerData.PlayerData.Version, NumberStyles.Any, CultureInfo.InvariantCulture, out var version))
            return;

        if (version <= LastVersionWithFaultyQueues)
        {
            PlayerData.PlayerData.ResetCoinQueue();
            PlayerData.PlayerData.ResetLotusQueue();
        }
        else
        {
            PlayerData.PlayerData.ClaimCoinQue();
            PlayerData.PlayerData.ClaimLotusQue();
        }
    }

    public void InitializeLocalConfig() => _configDictionary = localConfig().ToDictionary();

    public void InitializeConfigDictionaryFromDefaultValues() => _configDictionary = LocalConfigScriptableObject.BuiltIn(keys).ToDictionary();

    /// <summary>Replaces values, but never adds a key.</summary>
    public void UpdateConfigDictionaryUsingFetchedRemoteData(IFirebaseRemoteConfig firebaseRemoteConfig)
    {
        foreach (var key in firebaseRemoteConfig.Keys.Where(_configDictionary.ContainsKey))
            _configDictionary[key] = firebaseRemoteConfig.GetValue(key);
    }

    /// <summary>Fails at the first key that is missing or can't be read; the owners before it keep their new values.</summary>
    public void UpdateLocalConfigDatasUsingConfigDictionary()
    {
        BaseData.PreventObscuredSave = true;
        try
        {
            CheckCoinAndLotusQueue();
            Preferences.Current.Set(IsFirstOpenKey, false);
            keys.Run(_configDictionary);
        }
        finally
        {
            BaseData.PreventObscuredSave = false;
            Preferences.Current.Flush();
        }
    }
}
