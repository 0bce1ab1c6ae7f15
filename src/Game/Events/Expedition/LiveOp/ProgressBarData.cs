using Newtonsoft.Json;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.Expedition.LiveOp;

/// <summary>How far a bar has come, for those who only show it.</summary>
public interface IProgressBarData
{
    long MissionPoints { get; }

    long TargetPoints { get; }

    int PassedMissionsCount { get; }

    int TotalMissionsCount { get; }
}

/// <summary>A part of a bar with an end of its own. The expedition's are the stages.</summary>
public class ProgressBarMission
{
    public ProgressBarMission()
    {
    }

    public ProgressBarMission(ProgressBarMission? other)
    {
        if (other == null)
            return;
        (MissionIndex, MissionTargetPoints, AccumulatedMissionTargetPoints) = (other.MissionIndex, other.MissionTargetPoints, other.AccumulatedMissionTargetPoints);
        (Rewards, GrandPrize, GrandPrizeWasCollected) = (other.Rewards, other.GrandPrize, other.GrandPrizeWasCollected);
        (DynamicRewards, DynamicGrandPrize, BonusRewards, MissionType) = (other.DynamicRewards, other.DynamicGrandPrize, other.BonusRewards, other.MissionType);
    }

    [JsonProperty("missionIndex")]
    public int MissionIndex { get; set; }

    [JsonProperty("totalAmount")]
    public long MissionTargetPoints { get; set; }

    /// <summary>The points counted from the bar's start.</summary>
    [JsonProperty("accumulatedTotalAmount")]
    public long? AccumulatedMissionTargetPoints { get; set; }

    [JsonProperty("rewards")]
    public List<IGenericRewardData>? Rewards { get; set; }

    [JsonProperty("grandPrize")]
    public Dictionary<string, long>? GrandPrize { get; set; }

    [JsonProperty("grandPrizeWasCollected")]
    public bool GrandPrizeWasCollected { get; set; }

    [JsonProperty("dynamicRewards")]
    public List<IGenericRewardData>? DynamicRewards { get; set; }

    /// <summary>What the end of the mission pays.</summary>
    [JsonProperty("dynamicGrandPrize")]
    public List<IGenericRewardData>? DynamicGrandPrize { get; set; }

    [JsonProperty("bonusRewards")]
    public List<IGenericRewardData>? BonusRewards { get; set; }

    [JsonProperty("missionType")]
    public string? MissionType { get; set; }

    [JsonProperty("giftIcon")]
    public string? GiftIcon { get; set; }

    /// <summary>Under which the mission's rewards are remembered as claimed.</summary>
    [JsonIgnore]
    public string? RewardClaimKey { get; set; }
}

/// <summary>A bar. What it has of a mission describes the current one.</summary>
public class ProgressBarData : ProgressBarMission, IProgressBarData, IEquatable<ProgressBarData>
{
    [JsonIgnore]
    public Dictionary<int, ProgressBarMission>? ProgressBarMissionDictionary { get; set; }

    /// <summary>The bar as it was shown last.</summary>
    [JsonIgnore]
    public ProgressBarData? LastUseProgressBarsData { get; set; }

    [JsonProperty("currentAmount")]
    public long MissionPoints { get; set; }

    /// <summary>The points of the current mission alone.</summary>
    [JsonProperty("pointsNotAccumulated")]
    public long NonAccumulatedPoints { get; set; }

    [JsonProperty("completed")]
    public bool AllMissionsCompleted { get; set; }

    [JsonProperty("completedMissions")]
    public ProgressBarMission[]? CompletedMissions { get; set; }

    /// <summary>The missions that are in view.</summary>
    [JsonProperty("missions")]
    public ProgressBarMission[]? MissionsRange { get; set; }

    [JsonProperty("lastMission")]
    public ProgressBarMission? FinalMission { get; set; }

    /// <summary>0 when nobody has said.</summary>
    [JsonProperty("totalMissionCount")]
    public int TotalMissions { get; set; }

    [JsonProperty("currentIteration")]
    public int CurrentIteration { get; set; }

    [JsonProperty("maxIteration")]
    public int MaxIteration { get; set; }

    [JsonIgnore]
    public long TargetPoints => MissionTargetPoints;

    [JsonIgnore]
    public int PassedMissionsCount => this.GetPassedMissions().Count;

    [JsonIgnore]
    public int TotalMissionsCount => TotalMissions >= 1 ? TotalMissions : this.GetMissionsCount();

    /// <summary>A copy that shares what the members hold.</summary>
    public ProgressBarData Clone() => (ProgressBarData)MemberwiseClone();

    /// <summary>Whether both stand at the same place.</summary>
    public bool Equals(ProgressBarData? other) => other != null && MissionIndex == other.MissionIndex && MissionPoints == other.MissionPoints;

    public override bool Equals(object? obj) => Equals(obj as ProgressBarData);

    public override int GetHashCode() => HashCode.Combine(MissionIndex, MissionPoints);
}

/// <summary>A bar in short.</summary>
public sealed record ExpeditionProgressBarData
{
    public bool AllMissionsCompleted { get; set; }

    public int TotalMissions { get; set; }

    public GenericRewardsData? DynamicGrandPrize { get; set; }
}

/// <summary>A bar that can sell something.</summary>
public sealed class ExtendedProgressBarData : ProgressBarData
{
    [JsonProperty("offerData")]
    public DynamicOfferData? OfferData { get; set; }

    public static ExtendedProgressBarData GetExtendedProgressBarData(ProgressBarData source) => source is ExtendedProgressBarData extended
        ? (ExtendedProgressBarData)extended.Clone()
        : new()
        {
            MissionIndex = source.MissionIndex,
            MissionTargetPoints = source.MissionTargetPoints,
            AccumulatedMissionTargetPoints = source.AccumulatedMissionTargetPoints,
            Rewards = source.Rewards,
            GrandPrize = source.GrandPrize,
            GrandPrizeWasCollected = source.GrandPrizeWasCollected,
            DynamicRewards = source.DynamicRewards,
            DynamicGrandPrize = source.DynamicGrandPrize,
            BonusRewards = source.BonusRewards,
            MissionType = source.MissionType,
            GiftIcon = source.GiftIcon,
            RewardClaimKey = source.RewardClaimKey,
            ProgressBarMissionDictionary = source.ProgressBarMissionDictionary,
            LastUseProgressBarsData = source.LastUseProgressBarsData,
            MissionPoints = source.MissionPoints,
            NonAccumulatedPoints = source.NonAccumulatedPoints,
            AllMissionsCompleted = source.AllMissionsCompleted,
            CompletedMissions = source.CompletedMissions,
            MissionsRange = source.MissionsRange,
            FinalMission = source.FinalMission,
            TotalMissions = source.TotalMissions,
            CurrentIteration = source.CurrentIteration,
            MaxIteration = source.MaxIteration,
        };
}

/// <summary>Finds a bar's missions before and behind the current one.</summary>
public static class ProgressBarDataUtils
{
    public static IReadOnlyList<ProgressBarMission> GetUpcomingMissions(this ProgressBarData bar) =>
        [.. (bar.MissionsRange ?? []).Where(mission => mission.MissionIndex > bar.MissionIndex)];

    public static IReadOnlyList<ProgressBarMission> GetPassedMissions(this ProgressBarData bar)
    {
        ProgressBarMission[] inView = [.. (bar.MissionsRange ?? []).Where(mission => mission.MissionIndex < bar.MissionIndex)];
        return bar.CompletedMissions is { } completed && completed.Length > inView.Length ? completed : inView;
    }

    public static int GetMissionsCount(this ProgressBarData bar) => bar.GetUpcomingMissions().Count + bar.GetPassedMissions().Count + 1;
}

public sealed record DynamicOfferData
{
    [JsonProperty("initialOffer")]
    public OfferData? InitialOffer { get; set; }

    [JsonProperty("finalOffer")]
    public OfferData? FinalOffer { get; set; }

    [JsonProperty("offers")]
    public OfferData[]? Offers { get; set; }
}

public sealed record OfferData
{
    [JsonProperty("prices")]
    public List<PriceData>? Prices { get; set; }

    [JsonProperty("rewards")]
    public Dictionary<string, long>? Rewards { get; set; }
}

public sealed record PriceData
{
    [JsonProperty("sku")]
    public string? Sku { get; set; }

    [JsonProperty("currency")]
    public string? Currency { get; set; }

    [JsonProperty("price")]
    public float Price { get; set; }
}

/// <summary>How a view lays a bar out.</summary>
public sealed record ProgressConfiguration(
    int RangeLength, int Overlap, int MissionCount, bool LastMissionAlwaysShown, bool IsEvenSpacing, bool RecalculatePositionsOnSpawn,
    bool PassMissionCountAsFinalProgress, bool IgnoreGrandPrizeMovement, bool ShouldCalculateAccumulatedPoints, string FeatureId,
    Dictionary<string, string> FeatureOptions, bool UseTooltipLockMechanism, IReadOnlyDictionary<string, string> AnalyticParams);
