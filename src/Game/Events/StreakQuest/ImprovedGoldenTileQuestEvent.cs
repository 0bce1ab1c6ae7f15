using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.StreakQuest;

/// <summary>A quest for golden tiles with a beginning and an end of its own.</summary>
public sealed class ImprovedGoldenTileQuestEvent
{
    public string? id;
    public string? segment;

    /// <summary>"freeze" switches it off.</summary>
    public string? mode;

    public int firstLevelToShow;
    public int? showLockedBadgeLevel;
    public int levelFrequency;

    // Milliseconds since 1970.
    [JsonProperty("startDate")] public long startTimestampMs;
    [JsonProperty("endDate")] public long endTimestampMs;

    [JsonProperty("time")] public TimeInfo? timeInfo;
    public ImprovedGoldenTileQuest? goldenTileQuest;
    public string? configurationName;
}

/// <summary>When an event comes each week.</summary>
public sealed class TimeInfo
{
    /// <summary>The weekday, from Sunday, which is 0.</summary>
    public int startedDays;

    /// <summary>The time of day in UTC, such as "12:00".</summary>
    [JsonProperty("startTime")] public string? startTimeAsHours;

    [JsonProperty("duration")] public string? durationAsHours;
}

public sealed class ImprovedGoldenTileQuest
{
    public List<ImprovedGoldenTileQuestStep> goldenTileQuestSteps = [];
    public StreakQuestConfig? streakQuest;
    [JsonProperty("gaeItems")] public List<GoldenItemsPerLevelConfig> goldenItemsPerLevelConfig = [];
}

public sealed class ImprovedGoldenTileQuestStep : IGoldenTileStep
{
    public int targetGoldenTileCount;
    public List<GiftData> gifts = [];
    public ChestType chestType;

    /// <summary>Counts before the gifts.</summary>
    [JsonProperty("rewardsV2")] public GenericRewardsData? Rewards;

    int IGoldenTileStep.Target => targetGoldenTileCount;

    ChestType IGoldenTileStep.Chest => chestType;

    List<GiftData> IGoldenTileStep.Gifts => gifts ?? [];

    GenericRewardsData? IGoldenTileStep.GenericRewards => Rewards;
}

/// <summary>Levels won one after another bring more.</summary>
public sealed class StreakQuestConfig
{
    public bool enabled;
    public List<int> multipliers = [];
}

public sealed class GoldenItemsPerLevelConfig
{
    public int fromLevel;
    [JsonProperty("items")] public List<GoldenItemInLevel> goldenItemsPerLevel = [];
}

public sealed class GoldenItemInLevel
{
    public int size;
    public int amount;
    public string? modularSize;
}
