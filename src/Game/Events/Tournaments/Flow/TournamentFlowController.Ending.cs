using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.LiveOps;
using static Oravine.Game.LiveOps.LiveOpConst;
using static Oravine.Game.Events.Tournaments.TournamentLiveOpConst;

namespace Oravine.Game.Events.Tournaments.Flow;

// From the end of a round to its prize, and to the next round or the end of the event.
public sealed partial class TournamentFlowController
{
    private bool _isWaitAfterClaim;
    private bool _hasMetPendingPeriod;

    /// <summary>Recorded when the player is done with the round.</summary>
    private string RewardsId => RewardsIdOf(_data.IsTournament ? $"{states.CurrentRoundIndex}" : _data.IsRace ? $"{states.CurrentRoundIndex}_{states.PlayedRounds}" : "");

    private bool HasPendingRankReward => TournamentEndFlowHelper.HasPendingRankReward(_data, states, rounds);

    // The backend leads nobody to a next round after the end.
    private bool EndsWithThisRound => _data.Status is CompensationPeriod or PendingRewards || states.IsLastRound && _data.Settings.RepeatLastRound != True;

    private string RewardsIdOf(string metadata) => LiveOpsUtility.GetLiveOpsClientRewardsId(_data.EventType, _data.EventSubType, _eventId, metadata);

    private bool WouldShowEndRoundResult() => _data switch
    {
        { IsTournament: true } or { IsRace: true, IsRushRace: true } => _data.Status == CompensationPeriod || states.IsEndRound,
        { IsRace: true } => TournamentEndFlowHelper.ShouldShowRaceEndRoundResult(_data.Status, GetUserStatus(), IsAutoEnd) || IsAutoEnd && states.IsEndRound,
        _ => GetUserStatus() == LeaderboardUserStatus.Completed && states.TargetPoint > 0 && states.CurrentScore == states.TargetPoint,
    };

    private bool ShowsResultByItself() => TournamentEndFlowHelper.SupportsAutoEndPopup(_data.EventType) && IsAutoEnd && WouldShowEndRoundResult();

    private void TryAutoShowEndPopupOnLifecycle(string source)
    {
        if (ShowsResultByItself())
            ShowEndRoundResult(source);
    }

    private void ShowEndRoundResult(string source)
    {
        if (!TournamentEndFlowHelper.CanShowEndPopupFromSource(source, _data.EventType, IsAutoEnd))
            return;

        var showsLoss = TournamentEndFlowHelper.ShouldShowLosePopupBeforeNextRound(_data, states, TournamentEndFlowHelper.IsLoseNextRoundPopupEnabled(config));
        if (!showsLoss && IsAutoEnd && !HasPendingRankReward)
            EndEvent();
        else if (!showsLoss && claims.IsRewardAlreadyClaimed(RewardsId))
            FinishClaimedRound();
        else if (!_data.IsRace || _data.IsRushRace)
            ShowEndRoundPopup(source, shouldShowXButton: !ExpirationHoursIsPassed);
        else if (states.IsEndRound || _data.Status is PendingRewards or CompensationPeriod)
            views.ShowTournamentPopup(source);
    }

    // The prize was paid, and the backend has not heard of it.
    private void FinishClaimedRound()
    {
        if (_data.IsStreakQuest || EndsWithThisRound)
            EndEvent();
        else
            EndRound();
    }

    private void ShowEndRoundPopup(string source, bool shouldShowXButton)
    {
        var shouldXGrantReward = TournamentEndFlowHelper.ShouldXGrantReward(IsAutoEnd, rounds.GetRoundRewardsForRank(states.CurrentRoundIndex, states.CurrentRank));
        views.ShowTournamentEndRoundPopup(viewDataController.CreateEndPopupViewData(source, shouldShowXButton, shouldXGrantReward));
    }

    private void OnTournamentLeaderboardClaimReward(string source)
    {
        // Not RewardsId itself, which says that the player is done with the round. Saved games know the claim by this longer id.
        var claimId = RewardsIdOf(RewardsId);
        if (claims.IsRewardAlreadyClaimed(claimId))
            return;
        views.BadgeResetStatus();
        if (CurrentUserState is not { IsWinner: true } user)
            return;

        // A copy, for a share is written into it.
        var rewards = rounds.GetRoundRewardsForRank(user.Round, user.Rank) is { } prize ? RewardsUtil.DeepCopy(prize).Rewards : [];
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.EndTournamentRound);
        payload.ExtraInfo = new()
        {
            ["event_id"] = _eventId, ["rank"] = user.Rank, ["index"] = user.Round, ["user_index"] = user.PlayedRounds,
            ["reason"] = $"{_data.EventType}_{_data.EventSubType}", ["points_balance"] = user.Score, ["reward_id"] = $"{claimId}_{rewards.FirstOrDefault()?.Name}",
        };

        if (_data.IsStreakQuest)
        {
            if (rewards is [var pool, ..])
                pool.Amount = TournamentEndFlowHelper.ShareOf(pool.Amount, states.GetLeaderboardStateData()!.UsersStates!.Count(each => each.Score == states.TargetPoint));
            SignalBus.Get<ClaimImmediateRewardsSignal>().Invoke(rewards, payload);
        }
        else
        {
            rewardsFlow.QueueRewards(rewards, payload, claimId);
            sequencer.AddAction(SequenceKind.Lobby, new PlayClaimRewardsAnimationFlowAction(rewards, _viewData.Priority));
        }

        claims.AddClaimedReward(claimId, _data.RewardsTtl, _data.EventType!);
        TournamentAnalyticTriggerType.EndPopupClaimButtonClicked.Raise(_eventId, source);
    }

    private void OnRoundRewardsClaimed()
    {
        claims.AddClaimedReward(RewardsId, _data.RewardsTtl, _data.EventType!);
        SignalBus.Get<ReplicateStateToBackendSignal>().Invoke();
        EndRound();
        _isWaitAfterClaim = true;
        if (EndsWithThisRound)
            EndEvent();
    }

    /// <summary>Once for each state.</summary>
    private void EndRound()
    {
        if (states.EndRoundInProgress)
            return;
        states.EndRoundInProgress = true;
        requests.SendEndRoundRequest();
    }

    // This signal comes in every frame of the period; only the first one counts. After a long pause it comes before the final
    // table, and the former one tells nothing of prizes.
    private void OnPendingRewardsPeriod()
    {
        if (_hasMetPendingPeriod || !states.IsEndRound && _data.Status is not (CompensationPeriod or PendingRewards))
            return;
        _hasMetPendingPeriod = true;
        if (HasPendingRankReward)
            ShowEndRoundResult(PendingRewards);
        else
            EndEvent();
    }

    private void OnTournamentResetEndRoundSignal()
    {
        _viewData.IsEndRound = false;
        SetRedIndicator(!views.IsTournamentJoinPopUpDisplayed);
        if (_data.IsRace)
            views.ShowJoin(NewRound);
    }

    // Only the end of the event sets the level from which these are counted; a lost round leads to the next one.
    private void OnFinishedDisplayedOnBadge()
    {
        if (model.UserLevelProgressAtEndEvent > 0 && player.GetProgress() >= model.UserLevelProgressAtEndEvent + _data.Leaderboard?.Settings?.levelsToShowBadge)
            EndEvent();
    }

    private void OnCooldownStarted()
    {
        var (now, expires, settings) = (timeProvider.ServerTimeInMilliseconds, CurrentUserState!.CooldownExpireTime, _data.Settings);
        _viewData.CooldownTimeLeft.Value = LiveOpsUtility.TimeLeft(expires, now);
        if (settings.SchedulerEndDate < now || expires >= settings.SchedulerEndDate - settings.BlockMilliseconds)
        {
            EndEvent();
            return;
        }

        SetRedIndicator(false);
        RefreshBadge();
    }

    private void EndEvent() => SignalBus.Get<TournamentEndEventSignal>().Invoke(_eventId);
}
