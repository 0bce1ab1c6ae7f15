namespace Oravine.Game.Base.PlayerData;

/// <summary>The tickets of the daily puzzle (blue hearts, in the first design) and what the configuration says of them.</summary>
public sealed class BlueHeartSystemModel : DataModel
{
    public int CurrentBlueHearts = 1;
    public int MaxBlueHeartsCount = 5;

    /// <summary>One more while the player holds the perk for it.</summary>
    public int AdditionalLivesCount;

    public int BlueHeartsRefillDurationInSeconds = 60;

    /// <summary>When the wait for the next ticket began, by the server's clock.</summary>
    public DateTime RefillBlueStartTime;

    public bool IsBlueHeart = true;
    public int blueHeartsQueue;

    /// <summary>The same moment as ticks, from builds that kept nothing else.</summary>
    public long RefillEndTime;

    public int PlayOnCost;
    public int MoreTimeCost;

    /// <summary>What a revive adds to a timed daily level.</summary>
    public int OnLevelFailAddXSeconds;

    /// <summary>What a wrong tap takes off it.</summary>
    public int MissClickReduceXSeconds;

    public string? wheresQuilloZoom;
    public bool IsRandomSeedDailyPuzzle;
    public SkipSettingsDataModel? skipSettings = new();
    public AdsSettingsDataModel? adsSettings = new();

    /// <summary>Locked until the configuration says from which level on.</summary>
    public int unlockLevel = int.MaxValue;

    public DateTime? LastPickedDay;

    public override bool IsSound() =>
        (long)MaxBlueHeartsCount + AdditionalLivesCount is >= 0 and <= int.MaxValue && RefillEndTime >= 0 && RefillEndTime <= DateTime.MaxValue.Ticks;
}

/// <summary>What it costs to skip the wait for a ticket: the less, the longer one has waited.</summary>
public sealed class SkipSettingsDataModel : DataModel
{
    public int MaxCostForSkippingCooldown;
    public int MinCostForSkippingCooldown;

    /// <summary>True when skipping IS offered. The name is stored and cannot be mended.</summary>
    public bool IsSkipInCoinsDisabled;

    public int IntervalsTimeInMinutes = 360;

    /// <summary>What each whole interval takes off the price.</summary>
    public int IntervalReductionCost = 20;
}

/// <summary>How ads shorten the wait for a ticket.</summary>
public sealed class AdsSettingsDataModel : DataModel
{
    /// <summary>Minutes.</summary>
    public int adsCoolDownReduction = 360;

    /// <summary>Minutes after midnight at which the count starts anew.</summary>
    public int adsResetTime;

    public int adsCapping = 5;

    /// <summary>True when ads ARE offered. The name is stored and cannot be mended.</summary>
    public bool isAdsButtonDisabled = true;
}
