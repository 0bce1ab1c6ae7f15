/*
 * Carries the daily puzzle's settings as values that can only be set at creation; a changed copy
 * needs a with expression. The JsonProperty names are what the document must use, and some differ
 * from the property's own name. A plain number or switch that the document lacks reads as 0 or
 * false, while the nullable ones stay null, so absent and zero can be told apart there.
 */
using Newtonsoft.Json;

namespace Oravine.Game.Base.Configuration.Sections;

/// <summary>What the configuration says about the daily puzzle and its tickets.</summary>
public sealed record DailyPuzzleSettings
{
    [JsonProperty("dailyQuestUnlockLevel")]
    public int DailyQuestUnlockLevel { get; init; }

    [JsonProperty("totalNumberOfDpLives")]
    public int TotalNumberOfDpLives { get; init; }

    /// <summary>Minutes.</summary>
    [JsonProperty("timeToRefill")]
    public int TimeToRefill { get; init; }

    [JsonProperty("moreTimeCost")]
    public int MoreTimeCost { get; init; }

    [JsonProperty("playOnCost")]
    public int PlayOnCost { get; init; }

    [JsonProperty("maxCostForSkippingCooldown")]
    public int MaxCostForSkippingCooldown { get; init; }

    [JsonProperty("minCostForSkippingCooldown")]
    public int MinCostForSkippingCooldown { get; init; }

    /// <summary>Minutes after which skipping the wait gets cheaper.</summary>
    [JsonProperty("intervals")]
    public int Intervals { get; init; }

    [JsonProperty("intervalReduction")]
    public int IntervalReduction { get; init; }

    [JsonProperty("isSkipInCoinsEnabled")]
    public bool IsSkipInCoinsEnabled { get; init; }

    /// <summary>Minutes that an ad takes off the wait.</summary>
    [JsonProperty("adCooldownReduction")]
    public int? AdCooldownReduction { get; init; }

    [JsonProperty("adsResetTime")]
    public int? AdsResetTime { get; init; }

    [JsonProperty("adsCapping")]
    public int? AdsCapping { get; init; }

    [JsonProperty("isReduceInAdsEnabled")]
    public bool? IsReduceInAdsEnabled { get; init; }

    /// <summary>
    /// The document's name is shorter than the property's, so searching the JSON for the property's
    /// name finds nothing.
    /// </summary>
    [JsonProperty("isRandomSeed")]
    public bool? IsRandomSeedInDailyPuzzle { get; init; }

    [JsonProperty("wheresQuilloZoom")]
    public string? WheresQuilloZoom { get; init; }

    public int OnLevelFailAddXSeconds { get; init; }

    /// <summary>
    /// 5 holds only when the document doesn't name it; an explicit 0 replaces it.
    /// </summary>
    public int MissClickReduceXSeconds { get; init; } = 5;
}
