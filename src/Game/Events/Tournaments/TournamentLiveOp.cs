using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Tournaments.Actions;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Events.Tournaments.Flow;
using Oravine.Game.Events.Tournaments.Reports;
using Oravine.Game.Events.Tournaments.Rounds;
using Oravine.Game.Events.Tournaments.Stakes;
using Oravine.Game.Events.Tournaments.Tutorials;
using Oravine.Game.Events.Tournaments.ViewData;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Activation;
using Oravine.Game.LiveOps.Fetching;
using Oravine.Game.LiveOps.Progress.Steps;
using Oravine.Game.Play.AreYouSure;
using static Oravine.Game.LiveOps.LiveOpConst;
using static Oravine.Game.Events.Tournaments.TournamentLiveOpConst;

namespace Oravine.Game.Events.Tournaments;

/// <summary>One tournament, race or streak quest: activates it, builds its parts, watches its clock and ends it.</summary>
public sealed partial class TournamentLiveOp : ScheduledLiveOp<TournamentLiveOpData>, ITournamentLiveOp, ITriggerListener, IActivationScheduledLiveOp
{
    private const int DefaultPriority = 1001;

    private readonly Container _container;
    private readonly ITimeProvider _timeProvider;
    private readonly ITriggersBus _triggersBus;
    private readonly ILiveOpsActivationService _activation;
    private readonly IConfigDefaultsService _config;
    private readonly IOfflineService _offline;
    private readonly ITournamentPreLevelProvider _preLevelProvider;
    private readonly IAreYouSureService _areYouSureService;
    private readonly TournamentRoundConfigController _rounds;
    private readonly TournamentRoundRequestsController _requests;
    private readonly TournamentStatesProvider _states;
    private readonly TournamentLiveOpViewController _views;
    private readonly Subscriptions _subscriptions = new();

    private string? _modelKey;
    private TournamentLiveOpStateData? _activatedState;
    private TournamentLiveOpModel? _model;
    private TournamentStatesViewHandler? _statesViewHandler;
    private IGenericProgressController? _multiplierController;
    private TournamentLiveOpViewData? _viewData;
    private TournamentViewDataController? _viewDataController;
    private TournamentLiveOpAreYouSureAchievement? _achievement;
    private TournamentLiveOpAnalyticsDispatcher? _analytics;
    private TournamentFlowController? _flow;
    private bool _isEventFinished;

    public TournamentLiveOp(
        ILogger logger, IAssetManager assetManager, IMetricsReporter metrics, Container container, ITimeProvider timeProvider, ITriggersBus triggersBus,
        ILiveOpsActivationService activation, IConfigDefaultsService config, IOfflineService offline, ITournamentPreLevelProvider preLevelProvider,
        IAreYouSureService areYouSureService) : base(logger, assetManager, metrics)
    {
        (_container, _timeProvider, _triggersBus, _activation, _config) = (container, timeProvider, triggersBus, activation, config);
        (_offline, _preLevelProvider, _areYouSureService) = (offline, preLevelProvider, areYouSureService);
        _rounds = new(logger);
        _requests = container.Create<TournamentRoundRequestsController>();
        _states = container.Create<TournamentStatesProvider>(_rounds);
        _views = container.Create<TournamentLiveOpViewController>();
    }

    public override long StartTime => Data.StartDate;

    public override long EndTime => Data.RewardsTtl;

    public int Priority => Data.Priority ?? DefaultPriority;

    public TournamentLiveOpData CurrentTournamentLiveOpData => Data;

    public ITournamentStatesProvider TournamentStatesProvider => _states;

    /// <summary>Null until the event is built.</summary>
    public ITournamentAreYouSureController? AreYouSureController { get; private set; }

    public string? EventSubType => Data.EventSubType;

    public long? CurrentScore => _states.CurrentUserLeaderboardStateData?.Score;

    public bool Started => Data.Status == Active && _flow?.GetUserStatus() is null or LeaderboardUserStatus.BeforeLb or LeaderboardUserStatus.Started;

    protected override LiveOpDataUpdateMode DataUpdateMode => LiveOpDataUpdateMode.Override;

    private bool IsOver => State is LiveOpEventState.Ending or LiveOpEventState.Ended;

    private bool IsOutside => _states.CurrentUserLeaderboardStateData?.Status == LeaderboardUserStatus.PreEnroll;

    public override void Tick() => UpdateTimeLeft();

    public void OnTriggerInvoked(string triggerName) => _flow?.InvokeTrigger(triggerName);

    protected override bool ShouldWaitForAssetDownload() => true;

    protected override ILiveOpAssetDownloadHandler GetAssetDownloadHandler()
    {
        UpdateAssets();
        return new RequiredAndOptionalAssetDownloadHandler(Id, _assetManager, _views.Assets, null, Logger);
    }

    protected override Task<bool> InitializeAsync()
    {
        _modelKey = $"{_container.Resolve<IUserInfo>().UserId}_{Id}";
        return Task.FromResult(_views.Assets.Count > 0);
    }

    protected override async Task StartAsync()
    {
        _analytics = _container.Create<TournamentLiveOpAnalyticsDispatcher>(Id, Data, _states, _rounds);
        if (!await StartIfEligible())
            throw new InvalidOperationException($"Unable to start Tournament, not activated. state was {Data.Status} for event id {Id}");
        if (IsOver || !InitializeLiveOp())
            return;
        if (IsLastRoundAndRewardsAreClaimed())
        {
            EndTournament();
            return;
        }

        _triggersBus.Listen(this, (Data.DisplayTriggers ?? []).Select(trigger => trigger.Trigger).OfType<string>());
        _subscriptions
            .On(SignalBus.Get<OnLiveOpsStateDataUpdatedSignal<LiveOpsResponse>>(), OnGetStateDataFromLiveOp)
            .On(SignalBus.Get<PushedLiveOpsDataFetchedSignal<LiveOpsResponse>>(), OnGetStateDataFromLiveOp);
        if (!UpdateTimeLeft())
            return;

        // Before the badge, which waits for the lobby: a level may come first.
        _preLevelProvider.Register(Id, Data.EventType!, Priority, _viewDataController!, _views, _model!);
        if (!IsBadgeShouldBeActive)
            return;
        if (!await TryShowTournamentIcon() && !IsOver)
            throw new InvalidOperationException($"Can't show icon for Tournament event, status : {Data.Status}");
        if (!IsOver && IsOutside)
            _flow!.TryEnrollOnActivation(Data.EventType);
    }

    protected override void OnDataUpdated(TournamentLiveOpData liveOpData)
    {
        // A list that set out before the activation may arrive after it.
        if (_activatedState != null && Data.Status is Eligible or Future)
            (Data.Status, Data.TournamentLiveOpState) = (Active, _activatedState);

        SignalBus.Get<TournamentLiveOpDataChangedSignal>().Invoke(Id, Data);
        _viewData?.IsEndRound |= IsRoundOver;
        UpdateAssets();
        if (State == LiveOpEventState.Started)
            UpdateTimeLeft();
    }

    protected override Task EndAsync()
    {
        if (_modelKey == null)
            return Task.CompletedTask;

        _subscriptions.Clear();
        _flow?.Deinitialize();

        // The page closes with it, and an invitation when it is too late to join. A winner has been told by the prize.
        if ((IsEventEnded || _isEventFinished && InBlockLastMinutesPeriod) && _views.IsPageDisplayed && _states.CurrentUserLeaderboardStateData is not { IsWinner: true })
            LiveOpsUtility.TellTimeIsUp();
        SignalBus.Get<LiveOpAbortSignal>().Invoke(Id);
        SignalBus.Get<AbortTutorialSignal>().Invoke(Id);
        _triggersBus.UnListen(this);
        _views.CloseInfoPopUp();
        _views.HideIcon(Data.Settings.IconContainerType).Forget(Tournament);
        _multiplierController?.Deinitialize();
        _analytics?.DeinitializeAnalyticSignal();
        _statesViewHandler?.Deinitialize();
        _states.Dispose();
        AreYouSureController?.Deinitialize();
        if (_achievement != null)
            _areYouSureService.UnRegisterToContentFlow(_achievement);
        if (_preLevelProvider.GetEventById(Id) != null)
            _preLevelProvider.UnRegister(Id);
        if (!_isEventFinished)
            return Task.CompletedTask;

        _activation.DeactivateLiveOps(Id, null, completed: true);
        _model?.Delete(_modelKey);
        _model?.Delete(Id);
        SignalBus.Get<TournamentDeactivatedSignal>().Invoke(Id);
        SignalBus.Get<LiveOpEndedSignal>().Invoke(Id);
        return Task.CompletedTask;
    }

    private void EndTournament()
    {
        if (IsOver)
            return;
        _isEventFinished = true;
        End();
    }

    private void UpdateAssets() => _views.TryUpdateAsset(Id, Data.Theme?.ClientAssets, Data.EventType, Data.EventSubType);

    private async Task<bool> StartIfEligible() => Data.Status is Active or CompensationPeriod or PendingRewards || Data.Status is Eligible or Future && await TryActivateLiveOp();

    private async Task<bool> TryActivateLiveOp()
    {
        var result = await _activation.ActivateLiveOps<TournamentLiveOpData>(Id, null);
        if (!result.IsSuccess)
        {
            if (result.Error != WebsocketErrors.Timeout)
                Logger.Error($"Can't activate Tournament event, id: {Id}, error: {result.Error}", Tournament);
            SignalBus.Get<TournamentActivatedFailedSignal>().Invoke(new(Id, result.ShortError));
            return false;
        }

        if (result.Data.Leaderboard == null)
        {
            Logger.Error($"Can't activate Tournament event, id: {Id}, LeaderboardStateAndConfig Data is null", Tournament);
            return false;
        }

        (Data.Status, Data.TournamentLiveOpState) = (Active, _activatedState = result.Data.TournamentLiveOpState);
        _activation.UpdateCachedLiveOpDataAfterActivation(Id, Data.EventType!, Data);
        TournamentAnalyticTriggerType.TournamentActivated.Raise(Id);
        return true;
    }

    private bool IsLastRoundAndRewardsAreClaimed() => _states.IsLastRound && _container.Resolve<IClaimableClientRewardsService>()
        .IsRewardAlreadyClaimed(LiveOpsUtility.GetLiveOpsClientRewardsId(Data.EventType, Data.EventSubType, Id, $"{_states.CurrentRoundIndex}"));

    private async Task<bool> TryShowTournamentIcon()
    {
        var badge = _viewData!.TournamentBadge = await _views.ShowIcon(_viewDataController!.CreateTournamentBadgeViewData());
        if (badge == null || IsOver)
            return false;
        if (!Data.IsStreakQuest)
            return true;

        _views.ShowBadgePointsAccumulation(Priority);
        if (IsOutside && _views.IsStreakQuestFtueDue(StreakQuestFtueFirstPart))
        {
            var firstStep = new StreakQuestLobbyTutorialStepAction(_views.GetFtueAsset(StreakQuestFtueStep1), Priority, Id, () => IsOutside);
            SignalBus.Get<StartStreakQuestFtueSignal>().Invoke(new(Id, Data.EventSubType ?? "", SequenceKind.Lobby, firstStep, Priority + FTUE_PRIORITY));
        }

        return true;
    }

    private void OnGetStateDataFromLiveOp(LiveOpsResponse? response)
    {
        try
        {
            if (response?.Events?.Find(entry => entry.EventId == Id && TournamentTypes.Contains(entry.EventType))?.Data?.ToObject<TournamentLiveOpData>() is not { } data)
                return;
            data.Priority ??= Data.Priority;
            UpdateData(data);
        }
        catch (Exception e)
        {
            Logger.Warning($"can not deserialize TournamentLiveOpData from liveOpsResponse: {e}", Tournament);
        }
    }
}
