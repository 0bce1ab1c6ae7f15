using Oravine.Game.Base.Network;

namespace Oravine.Game.Play.Levels.EngineScene;

/// <summary>The configuration of a scene without a backend: every toggle is off but the two that a board needs, whatever its default.</summary>
public sealed class DefaultConfig : IConfigDefaultsService
{
    public bool IsInitialized => true;

    public void Init(IDictionary<string, bool>? featureToggles, IDictionary<string, string>? gameplayDefaults) { }

    public bool GetToggle(string key, bool defaultValue) => key is "new_board_ui" or "optimized_engine_object_pool";

    public bool GetToggleWithDefaultValueTrue(string key) => false;

    public T GetClientDefault<T>(string key, T defaultValue) => defaultValue;
}
