using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Events.Tournaments.Flow;
using Oravine.Game.Events.Tournaments.Reports;
using Oravine.Game.Events.Tournaments.Rounds;
using Oravine.Game.Home.Profile;
using Oravine.Game.LiveOps.Progress;
using Oravine.Game.LiveOps.Progress.Steps;
using static Oravine.Game.Events.Tournaments.TournamentLiveOpConst;

namespace Oravine.Game.Events.Tournaments.ViewData;

/// <summary>Makes what an event's views show, as it is at that moment.</summary>
public interface ITournamentViewDataController
{
    /// <summary>Again whenever the event's record is replaced.</summary>
    void Initialize(TournamentLiveOpData tournamentLiveOpData, TournamentLiveOpViewData tournamentLiveOpViewData);

    TournamentPopupBaseViewData GetTournamentPopupBaseViewData(string source);

    TournamentBadgeViewData CreateTournamentBadgeViewData();

    TournamentEndRoundPopupViewData CreateEndPopupViewData(string source, bool shouldShowXButton, bool shouldXGrantReward);

    TournamentJoinPopupViewData CreateTournamentJoinPopupViewData(string source);

    TournamentBadgeAccumulationViewData CreateTournamentBadgeAccumulationViewData();

    TournamentLeaderboardViewData CreateLeaderboardPopupViewData(string source);

    TournamentInfoPopUpViewData CreateInfoPopupViewData(string source);
}

/// <inheritdoc cref="ITournamentViewDataController"/>
public sealed class TournamentViewDataController(
    ITournamentStatesProvider states, ITournamentRoundConfigController rounds, TournamentLiveOpViewController views, IGenericProgressService progressService,
    TournamentLiveOpAnalyticsDispatcher analytics, ITournamentsAnalyticsTooltipHandler tooltips, IPlayerUIPublicInfoService playerInfo, TournamentLiveOpModel model,
    TournamentCommonDataModel commonModel, TournamentStatesViewHandler statesViewHandler, ITimeProvider timeProvider, IConfigDefaultsService config)
    : ITournamentViewDataController
{
    private TournamentLiveOpData _data = null!;
    private TournamentLiveOpViewData _viewData = null!;

    /// <summary>None in an event without a multiplier.</summary>
    public IGenericProgressController? MultiplierController { get; set; }

    // An event without the player in its table is never built.
    private LeaderboardUserStateData User => states.CurrentUserLeaderboardStateData!;

    private TournamentRoundConfigData? Round => rounds.GetRoundConfig(states.CurrentRoundIndex);

    private GenericRewardsData? OwnRewards => rounds.GetRoundRewardsForRank(states.CurrentRoundIndex, states.CurrentRank);

    private bool IsFtueDue => commonModel.ShouldShowFtue(_data.EventType, _data.EventSubType);

    private GenericProgressStateData? StreakState => progressService.GetData(_viewData.Id)?.State ?? model.LastSeenStreakState;

    /// <summary>In a rush race the player leads until somebody has scored.</summary>
    private int ShownRank => _data.IsRushRace && User.Rank > 0 && states.GetLeaderboardStateData()!.UsersStates!.TrueForAll(user => user.Score == 0) ? 1 : User.Rank;

    public void Initialize(TournamentLiveOpData tournamentLiveOpData, TournamentLiveOpViewData tournamentLiveOpViewData) =>
        (_data, _viewData) = (tournamentLiveOpData, tournamentLiveOpViewData);

    public TournamentPopupBaseViewData GetTournamentPopupBaseViewData(string source) => new(source, User.Status, _viewData);

    public TournamentBadgeViewData CreateTournamentBadgeViewData() => new(_viewData, _data, model)
    {
        GenericProgressViewData = GetGenericProgressViewData(), CurrentUserStateData = User, RoundConfigData = Round, TargetGoal = states.TargetPoint, CurrentRank = ShownRank,
        CurrentStreakMissionIndex = StreakState?.MissionIndex ?? 0,
        LastStreakMissionIndex = _data.TournamentLiveOpState?.StreakStateAndConfig?.Config?.Missions?.Count - 1 ?? 0,
    };

    public TournamentBadgeAccumulationViewData CreateTournamentBadgeAccumulationViewData() =>
        new(_viewData, User.Score - model.LastSeenScore, StreakState, model, GetGenericProgressViewData(), _data.EventType, _data.EventSubType);

    public TournamentJoinPopupViewData CreateTournamentJoinPopupViewData(string source) => new(GetTournamentPopupBaseViewData(source))
    {
        IsOnLobby = _viewData.TournamentBadge is { IsLive: true }, CurrentPlayerStateData = User, TournamentLiveOpModel = model,
        GenericProgressViewData = GetGenericProgressViewData(), Rounds = rounds.GetAllRoundsConfig(), TargetPoint = states.TargetPoint, CurrentRound = states.CurrentRoundIndex,
        EventType = _data.EventType, EventSubType = _data.EventSubType, GrandPrizeDisplay = _data.Settings.GrandPrizeDisplay, IsForceJoin = _data.Settings.ForceJoinToggle == On,
        PreLeaderboardFtueAsset = views.GetFtueAsset(StreakQuestFtueStep2), RoundRewards = _data.Settings.RoundRewards, ActivationRewards = _data.Settings.ActivationRewards,
        FixedDurationMinutes = Round?.FixedDurationMinutes ?? 0,
    };

    public TournamentInfoPopUpViewData CreateInfoPopupViewData(string source)
    {
        var round = Math.Max(1, User.Round);
        return new(GetTournamentPopupBaseViewData(source))
        {
            ShouldShowFtue = IsFtueDue, GenericProgressViewData = GetGenericProgressViewData(), InfoGrandPrizeAmount = GrandPrizeOf(round), ClientPayTable = _data.Settings.ClientPayTable,
            LeaderboardSize = rounds.GetRoundConfig(round)?.LeaderboardSize ?? 0, TargetGoal = rounds.GetRoundConfig(round)?.TargetPoint ?? 0,
        };
    }

    public TournamentLeaderboardViewData CreateLeaderboardPopupViewData(string source) => new(GetTournamentPopupBaseViewData(source))
    {
        LeaderboardStateData = states.GetLeaderboardStateData()!, LeaderboardUserStateData = User, TournamentLiveOpModel = model,
        TournamentViewData = statesViewHandler.GetViewData(), ShouldShowFtue = IsFtueDue, GenericProgressViewData = GetGenericProgressViewData(),
        TooltipAnalyticData = TooltipData(_data.IsTournament ? "TournamentLeaderboardPopup" : _data.IsRace ? "RaceLeaderboardPopup" : "", source, 0),
        CurrentRank = ShownRank, CurrentRound = states.CurrentRoundIndex, TargetPoint = states.TargetPoint, Winners = Round?.Winners ?? 1,
        EventType = _data.EventType, EventSubType = _data.EventSubType, LeaderboardFtueAsset = views.GetFtueAsset(StreakQuestFtueStep3),
        ShouldUpdateLeaderboardWhileOpen = _data.Settings.AnimationToggle == On, PreLevelLeaderboardToggle = _data.Settings.PreLevelLeaderboardToggle == On,
        ForceJoinToggle = _data.Settings.ForceJoinToggle == On, PreLevelStartToggle = _data.Settings.PreLevelStartToggle == On,
        ShouldShowXButton = timeProvider.ServerTimeInMilliseconds < _data.PendingRewardsDate,
        ShouldXGrantReward = TournamentEndFlowHelper.ShouldXGrantReward(TournamentEndFlowHelper.IsAutoEndFlowEnabled(config), OwnRewards),
        RequireLossAcknowledgement = TournamentEndFlowHelper.ShouldShowLosePopupBeforeNextRound(_data, states, TournamentEndFlowHelper.IsLoseNextRoundPopupEnabled(config)),
        GrandPrize = GrandPrizeOf(1), ActivationRewards = _data.Settings.ActivationRewards, FixedDurationMinutes = Round?.FixedDurationMinutes ?? 0,
    };

    public TournamentEndRoundPopupViewData CreateEndPopupViewData(string source, bool shouldShowXButton, bool shouldXGrantReward) => new(GetTournamentPopupBaseViewData(source))
    {
        TournamentLiveOpModel = model, UserCurrentRound = states.CurrentRoundIndex, TooltipAnalyticData = TooltipData("TournamentEndRoundPopup", source, User.Rank),
        AmountOfUsersInTopPlayers = Round?.RoundRewards?.Count ?? 0, RoundRewards = OwnRewards, UserFrameIndex = playerInfo.PlayerUIInfoData.AvatarFrameIndex,
        UserHashId = states.CurrentUserLeaderboardId, UserRank = User.Rank, UserScore = User.Score, TournamentLiveOpData = _data,
        LeaderboardState = states.GetLeaderboardStateData()!, ShouldShowXButton = shouldShowXButton, ShouldXGrantReward = shouldXGrantReward,
    };

    private GenericProgressViewData? GetGenericProgressViewData() => MultiplierController?.GetViewData(model.HasFirstAppearance, IsFtueDue, states.IsEndRound);

    private int GrandPrizeOf(int round) => rounds.GetRoundRewardsForRank(round, 1)?.Rewards.FirstOrDefault()?.Amount ?? _data.Settings.GrandPrizeDisplay;

    private TooltipAnalyticData TooltipData(string pageName, string source, int step) =>
        new(Tournament, _viewData.Id, step, ExtraAnalytics: tooltips.GetTournamentToolTipAnalyticsData(analytics.GetAnalyticsCommonPayload(pageName, source)));
}
