using Newtonsoft.Json;

namespace Oravine.Game.Play.Boosters.PreBoosters;

/// <summary>The layers of a board in which a pre-booster may be placed.</summary>
public sealed class PreBoosterPlacement
{
    [JsonProperty("min_layer")]
    public int MinLayer { get; set; }

    [JsonProperty("max_layer")]
    public int MaxLayer { get; set; }
}
