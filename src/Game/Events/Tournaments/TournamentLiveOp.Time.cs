using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Events.Tournaments.Flow;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.Tournaments;

// The event's clock.
public sealed partial class TournamentLiveOp
{
    private bool _getLastStateEventIsAlreadySent;

    private long Now => _timeProvider.ServerTimeInMilliseconds;

    private bool IsEventEnded => Now >= Data.EndDate;

    private bool InBlockLastMinutesPeriod => Now >= Data.EndDate - Data.Settings.BlockMilliseconds && !IsEventEnded;

    private bool ExpirationHoursIsPassed => Data.PendingRewardsDate < Now;

    private bool IsBadgeShouldBeActive
    {
        get
        {
            var hasNoPrize = IsOutside || Data.IsStreakQuest && _states.CurrentUserLeaderboardStateData is not { IsWinner: true };
            return !ExpirationHoursIsPassed && !(hasNoPrize && (InBlockLastMinutesPeriod || IsEventEnded));
        }
    }

    /// <summary>Whether the event goes on.</summary>
    private bool UpdateTimeLeft()
    {
        if (_states.CurrentUserLeaderboardStateData is not { } user)
            return false;
        if (IsOutOfEvent(user))
        {
            EndTournament();
            return false;
        }

        if (Data.IsStreakQuest && user.IsLoser && Now >= user.CooldownExpireTime)
            SignalBus.Get<TournamentUserLostRound>().Invoke(Id);
        if (IsEventEnded && !_getLastStateEventIsAlreadySent && !Data.IsStreakQuest)
            SendGetLastEvent();
        UpdateTimers(user);
        if (ExpirationHoursIsPassed || Data.IsStreakQuest && user is { IsWinner: true, IsFinal: true, Status: LeaderboardUserStatus.Completed })
            SignalBus.Get<TournamentPendingRewardsPeriodSignal>().Invoke(Id);
        return !IsOver;
    }

    private bool IsOutOfEvent(LeaderboardUserStateData user) =>
        Data.IsStreakQuest && (user.IsLoser || IsOutside) && Now >= Data.Settings.SchedulerEndDate
        || IsOutside && (InBlockLastMinutesPeriod && user.Round == 0 || IsEventEnded)
        || Now >= Data.RewardsTtl
        || IsEventEnded && Data is { Status: LiveOpConst.CompensationPeriod, IsRace: true, IsRushRace: false } && !user.IsWinner
        || IsEventEnded && TournamentEndFlowHelper.IsAutoEndFlowEnabled(_config) && !TournamentEndFlowHelper.HasPendingRankReward(Data, _states, _rounds);

    private void UpdateTimers(LeaderboardUserStateData user)
    {
        Show(_viewData!.TimeLeft, (Data.IsStreakQuest && IsOutside ? Data.Settings.SchedulerEndDate : Data.EndDate) - Now);
        Show(_viewData.CooldownTimeLeft, user.CooldownExpireTime - Now);

        // A request made offline is dropped, and no answer would ever end the wait.
        if (_offline.IsOffline)
            _viewData.IsWaitForEnroll = false;

        // Each assignment writes a label anew, so there is one a second.
        static void Show(BindableProperty<TimeSpan> timer, long milliseconds)
        {
            var left = TimeSpan.FromMilliseconds(Math.Max(0, milliseconds));
            if (Math.Ceiling(left.TotalSeconds) != Math.Ceiling(timer.Value.TotalSeconds))
                timer.Value = left;
        }
    }

    private void SendGetLastEvent()
    {
        if (_model!.UserLevelProgressAtEndEvent == 0)
            _model.UpdateLevelAtEndEvent(_container.Resolve<IPlayerProgress>().GetProgress());
        _getLastStateEventIsAlreadySent = true;
        _requests.SendGetLastEventState();
        _views.CloseInfoPopUp();
    }
}
