using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.MiniGames;

/// <summary>A mini-game's event as the backend defines it. Times are the server's, in Unix milliseconds.</summary>
public sealed record MiniGameLiveOpData : ILockedLiveOpTargetData, IScheduledLiveOpData
{
    private long? _rewardsExpiration;

    public string? EventType { get; set; }

    /// <summary>Which game it holds; see <see cref="IMiniGameKind"/>.</summary>
    public string? EventSubType { get; set; }

    /// <summary>For this player; see <see cref="LiveOpConst"/>.</summary>
    public string? Status { get; set; }

    /// <summary>Also the key of all its signals and of what is stored of it.</summary>
    public string EventId { get; set; } = "";

    /// <summary>Groups events that follow each other.</summary>
    public string? ParentEventId { get; set; }

    public long StartDate { get; set; }

    /// <summary>The end of play. Rewards can be taken until <see cref="RewardsExpiration"/>.</summary>
    public long EndDate { get; set; }

    /// <summary>The registry fills it in where the backend gives none.</summary>
    public int? Priority { get; set; }

    /// <summary>Its place in the group.</summary>
    public int SubEventIndex { get; set; }

    /// <summary>This start of the game has activated the event.</summary>
    public bool IsFirstActivation { get; set; }

    public List<LiveOpTriggerData>? DisplayTriggers { get; set; }

    /// <summary>Where its pop-up opens by itself.</summary>
    public SequenceKind SequenceKind { get; set; } = SequenceKind.Lobby;

    public LiveOpThemeData? Theme { get; set; }

    public MiniGameLiveOpConfig? Config { get; set; }

    /// <summary>What the backend wants to find in the event's reports.</summary>
    public Dictionary<string, object?>? Analytics { get; set; }

    public MiniGameLiveOpSettings? Settings { get; set; }

    [JsonIgnore]
    public long RewardExpirationDaysTotalMilliseconds => (Settings?.RewardExpirationDays ?? 0) * TimeSpan.MillisecondsPerDay;

    /// <summary>Until when the event's state and its unclaimed rewards are kept. It stays as it was when first asked for.</summary>
    [JsonIgnore]
    public long RewardsExpiration => _rewardsExpiration ??= EndDate + RewardExpirationDaysTotalMilliseconds;

    /// <summary>Tells the scripted games apart.</summary>
    [JsonIgnore]
    public string? MatchTarget => EventSubType == MiniGameConst.DynamicMiniGameSubtype && Config?.MiniGameConfig is JObject config ? (string?)config["type"] : null;
}

/// <param name="MiniGameConfig">The game's own configuration, which only the game reads.</param>
public sealed record MiniGameLiveOpConfig(MiniGameGeneralSettings? GeneralSettings, JToken? MiniGameConfig);

/// <summary>What all mini-games are told in the same form.</summary>
public sealed record MiniGameGeneralSettings
{
    public int InitialCurrency { get; init; }

    /// <summary>More to begin with, in an event with a tutorial.</summary>
    public int FtueInitialCurrency { get; init; }

    /// <summary>Whether the event has a tutorial.</summary>
    public bool MiniGameFtue { get; init; }

    /// <summary>Whether what is left of the currency goes on into the next event of the group.</summary>
    public bool MoveCurrencyBetweenComboEvents { get; init; }

    public string? CurrencyType { get; init; }

    /// <summary>The name of the currency in games that keep theirs with those of the events.</summary>
    public string? DynamicCurrencyName { get; init; }

    public List<MiniGameCurrencyLevelConfig>? CurrencyPerLevel { get; init; }

    public List<MiniGameStageConfig>? Stages { get; init; }
}

/// <summary>What a won level pays from a level on.</summary>
public sealed record MiniGameCurrencyLevelConfig(int From, int RegularLevel, int HardLevel, int SuperHardLevel);

/// <param name="Index">The stage's place in the list, from 0.</param>
/// <param name="Goal">The points that complete it.</param>
public sealed record MiniGameStageConfig(int Index, int Goal, GenericRewardsData? Rewards);

/// <param name="RewardExpirationDays">How long after the end of play rewards can still be taken.</param>
public sealed record MiniGameLiveOpSettings(int RewardExpirationDays);

/// <summary>The backend's answer to an activation. It replaces what the list has said.</summary>
public sealed record MiniGameLiveOpActivationConfig(MiniGameLiveOpConfig? Config, Dictionary<string, object?>? Analytics);

public sealed record MiniGameResponse(string EventId, string EventType, MiniGameLiveOpData Data) : LiveOpData<MiniGameLiveOpData>(EventId, EventType, Data);
