using Newtonsoft.Json;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Configuration.Sections;

/// <summary>By how much the harder levels multiply what one action brings in one feature.</summary>
public sealed class LevelDifficultyMultipliers
{
    [JsonProperty("hardLevelMultiplier")]
    public int HardLevelMultiplier { get; set; } = 1;

    [JsonProperty("superHardLevelMultiplier")]
    public int SuperHardLevelMultiplier { get; set; } = 1;

    [JsonProperty("expertLevelMultiplier")]
    public int ExpertLevelMultiplier { get; set; } = 1;

    /// <summary>Never less than 1, and 1 for whatever the configuration doesn't name.</summary>
    public static int GetMultiplier(
        Dictionary<string, Dictionary<string, LevelDifficultyMultipliers?>?>? configuration, string eventType, string actionType, LevelDifficulty difficulty)
    {
        if (configuration?.GetValueOrDefault(eventType)?.GetValueOrDefault(actionType) is not { } multipliers)
            return 1;

        return Math.Max(1, difficulty switch
        {
            LevelDifficulty.Hard => multipliers.HardLevelMultiplier,
            LevelDifficulty.SuperHard => multipliers.SuperHardLevelMultiplier,
            LevelDifficulty.Expert => multipliers.ExpertLevelMultiplier,
            _ => 1,
        });
    }
}
