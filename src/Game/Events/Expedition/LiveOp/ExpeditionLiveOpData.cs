using Newtonsoft.Json;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.Expedition.LiveOp;

/// <summary>An expedition as the backend lists it. Times are milliseconds of the server's clock.</summary>
public sealed record ExpeditionLiveOpData : IScheduledLiveOpData
{
    public long StartDate { get; set; }

    public long EndDate { get; set; }

    /// <summary>"ELIGIBLE" and "FUTURE" mean that it still has to be activated.</summary>
    public string? Status { get; set; }

    public string EventSubType { get; set; } = "";

    public string EventId { get; set; } = "";

    public string EventType { get; set; } = "";

    public int SubEventIndex { get; set; }

    public int LastSubEventIndex { get; set; }

    public int? Priority { get; set; }

    public ExpeditionConfigData Config { get; set; } = new();

    public LiveOpThemeData? Theme { get; set; }

    public LiveOpThemeData? NextSubEventTheme { get; set; }

    public List<LiveOpTriggerData>? DisplayTriggers { get; set; }
}

public sealed record ExpeditionConfigData
{
    /// <summary>All chapters in their order, without what is in them.</summary>
    public List<NonLinearChapter> Chapters { get; set; } = [];

    public ExpeditionLiveOpSettings Settings { get; set; } = new();

    public List<ExpeditionCurrencyPerLevelConfig> CurrencyPerLevel { get; set; } = [];

    [JsonProperty("ftue")]
    public List<ExpeditionFtueTriggerData> FtueTriggers { get; set; } = [];

    [JsonConverter(typeof(GenericRewardsJsonConverter))]
    public GenericRewardsData? GrandPrize { get; set; }
}

public sealed record ExpeditionLiveOpSettings
{
    /// <summary>The expedition's own currency.</summary>
    public string CurrencyName { get; set; } = "";

    /// <summary>What the player begins with.</summary>
    public int InitialFtueAmountValue { get; set; }

    public bool IsExpFtueEnabled { get; set; }

    [JsonProperty("expLiveopFtueOn")]
    public bool IsInfoPopupFlowEnabled { get; set; }

    /// <summary>The currency that opens bonus gates.</summary>
    public string? KeyName { get; set; }

    public string? FtueFirstInteractionId { get; set; }

    /// <summary>The chapter from which the key storage is offered.</summary>
    public int StorageMinChapter { get; set; }

    [JsonIgnore]
    public List<string> BonusKeys => field ??= [KeyName!];
}

/// <summary>What a won level brings from <see cref="FromLevel"/> on.</summary>
public sealed record ExpeditionCurrencyPerLevelConfig
{
    public int FromLevel { get; set; }

    public int RegularLevel { get; set; }

    [JsonProperty("hardLevels")]
    public int HardLevel { get; set; }

    [JsonProperty("superHardLevels")]
    public int SuperHardLevel { get; set; }
}

/// <param name="Trigger">An interaction's id, or the name of an occasion.</param>
/// <param name="StepName">The lesson that begins with it.</param>
public sealed record ExpeditionFtueTriggerData(string Trigger, string StepName);
