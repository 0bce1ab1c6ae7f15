using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Progress;
using Oravine.Game.LiveOps.Progress.Steps;

namespace Oravine.Game.Events.Tournaments.ViewData;

/// <summary>What the event, its flow and all its views share.</summary>
public sealed class TournamentLiveOpViewData : IIconData, ITimeData
{
    public required string Id { get; set; }

    public int Priority { get; set; }

    /// <summary>The badge counts before the event's pop-ups open.</summary>
    public int BadgeAnimationsPriority => Priority - 1;

    public SequenceKind SequenceKind { get; init; }

    public List<LiveOpTriggerData>? DisplayTriggers { get; init; }

    public BindableProperty<TimeSpan> TimeLeft { get; set; } = new();

    public BindableProperty<TimeSpan> CooldownTimeLeft { get; } = new();

    public BindableProperty<bool> BadgeIndicatorEnabled { get; } = new();

    public IconView? TournamentBadge { get; set; }

    public bool IsWaitForEnroll { get; set; }

    public bool IsEndRound { get; set; }
}

/// <param name="Source">What has opened the pop-up: a trigger, a screen or a button.</param>
public record TournamentPopupBaseViewData(string Source, LeaderboardUserStatus UserCurrentStatus, TournamentLiveOpViewData ViewData);

public sealed record TournamentJoinPopupViewData : TournamentPopupBaseViewData
{
    public TournamentJoinPopupViewData(TournamentPopupBaseViewData common) : base(common) { }

    public required TournamentLiveOpModel TournamentLiveOpModel { get; init; }
    public GenericProgressViewData? GenericProgressViewData { get; init; }
    public required IReadOnlyList<TournamentRoundConfigData> Rounds { get; init; }
    public required LeaderboardUserStateData CurrentPlayerStateData { get; init; }
    public int GrandPrizeDisplay { get; init; }
    public int CurrentRound { get; init; }
    public int TargetPoint { get; init; }
    public bool IsOnLobby { get; init; }
    public string? EventType { get; init; }
    public string? EventSubType { get; init; }
    public bool IsForceJoin { get; init; }
    public IAsset? PreLeaderboardFtueAsset { get; init; }
    public List<SettingsRoundRewards>? RoundRewards { get; init; }
    public GenericRewardsData? ActivationRewards { get; init; }
    public int FixedDurationMinutes { get; init; }
}

public sealed record TournamentInfoPopUpViewData : TournamentPopupBaseViewData
{
    public TournamentInfoPopUpViewData(TournamentPopupBaseViewData common) : base(common) { }

    public GenericProgressViewData? GenericProgressViewData { get; init; }
    public bool ShouldShowFtue { get; init; }
    public int InfoGrandPrizeAmount { get; init; }
    public int LeaderboardSize { get; init; }
    public int TargetGoal { get; init; }
    public ClientPayTable? ClientPayTable { get; init; }
}

public sealed record TournamentEndRoundPopupViewData : TournamentPopupBaseViewData
{
    public TournamentEndRoundPopupViewData(TournamentPopupBaseViewData common) : base(common) { }

    public int UserRank { get; init; }
    public long UserScore { get; init; }
    public int UserCurrentRound { get; init; }
    public string? UserHashId { get; init; }
    public int UserFrameIndex { get; init; }

    /// <summary>How many places have a prize of their own.</summary>
    public int AmountOfUsersInTopPlayers { get; init; }
    public GenericRewardsData? RoundRewards { get; init; }
    public TooltipAnalyticData TooltipAnalyticData { get; init; }
    public required LeaderboardStateData LeaderboardState { get; init; }
    public required TournamentLiveOpModel TournamentLiveOpModel { get; init; }
    public required TournamentLiveOpData TournamentLiveOpData { get; init; }
    public bool ShouldShowXButton { get; init; }
    public bool ShouldXGrantReward { get; init; }
}

public sealed record TournamentBadgeViewData(TournamentLiveOpViewData ViewData, TournamentLiveOpData TournamentLiveOpData, TournamentLiveOpModel TournamentLiveOpModel)
    : IIconData, IGenericBadgeIndicatorData
{
    public string Id { get; set; } = ViewData.Id;
    public int Priority { get; set; } = ViewData.Priority;
    public BindableProperty<bool> BadgeIndicatorEnabled => ViewData.BadgeIndicatorEnabled;
    public IconContainerType IconContainerType => TournamentLiveOpData.Settings.IconContainerType;
    public GenericProgressViewData? GenericProgressViewData { get; init; }
    public required LeaderboardUserStateData CurrentUserStateData { get; init; }
    public TournamentRoundConfigData? RoundConfigData { get; init; }
    public int LastStreakMissionIndex { get; init; }
    public int CurrentStreakMissionIndex { get; init; }
    public long TargetGoal { get; init; }
    public int CurrentRank { get; init; }
}

/// <param name="totalAccumulatedPoints">What the badge has not counted yet.</param>
public sealed record TournamentBadgeAccumulationViewData(
    TournamentLiveOpViewData TournamentLiveOpViewData, long totalAccumulatedPoints, GenericProgressStateData? currentStreakState, TournamentLiveOpModel tournamentLiveOpModel,
    GenericProgressViewData? genericProgressViewData, string? EventType, string? EventSubType);
