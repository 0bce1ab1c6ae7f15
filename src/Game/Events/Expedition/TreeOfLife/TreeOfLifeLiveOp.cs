using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Utilities;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.Expedition.TreeOfLife.Popup;
using Oravine.Game.Events.Expedition.TreeOfLife.Reports;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Activation;

namespace Oravine.Game.Events.Expedition.TreeOfLife;

/// <summary>One tree from its first listing to its end. It sets up all that lives with the event, and takes it down.</summary>
public sealed class TreeOfLifeLiveOp(
    ILogger logger, IAssetManager assetManager, IMetricsReporter metricsReporter, ITimeProvider timeProvider, IExpeditionActiveEvent activeEvent,
    IGameShutdownCancellationTokenProvider shutdownTokenProvider, ILiveOpsActivationService activationService, ITtlCalculator ttlCalculator,
    TreeOfLifeCurrencyRegistrar currencyRegistrar, TreeOfLifeImmediateExpeditionRewardProvider immediateRewards,
    CachedFactory<string, TreeOfLifeDataModel> dataModelFactory, CachedFactory<string, TreeOfLifeProductionHandler> handlerFactory,
    ITreeOfLifePopupController popupController, ITreeOfLifeAssetsController assetsController, ITreeOfLifeProgressController progressController,
    ITreeOfLifeBadgeController badgeController, ITreeOfLifeFtueController ftueController, ITreeOfLifeAnalyticsDataProvider analyticsDataProvider)
    : ScheduledLiveOp<TreeOfLifeLiveOpData>(logger, assetManager, metricsReporter)
{
    private readonly BindableProperty<TimeSpan> _eventTimeLeft = new();
    private CancellationTokenSource? _liveOpCts;
    private TreeOfLifeDataModel _dataModel = null!;
    private TreeOfLifeProductionHandler? _productionHandler;

    public override long StartTime => Data.StartDate;

    public override long EndTime => Data.EndDate;

    protected override LiveOpDataUpdateMode DataUpdateMode => LiveOpDataUpdateMode.Override;

    private bool IsOver => timeProvider.ServerTimeInMilliseconds >= Data.EndDate;

    private TreeOfLifeSettings Settings => Data.Config?.Settings ?? new();

    private List<TreeOfLifeStageConfig>? Stages => Data.Config?.Stages;

    public override void Tick()
    {
        _productionHandler?.UpdateCountdown();
        _eventTimeLeft.ShowSeconds(LiveOpsUtility.TimeLeft(Data.EndDate, timeProvider.ServerTimeInMilliseconds));
    }

    protected override bool ShouldWaitForAssetDownload() => true;

    protected override ILiveOpAssetDownloadHandler GetAssetDownloadHandler()
    {
        assetsController.RegisterAssets(Data.Theme?.ClientAssets);
        return new RequiredAssetDownloadHandler(Id, _assetManager, assetsController.Assets, Logger);
    }

    protected override Task<bool> InitializeAsync()
    {
        _liveOpCts = CancellationTokenSource.CreateLinkedTokenSource(shutdownTokenProvider.Token);
        _dataModel = dataModelFactory.Create(Id);
        _dataModel.Initialize(Id, ttlCalculator.GetTimeWithTtl(
            Data.EndDate, TreeOfLifeConst.PlayerDataExtraTtlDaysKey, TreeOfLifeConst.PlayerDataExtraTtlDaysDefault));
        return Task.FromResult(true);
    }

    protected override void OnDataUpdated(TreeOfLifeLiveOpData liveOpData) { }

    protected override async Task StartAsync()
    {
        if (_liveOpCts is not { IsCancellationRequested: false } source)
            return;
        var token = source.Token;
        var isActive = await TryActivateLiveOpAsync();
        if (token.IsCancellationRequested)
            return;
        if (!isActive)
        {
            End();
            return;
        }

        var (settings, stages) = (Settings, Stages);
        currencyRegistrar.RegisterCurrencies(settings.CurrencyNameActivate, settings.CurrencyName, Data.EndDate);
        immediateRewards.SetCurrencyNames(settings.CurrencyNameActivate, settings.CurrencyName);
        _productionHandler = handlerFactory.Create(Id);
        _productionHandler.Initialize(_dataModel, stages, stages.Find(_dataModel.CurrentStage) ?? stages?.FirstOrDefault(), token);
        analyticsDataProvider.Initialize(Data, _dataModel, _productionHandler);
        await popupController.InitializeAsync(
            Id, stages, settings.CurrencyName, _eventTimeLeft, token, settings.TooltipAutoCloseSeconds, settings.FtueActive);
        if (token.IsCancellationRequested)
            return;

        progressController.Initialize(Id, stages, settings.CurrencyName, settings.StarterCap);
        badgeController.Initialize(Id, settings.CurrencyName);
        ftueController.Initialize(
            Id, settings.CurrencyNameActivate, settings.CurrencyName, settings.FtueActive && stages != null, stages.Find(0)?.PointsPerStage ?? 0);
    }

    protected override void OnEventFailed(string message) =>
        Logger.Error($"[TreeOfLife] event {Id} failed at step '{message}'", TreeOfLifeConst.ErrorTag);

    protected override Task EndAsync()
    {
        try
        {
            // A tree that was never set up leaves alone what another event may have set up.
            if (_productionHandler != null)
                DeinitializeParts();
            if (IsOver)
                activationService.DeactivateLiveOps(Id, null, completed: true);
            return Task.CompletedTask;
        }
        finally
        {
            _liveOpCts = _liveOpCts.CancelAndDispose();
        }
    }

    private void DeinitializeParts()
    {
        ftueController.Deinitialize();
        badgeController.Deinitialize(Id);
        popupController.Deinitialize();
        progressController.Deinitialize();
        analyticsDataProvider.Deinitialize();
        _productionHandler?.Dispose();
        _productionHandler = null;
    }

    private async Task<bool> TryActivateLiveOpAsync()
    {
        if (Data.Status is not (LiveOpConst.Eligible or LiveOpConst.Future))
            return true;

        // It is a child of the expedition, which may still be waiting for its first chapter.
        await Wait.Until(() => activeEvent.IsActive || IsOver || _liveOpCts == null);
        if (!activeEvent.IsActive)
            return false;

        var result = await activationService.ActivateLiveOps<TreeOfLifeLiveOpData>(Id, activeEvent.EventId);
        if (!result.IsSuccess)
        {
            Logger.Error($"[TreeOfLife] activation failed for event {Id}: {result.Error}", TreeOfLifeConst.ErrorTag);
            return false;
        }

        if (result.Data is not { } activated)
            return true;
        Data.Status = activated.Status;
        Data.Config = activated.Config ?? Data.Config;
        Data.Theme = activated.Theme ?? Data.Theme;
        activationService.UpdateCachedLiveOpDataAfterActivation(Id, Data.EventType, Data);
        return true;
    }
}
