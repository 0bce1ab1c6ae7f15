using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Utilities;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.LevelFlow;
using Oravine.Game.Events.Expedition.Assets;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.Currencies;
using Oravine.Game.Events.Expedition.Ftue;
using Oravine.Game.Events.Expedition.Glow;
using Oravine.Game.Events.Expedition.Lobby;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Network;
using Oravine.Game.Events.Expedition.Progress;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Activation;

namespace Oravine.Game.Events.Expedition.LiveOp;

/// <summary>One expedition from its first listing to its end. It sets up all that lives with the event; the other part takes it down.</summary>
public sealed partial class ExpeditionLiveOp(
    ILogger logger, IAssetManager assetManager, IMetricsReporter metricsReporter, ILiveOpsActivationService activationService,
    CachedFactory<string, ExpeditionPlayerDataModel> playerDataModelFactory, IExpeditionDataProvider dataProvider,
    IReadOnlyList<IExpeditionDataProviderBase> dataProviders, IExpeditionAssetsRegistry assetsRegistry, IExpeditionProgressionController progression,
    IExpeditionService expeditionService, IExpeditionActiveEvent activeEvent, IExpeditionViewController viewController,
    IGenericRewardLevelFlowHandler levelFlow, IClaimableClientRewardsService claimedRewards, INonLinearExpeditionInventoryManager inventory,
    ExpeditionPurses purses, ITtlCalculator ttlCalculator, IExpeditionFtueController ftueController,
    IMetaBadgeNotificationsController badgeNotifications, IExpeditionEventModel eventModel, ITimeProvider timeProvider, IActionSequencerService actionSequencer,
    ExpeditionCancellationTokenProvider expeditionToken, IOfflineService offlineService,
    IReadOnlyList<IExpeditionScopedService> scopedServices, IExpeditionNetworkManager networkManager,
    IExpeditionGlowController glowController, ExpeditionEventEnd eventEnd, ExpeditionFinishedTasks finishedTasks)
    : ScheduledLiveOp<ExpeditionLiveOpData>(logger, assetManager, metricsReporter), IHostLiveOp
{
    private const string LogTag = "Expedition";
    private const int PriorityWithoutOne = 10_000;

    private IExpeditionPlayerDataModel _playerDataModel = null!;
    private Task<bool>? _assetRegistration;
    private ILiveOpAssetDownloadHandler? _assetDownload;
    private long _shownSeconds;

    public override bool IsGameStateValid => activeEvent.IsActive;

    public override long StartTime => Data.StartDate;

    public override long EndTime => Data.EndDate;

    public SequenceKind HostSequenceKind => SequenceKind.Expedition;

    public string? AnalyticsEventId => Data.EventId;

    public bool IsHostScreenOpen => actionSequencer.ActiveSequenceKind == SequenceKind.Expedition;

    public bool CanShowHostedAutoPopup => IsHostScreenOpen && State == LiveOpEventState.Started && !ftueController.Initialized;

    protected override LiveOpDataUpdateMode DataUpdateMode => LiveOpDataUpdateMode.Override;

    private ExpeditionLiveOpSettings Settings => Data.Config.Settings;

    /// <summary>The event's time is up, or it was taken back during one of the waits.</summary>
    private bool IsOver => State is LiveOpEventState.Ending or LiveOpEventState.Ended || timeProvider.ServerTimeInMilliseconds >= Data.EndDate;

    public override void Tick()
    {
        var seconds = (Data.EndDate - timeProvider.ServerTimeInMilliseconds) / 1000;
        if (seconds == _shownSeconds)
            return;
        _shownSeconds = seconds;
        eventModel.UpdateEndTime(seconds);
    }

    protected override bool ShouldWaitForAssetDownload() => true;

    protected override ILiveOpAssetDownloadHandler GetAssetDownloadHandler()
    {
        _assetRegistration ??= assetsRegistry.RegisterLiveOpAssets(Data.Theme?.ClientAssets);
        return _assetDownload ??= assetsRegistry.GetAssetDownloadHandler(Id);
    }

    protected override async Task<bool> InitializeAsync()
    {
        if (!await _assetRegistration!)
        {
            Logger.Error($"The expedition lacks a bundle. EventId: {Id}", LogTag);
            return false;
        }

        expeditionToken.Reset();
        eventEnd.Owner = this;
        _playerDataModel = playerDataModelFactory.Create(Id);
        _playerDataModel.Initialize(Id, ttlCalculator.GetTimeWithTtl(Data.EndDate, "expedition_ttl_extra_days", 14));
        foreach (var provider in dataProviders)
            provider.Initialize(Data, _playerDataModel);
        badgeNotifications.Initialize(_playerDataModel);
        activeEvent.Register(new(Id, Data, _playerDataModel));
        viewController.Initialize(GetEventViewData()).Forget(LogTag);
        if (offlineService.IsOffline)
            return false;

        try
        {
            var token = expeditionToken.Token;
            if (!await InitializeChapterSilently(token))
                return false;
            expeditionService.PrepareExpedition(dataProvider.GetStartData());
            progression.NotifyChapterInitialized();
            await ftueController.InitializeAsync(Data, _playerDataModel, token);
        }
        catch (OperationCanceledException)
        {
            return false;
        }

        activeEvent.Initialize(Data.EventId);
        await networkManager.UpdateGameData(isExpeditionEnter: false);
        foreach (var service in scopedServices)
            await service.InitializeAsync();
        SignalBus.Get<ExpeditionLiveOpInitializedSignal>().Invoke();
        return true;
    }

    protected override void OnDataUpdated(ExpeditionLiveOpData liveOpData)
    {
        if (State != LiveOpEventState.Started)
            return;
        foreach (var provider in dataProviders)
            provider.OnDataUpdated(liveOpData);
    }

    protected override async Task StartAsync()
    {
        _subscriptions.On<ExpeditionBeginCloseSignal>(DeinitializeSession);
        // An expedition that is found only after its end is not activated.
        if (IsOver)
            return;

        await ActivateLiveOp();
        if (IsOver)
            return;

        viewController.UpdateStage();
        await viewController.ShowBadge();
        if (IsOver)
            return;

        foreach (var row in Data.Config.CurrencyPerLevel)
            levelFlow.RegisterLevelRewards(Settings.CurrencyName, row.FromLevel, row.RegularLevel, row.HardLevel, row.SuperHardLevel, shouldAnimate: true);
        purses.Open(Id);
        GrantInitialCurrency();
        QueueStartEventPopup();
        ftueController.StartFtueFlow().Forget(LogTag);
    }

    private async Task ActivateLiveOp()
    {
        if (Data.Status is not (LiveOpConst.Eligible or LiveOpConst.Future))
            return;

        var result = await activationService.ActivateLiveOps<ExpeditionLiveOpData>(Id, null);
        if (result is not { IsSuccess: true, Data: { } activated })
            throw new InvalidOperationException($"Unable to activate Expedition, error: {result.Error}");
        (Data.Status, Data.Config) = (activated.Status, activated.Config);
        foreach (var provider in dataProviders)
            provider.OnDataUpdated(Data);
    }

    private async Task<bool> InitializeChapterSilently(CancellationToken token)
    {
        var chapterId = string.IsNullOrEmpty(_playerDataModel.CurrentInteractionId)
            ? Data.Config.Chapters.FirstOrDefault()?.ChapterId
            : _playerDataModel.CurrentChapterId;
        if (!string.IsNullOrEmpty(chapterId))
            return await progression.InitializeChapterSilently(chapterId, token) != null;

        Logger.Error("Error while trying to get chapter Id in expedition initialization", LogTag);
        return false;
    }

    /// <summary>Nothing of an earlier event is left to spend.</summary>
    private void GrantInitialCurrency()
    {
        var rewardId = dataProvider.GetRewardKey("initial_amount");
        if (claimedRewards.IsRewardAlreadyClaimed(rewardId))
            return;
        inventory.ClearExpeditionCurrency();
        inventory.AddExpeditionCurrency(Settings.InitialFtueAmountValue, null);
        claimedRewards.AddClaimedReward(rewardId, dataProvider.EventDataTtl, Data.EventType);
        SignalBus.Get<InitialExpeditionCurrencyGrantedSignal>().Invoke();
    }

    private void QueueStartEventPopup()
    {
        if (!_playerDataModel.IsStartEventPopupShown && !ftueController.Initialized)
            actionSequencer.AddAction(SequenceKind.Lobby, new ExpeditionStartEventPopupAction(_playerDataModel, expeditionToken.Token, Data.Priority ?? 0));
    }

    private ExpeditionViewData GetEventViewData() => new(
        Data.EventId, Data.Priority ?? PriorityWithoutOne, Settings.BonusKeys, Settings.CurrencyName,
        ttlCalculator.GetCurrentServerTimeWithTtl("ExpeditionChapterArchiveTtlDays", 14));
}
