using Newtonsoft.Json;

namespace Oravine.Game.Play.GameLoop;

/// <summary>The chests that stand at certain levels.</summary>
public sealed class RootFieldsImprovedLevelChestConfig
{
    /// <summary>How many of the last chests repeat for ever.</summary>
    [JsonProperty("loopingLastChestCount")]
    public int LoopingLastChestCount { get; set; }

    [JsonProperty("levelChestRewards")]
    public List<LevelChestReward>? LevelChestRewards { get; set; }
}
