using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Events.Tournaments.Reports;
using Oravine.Game.Events.Tournaments.Rounds;
using Oravine.Game.Events.Tournaments.ViewData;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Home.Profile;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Fetching;
using Oravine.Game.LiveOps.Progress;
using Oravine.Game.Play.Boosters.PreLevel;
using static Oravine.Game.LiveOps.LiveOpConst;
using static Oravine.Game.Events.Tournaments.TournamentLiveOpConst;

namespace Oravine.Game.Events.Tournaments.Flow;

/// <summary>Decides what one event does next: which pop-up belongs to the player's standing, when to join, what to pay, when to end.</summary>
public sealed partial class TournamentFlowController(
    TournamentLiveOpModel model, TournamentCommonDataModel commonModel, TournamentLiveOpViewController views, TournamentStatesViewHandler statesViewHandler,
    ITournamentRoundConfigController rounds, ITournamentRoundRequestsController requests, ITournamentViewDataController viewDataController,
    ITournamentStatesProvider states, TournamentLiveOpAnalyticsDispatcher analytics, ITimeProvider timeProvider, IPlayerUIPublicInfoService playerInfo,
    IGenericProgressService progressService, IClaimableClientRewardsService claims, IGenericRewardsDataFlowHandler rewardsFlow, IActionSequencerService sequencer,
    IBetweenLevelsEventsProvider betweenLevels, IBoardBackgroundControllersProvider backgrounds, IPreBoosterPopUpActivationHandler preBoosterPopUp,
    IGameStateManager gameState, IMenuNavigationService menu, IConfigDefaultsService config, IOfflineService offline, IPlayerProgress player, ILogger logger)
{
    private readonly Subscriptions _subscriptions = new();
    private readonly TournamentActivationRewardsController _activationRewards = new(rewardsFlow, claims, logger, gameState, menu, states);

    private string _eventId = "";
    private TournamentLiveOpData _data = null!;
    private TournamentLiveOpViewData _viewData = null!;
    private bool _isPreLevelActive;
    private bool _isOver;

    private bool IsWaitForStateUpdate => _viewData.IsWaitForEnroll || _isWaitAfterClaim;

    private bool IsEventTimerDisplayFinished => _viewData.TimeLeft.Value.TotalSeconds < 1;

    private bool ExpirationHoursIsPassed => _data.PendingRewardsDate < timeProvider.ServerTimeInMilliseconds;

    private bool IsAutoEnd => TournamentEndFlowHelper.IsAutoEndFlowEnabled(config);

    private LeaderboardUserStateData? CurrentUserState => states.CurrentUserLeaderboardStateData;

    public void Initialize(string eventId, TournamentLiveOpData data, TournamentLiveOpViewData tournamentLiveOpViewData)
    {
        (_eventId, _data, _viewData) = (eventId, data, tournamentLiveOpViewData);
        Listen();

        if (model.HasFirstAppearance && GetUserStatus() != LeaderboardUserStatus.PreEnroll && !data.IsStreakQuest && !ShowsResultByItself())
            ShowTournamentPopupByPlayerState(FirstAppearance);
        model.MarkFirstAppearance();

        // The game may have ended between joining and the gift for it.
        if (GetUserStatus() == LeaderboardUserStatus.Started && data.Settings.ActivationRewards != null && !claims.IsRewardAlreadyClaimed(ActivationRewardsId))
            sequencer.AddAction(SequenceKind.Lobby, new RunTaskGameAction(GrantActivationRewards, _viewData.Priority) { OutlastsLevel = true });

        if (data.IsStreakQuest)
        {
            OnCrocBoardBackgroundStatusUpdate(GetUserStatus() == LeaderboardUserStatus.Started);
            betweenLevels.Register(new(eventId, data.Priority ?? 0, ShouldShowBetweenLevels, source => ShowLeaderboard(new(source))));
        }

        if (gameState.GameState == GameState.LOBBY)
            TryAutoShowEndPopupOnLifecycle(AppLoad);
    }

    public void Deinitialize()
    {
        _isOver = true;
        _subscriptions.Clear();
        states.OnRoundRewardsUpdated -= rounds.OnRoundRewardsUpdated;
        betweenLevels.UnRegister(_eventId);
        backgrounds.UnRegister(_eventId);
        ReopenPreLevel();
    }

    /// <summary>One of the event's display triggers has fired.</summary>
    public void InvokeTrigger(string triggerName)
    {
        if (!_isPreLevelActive || triggerName == ContinueWinScreen)
            ShowTournamentPopupByPlayerState(triggerName);
    }

    public LeaderboardUserStatus GetUserStatus() => CurrentUserState?.Status ?? LeaderboardUserStatus.None;

    private void Listen()
    {
        _subscriptions
            .On(SignalBus.Get<TournamentPendingRewardsPeriodSignal>(), _eventId, OnPendingRewardsPeriod)
            .On(SignalBus.Get<OnCredentialsEnteredSignal>(), OnCredentialEntered)
            .On(SignalBus.Get<UserEnrolledToTournamentRoundSignal>(), _eventId, OnEnrolToRound)
            .On(SignalBus.Get<TournamentLiveOpDataChangedSignal>(), _eventId, OnDataUpdated)
            .On(SignalBus.Get<TournamentIconFinishedStatusDisplayedSignal>(), _eventId, OnFinishedDisplayedOnBadge)
            .On(SignalBus.Get<TournamentLeaderboardUpdatedSignal>(), _eventId, OnLeaderboardStateUpdated)
            .On(SignalBus.Get<TournamentPopupShownSignal>(), OnTournamentPopupShown)
            .On(SignalBus.Get<TournamentUserPassedThresholdSignal>(), _eventId, () => SetRedIndicator(true))
            .On(SignalBus.Get<TournamentForceJoinedSignal>(), _eventId, _ => OnForceJoin().Forget(Tournament))
            .On(SignalBus.Get<TournamentFtueTriggerSignal>(), _eventId, OnFtueTrigger)
            .On(SignalBus.Get<TournamentBadgeClickedSignal>(), _eventId, OnIconClick)
            .On(SignalBus.Get<TournamentInfoButtonClickedSignal>(), _eventId, () => views.ShowInfo(InfoClicked).Forget(Tournament))
            .On(SignalBus.Get<TournamentIconViewEnableSignal>(), _eventId, OnUpdateIconViewSignal)
            .On(SignalBus.Get<TournamentRoundRewardsClaimedSignal>(), _eventId, OnRoundRewardsClaimed)
            .On(SignalBus.Get<TournamentPopupSentEnroll>(), _eventId, EnrollToRound)
            .On(SignalBus.Get<TournamentUserEndRound>(), _eventId, OnRoundRewardsClaimed)
            .On(SignalBus.Get<TournamentUserLostRound>(), _eventId, EndRound)
            .On(SignalBus.Get<TournamentLeaderboardClaimReward>(), _eventId, OnTournamentLeaderboardClaimReward)
            .On(SignalBus.Get<TournamentResetEndRoundSignal>(), _eventId, OnTournamentResetEndRoundSignal)
            .On(SignalBus.Get<PushedLiveOpShowDataFetchedSignal>(), _eventId, OnPushedShowEvent)
            .On(SignalBus.Get<PreLevelVisibilityStatusChangedSignal>(), OnPreLevelVisibilityStatusChanged)
            .On(SignalBus.Get<TournamentCooldownExpiredSignal>(), _eventId, OnUpdateIconViewSignal)
            .On(SignalBus.Get<CrocBoardBackgroundStatusSignal>(), _eventId, OnCrocBoardBackgroundStatusUpdate)
            .On(SignalBus.Get<TournamentCooldownStartedSignal>(), _eventId, OnCooldownStarted)
            .On(SignalBus.Get<TournamentShowLeaderboardSignal>(), _eventId, ShowLeaderboard)
            .On(SignalBus.Get<TournamentInvokePopupSignal>(), _eventId, InvokeTrigger)
            .On(SignalBus.Get<TournamentPopupCloseSignal>(), OnTournamentPopupClosed)
            .On<LevelStartHomeClickedSignal>(() => _hasGoneOn = true)
            .On<ExecuteAppLoadTriggerSignal>(() => TryAutoShowEndPopupOnLifecycle(AppLoad))
            .On<ReturnToLobbySignal>(() => TryAutoShowEndPopupOnLifecycle(LobbyReturn));
        states.OnRoundRewardsUpdated += rounds.OnRoundRewardsUpdated;
    }

    private void ShowTournamentPopupByPlayerState(string source)
    {
        if (IsWaitForStateUpdate || IsEventTimerDisplayFinished && _data.Status is not (CompensationPeriod or PendingRewards))
            views.ShowLoader();
        else if (WouldShowEndRoundResult())
            ShowEndRoundResult(source);
        else
            ShowForStatus(source);
    }

    private void ShowForStatus(string source)
    {
        switch (GetUserStatus())
        {
            case LeaderboardUserStatus.PreEnroll when !_data.IsTournament && MayJoin:
            case LeaderboardUserStatus.BeforeLb when _data.IsTournament:
                views.ShowJoin(source);
                break;
            case LeaderboardUserStatus.PreEnroll when source == BadgeClicked && !MayJoin:
                commonModel.NameAskedBy = _eventId;
                views.ShowPlayerUIInfoPopup(RaceBadgeClick);
                break;
            // An enrolment that was lost must not leave a dead badge.
            case LeaderboardUserStatus.PreEnroll when source == BadgeClicked:
                EnrollToRound(source);
                break;
            case LeaderboardUserStatus.Started:
            case LeaderboardUserStatus.Completed when _data.IsRace:
                views.ShowTournamentPopup(source);
                break;
            case LeaderboardUserStatus.Completed when _data.IsStreakQuest:
                ShowStreakCompletion(source);
                break;
        }
    }

    private void ShowStreakCompletion(string source)
    {
        if (model.LastLeaderboardSeenScore == states.TargetPoint)
            ShowEndRoundPopup(source, shouldShowXButton: false);
        else if (CurrentUserState is { IsWinner: true })
            views.ShowTournamentPopup(source);
        else
            views.ShowJoin(source);
    }

    private void ShowLeaderboard(TournamentShowLeaderboardSignalPayload payload)
    {
        if (GetUserStatus() is LeaderboardUserStatus.Started or LeaderboardUserStatus.Completed)
            views.ShowTournamentPopup(payload.Source);
    }

    private bool ShouldShowBetweenLevels(string source)
    {
        if (gameState.GameState == GameState.DAILYQUEST || offline.IsEnable && !offline.IsOnline || _data.Settings.LeaderboardBetweenLevels != On || model.IsFallingAlreadySeen)
            return false;
        return states.IsInCooldown || source is LiveOpConst.AreYouSure or Restart || model.LastLeaderboardSeenScore < states.CurrentScore;
    }

    private void OnCrocBoardBackgroundStatusUpdate(bool status)
    {
        if (status && _data.Settings.ShowLevelBackground == On && views.GetLeaderboardBackgroundAsset() is { } background)
            backgrounds.Register(_eventId, background, _viewData.Priority);
        else
            backgrounds.UnRegister(_eventId);
    }

    private void OnPushedShowEvent(PushedLiveOpShowPayload payload)
    {
        if (config.GetToggle("client_tournament_backend_triggers", false) && payload.Reason != null)
            InvokeTrigger(payload.Reason);
    }

    private void OnDataUpdated(TournamentLiveOpData data)
    {
        _data = data;
        analytics.UpdateData(data);
        viewDataController.Initialize(data, _viewData);
        progressService.SetData(data.TournamentLiveOpState?.StreakStateAndConfig);
        states.UpdateData(data.Leaderboard?.LeaderboardState);
    }

    private void OnLeaderboardStateUpdated()
    {
        (_isWaitAfterClaim, _hasMetPendingPeriod, _viewData.IsWaitForEnroll) = (false, false, false);
        statesViewHandler.OnLeaderboardUpdated(states.GetLeaderboardStateData());
        statesViewHandler.OnRoundConfigUpdated(rounds.GetRoundConfig(states.CurrentRoundIndex));
        RefreshBadge();
    }

    private void OnIconClick()
    {
        TournamentAnalyticTriggerType.BadgeClicked.Raise(_eventId);
        ShowTournamentPopupByPlayerState(BadgeClicked);
    }

    private void OnUpdateIconViewSignal()
    {
        if (ExpirationHoursIsPassed)
        {
            views.HideIcon(_data.Settings.IconContainerType).Forget(Tournament);
            return;
        }

        var status = GetUserStatus();
        if (!_data.IsStreakQuest && status != LeaderboardUserStatus.Started && !(_data.IsRace && status == LeaderboardUserStatus.Completed))
            return;
        views.ShowBadgePointsAccumulation(_viewData.BadgeAnimationsPriority);
        RefreshBadge();
    }

    private void OnTournamentPopupShown(TournamentPopupShownPayload payload)
    {
        if (payload.EventId == _eventId)
            SetRedIndicator(false);
    }

    private void OnFtueTrigger(TournamentFtueTriggerPayload payload)
    {
        commonModel.MarkFtue(_data.EventType, _data.EventSubType);
        views.ShowFtue(payload.Source).Forget(Tournament);
    }

    private void SetRedIndicator(bool isOn)
    {
        model.UpdateBadgeRedIndicator(isOn);
        _viewData.BadgeIndicatorEnabled.Value = isOn;
    }

    private void RefreshBadge() => views.ShowBadgeRankAndStatusIndicators(viewDataController.CreateTournamentBadgeViewData());
}
