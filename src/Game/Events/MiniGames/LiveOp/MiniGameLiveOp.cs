/*
 * Runs a mini-game event through the steps of the scheduled base class. StartAsync activates it on
 * the server if needed and hands the data to the controller, Tick keeps the time left and ends
 * play at the end date, and EndAsync waits for the popup to close, pays and deactivates. The asset
 * controller and the time left are shared with the controller, so both sides see the same open
 * popups and the same clock.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Activation;

namespace Oravine.Game.Events.MiniGames.LiveOp;

/// <summary>
/// The event of one mini-game: it downloads the looks, activates the event, hands it to its controller, and pays at the end
/// what the player has not taken. It outlives the end of play until the rewards expire.
/// </summary>
public sealed class MiniGameLiveOp : ScheduledLiveOp<MiniGameLiveOpData>, IHostLiveOp
{
    private readonly ILiveOpsActivationService _liveOpsActivationService;
    private readonly ILiveOpsIdentifierLookupService _liveOpsIdentifierLookupService;
    private readonly ITimeProvider _timeProvider;
    private readonly IGameShutdownCancellationTokenProvider _shutdownCancellationTokenProvider;
    private readonly IMiniGameLiveOpAssetController _assetController;
    private readonly IMiniGameLiveOpController _miniGameLiveOpController;
    /// <summary>
    /// The controller keeps this very object and passes it to the icon and the popup. Only its
    /// value may change, or they would go on following an old clock.
    /// </summary>
    private readonly BindableProperty<TimeSpan> _timeLeft = new();
    private readonly Subscriptions _subscriptions = new();
    private CancellationToken _shutdownToken;

    public MiniGameLiveOp(
        ILogger logger, IAssetManager assetManager, IMetricsReporter metricsReporter, ILiveOpsActivationService liveOpsActivationService,
        ILiveOpsIdentifierLookupService liveOpsIdentifierLookupService, ITimeProvider timeProvider,
        IGameShutdownCancellationTokenProvider shutdownCancellationTokenProvider, Container container) : base(logger, assetManager, metricsReporter)
    {
        (_liveOpsActivationService, _liveOpsIdentifierLookupService) = (liveOpsActivationService, liveOpsIdentifierLookupService);
        (_timeProvider, _shutdownCancellationTokenProvider) = (timeProvider, shutdownCancellationTokenProvider);
        // One asset controller serves both: the popups the controller opens through it are those
        // IsPopupOpened sees here, and the assets downloaded here are those the controller shows.
        _assetController = container.Create<MiniGameLiveOpAssetController>();
        _miniGameLiveOpController = container.Create<MiniGameLiveOpController>(_assetController);
    }

    public override long StartTime => Data.StartDate;

    /// <summary>Play ends earlier, at the end date.</summary>
    public override long EndTime => Data.RewardsExpiration;

    public SequenceKind HostSequenceKind => SequenceKind.MiniGame;

    public string? AnalyticsEventId => Data.EventId;

    public bool IsHostScreenOpen => IsPopupOpened;

    public bool CanShowHostedAutoPopup => IsPopupOpened && State == LiveOpEventState.Started && _miniGameLiveOpController.CanShowHostedAutoPopup;

    protected override LiveOpDataUpdateMode DataUpdateMode => LiveOpDataUpdateMode.Override;

    /// <summary>
    /// There are two deadlines. Between EndDate and RewardsExpiration play is over but rewards can
    /// still be paid; from RewardsExpiration on the event does not start at all.
    /// </summary>
    private bool HasLiveOpExpired => _timeProvider.ServerTimeInMilliseconds >= Data.RewardsExpiration;

    private bool HasLiveOpTimeOver => _timeProvider.ServerTimeInMilliseconds >= Data.EndDate;

    private bool IsPopupOpened => _assetController.IsPopupOpen(LiveOpConst.Popup);

    public override void Tick()
    {
        if (State is not (LiveOpEventState.Starting or LiveOpEventState.Started))
            return;
        // The time left is still updated after End, so that those who follow it see that the time
        // has run out.
        if (HasLiveOpTimeOver)
            End();
        UpdateTimeLeft();
    }

    protected override bool ShouldWaitForAssetDownload() => true;

    protected override ILiveOpAssetDownloadHandler GetAssetDownloadHandler()
    {
        // The handler is given the list of assets as it stands, so the list has to be filled from
        // the theme first.
        UpdateAssets();
        return new RequiredAssetDownloadHandler(Id, _assetManager, _assetController.Assets, Logger);
    }

    protected override Task<bool> InitializeAsync()
    {
        UpdateTimeLeft();
        _shutdownToken = _shutdownCancellationTokenProvider.Token;
        // An event past its end date still passes. With an end at 1000 and an expiration at 5000,
        // a start at 3000 goes on to the controller, which pays what is owed instead of showing
        // the icon.
        return Task.FromResult(!HasLiveOpExpired);
    }

    protected override void OnDataUpdated(MiniGameLiveOpData liveOpData)
    {
        // The assets follow only data that is active and that the controller has accepted. After
        // the event has ended the controller refuses new data, and the assets stay as they are.
        if (liveOpData.Status == LiveOpConst.Active && _miniGameLiveOpController.TryToUpdatedData(liveOpData))
            UpdateAssets();
    }

    protected override async Task StartAsync()
    {
        // Only an eligible or future event has to be activated. Any other status, such as active,
        // goes straight to the controller.
        var isEligible = Data.Status is not (LiveOpConst.Eligible or LiveOpConst.Future) || await TryActivateLiveOp();
        // The state is read again because Tick may have ended the event during the activation. The
        // signal lets the controller end the event early, when the last stage is done. A failure
        // ends the event only if nothing else has done so yet.
        if (isEligible && State == LiveOpEventState.Starting && await _miniGameLiveOpController.Initialize(Data, _timeLeft))
            _subscriptions.On(SignalBus.Get<EndMiniGameLiveOpSignal>(), Data.EventId, End);
        else if (State == LiveOpEventState.Starting)
            End();
    }

    protected override async Task EndAsync()
    {
        try
        {
            // The player is told only when time ran out under an open popup, not when the game
            // ended by itself.
            if (IsPopupOpened && HasLiveOpTimeOver)
                LiveOpsUtility.TellTimeIsUp();
            // This comes before the wait for the popup, so the game can prepare while it is still
            // on screen. HandleEndEvent asks for it again, which does nothing for a strategy
            // already prepared.
            _miniGameLiveOpController.PrepareForEndEvent();
            if (_miniGameLiveOpController.ShouldHideIconImmediately)
                _miniGameLiveOpController.HideIcon(Data);
            _subscriptions.Clear();
            // Paying and taking the parts down wait until the player has closed the popup, because
            // the popup works with those parts. The shutdown token breaks off the wait.
            if (IsPopupOpened)
                await Wait.Until(() => !IsPopupOpened, _shutdownToken);

            // All events end with the game, and this one goes on at the next start. One that was taken off the list or ended
            // by its game before its time has nothing to pay.
            if (_shutdownToken.IsCancellationRequested || !(HasLiveOpTimeOver || _miniGameLiveOpController.IsCompletedAllStages))
                return;
            // False means there is a stored state but its data could not be used. The event is
            // then neither deactivated nor announced as ended.
            if (!await _miniGameLiveOpController.HandleEndEvent(Data))
                return;
            _liveOpsActivationService.DeactivateLiveOps(Id, Data.ParentEventId, completed: true);
            SignalBus.Get<MiniGameEndedSignal>().Invoke(Id);
        }
        catch (OperationCanceledException) when (_shutdownToken.IsCancellationRequested)
        {
            // The next start pays.
        }
        finally
        {
            // This runs on each way out, the early returns and exceptions included, so the icon
            // and the parts do not outlive the event.
            _miniGameLiveOpController.Deinitialize();
        }
    }

    private async Task<bool> TryActivateLiveOp()
    {
        var reply = await _liveOpsActivationService.ActivateLiveOps<MiniGameLiveOpActivationConfig>(Id, Data.ParentEventId);
        // A success without a config counts as a failure too, since the controller cannot work
        // without one.
        if (reply is not { IsSuccess: true, Data.Config: { } config })
        {
            Logger.Error($"Can't activate event, id: {Id}, error: {reply.Error}", MiniGameUtils.LogTag);
            SignalBus.Get<MiniGameActivatedFailedSignal>().Invoke(new() { EventId = Id, Error = reply.Error });
            return false;
        }

        // The data is completed before it is cached and announced, because both pass on this same
        // Data. Analytics missing from the reply leave the earlier ones in place.
        Data.Config = config;
        Data.Analytics = reply.Data.Analytics ?? Data.Analytics;
        Data.Status = LiveOpConst.Active;
        if (Data.MatchTarget is { Length: > 0 } target)
            _liveOpsIdentifierLookupService.Register(Id, new(Data.EventType, Data.EventSubType, target));

        // An offline start reads the cached list, and must not begin the event anew.
        _liveOpsActivationService.UpdateCachedLiveOpDataAfterActivation(Id, Data.EventType ?? "", Data);
        // The controller reads this in Initialize and then announces the start of a stage.
        Data.IsFirstActivation = true;
        SignalBus.Get<MiniGameActivatedSignal>().Invoke(Data);
        return true;
    }

    private void UpdateAssets() => _assetController.UpdateAsset(Data.Theme?.ClientAssets ?? []);

    private void UpdateTimeLeft()
    {
        // The timers that follow it write a new text each time, and show no fractions of a second.
        var left = LiveOpsUtility.TimeLeft(Data.EndDate, _timeProvider.ServerTimeInMilliseconds);
        // Going from 90.7 to 90.2 seconds writes nothing, and going on to 89.9 does. At zero or
        // below it is written each time, so the end is not missed when the whole seconds are
        // equal, as with 0.4 and 0.
        if ((long)left.TotalSeconds != (long)_timeLeft.Value.TotalSeconds || left <= TimeSpan.Zero)
            _timeLeft.Value = left;
    }
}
