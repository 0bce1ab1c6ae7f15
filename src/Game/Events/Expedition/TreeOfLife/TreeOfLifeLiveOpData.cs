using Newtonsoft.Json;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.Expedition.TreeOfLife;

/// <summary>A tree as the backend lists it. Times are milliseconds of the server's clock.</summary>
public sealed record TreeOfLifeLiveOpData : IScheduledLiveOpData
{
    public long StartDate { get; set; }

    public long EndDate { get; set; }

    /// <summary>"ELIGIBLE" and "FUTURE" mean that it still has to be activated.</summary>
    public string? Status { get; set; }

    public string EventId { get; set; } = "";

    public string EventType { get; set; } = "";

    public string? EventSubType { get; set; }

    public int? Priority { get; set; }

    public TreeOfLifeConfigData? Config { get; set; }

    public LiveOpThemeData? Theme { get; set; }
}

public sealed record TreeOfLifeConfigData
{
    public TreeOfLifeSettings? Settings { get; set; }

    /// <summary>In any order; the first of several with one number counts.</summary>
    [JsonProperty("progressBar")]
    public List<TreeOfLifeStageConfig>? Stages { get; set; }
}

public sealed record TreeOfLifeSettings
{
    /// <summary>The first tree of a player is explained.</summary>
    [JsonProperty("ftue_active")]
    public bool FtueActive { get; set; }

    /// <summary>The seed: the first one that arrives plants the tree.</summary>
    [JsonProperty("currency_name_activate")]
    public string? CurrencyNameActivate { get; set; }

    /// <summary>The watering cans, by which the tree grows.</summary>
    [JsonProperty("currency_name")]
    public string? CurrencyName { get; set; }

    [JsonProperty("tooltip_auto_close_seconds")]
    public int TooltipAutoCloseSeconds { get; set; }

    /// <summary>What a tree that was just planted already holds.</summary>
    [JsonProperty("starter_cap")]
    public int StarterCap { get; set; }
}

public sealed record TreeOfLifeStageConfig
{
    /// <summary>0 is the seed.</summary>
    [JsonProperty("level")]
    public int ProducerStage { get; set; }

    /// <summary>The watering cans that lead to the next stage; with 0 none do.</summary>
    [JsonProperty("points")]
    public int PointsPerStage { get; set; }

    /// <summary>The most that the tree holds; with 0 it holds nothing.</summary>
    [JsonProperty("cap")]
    public int ProductionCap { get; set; }

    /// <summary>With 0 the tree brings nothing.</summary>
    [JsonProperty("timeMin")]
    public int ProductionTimeMinutes { get; set; }

    /// <summary>What comes each time.</summary>
    [JsonProperty("reward")]
    public StageReward? Reward { get; set; }

    public sealed record StageReward
    {
        [JsonProperty("amount")]
        public int Amount { get; set; }

        [JsonProperty("name")]
        public string? Name { get; set; }
    }
}

public static class TreeOfLifeStages
{
    /// <summary>None when the tree has no such stage.</summary>
    public static TreeOfLifeStageConfig? Find(this IReadOnlyList<TreeOfLifeStageConfig>? stages, int stage) =>
        stages?.FirstOrDefault(entry => entry.ProducerStage == stage);
}
