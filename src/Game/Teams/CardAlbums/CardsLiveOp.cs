using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Activation;
using Oravine.Game.Teams.CardAlbums.Actions;
using Oravine.Game.Teams.CardAlbums.Trading;
using Oravine.Game.Teams.CardAlbums.Tutorials;

namespace Oravine.Game.Teams.CardAlbums;

/// <summary>One round of an album's season, from its assets to its end. It owns all that belongs to this album alone.</summary>
public sealed class CardsLiveOp(
    ILogger logger, IAssetManager assetManager, IMetricsReporter metricsReporter, ILiveOpsActivationService liveOpsActivationService,
    IConfigDefaultsService configDefaultsService, ITimeProvider timeProvider, IActionSequencerService actionSequencerService,
    CardsAssetsController.Factory assetsControllerFactory, AlbumViewController.Factory viewControllerFactory, ICardsActiveEvent cardsActiveEvent,
    CardsTradingController.Factory cardsTradingControllerFactory, CardsDataProviderFactory cardsDataProviderFactory,
    AlbumSeasonDataModel.Factory dataModelFactory, IMenuNavigationService menuNavigationService, IClaimableClientRewardsData claimedRewards)
    : ScheduledLiveOp<CardsLiveOpData>(logger, assetManager, metricsReporter)
{
    private readonly CardsAssetsController _assetsController = assetsControllerFactory.Create();
    private readonly AlbumViewController _viewController = viewControllerFactory.Create();
    private readonly AlbumViewData _viewData = new();
    private readonly CancellationTokenSource _cancellationTokenSource = new();
    private readonly Subscriptions _subscriptions = new();
    private AlbumProgressionController _progressionController = null!;
    private CardsTradingController _cardsTradingController = null!;
    private AlbumSeasonDataModel _dataModel = null!;
    private ICardsDataProvider _dataProvider = null!;
    private bool _initialized;
    private long _lastSecond;
    private bool _isRegistered;

    public override long StartTime => Data.StartDate;

    public override long EndTime => Data.EndDate;

    protected override LiveOpDataUpdateMode DataUpdateMode => LiveOpDataUpdateMode.Override;

    private CancellationToken CancellationToken => _cancellationTokenSource.Token;

    private int EndPriority => configDefaultsService.GetClientDefault("cards_end_event_priority", Data.Priority ?? 0);

    private bool IsDeInitialized => _cancellationTokenSource.IsCancellationRequested;

    public override void Tick()
    {
        // The counters show whole seconds, and write a new text for each value.
        var second = timeProvider.ServerTimeInMilliseconds / 1000;
        if (State != LiveOpEventState.Started || IsDeInitialized || second == _lastSecond)
            return;

        _lastSecond = second;
        _progressionController.UpdateTimeLeft();
        if (_cardsTradingController.CardsTradingViewData.Enabled)
            _cardsTradingController.UpdateTimeToReset();
    }

    protected override ILiveOpAssetDownloadHandler GetAssetDownloadHandler() => _assetsController.GetAssetDownloadHandler(Id, Data, CancellationToken);

    protected override bool ShouldWaitForAssetDownload() => true;

    protected override Task<bool> InitializeAsync()
    {
        _dataModel = dataModelFactory.Create(Id);
        var ttl = configDefaultsService.SeasonTtl(EndTime);
        _dataModel.Initialize(ttl);
        KeepClaims(ttl);
        _dataProvider = cardsDataProviderFactory.Create(Id);
        _cardsTradingController = cardsTradingControllerFactory.Create(Id);
        _progressionController = new(_viewData, Data, _dataModel, timeProvider, Logger);
        _progressionController.Initialize();
        _dataProvider.Initialize(Data, _viewData);
        _cardsTradingController.Initialize(_assetsController, _progressionController, _dataProvider, Data.EventId, CancellationToken);
        _viewController.Initialize(Data.EventId, _assetsController, _viewData, Data, _cardsTradingController.CardsTradingViewData, CancellationToken);
        _subscriptions.On(SignalBus.Get<AlbumCompletedSignal>(), Id, OnAlbumComplete).On<GameRestartSignal>(OnGameSoftReload);
        return Task.FromResult(_initialized = true);
    }

    // The album may end during each wait, and by being counted: a dead one must not become the active one.
    protected override async Task StartAsync()
    {
        await ActivateLiveOp();

        // A player who was away for weeks meets the album once more, in the list of the last visit. By then its data are gone, and only its end is left to tell.
        if (IsDeInitialized || configDefaultsService.SeasonTtl(EndTime) < timeProvider.ServerTimeInMilliseconds)
            return;

        // The data may have been replaced while the album waited for its start.
        UpdateControllersConfigData();
        _assetsController.UpdateAssetsPostActivation();
        _viewController.SubscribeOnStart();
        await InitializeViewData();
        if (IsDeInitialized)
            return;

        // The clock by which it seemed to be over was wrong.
        if (timeProvider.ServerTimeInMilliseconds < EndTime && _dataModel.IsEndTold)
            _dataModel.IsEndTold = _dataModel.IsEndDue = false;
        _isRegistered = true;
        cardsActiveEvent.Register(new(Id, _viewData.Priority, Data.EventType, Data.EventSubType, _progressionController, _dataModel, _assetsController, CancellationToken));

        // The game was closed before the player had heard of the last one's end.
        if (_dataModel.IsEndDue)
            QueueEnd();

        // Only now: a gift whose card the album doesn't know yet would count as invalid.
        _cardsTradingController.OnEventStart();
        SignalBus.Get<CardsEventActivationSignal>().Invoke(Data.EventId, Data);
        _subscriptions.On<CardsSilentClaimCompletedSignal>(OnSilentClaimCompleted);
    }

    protected override void OnDataUpdated(CardsLiveOpData liveOpData)
    {
        if (State == LiveOpEventState.Started)
            UpdateControllersConfigData();
    }

    protected override Task EndAsync()
    {
        if (!_initialized)
            return Task.CompletedTask;

        var now = timeProvider.ServerTimeInMilliseconds;
        if (now < EndTime && !_progressionController.IsAlbumCompleted)
        {
            DeInitializeEvent();
            return Task.CompletedTask;
        }

        return now >= EndTime ? EndMainEvent() : EndSubEvent();
    }

    // What was paid is remembered for as long as the cards are, or it would be paid again. That time may have grown since.
    private void KeepClaims(long ttl)
    {
        foreach (var (rewardId, known) in claimedRewards.GetClaimedRewards())
        {
            if (known < ttl && rewardId.StartsWith(Data.RewardIdOf(null), StringComparison.Ordinal))
                claimedRewards.AddClaimedReward(rewardId, ttl);
        }
    }

    private async Task ActivateLiveOp()
    {
        if (Data.Status is not (LiveOpConst.Eligible or LiveOpConst.Future))
            return;

        UpdateDataPostActivation(await liveOpsActivationService.ActivateOrThrow<CardsLiveOpData>(Id, Data.ParentEventId, "cards"));
    }

    private void UpdateDataPostActivation(CardsLiveOpData? activated)
    {
        if (activated == null)
        {
            Logger.Error($"[{GetType().Name}] Activation data returned as null", CardsLiveOpConst.CardsLogsTag);
            return;
        }

        (Data.Status, Data.Config) = (activated.Status, activated.Config);
        liveOpsActivationService.UpdateCachedLiveOpDataAfterActivation(Id, Data.EventType ?? "", Data);
    }

    private void UpdateControllersConfigData()
    {
        _assetsController.OnLiveOpDataUpdate(Data);
        _progressionController.OnLiveOpDataUpdate(Data);
        _viewController.OnLiveOpDataUpdate(Data);
        _dataProvider.OnLiveOpDataUpdate(Data);
    }

    private async Task InitializeViewData()
    {
        (_viewData.Id, _viewData.Priority, _viewData.Prize, _viewData.SubEventIndex) = (Id, Data.Priority ?? 0, Data.Config.GrandPrize, Data.SubEventIndex);
        var colors = await _assetManager.LoadAssetAsync<SeasonalAlbumSetsColorsRegistry>(
            _assetsController.GetCardsLiveOpAsset(CardsLiveOpConst.SetsColorsAsset), new(nameof(CardsLiveOp)));
        _assetManager.Release(colors.Result);
        if (IsDeInitialized)
            return;

        var registry = colors.Result ?? throw new InvalidDataException("The album's theme has no set colours", colors.Exception);
        foreach (var set in Data.Config.Sets)
            _viewData.SetsData[set.Id] = CardsDataUtility.SetDataToViewData(set, _dataModel, _assetsController, registry);
        _progressionController.InitializeViewData();
    }

    private void OnAlbumComplete(CardsLiveOpData album)
    {
        var lastMinutes = Data.Config.NextBlockLastMinutes * TimeSpan.MillisecondsPerMinute;
        if (Data.SubEventIndex < Data.LastSubEventIndex && timeProvider.ServerTimeInMilliseconds + lastMinutes < EndTime)
            End();
    }

    private void OnGameSoftReload() => DeInitializeEvent();

    private void OnSilentClaimCompleted() => _viewController.RunCompletionTasksInSequencer();

    private async Task EndMainEvent()
    {
        SignalBus.Get<CardsCancelFtueSignal>().Invoke();
        if (menuNavigationService.IsInScreen(configDefaultsService.AlbumPageIndex()))
            await _viewController.CloseOpenPopupsAndScreen();

        // Its sets may wait long for the lobby that pays for them. The packs that come meanwhile are for the next album.
        UnRegister();
        await DeactivateEvent();

        // Offline the backend doesn't hear of the end, and lists the album once more.
        if (_dataModel.IsEndTold)
            return;
        _dataModel.IsEndTold = _dataModel.IsEndDue = true;
        SignalBus.Get<CardsEventEndedSignal>().Invoke("season_ended");
        QueueEnd();
    }

    private async Task EndSubEvent()
    {
        await DeactivateEvent();
        QueueLastAction(new WaitForSequenceAction(EndPriority));
    }

    private async Task DeactivateEvent()
    {
        await _viewController.RunCompletionTasksInSequencerAsync();
        liveOpsActivationService.DeactivateLiveOps(Id, Data.ParentEventId, completed: true);
        DeInitializeEvent();
    }

    private void QueueEnd() => QueueLastAction(new CardsEndEventAction(_assetsController.GetCardsLiveOpAsset(CardsLiveOpConst.EndEventPopup), EndPriority));

    private void QueueLastAction(GameAction action)
    {
        action.OutlastsLevel = true;
        action.Completed += OnEndEventPopupActionComplete;
        actionSequencerService.AddAction(SequenceKind.Lobby, action);
    }

    private void OnEndEventPopupActionComplete(IAction action)
    {
        action.Completed -= OnEndEventPopupActionComplete;
        SignalBus.Get<CardsEndEventActionCompletedSignal>().Invoke();
    }

    private void DeInitializeEvent()
    {
        if (IsDeInitialized)
            return;

        UnRegister();
        _progressionController.DeInitialize();
        _viewController.DeInitialize();
        _cardsTradingController.Deinitialize();
        _cancellationTokenSource.Cancel();
        _subscriptions.Clear();
    }

    // An album that ran out while the game was closed may never have started.
    private void UnRegister()
    {
        if (_isRegistered)
            cardsActiveEvent.UnRegister(Id);
        _isRegistered = false;
    }
}
