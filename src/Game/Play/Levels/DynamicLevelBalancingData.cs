using Newtonsoft.Json;

namespace Oravine.Game.Play.Levels;

/// <summary>How levels change for this player, by level and attempt.</summary>
public sealed class DynamicLevelBalancingData
{
    [JsonProperty("config")]
    public List<DynamicLevelBalancingItem>? Config { get; set; }

    /// <summary>An item holds from its attempt on, until a later one of the same level takes over.</summary>
    public DynamicLevelBalancingItem? GetDlbItem(int level, int attempt) =>
        Config?.Where(item => item.LevelIndex == level && item.Attempt <= attempt).MaxBy(item => item.Attempt);

    /// <summary>What is taken out of one board of the level; of the first when there is none of that index.</summary>
    public Treatments? GetSplitTreatment(DynamicLevelBalancingItem? item, int splitIndex) =>
        item?.Splits is { Count: > 0 } splits ? splits[(uint)splitIndex < (uint)splits.Count ? splitIndex : 0].Treatments : null;
}

public sealed class DynamicLevelBalancingItem
{
    public int LevelIndex { get; set; }

    /// <summary>The first attempt that it applies to.</summary>
    public int Attempt { get; set; }

    /// <summary>One for each board of the level.</summary>
    public List<DynamicLevelBalancingSplitData>? Splits { get; set; }
}

public sealed class DynamicLevelBalancingSplitData
{
    public Treatments? Treatments { get; set; } = new();
}

/// <summary>How many percent of each kind of blocker go.</summary>
public sealed class Treatments
{
    public int ConnectedDecreasePercentage { get; set; }
    public int HiddenDecreasePercentage { get; set; }
    public int IceCubeDecreasePercentage { get; set; }
    public int WeightDecreasePercentage { get; set; }
    public int YinYangDecreasePercentage { get; set; }
    public int LockedJellyDecreasePercentage { get; set; }
    public int CrateDecreasePercentage { get; set; }
}
