namespace Oravine.Game.Base.Network;

/// <summary>Tells which features are on and what tunable values are; whoever asks brings the default along.</summary>
public interface IConfigDefaultsService
{
    bool IsInitialized { get; }

    /// <summary>Takes the tables of an applied configuration.</summary>
    void Init(IDictionary<string, bool>? featureToggles, IDictionary<string, string>? gameplayDefaults);

    bool GetToggle(string key, bool defaultValue);

    bool GetToggleWithDefaultValueTrue(string key) => GetToggle(key, true);

    T GetClientDefault<T>(string key, T defaultValue);
}
