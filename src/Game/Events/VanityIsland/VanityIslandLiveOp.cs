using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Events.VanityIsland.Flow;
using Oravine.Game.Events.VanityIsland.Season;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Activation;

namespace Oravine.Game.Events.VanityIsland;

/// <summary>One season of the island, with all that belongs to it. The player is either in the lobby or on the island.</summary>
public sealed class VanityIslandLiveOp(
    ILogger logger, IAssetManager assetManager, IMetricsReporter metricsReporter, ILiveOpsActivationService liveOpsActivationService,
    IActionSequencerService actionSequencerService, IConfigDefaultsService configDefaultsService, ITimeProvider timeProvider, IVanityIslandDataProvider dataProvider,
    IVanityIslandActiveEvent vanityIslandActiveEvent, IGenericRewardsDataFlowHandler rewardsDataFlowHandler, IClaimableClientRewardsService claimedRewards, Container container)
    : ScheduledLiveOp<VanityIslandLiveOpConfig>(logger, assetManager, metricsReporter)
{
    public const string LogTag = "vanity";

    private const int DefaultBufferDays = 7;

    private readonly VanityIslandViewData _viewData = new();
    private readonly VanityIslandAssetsController _assetsController = container.Create<VanityIslandAssetsController>();
    private readonly Subscriptions _restart = new();
    private readonly Subscriptions _inLobby = new();
    private readonly Subscriptions _onIsland = new();

    private CancellationTokenSource? _cancellationTokenSource = new();
    private VanityIslandTokensController? _tokensController;
    private VanityIslandProgressionController? _progressionController;

    /// <summary>The player is on this season's island, or on the way there.</summary>
    private bool _isVisited;

    private bool _isRegistered;

    public override long StartTime => Data.StartDate;

    public override long EndTime => Data.EndDate;

    protected override LiveOpDataUpdateMode DataUpdateMode => LiveOpDataUpdateMode.Additive;

    private long ExpirationTime => Data.EndDate
        + configDefaultsService.GetClientDefault("vanity_island_expiration_buffer_in_days", DefaultBufferDays) * (long)TimeSpan.MillisecondsPerDay;

    private string GrandPrizeId => $"vanity_grand_prize_{Id}";

    public override void Tick()
    {
        if (State == LiveOpEventState.Started)
            UpdateTimeLeft();
    }

    protected override ILiveOpAssetDownloadHandler GetAssetDownloadHandler() =>
        _assetsController.GetAssetDownloadHandler(Id, Data, _viewData, _cancellationTokenSource?.Token ?? new(canceled: true));

    protected override bool ShouldWaitForAssetDownload() => true;

    protected override Task<bool> InitializeAsync()
    {
        if (dataProvider.GetOrCreate(Id, ExpirationTime, out var data))
            data.SetTokens(Data.Settings.InitialTokens);
        (_viewData.Id, _viewData.Priority, _viewData.GrandPrizeRewards) = (Id, Data.Priority ?? VanityIslandLiveOpRegistry.VanityPriorityMin, Data.Store.GrandPrize);
        _tokensController = container.Create<VanityIslandTokensController>(Data, _viewData, data);
        _progressionController = new(data, _viewData, Data, _tokensController, rewardsDataFlowHandler, _assetsController.GetIslandItemAsset);
        _progressionController.AllCompleted += GrantGrandPrize;
        _viewData.Tokens.Value = data.Tokens;
        _progressionController.InitializeViewData();
        EnrichAnalyticsPayload();
        _restart.On<GameRestartSignal>(OnGameSoftReload);
        return Task.FromResult(true);
    }

    protected override void OnDataUpdated(VanityIslandLiveOpConfig liveOpData)
    {
        (Data.Store, Data.Analytics) = (liveOpData.Store, liveOpData.Analytics);
        ShowData();
    }

    protected override async Task StartAsync()
    {
        UpdateTimeLeft();
        await ActivateLiveOp();
        if (State is LiveOpEventState.Ending or LiveOpEventState.Ended)
            return;

        // The prize may have been won just before the game was closed.
        if (_progressionController!.IsAllCompleted)
            GrantGrandPrize();
        _tokensController!.Initialize();
        dataProvider.GetOrCreate(Id, ExpirationTime, out var data);
        vanityIslandActiveEvent.Register(Id, data, _tokensController, _progressionController);
        _isRegistered = true;

        // The badge can be pressed as soon as it stands.
        WaitInLobby();
        var hasBadge = await _assetsController.ShowBadge();
        if (State is LiveOpEventState.Ending or LiveOpEventState.Ended)
            _assetsController.HideBadge();
        else if (!hasBadge)
            throw new InvalidOperationException($"Failed to start {Id} as the lobby badge failed to load");
    }

    protected override Task EndAsync()
    {
        if (_isRegistered)
            vanityIslandActiveEvent.UnRegister(Id);
        _isRegistered = false;
        if (_progressionController != null)
            _assetsController.HideBadge();
        _progressionController?.DeInitialize();
        _tokensController?.DeInitialize();

        // Not cancelled: a player on the island still needs the way back.
        _cancellationTokenSource?.Dispose();
        _cancellationTokenSource = null;
        if (_isVisited)
        {
            if (timeProvider.ServerTimeInMilliseconds >= Data.EndDate)
                LiveOpsUtility.TellTimeIsUp();
            SignalBus.Get<VanityIslandCloseStoreSignal>().Invoke();
            SignalBus.Get<VanityIslandExitVanitySignal>().Invoke();
        }
        _inLobby.Clear();
        _onIsland.Clear();
        _restart.Clear();
        return Task.CompletedTask;
    }

    private void UpdateTimeLeft() => _viewData.TimeLeft.ShowSeconds(TimeSpan.FromMilliseconds(Data.EndDate - timeProvider.ServerTimeInMilliseconds));

    private async Task ActivateLiveOp()
    {
        if (Data.Status is not (LiveOpConst.Eligible or LiveOpConst.Future))
            return;
        var activated = await liveOpsActivationService.ActivateOrThrow<VanityIslandLiveOpConfig>(Id, null, "vanity island");
        (Data.Status, Data.Analytics) = (activated.Status, activated.Analytics);
        (Data.Store.StageRewards, Data.Store.GrandPrize) = (activated.Store.StageRewards, activated.Store.GrandPrize);
        ShowData();
        liveOpsActivationService.UpdateCachedLiveOpDataAfterActivation(Id, Data.EventType ?? VanityIslandLiveOpRegistry.VanityTypeName, Data);
        SignalBus.Get<VanityIslandLiveOpActivatedSignal>().Invoke(_viewData);
    }

    private void ShowData()
    {
        _viewData.GrandPrizeRewards = Data.Store.GrandPrize;
        EnrichAnalyticsPayload();
        _progressionController?.UpdateViewData();
    }

    private void EnrichAnalyticsPayload()
    {
        _viewData.AnalyticParams = Data.Analytics;
        Data.Analytics["event_id"] = Id;
        Data.Analytics["start_date"] = Data.StartDate;
        Data.Analytics["end_date"] = Data.EndDate;
        Data.Analytics["duration"] = TimeSpan.FromMilliseconds(Data.EndDate - Data.StartDate).TotalMinutes;
    }

    private void WaitInLobby() => _inLobby.On(SignalBus.Get<VanityIslandEnterIslandSignal>(), EnterVanity);

    private void EnterVanity(string source)
    {
        _isVisited = true;
        _inLobby.Clear();
        _onIsland
            .On(SignalBus.Get<VanityIslandOpenShopSignal>(), OnOpenShopRequested)
            .On(SignalBus.Get<VanityIslandShowCompletionPopupSignal>(), () => OnShowCompletionPopup().Forget(LogTag))
            .On(SignalBus.Get<VanityIslandOnCompleteAllItemsSignal>(), CompleteAllItems)
            .On(SignalBus.Get<VanityIslandExitVanitySignal>(), ExitVanity);
        _assetsController.EnterVanity(source, onFailed: BackToLobby);
    }

    private void ExitVanity()
    {
        BackToLobby();
        _assetsController.ExitVanity();
    }

    private void BackToLobby()
    {
        _isVisited = false;
        _onIsland.Clear();
        _inLobby.Clear();
        if (State is LiveOpEventState.Starting or LiveOpEventState.Started)
            WaitInLobby();
    }

    private void OnOpenShopRequested(VanityIslandOpenShopSignalPayload payload)
    {
        _viewData.StoreOpenReason = payload.source;
        _assetsController.ShowStore(payload.lastItemClicked);
    }

    private async Task OnShowCompletionPopup()
    {
        try
        {
            await _assetsController.ShowCompletionPopupAndWaitForClose();
        }
        finally
        {
            SignalBus.Get<VanityIslandCompletionPopupClosedSignal>().Invoke();
        }
    }

    /// <summary>Grants it at once, and only once; the last visit to the store presents it.</summary>
    private void GrantGrandPrize()
    {
        if (Data.Store.GrandPrize is not { } prize || claimedRewards.IsRewardAlreadyClaimed(GrandPrizeId))
            return;
        rewardsDataFlowHandler.QueueRewards(prize.Rewards, GrandPrizePayload(), GrandPrizeId);
        claimedRewards.AddClaimedReward(GrandPrizeId, ExpirationTime, LogTag);
    }

    private void CompleteAllItems()
    {
        if (Data.Store.GrandPrize is { } prize)
            actionSequencerService.AddAction(SequenceKind.Lobby, new PlayClaimRewardsAnimationFlowAction(prize.Rewards, _viewData.Priority, GrandPrizePayload()));
        actionSequencerService.AddAction(SequenceKind.Lobby, _assetsController.CreateShowEndPopup());
        ExitVanity();
    }

    private InventoryUpdatePayload GrandPrizePayload()
    {
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.VanitySeasonCompleted);
        payload.ExtraInfo["event_id"] = Id;
        return payload;
    }

    private void OnGameSoftReload()
    {
        _cancellationTokenSource?.Cancel();
        _cancellationTokenSource?.Dispose();
        _cancellationTokenSource = null;
    }
}
