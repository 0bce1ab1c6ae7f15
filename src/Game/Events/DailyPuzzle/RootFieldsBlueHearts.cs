using Newtonsoft.Json;

namespace Oravine.Game.Events.DailyPuzzle;

/// <summary>The daily puzzle's tickets in the form of lives.</summary>
public sealed class RootFieldsBlueHearts
{
    public bool IsBlueHeart { get; set; }

    [JsonProperty("BlueHeartLifeRefillDurationInSeconds")]
    public int BlueHeartRefillDurationInSeconds { get; set; }

    public int MaxBlueHeartCount { get; set; }
}
