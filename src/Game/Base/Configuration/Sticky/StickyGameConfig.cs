using Newtonsoft.Json;

namespace Oravine.Game.Base.Configuration.Sticky;

/// <summary>The backend's answer: the events that this player is to have.</summary>
public sealed class StickyGameConfig
{
    [JsonProperty("gameConfig")]
    public GameConfig? GameConfig { get; set; }
}

/// <summary>The lists of events. Each feature declares its list in a part of this class in its own folder.</summary>
public sealed partial class GameConfig;

/// <summary>The offline copy of the last answer.</summary>
public sealed record StickyConfigWrapper(string? ConfigJson);
