using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Events.Tournaments.Rounds;
using static Oravine.Game.LiveOps.LiveOpConst;
using static Oravine.Game.Events.Tournaments.TournamentLiveOpConst;

namespace Oravine.Game.Events.Tournaments.Flow;

/// <summary>The rules by which the end of a round is shown.</summary>
public static class TournamentEndFlowHelper
{
    /// <summary>A result opens by itself, and an event without a prize leaves without a word.</summary>
    public static bool IsAutoEndFlowEnabled(IConfigDefaultsService configDefaultsService) => configDefaultsService.GetToggle(AutoEndFlowToggleKey, false);

    public static bool IsLoseNextRoundPopupEnabled(IConfigDefaultsService configDefaultsService) => configDefaultsService.GetToggle(LoseNextRoundPopupToggleKey, false);

    public static bool HasPendingRankReward(TournamentLiveOpData data, ITournamentStatesProvider states, ITournamentRoundConfigController rounds) => data.IsStreakQuest
        ? states.CurrentUserLeaderboardStateData is { IsWinner: true } user && user.Score == states.TargetPoint
        : rounds.GetRoundRewardsForRank(states.CurrentRoundIndex, states.CurrentRank) != null;

    public static bool SupportsAutoEndPopup(string? eventType) => eventType is Tournament or Race;

    public static bool IsLifecycleAutoShowSource(string source) => source is AppLoad or LobbyReturn;

    public static bool CanShowEndPopupFromSource(string source, string? eventType, bool isAutoEndFlowEnabled) =>
        eventType == TournamentLiveOpConst.StreakQuest || source is BadgeClicked or PendingRewards
        || isAutoEndFlowEnabled && (source == FirstAppearance || IsLifecycleAutoShowSource(source));

    /// <summary>Whether closing the result takes its prize.</summary>
    public static bool ShouldXGrantReward(bool isAutoEndFlowEnabled, GenericRewardsData? roundRewards) => isAutoEndFlowEnabled && roundRewards?.Rewards.Count > 0;

    public static bool ShouldShowRaceEndRoundResult(string? eventStatus, LeaderboardUserStatus userStatus, bool isAutoEndFlowEnabled) =>
        eventStatus == CompensationPeriod && !(userStatus == LeaderboardUserStatus.PreEnroll && isAutoEndFlowEnabled);

    public static bool ShouldShowLosePopupBeforeNextRound(TournamentLiveOpData data, ITournamentStatesProvider states, bool isToggleEnabled) =>
        isToggleEnabled && data is { Status: Active, IsRace: true, IsRushRace: false }
        && states.CurrentUserLeaderboardStateData is { IsFinal: true, Status: LeaderboardUserStatus.Completed, IsWinner: false };

    /// <summary>What each of those who have arrived gets of a streak quest's prize.</summary>
    public static int ShareOf(int pool, int winners) => Math.Max(RoundToNearestValue, winners == 0 ? 0 : pool / winners / RoundToNearestValue * RoundToNearestValue);
}
