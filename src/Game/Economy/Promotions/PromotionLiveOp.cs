using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Promotions.Offers;
using Oravine.Game.Economy.Promotions.Presentation;
using Oravine.Game.Economy.Promotions.Purchases;
using Oravine.Game.Economy.Promotions.Reports;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Economy.Rewards.Unclaimed;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Economy.Promotions;

/// <summary>One running promotion: its life from the listing to the end. The other files hold its offers, its showing and its purchases.</summary>
public sealed partial class PromotionLiveOp(
    ILogger logger,
    IAssetManager assetManager,
    IMetricsReporter metricsReporter,
    ITimeProvider timeProvider,
    IIapService iapService,
    IActionSequencerService actionSequencer,
    IPopupService popupService,
    IPopupSortingOrderAllocator sortingOrderAllocator,
    ITriggersBus triggersBus,
    IRemoteBundlesService remoteBundlesService,
    IConfigDefaultsService configDefaults,
    IPromotionLiveOpModelDataProvider modelDataProvider,
    IIconService iconService,
    IPromotionPurchaseService purchaseService,
    IRewardClaimStrategyFactory rewardClaimStrategyFactory,
    OffersHandlingStrategyFactory offersHandlingStrategyFactory,
    PromotionsRemoteSpriteConfig remoteSpriteConfig,
    IClaimableClientRewardsService claimableClientRewards,
    IPromotionsDeactivationService deactivationService,
    IGenericRewardsDataFlowHandler rewardsFlow,
    UnclaimedRewardsDataProvider unclaimedRewardsDataProvider,
    PromotionTriggersValidatorProvider triggersValidatorProvider,
    PromotionGroupValidatorProvider groupValidatorProvider,
    IDynamicCurrencyService dynamicCurrencies,
    IOfflineService offlineService,
    IExpeditionMediatorController expeditionMediator,
    ILiveOpsService liveOpsService) : ScheduledLiveOp<PromotionLiveOpConfig>(logger, assetManager, metricsReporter), IPromotionLiveOp, ITriggerListener
{
    public const int DefaultPriority = 1001;

    private readonly Subscriptions _subscriptions = new();

    // These outlive the event while its pop-up is open, so that a purchase under way is still paid.
    private readonly Subscriptions _purchaseResults = new();
    private readonly PromotionViewData _promotionViewData = new();
    private IPromotionPresentationHandlingStrategy? _promotionPresentationHandlingStrategy;
    private IPromotionTriggersValidator _triggersValidator = null!;
    private PromotionProgressBarController? _promotionProgressBarController;
    private int _gracePeriodMin;
    private long _endTimeWithGracePeriod;

    public override long StartTime => Data.StartDate;

    public override long EndTime => (_isPopupDisplayed ? _endTimeWithGracePeriod : Data.EndDate) + TtlDuration;

    public bool IsEventEnded => timeProvider.ServerTimeInMilliseconds >= Data.EndDate;

    public string? Type => Data.Type;

    public string? SubType => Data.SubType;

    public int Priority => Data.Priority ?? int.MaxValue;

    public bool ShowBanner => Data.ShowAsBanner && !IsAllRewardsCollected && !IsSettled;

    public string PromotionEventRewardsId => LiveOpsUtility.GetLiveOpsClientRewardsId(Type, SubType, Id);

    public bool AllOffersConsumed => _offersHandlingStrategy.AllOffersConsumed(Data.Offers.Count(IsOfferConsumed), Data.Offers.Count);

    public bool IsAllRewardsCollected => _promotionProgressBarController is not { AllMilestonesClaimed: false } && AllOffersConsumed;

    protected override LiveOpDataUpdateMode DataUpdateMode => LiveOpDataUpdateMode.Override;

    private long TtlDuration => (long)((Data.Config?.RewardsExpirationDays ?? 0) * TimeSpan.MillisecondsPerDay);

    private bool EndWhenCollectedAllRewards => Data.Config?.EndWhenCollectedAllRewards ?? true;

    private bool IsOver => State is LiveOpEventState.Ending or LiveOpEventState.Ended;

    private LiveOpThemeData Theme => Data.Theme ?? throw new InvalidDataException($"The promotion {Id} has no theme");

    private IPromotionPresentationHandlingStrategy Presentation => _promotionPresentationHandlingStrategy ??= CreatePresentation();

    public PromotionViewData GetViewData()
    {
        UpdateViewData(refreshIcon: true);
        return _promotionViewData;
    }

    public IAsset? GetBannerAsset() => _promotionPresentationHandlingStrategy?.GetBannerAsset();

    public override void Tick()
    {
        UpdateTimeLeft();
        if (TtlDuration > 0 && IsEventEnded)
            SettleAfterTheEnd();
    }

    protected override bool ShouldWaitForAssetDownload() => string.IsNullOrEmpty(Theme.localPath);

    protected override ILiveOpAssetDownloadHandler? GetAssetDownloadHandler()
    {
        UpdateAssets();
        return Presentation.GetRequiredAssets();
    }

    protected override Task<bool> InitializeAsync()
    {
        _gracePeriodMin = configDefaults.GetClientDefault("promotion_grace_min", 0);
        modelDataProvider.Load(Id, EndTime + configDefaults.GetClientDefault("promotion_ttl_days_offset", 7) * TimeSpan.MillisecondsPerDay);
        _multiLaneAutoOpenController = new(Id, modelDataProvider, liveOpsService);
        if (Data.Offers.Exists(offer => offer.Mission is { IsTab: true }))
            _promotionTabsManagement = new(Logger);
        if (Data.OffersGroups != null)
            _promotionGroupsManagement = new(Logger, Type, groupValidatorProvider);

        (_promotionViewData.Id, _promotionViewData.Priority) = (Id, Data.Priority ?? DefaultPriority);
        _promotionViewData.DynamicLocalizationList = Data.DynamicLocalizationList;
        CreateProgressBar();
        if (!UpdateData())
            return Task.FromResult(false);

        _promotionViewData.EventCompleted.Value = IsAllRewardsCollected;
        expeditionMediator.InitData(Id, Data, IsAllRewardsCollected, _promotionViewData);
        _triggersValidator = triggersValidatorProvider.GetValidator(Type);
        return Task.FromResult(!(EndWhenCollectedAllRewards && IsAllRewardsCollected));
    }

    protected override void OnDataUpdated(PromotionLiveOpConfig liveOpData)
    {
        if (State == LiveOpEventState.Ended || !UpdateData())
            return;

        SignalBus.Get<PromotionDataUpdatedSignal>().Invoke(Id);
        expeditionMediator.UpdateData(Id, Data, IsAllRewardsCollected, _promotionViewData);

        // At the event's end those of all its chapters pay what is left.
        if (PromotionUtilities.IsExpeditionAchievement(SubType) && !IsEventEnded && !expeditionMediator.IsCurrentAchMission(Id))
        {
            End();
            return;
        }

        if (TryEndIfAllOffersConsumed() || State != LiveOpEventState.Started)
            return;
        triggersBus.UnListen(this);
        ListenToTriggers();
    }

    protected override Task StartAsync()
    {
        SubscribeToRequests();
        SubscribeToPurchases();
        ListenToTriggers();

        // What its validators go by may have come during the download.
        UpdateViewData(refreshIcon: false);
        ShowPromotionIcon().Forget(ErrorTags.PromotionLiveOp);
        return Task.CompletedTask;
    }

    protected override Task EndAsync()
    {
        _promotionProgressBarController?.Deinitialize();
        _subscriptions.Clear();
        triggersBus.UnListen(this);
        CancelAndClearTriggerActions();
        ClosePopupAtTheEnd();
        HidePromotionIcon(_iconSides);

        // A banner sells without a pop-up.
        if (_isPopupDisplayed || _isPurchaseRunning)
            _eventEndedWhilePopupIsOpen = true;
        else
            _purchaseResults.Clear();
        return Task.CompletedTask;
    }

    private void ClosePopupAtTheEnd()
    {
        if (_isPopupDisplayed && IsEventEnded)
            LiveOpsUtility.TellTimeIsUp();
        SignalBus.Get<PromotionClosePopupSignal>().Invoke(new(Id));
    }

    private void CreateProgressBar()
    {
        if (Data.EventProgressBar is not { } bar)
            return;
        if (bar.Milestones is not { Count: > 0 } milestones)
        {
            Logger.Error("EventProgressBar is exist but has no milestones", ErrorTags.PromotionLiveOp);
            return;
        }

        _promotionViewData.ProgressBar = new()
        {
            ProgressBarEventData = new(Id, Type, SubType), MilestoneGoals = milestones, AutoClaim = bar.AutoClaim, EvenSpacing = bar.EvenSpacing,
        };
        _promotionProgressBarController = new(Data, _promotionViewData.ProgressBar, claimableClientRewards, modelDataProvider, rewardsFlow);
    }

    /// <returns>False when it has ended the event.</returns>
    private bool UpdateData()
    {
        _isFromOfflineCopy = offlineService.IsOffline;
        _offersHandlingStrategy = offersHandlingStrategyFactory.Create(Data.OfferTypeStrategy);
        _endTimeWithGracePeriod = Data.EndDate + _gracePeriodMin * TimeSpan.MillisecondsPerMinute;
        UpdateAssets();
        if (!Presentation.AreAssetsValid())
        {
            Logger.Error($"theme assets are missing for promotion {Id}. Ending Promotion.\n{string.Join(",", (Theme.ClientAssets ?? []).Select(asset => asset.Name))}");
            End();
            return false;
        }

        var viewData = _promotionViewData;
        (viewData.EventSubType, viewData.PromotionName, viewData.OffersGroups) = (SubType, Data.Name, Data.OffersGroups);
        (viewData.OffersHandlingStrategy, viewData.PromotionPresentationHandlingStrategy) = (_offersHandlingStrategy, Presentation);
        viewData.ClaimableFromMissionIndex = Data.Config?.ClaimableFromMissionIndex ?? 0;
        _promotionTabsManagement?.UpdateData(Data);
        _promotionGroupsManagement?.UpdateData(Data);
        _promotionProgressBarController?.UpdateData(Data);
        UpdateTimeLeft();

        PromotionAnalyticUtilities.EnrichViewAnalyticsPayload(viewData.AnalyticsPayload, Id, Data);
        PromotionAnalyticUtilities.AddImpressionFields(viewData.AnalyticsPayload, Id, Data);
        UpdateOffers();
        PromotionAnalyticUtilities.EnrichTabsAnalyticsPayload(viewData.AnalyticsPayload, _promotionTabsManagement);
        PromotionAnalyticUtilities.EnrichMilestonesAnalyticsPayload(viewData.AnalyticsPayload, viewData.ProgressBar);
        return true;
    }

    private void UpdateTimeLeft() => _promotionViewData.TimeLeft.ShowSeconds(LiveOpsUtility.TimeLeft(Data.EndDate, timeProvider.ServerTimeInMilliseconds));

    private void UpdateAssets()
    {
        Presentation.UpdateAssets(Theme, remoteBundlesService);
        if (Presentation is RemoteAssetsHandler && Presentation.TryGetTutorialAssets(out var tutorial))
            SignalBus.Get<PromotionTutorialAssetsAvailableSignal>().Invoke(new(Type, tutorial.Value));
    }

    private IPromotionPresentationHandlingStrategy CreatePresentation()
    {
        var assets = Theme.ClientAssets ?? [];
        var handlerType = RemoteAssetsHandlerType.Popup
            | (Data.DisplayIcon ? RemoteAssetsHandlerType.Badge : 0)
            | (assets.Exists(RemoteAssetsHandler.IsSprite) ? RemoteAssetsHandlerType.Sprites : 0)
            | (assets.Exists(asset => asset.Name == "info") ? RemoteAssetsHandlerType.InfoPopup : 0)
            | (assets.Exists(asset => asset.Name == "ftue") ? RemoteAssetsHandlerType.Ftue : 0);
        var remote = new RemoteAssetsHandler(Id, handlerType, _assetManager, Logger, remoteSpriteConfig, isSpritesRequired: false);
        return string.IsNullOrEmpty(Theme.localPath) ? remote : new FallbackPresentationStrategy(remote, new(), _assetManager, _metricsReporter);
    }

    private bool TryEndIfAllOffersConsumed()
    {
        if (!IsAllRewardsCollected)
            return false;

        _promotionViewData.EventCompleted.Value = true;
        if (EndWhenCollectedAllRewards)
            EndEventAsync().Forget(ErrorTags.PromotionLiveOp);
        return EndWhenCollectedAllRewards;
    }

    private async Task EndEventAsync()
    {
        SignalBus.Get<PromotionConsumedSignal>().Invoke(new(Id));
        if (_promotionProgressBarController != null)
            await _promotionProgressBarController.GetPendingTask();
        if (!IsOver)
            End();
    }
}
