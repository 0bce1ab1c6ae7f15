using Newtonsoft.Json;

namespace Oravine.Game.Play.Boosters;

/// <summary>The cells that a bomb clears.</summary>
public sealed class VedevIvuveBombPreBoosterConfigData
{
    [JsonProperty("bombGroupWidth")]
    public int BombGroupWidth { get; init; }

    [JsonProperty("bombGroupHeight")]
    public int BombGroupHeight { get; init; }
}

/// <summary>Where fireworks enter the queue, and the cells that one clears.</summary>
public sealed class VedevIvuveFireworkPreBoosterConfigData
{
    public int InitialQueueRow { get; init; }
    public int ExplosionAreaSize { get; init; }
    public int BubbleStreakDeepRowMin { get; init; }
    public int BubbleStreakDeepRowMax { get; init; }
}

/// <summary>The bullets of a joker.</summary>
public sealed class VedevIvuveJokerPreBoosterConfigData
{
    public int JokerCapacity { get; init; }
}
