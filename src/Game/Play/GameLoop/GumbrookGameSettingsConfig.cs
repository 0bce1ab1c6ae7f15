using Newtonsoft.Json;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.GameLoop;

/// <summary>The puzzle's part of the configuration.</summary>
public sealed class GumbrookGameSettingsConfig
{
    [JsonProperty("freePlayOn")]
    public JellyFreePlayOnConfig? FreePlayOn { get; set; } = new(OutOfSpace: 2);

    public HoleLevelEarnings? LevelEarnings { get; set; }

    /// <summary>What a streak of wins brings, by helper.</summary>
    public Dictionary<PreBoosterKind, GenericBubbleStreakConfig>? BubbleStreak { get; set; }

    [JsonProperty("speederSuperBooster")]
    public SpeederSuperBoosterConfigData? SuperBoosterConfigData { get; set; }

    [JsonProperty("viSuperBooster")]
    public ViSuperBoosterConfigData? ViSuperBooster { get; set; }
}

/// <summary>How many play-ons for a full holder a player gets for free, once and for all.</summary>
public sealed record JellyFreePlayOnConfig(int OutOfSpace);

/// <summary>What wins pay, in the levels and in the league's rounds.</summary>
public sealed record HoleLevelEarnings(HoleDifficultyLevelEarnings? Main, HoleDifficultyLevelEarnings? EGT);

/// <summary>The coins for a win, by difficulty.</summary>
/// <param name="ExpertLevelsCoins">The extra coins for a win on the first, second and third attempt.</param>
public sealed record HoleDifficultyLevelEarnings(
    int RegularLevelCoins, int HardLevelCoins, int SuperHardLevelCoins, [property: JsonProperty("ExpertLevels")] List<int>? ExpertLevelsCoins);

/// <summary>One helper that a streak of wins brings.</summary>
public sealed record GenericBubbleStreakConfig
{
    public string? Name { get; init; }

    public int UnlockLevel { get; init; }

    public Dictionary<string, object?>? Metadata { get; init; }
}

/// <summary>When the super booster opens, and how much faster it makes the level.</summary>
public sealed record SpeederSuperBoosterConfigData(int UnlockLevel, int WinsRequired, float SpeedMultiplier, int UnlockLevelState);

/// <summary>When the super booster is first seen, when it opens, and how many wins charge it.</summary>
public sealed record ViSuperBoosterConfigData(int ShowLockedStateLevel, int UnlockLevel, int WinsRequired);
