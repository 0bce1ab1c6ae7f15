using Oravine.Game.Base.Common;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Events.Tournaments.Reports;
using static Oravine.Game.LiveOps.LiveOpConst;
using static Oravine.Game.Events.Tournaments.TournamentLiveOpConst;

namespace Oravine.Game.Events.Tournaments.Flow;

// From the wish to take part to the gift for it.
public sealed partial class TournamentFlowController
{
    private string? _enrollSource;
    private bool _shouldShowPreLevelAfterLeaderboard;
    private bool _hasGoneOn;

    /// <summary>Only a rush race takes a player without a name.</summary>
    private bool MayJoin => playerInfo.CredentialsIsUpdated || _data is { IsStreakQuest: false, IsRushRace: true };

    private string ActivationRewardsId => RewardsIdOf(ActivationRewards);

    /// <summary>For an event that begins during a level.</summary>
    public void TryEnrollFromMidLevel()
    {
        if (gameState.GameState == GameState.NORMALSEQUENCE && !_data.IsTournament)
            TryEnrollToRound(TournamentLiveOpConst.PreLevel);
    }

    public void TryEnrollOnActivation(string? eventType)
    {
        if (eventType == Tournament)
            TryEnrollToRound(EventActivated);
    }

    private void TryEnrollToRound(string source)
    {
        if (_data.Settings.ForceJoinToggle == On)
            EnrollToRound(source);
    }

    private void EnrollToRound(string source)
    {
        (_enrollSource, _hasGoneOn) = (source, false);
        if (_data.Status != Active || !MayJoin || states.IsInCooldown || GetUserStatus() != LeaderboardUserStatus.PreEnroll)
            return;
        _viewData.IsWaitForEnroll = true;
        requests.QueueEnrollRequest();
    }

    private void OnCredentialEntered(string? source)
    {
        if (_data.IsTournament)
            TryEnrollToRound(CredentialEntered);
        else if (_data.IsRace && source == RaceBadgeClick && commonModel.NameAskedBy == _eventId)
            views.ShowJoin(BadgeClicked);
    }

    private void OnPreLevelVisibilityStatusChanged(bool isActive)
    {
        _isPreLevelActive = isActive;
        if (isActive && !_data.IsTournament)
            TryEnrollToRound(TournamentLiveOpConst.PreLevel);
    }

    private void OnEnrolToRound()
    {
        views.HideLoader();
        RefreshBadge();
        ShowForStatus(Enroll);
        ResetRoundData();
    }

    private void ResetRoundData()
    {
        if (!_data.IsStreakQuest)
            return;
        SetRedIndicator(true);
        model.ResetLastSeenScore();
        model.UpdateLeaderboardLastSeenScore(0);
        model.MarkFallingStepSeen(false);
    }

    private async Task OnForceJoin()
    {
        ResetRoundData();
        await GrantActivationRewards();
        if (_isOver)
            return;
        if (_enrollSource == BadgeClicked)
            SetRedIndicator(true);

        // A player who has tapped the play button while the gift flew has the level's pop-up already.
        if (_hasGoneOn)
            _shouldShowPreLevelAfterLeaderboard = false;

        // A rush race opens its lanes as soon as the player is free at home, and their closing brings the level's pop-up back.
        if (_data.IsRushRace)
            ShowLeaderboard(new(EventActivated));
        else
            ReopenPreLevel();
    }

    private async Task GrantActivationRewards()
    {
        if (_data.Settings.ActivationRewards is not { } gift || claims.IsRewardAlreadyClaimed(ActivationRewardsId))
            return;

        // Only in the lobby the gift flies. After a level the pop-up stays, for it leads on.
        if (_enrollSource == PreLevelJoinClicked && gameState.GameState == GameState.LOBBY && preBoosterPopUp.IsPreBoosterPopUpOpen())
        {
            _shouldShowPreLevelAfterLeaderboard = true;
            SignalBus.Get<ClosePreBoosterPopUpSignal>().Invoke();
        }

        await _activationRewards.GrantActivationRewards(_eventId, _data.EventType!, _data.EventSubType, ActivationRewardsId, _data.RewardsTtl, gift);
    }

    // The help that opens above the lanes on a first visit is not the end of the visit.
    private void OnTournamentPopupClosed(TournamentPopupClosePayload payload)
    {
        if (payload.CommonPayload.EventId == _eventId && payload.CommonPayload.PageName.EndsWith(TournamentLiveOpAnalyticsDispatcher.LeaderboardPage, StringComparison.Ordinal))
            ReopenPreLevel();
    }

    private void ReopenPreLevel()
    {
        if (!_shouldShowPreLevelAfterLeaderboard)
            return;
        _shouldShowPreLevelAfterLeaderboard = false;
        SignalBus.Get<ReopenPreBoosterPopUpSignal>().Invoke();
    }
}
