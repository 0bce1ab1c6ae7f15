using Newtonsoft.Json;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Progress;

namespace Oravine.Game.Events.Tournaments.Data;

/// <summary>A tournament, a race or a streak quest as the backend lists it. Times are the server's, in milliseconds.</summary>
public sealed class TournamentLiveOpData : ILockedLiveOpData, IScheduledLiveOpData
{
    /// <summary>For this player; see <see cref="LiveOpConst"/>.</summary>
    public string? Status { get; set; }

    public string? EventType { get; set; }

    public string? EventSubType { get; set; }

    public long StartDate { get; set; }

    public long EndDate { get; set; }

    public int? Priority { get; set; }

    public List<LiveOpTriggerData>? DisplayTriggers { get; set; }

    public LiveOpThemeData? Theme { get; set; }

    [JsonProperty("state")]
    public TournamentLiveOpStateData? TournamentLiveOpState { get; set; }

    public TournamentLiveOpSettings Settings { get; set => field = value ?? new(); } = new();

    /// <summary>Without it the event can't be played.</summary>
    [JsonIgnore]
    public TournamentDataModel? Leaderboard => TournamentLiveOpState?.LeaderboardStateAndConfig?.Data;

    /// <summary>When prizes that were not claimed are lost.</summary>
    [JsonIgnore]
    public long RewardsTtl => EndDate + (long)Math.Round(Settings.RewardExpirationDays * TimeSpan.MillisecondsPerDay);

    /// <summary>After this the badge is gone, and a prize that waits shows by itself.</summary>
    [JsonIgnore]
    public long PendingRewardsDate => EndDate + (long)Math.Round(Settings.RewardExpirationHours * TimeSpan.MillisecondsPerHour);

    [JsonIgnore]
    public bool IsTournament => EventType == TournamentLiveOpConst.Tournament;

    [JsonIgnore]
    public bool IsRace => EventType == TournamentLiveOpConst.Race;

    [JsonIgnore]
    public bool IsRushRace => EventSubType == TournamentLiveOpConst.RushRace;

    [JsonIgnore]
    public bool IsStreakQuest => EventType == TournamentLiveOpConst.StreakQuest;
}

/// <summary>A toggle among these is "on" or "off".</summary>
public sealed class TournamentLiveOpSettings
{
    public double RewardExpirationDays { get; set; }

    public double RewardExpirationHours { get; set; }

    /// <summary>So long before the end, nobody begins any more.</summary>
    public double BlockLastMinutes { get; set; }

    public SequenceKind SequenceKind { get; set; } = SequenceKind.Lobby;

    public IconContainerType IconContainerType { get; set; } = IconContainerType.LobbyLeft;

    public string TournamentTopic { get; set; } = "tournament-service";

    /// <summary>The player is enrolled without being asked.</summary>
    public string ForceJoinToggle { get; set; } = TournamentLiveOpConst.On;

    /// <summary>An open banner takes in those who join.</summary>
    public string AnimationToggle { get; set; } = TournamentLiveOpConst.Off;

    public string PreLevelLeaderboardToggle { get; set; } = TournamentLiveOpConst.Off;

    public string PreLevelStartToggle { get; set; } = TournamentLiveOpConst.Off;

    /// <summary>"true" keeps the event open after its last round.</summary>
    public string RepeatLastRound { get; set; } = TournamentLiveOpConst.False;

    public string ShowLevelBackground { get; set; } = TournamentLiveOpConst.Off;

    public string LeaderboardBetweenLevels { get; set; } = TournamentLiveOpConst.Off;

    public int GrandPrizeDisplay { get; set; }

    /// <summary>From then on a streak quest takes no new try.</summary>
    public long SchedulerEndDate { get; set; }

    [JsonProperty("rewards")]
    public List<SettingsRoundRewards>? RoundRewards { get; set; }

    public ClientPayTable? ClientPayTable { get; set; }

    /// <summary>The gift for joining.</summary>
    public GenericRewardsData? ActivationRewards { get; set; }

    [JsonIgnore]
    public long BlockMilliseconds => (long)Math.Round(BlockLastMinutes * TimeSpan.MillisecondsPerMinute);
}

/// <param name="StreakStateAndConfig">The multiplier, in an event that has one.</param>
public sealed record TournamentLiveOpStateData(TournamentLeaderboardStateAndConfig? LeaderboardStateAndConfig, GenericProgressData? StreakStateAndConfig);

public sealed record TournamentLeaderboardStateAndConfig(string? Status, TournamentDataModel? Data);

/// <summary>The table and the rounds.</summary>
public sealed record TournamentDataModel
{
    /// <summary>Which of the table's rows is the player's.</summary>
    [JsonProperty("hUserId")]
    public string? LeaderboardUserId { get; init; }

    [JsonProperty("eventState")]
    public LeaderboardStateData? LeaderboardState { get; set; }

    [JsonProperty("roundsConfig")]
    public List<TournamentRoundConfigData>? TournamentRoundsConfig { get; init; }

    [JsonProperty("settings")]
    public TournamentLeaderboardSettingsData? Settings { get; init; }
}

/// <param name="thresholdPoints">The points with which a player enters the table.</param>
/// <param name="levelsToShowBadge">For so many levels the badge of a finished event stays.</param>
public sealed record TournamentLeaderboardSettingsData([property: JsonProperty("leaderboardThresholdPoints")] int thresholdPoints, int? levelsToShowBadge);

public sealed record TournamentResponse(string EventId, string EventType, TournamentLiveOpData Data) : LiveOpData<TournamentLiveOpData>(EventId, EventType, Data);
