using Newtonsoft.Json;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.GameLoop;

/// <summary>The puzzle's part of the configuration.</summary>
public sealed class GumbrookGameSettingsConfig
{
    /// <summary>What a streak of wins brings, by helper.</summary>
    public Dictionary<PreBoosterKind, GenericBubbleStreakConfig>? BubbleStreak { get; set; }

    public HoleLevelEarnings? LevelEarnings { get; set; }
}

/// <summary>What wins pay, in the levels and in the league's rounds.</summary>
public sealed class HoleLevelEarnings
{
    public HoleDifficultyLevelEarnings? Main { get; set; }

    public HoleDifficultyLevelEarnings? EGT { get; set; }
}

public sealed class HoleDifficultyLevelEarnings
{
    /// <summary>The extra coins for a win on the first, second and third attempt.</summary>
    [JsonProperty("ExpertLevels")]
    public List<int>? ExpertLevelsCoins { get; set; }
}

public sealed class GenericBubbleStreakConfig
{
    public string? Name { get; set; }

    public int UnlockLevel { get; set; }

    public Dictionary<string, object?>? Metadata { get; set; }
}
