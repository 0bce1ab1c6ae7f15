using Oravine.Game.Base.Foundation;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Base.Configuration;

/// <summary>Where a key or a section of the configuration came from.</summary>
public enum ConfigurationSource
{
    Local = 0,
    Firebase = 1,
    FirebaseCached = 2,
    Admin = 3,
    AdminCached = 4,
}

/// <summary>Remembers the origin of each part of the configuration, for the analytics.</summary>
public interface IConfigurationSourceCreator
{
    void AddKeySource(string key, ConfigurationSource source);

    void AddAllKeysFromDict<TValue>(IReadOnlyDictionary<string, TValue>? keys, ConfigurationSource source);

    /// <summary>The origin of the configuration of the kind of streak quest that runs.</summary>
    string? GetGAEConfigSource();

    /// <summary>"admin" or "firebase"; none for a key that was never recorded.</summary>
    string? GetConfigSourceStringByConfigName(string? key);

    void AddKeyConfigurationName(int boardModelID, string configName);
}

/// <summary>The record of origins, for code that nobody injects.</summary>
public static class GlobalConfigurationSourceCreator
{
    public static IConfigurationSourceCreator? Instance { get; set; }
}

public sealed class ConfigurationSourceCreator(ILogger logger) : IConfigurationSourceCreator
{
    private const string Admin = "admin";
    private const string Firebase = "firebase";

    public Dictionary<string, ConfigurationSource> ConfigurationSourceDict { get; } = [];

    public Dictionary<int, string> LevelConfigurationDict { get; } = [];

    public void AddKeySource(string key, ConfigurationSource source)
    {
        if (ConfigurationSourceDict.TryGetValue(key, out var former))
            logger.Info($"{key} source changed from {former} to {source}");
        ConfigurationSourceDict[key] = source;
    }

    public void AddAllKeysFromDict<TValue>(IReadOnlyDictionary<string, TValue>? keys, ConfigurationSource source)
    {
        foreach (var key in keys?.Keys ?? [])
            AddKeySource(key, source);
    }

    public string? GetGAEConfigSource() => LiveOpsFeatureFlagConfigData.Instance.model.gaeKind switch
    {
        GaeKind.UserTriggeredGae => GetConfigSourceStringByConfigName("GoldenTileQuestConfigData"),
        GaeKind.CalendricGae => GetConfigSourceStringByConfigName("CalendricGoldenTileConfigData"),
        GaeKind.ImprovedCalendricGae => Admin,
        _ => Firebase,
    };

    public string? GetConfigSourceStringByConfigName(string? key)
    {
        if (string.IsNullOrEmpty(key) || !ConfigurationSourceDict.TryGetValue(key, out var source))
            return null;

        return source is ConfigurationSource.Admin or ConfigurationSource.AdminCached ? Admin : Firebase;
    }

    public void AddKeyConfigurationName(int boardModelID, string configName)
    {
        if (LevelConfigurationDict.TryGetValue(boardModelID, out var former))
            logger.Info($"{boardModelID} configuration name changed from {former} to {configName}");
        LevelConfigurationDict[boardModelID] = configName;
    }
}
