using Newtonsoft.Json;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Milestones;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Economy.Promotions;

/// <summary>How the offers of a promotion lock each other, and when it is used up.</summary>
public enum OfferTypeStrategy { Sequential, Parallel, PickOne, MultiLane }

/// <summary>The numbers are those of <see cref="IconContainerType"/>.</summary>
public enum BadgeSide { Right, Left, Top, Bottom, MetaRight, MetaLeftBottom, MetaLeftTop }

public enum UnlockTabsType { PreviousIndex, StageCompletion, TimeInterval, BlockLinear }

/// <summary>A promotion's configuration.</summary>
public sealed class PromotionLiveOpConfig : ILockedLiveOpData
{
    public string? Name { get; init; }

    /// <summary>Chooses the validators of triggers and groups.</summary>
    public string? Type { get; init; }

    public string? SubType { get; init; }

    public string? GroupType { get; init; }

    /// <summary>In milliseconds of the server's clock.</summary>
    public long StartDate { get; init; }

    public long EndDate { get; init; }

    /// <summary>The registry fills it in where the backend gives none.</summary>
    public int? Priority { get; set; }

    /// <summary>Only carried: <see cref="OfferTypeStrategy"/> decides.</summary>
    public bool IsPickOne { get; init; }

    public OfferTypeStrategy OfferTypeStrategy { get; init; }

    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    public List<LiveOpTriggerData> DisplayTriggers { get; init; } = [];

    public LiveOpThemeData? Theme { get; set; }

    /// <summary>In the order in which they are shown.</summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    public List<PromotionLiveOpOffersData> Offers { get; init; } = [];

    [JsonProperty("uiKeys")]
    public List<DynamicLocalizationData>? DynamicLocalizationList { get; init; }

    public bool DisplayIcon { get; init; } = true;

    public bool ShowAsBanner { get; init; }

    /// <summary>Holds when there are no <see cref="BadgeLocations"/>.</summary>
    public BadgeSide BadgeSide { get; init; }

    [JsonProperty("badgeLocations")]
    public List<IconContainerType>? BadgeLocations { get; init; }

    /// <summary>Where the pop-up may show.</summary>
    [JsonProperty("location")]
    public List<SequenceKind>? SequenceKinds { get; init; }

    public bool HasMission { get; init; }

    public EventProgressBarData? EventProgressBar { get; init; }

    public PromotionLiveOpConfigData? Config { get; init; }

    public List<OffersGroup>? OffersGroups { get; init; }

    [JsonIgnore]
    public string? EventType => Type;

    [JsonIgnore]
    public string? EventSubType => SubType;
}

/// <summary>How a promotion behaves. One without these settings ends when all is collected.</summary>
/// <param name="RewardsExpirationDays">How long after the end earned rewards are still paid.</param>
/// <param name="TimeIntervalHours">The length of one tab, where time unlocks them.</param>
public sealed record PromotionLiveOpConfigData(
    double RewardsExpirationDays, float TimeIntervalHours, UnlockTabsType UnlockTabsType, bool PushDownAfterClaim,
    bool EndWhenCollectedAllRewards, bool Ftue, bool ButtonEnable, int ClaimableFromMissionIndex);

/// <summary>Offers that are shown together.</summary>
/// <param name="OffersIndex">The <see cref="PromotionLiveOpOffersData.Index"/> of each.</param>
public sealed record OffersGroup(string? ID, int Progress, int Index, string? Type, List<int> OffersIndex);

/// <summary>The milestones that the points of used offers lead to.</summary>
public sealed class EventProgressBarData
{
    public bool AutoClaim { get; init; }

    public bool EvenSpacing { get; init; }

    public List<MilestoneData>? Milestones { get; init; }
}
