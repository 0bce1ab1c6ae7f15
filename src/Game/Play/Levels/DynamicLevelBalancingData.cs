using Newtonsoft.Json;

namespace Oravine.Game.Play.Levels;

/// <summary>How levels change for this player, by level and attempt.</summary>
public sealed class DynamicLevelBalancingData
{
    /// <summary>The percentage of a board without treatments.</summary>
    public const float Untreated = -1;

    [JsonProperty("config")]
    public List<DynamicLevelBalancingItem>? Config { get; set; }

    [JsonProperty("meta")]
    public Dictionary<string, object?>? Meta { get; set; }

    /// <summary>An item holds from its attempt on, until a later one of the same level takes over.</summary>
    public DynamicLevelBalancingItem? GetDlbItem(int level, int attempt) =>
        Config?.Where(item => item.LevelIndex == level && item.Attempt <= attempt).MaxBy(item => item.Attempt);

    /// <summary>What is taken out of one board of the level; of the first when there is none of that index.</summary>
    public Treatments? GetSplitTreatment(DynamicLevelBalancingItem? item, int splitIndex) => GetSplit(item, splitIndex)?.Treatments;

    public float GetConnectedShootersReduceTreatment(int level, int attempt, int splitIndex) =>
        GetTreatments(level, attempt, splitIndex)?.ConnectedDecreasePercentage ?? Untreated;

    public float GetHiddenShootersReduceTreatment(int level, int attempt, int splitIndex) =>
        GetTreatments(level, attempt, splitIndex)?.HiddenDecreasePercentage ?? Untreated;

    public float GetIceCubeReduceTreatment(int level, int attempt, int splitIndex) =>
        GetTreatments(level, attempt, splitIndex)?.IceCubeDecreasePercentage ?? Untreated;

    public float GetWeightReduceTreatment(int level, int attempt, int splitIndex) =>
        GetTreatments(level, attempt, splitIndex)?.WeightDecreasePercentage ?? Untreated;

    public float GetYinYangReduceTreatment(int level, int attempt, int splitIndex) =>
        GetTreatments(level, attempt, splitIndex)?.YinYangDecreasePercentage ?? Untreated;

    public float GetLockedJellyReduceTreatment(int level, int attempt, int splitIndex) =>
        GetTreatments(level, attempt, splitIndex)?.LockedJellyDecreasePercentage ?? Untreated;

    public float GetCrateReduceTreatment(int level, int attempt, int splitIndex) =>
        GetTreatments(level, attempt, splitIndex)?.CrateDecreasePercentage ?? Untreated;

    public List<(string? SeedGroup, int Seed)>? GetSeeds(int levelIndex, int attempt) =>
        GetDlbItem(levelIndex, attempt)?.Splits?.Where(split => split?.Seed != null).Select(split => (split!.SeedGroup, split.Seed!.Value)).ToList();

    public List<int>? GetUniqTileCounts(int level, int attempt) =>
        GetDlbItem(level, attempt)?.Splits?.Select(split => split?.UniqueTiles).OfType<int>().ToList();

    public int SumTilesReduced(int levelIndex, int attempt) => GetDlbItem(levelIndex, attempt)?.Splits?.Sum(split => split?.TilesReduction) ?? 0;

    /// <summary>The parameters by which events tell how an attempt is balanced.</summary>
    public Dictionary<string, object?> GetAnalyticsData(int level, int attempt, int splitIndex)
    {
        if (GetDlbItem(level, attempt) is not { Splits: { } splits } item || GetSplit(item, splitIndex) is not { TreatmentIndex: { } step } chosen)
            return new() { ["dlb_activated"] = false };

        var treatments = chosen.Treatments ?? new();
        var parameters = new Dictionary<string, object?>
        {
            ["dlb_activated"] = true,
            ["dlb_type"] = item.TreatmentType,
            ["dlb_current_segment"] = string.Join('-', splits.Select(split => split?.AppliedSegment)),
            ["dlb_attempts_counter_step"] = step,
            ["dlb_attempts_counter"] = attempt,
            ["dlb_connected_decrease_percentage"] = treatments.ConnectedDecreasePercentage / 100f,
            ["dlb_hidden_decrease_percentage"] = treatments.HiddenDecreasePercentage / 100f,
            ["dlb_ice_cube_decrease_percentage"] = treatments.IceCubeDecreasePercentage / 100f,
            ["dlb_weight_decrease_percentage"] = treatments.WeightDecreasePercentage / 100f,
            ["dlb_yin_yang_decrease_percentage"] = treatments.YinYangDecreasePercentage / 100f,
            ["dlb_locked_jelly_decrease_percentage"] = treatments.LockedJellyDecreasePercentage / 100f,
            ["dlb_crate_decrease_percentage"] = treatments.CrateDecreasePercentage / 100f,
        };
        foreach (var (index, split) in splits.Index())
        {
            if (split?.TreatmentIndex is { } treatment)
                parameters[$"dlb_treatment_split_{index + 1}"] = treatment;
        }

        return parameters;
    }

    private Treatments? GetTreatments(int level, int attempt, int splitIndex) => GetSplitTreatment(GetDlbItem(level, attempt), splitIndex);

    private static DynamicLevelBalancingSplitData? GetSplit(DynamicLevelBalancingItem? item, int splitIndex) =>
        item?.Splits is { Count: > 0 } splits ? splits[(uint)splitIndex < (uint)splits.Count ? splitIndex : 0] : null;
}

public sealed class DynamicLevelBalancingItem
{
    public int LevelIndex { get; set; }

    /// <summary>The first attempt that it applies to.</summary>
    public int Attempt { get; set; }

    public string? TreatmentType { get; set; }

    /// <summary>One for each board of the level.</summary>
    public List<DynamicLevelBalancingSplitData?>? Splits { get; set; }

    public Dictionary<string, List<RuleSet>>? TilePrioritisation { get; set; }
}

public sealed class DynamicLevelBalancingSplitData
{
    public int? OriginalUniqueTiles { get; set; }
    public int? TilesReduction { get; set; }
    public int? UniqueTiles { get; set; }
    public string? AppliedSegment { get; set; }
    public int? Seed { get; set; }
    public string? SeedGroup { get; set; }

    /// <summary>The step on the ladder of treatments. Without one the events call the board untreated.</summary>
    public int? TreatmentIndex { get; set; }

    public Treatments? Treatments { get; set; } = new();
}

/// <summary>How many percent of each kind of blocker go.</summary>
public sealed class Treatments
{
    public float BombsReduction { get; set; }
    public int BatteriesAddition { get; set; }
    public int ConnectedDecreasePercentage { get; set; }
    public int HiddenDecreasePercentage { get; set; }
    public int IceCubeDecreasePercentage { get; set; }
    public int WeightDecreasePercentage { get; set; }
    public int YinYangDecreasePercentage { get; set; }
    public int LockedJellyDecreasePercentage { get; set; }
    public int CrateDecreasePercentage { get; set; }
}
