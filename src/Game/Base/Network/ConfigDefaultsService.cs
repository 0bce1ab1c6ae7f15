using Oravine.Engine;
using Oravine.Engine.Injection;

namespace Oravine.Game.Base.Network;

/// <summary>Keeps the two tables of the configuration that was applied last.</summary>
public sealed class ConfigDefaultsService : IConfigDefaultsService
{
    private IDictionary<string, bool> _featureToggles = new Dictionary<string, bool>();
    private IDictionary<string, string> _gameplayDefaults = new Dictionary<string, string>();

    public bool IsInitialized { get; private set; }

    public void Init(IDictionary<string, bool>? featureToggles, IDictionary<string, string>? gameplayDefaults)
    {
        _featureToggles = featureToggles ?? new Dictionary<string, bool>();
        _gameplayDefaults = gameplayDefaults ?? new Dictionary<string, string>();
        IsInitialized = true;
    }

    public bool GetToggle(string key, bool defaultValue) => _featureToggles.TryGetValue(key, out var isOn) ? isOn : defaultValue;

    public T GetClientDefault<T>(string key, T defaultValue)
    {
        if (!_gameplayDefaults.TryGetValue(key, out var text))
            return defaultValue;

        try
        {
            return typeof(T).IsEnum
                ? (T)Enum.Parse(typeof(T), text, ignoreCase: true)
                : (T)System.ComponentModel.TypeDescriptor.GetConverter(typeof(T)).ConvertFromInvariantString(text)!;
        }
        catch (Exception e)
        {
            Log.Error($"gameplay default value with name \"{key}\" could not convert to type {typeof(T)}, got bad value \"{text}\", msg: {e.Message}", nameof(ConfigDefaultsService));
            return defaultValue;
        }
    }
}

[RootInstaller]
public sealed class FeatureTogglesInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<ConfigDefaultsService>().AsInterfaces().Eager();
}
