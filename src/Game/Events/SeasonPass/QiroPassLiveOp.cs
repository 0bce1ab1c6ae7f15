using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.SeasonPass.Assets;
using Oravine.Game.Events.SeasonPass.Balance;
using Oravine.Game.Events.SeasonPass.Flow;
using Oravine.Game.Events.SeasonPass.Reports;
using Oravine.Game.Events.SeasonPass.Rewards;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Activation;

namespace Oravine.Game.Events.SeasonPass;

/// <summary>One season pass: activates it, builds its parts, and ends it in time, or as soon as a buyer has completed it.</summary>
public sealed class QiroPassLiveOp(
    ILogger logger, IAssetManager assetManager, IMetricsReporter metrics, Container container, ITimeProvider timeProvider, ILiveOpsActivationService activation,
    IGameStateManager gameState, IGameShutdownCancellationTokenProvider shutdown, IQiroPassEventsManager passes, IQiroPassBalanceDataProvider balance)
    : ScheduledLiveOp<QiroPassLiveOpData>(logger, assetManager, metrics), IActivationScheduledLiveOp
{
    private readonly IQiroPassAssetsController _assets = container.Create<QiroPassAssetsController>();
    private readonly CancellationToken _cancellationToken = shutdown.Token;

    private QiroPassProgressController? _progress;
    private QiroPassLiveOpData? _activated;

    public override long StartTime => Data.StartDate;

    public override long EndTime => Data.EndDate;

    public override bool IsGameStateValid => gameState.GameState is GameState.LOBBY or GameState.NOTINITIALIZED;

    public bool Started => Data.Status == LiveOpConst.Active;

    protected override LiveOpDataUpdateMode DataUpdateMode => LiveOpDataUpdateMode.Override;

    private bool IsEventCompleted => Data.IsQiroPassCompleted() && _progress is { IsPurchaseInProgress: false }
        && balance.TryGetPurchased(Data.EventId, out var purchased) && purchased
        && balance.TryGetFirstRewardsClaimed(Data.EventId, out var claimed) && claimed;

    public override void Tick()
    {
        if (IsEventCompleted)
            End();
        _progress!.UpdateTimer();
    }

    protected override bool ShouldWaitForAssetDownload() => true;

    protected override ILiveOpAssetDownloadHandler GetAssetDownloadHandler() => _assets.GetAssetDownloadHandler(Data);

    protected override async Task<bool> InitializeAsync()
    {
        var rewards = container.Create<QiroPassRewardsController>(Data);
        var analytics = container.Create<QiroPassAnalyticsController>(Data, rewards);
        _progress = container.Create<QiroPassProgressController>(Data, rewards, analytics, _assets, _cancellationToken);
        if (await _progress.TryInitializeAsync())
            return true;

        // The game has ended while the theme was loaded.
        if (_cancellationToken.IsCancellationRequested)
            return false;
        throw new InvalidOperationException($"Attempt for the initialization of the Qiro Pass V2 schedule for the event {Id} with status {Data.Status} was not successful");
    }

    protected override async Task StartAsync()
    {
        await ActivateIfNeeded();
        if (State != LiveOpEventState.Starting)
            return;
        _progress!.Start(isActivatedInThisSession: _activated != null);
        passes.RegisterEvent(Data, _assets.GetAssets()!);
        if (_activated != null)
            SignalBus.Get<QiroPassAnalyticsSignal>().Invoke(new(Id, QiroPassAnalyticsType.Activated));
    }

    protected override void OnDataUpdated(QiroPassLiveOpData data)
    {
        // A list that set out before the activation may arrive after it.
        if (_activated != null && IsToBeActivated(data))
            TakeOver(data, _activated);
        _progress?.UpdateData(data);
        passes.UpdateEvent(data);
    }

    protected override async Task EndAsync()
    {
        if (_progress != null && await _progress.TryEndAsync(isEligibleForEndFlow: Data.IsEventEnded(timeProvider) || IsEventCompleted) && Data.IsEventEnded(timeProvider))
            balance.RemoveEvent(Data.PerksId);
        passes.UnregisterEvent(Data.EventId);
    }

    private static bool IsToBeActivated(QiroPassLiveOpData data) => data.Status is LiveOpConst.Eligible or LiveOpConst.Future;

    private static void TakeOver(QiroPassLiveOpData data, QiroPassLiveOpData activated) =>
        (data.Status, data.Config, data.State, data.Analytics) = (LiveOpConst.Active, activated.Config, activated.State, activated.Analytics);

    private async Task ActivateIfNeeded()
    {
        if (!IsToBeActivated(Data))
            return;

        var result = await activation.ActivateLiveOps<QiroPassLiveOpData>(Id, Data.ParentEventId);
        if (!result.IsSuccess)
        {
            SignalBus.Get<QiroPassActivationFailedSignal>().Invoke(new(Id, Data.EventType, result.Error));
            throw new InvalidOperationException(
                $"Attempt for the activation of the Qiro Pass V2 schedule for the event {Id} with status {Data.Status} was not successful. Error: {result.Error}");
        }

        TakeOver(Data, _activated = result.Data!);
        _progress!.UpdateData(Data);

        // Before the vault's missions get the rewards that they show, which have no written form.
        activation.UpdateCachedLiveOpDataAfterActivation(Id, Data.EventType!, Data);
    }
}
