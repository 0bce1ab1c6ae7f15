using Newtonsoft.Json;

namespace Oravine.Game.Home.Lobby;

/// <summary>Where the lobby's downloadable background is.</summary>
public sealed class ViBackgroundsConfigData
{
    [JsonProperty("android")]
    public string? Path { get; set; }
}
