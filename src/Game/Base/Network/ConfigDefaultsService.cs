/*
 * Holds the feature toggles and gameplay defaults that game code looks up by key. Init replaces
 * both tables, lets the partial features strike out what they name, then marks the service as
 * initialised. GetToggle and GetClientDefault read those tables; before Init they are empty, so a
 * lookup gives the caller's own default.
 */
using System.ComponentModel;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Network;

/// <summary>A feature of which this build has only a part: what it names is off, whatever the configuration says.</summary>
public interface IPartialFeature
{
    IEnumerable<string>? GetFeatureToggleNames();

    IEnumerable<string>? GetClientDefaults();
}

/// <summary>Keeps the two tables of the configuration that was applied last.</summary>
public sealed class ConfigDefaultsService(Func<IPartialFeature[]>? partialFeatures = null) : IConfigDefaultsService
{
    private IDictionary<string, bool> _featureToggles = new Dictionary<string, bool>();
    private IDictionary<string, string> _gameplayDefaults = new Dictionary<string, string>();

    public bool IsInitialized { get; private set; }

    public void Init(IDictionary<string, bool>? featureToggles, IDictionary<string, string>? gameplayDefaults)
    {
        // The tables passed in are kept, not copied, so the strikes below change the caller's
        // dictionaries too.
        _featureToggles = featureToggles ?? new Dictionary<string, bool>();
        _gameplayDefaults = gameplayDefaults ?? new Dictionary<string, string>();
        foreach (var feature in partialFeatures?.Invoke() ?? [])
        {
            // A toggle is forced off only if the configuration sent it; an absent one isn't added,
            // so GetToggle still gives the caller's default for it.
            foreach (var toggle in feature.GetFeatureToggleNames()?.Where(_featureToggles.ContainsKey) ?? [])
                _featureToggles[toggle] = false;
            foreach (var name in feature.GetClientDefaults() ?? [])
                _gameplayDefaults.Remove(name);
        }

        IsInitialized = true;
    }

    public bool GetToggle(string key, bool defaultValue) => _featureToggles.TryGetValue(key, out var isOn) ? isOn : defaultValue;

    public T GetClientDefault<T>(string key, T defaultValue)
    {
        if (!_gameplayDefaults.TryGetValue(key, out var text))
            return defaultValue;

        // The invariant culture makes "0.5" the same number on a device of any language. Text that
        // doesn't fit, such as "abc" for an int, is logged and gives the default.
        try
        {
            return (T)TypeDescriptor.GetConverter(typeof(T)).ConvertFromInvariantString(text)!;
        }
        catch (Exception e)
        {
            CoreLogger.LogError(
                $"gameplay default value with name \"{key}\" could not convert to type {typeof(T).Name}, got bad value \"{text}\", msg: {e.Message}",
                nameof(ConfigDefaultsService));
            return defaultValue;
        }
    }
}
