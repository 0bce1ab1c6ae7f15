/*
 * Runs the two invitation events, the permanent one and the timed bonus, on a shared base.
 * Starting an event activates it at the backend if its status still asks for that, stores the
 * reply in its Data and hands the Data to the controller. Later updates take the same way through
 * OnDataUpdated, and the end of an event withdraws its data from the controller. The permanent
 * event also listens for new backend state between initialization and end, and the bonus signals
 * its activation and its regular end.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.Home.Social.InviteFriends.Data;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Activation;

namespace Oravine.Game.Home.Social.InviteFriends.LiveOps;

/// <summary>An event that hands all that it learns to the controller.</summary>
public abstract class InviteFriendsLiveOpBase<TData>(
    IInviteFriendsController controller, ILogger logger, IAssetManager assetManager, IMetricsReporter metricsReporter,
    ILiveOpsActivationService activationService, IInviteFriendsAssetService assetService)
    : ScheduledLiveOp<TData>(logger, assetManager, metricsReporter) where TData : InviteFriendsEventData
{
    public override long StartTime => Data.StartDate;

    public override long EndTime => Data.EndDate;

    protected override LiveOpDataUpdateMode DataUpdateMode => LiveOpDataUpdateMode.Override;

    protected IInviteFriendsController Controller => controller;

    protected ILiveOpsActivationService ActivationService => activationService;

    /// <summary>As the log calls the event.</summary>
    protected abstract string Kind { get; }

    public override void Tick()
    {
    }

    protected override Task<bool> InitializeAsync() => Task.FromResult(true);

    /// <summary>
    /// Assets are requested in any state, so a download can begin before the start. The controller
    /// hears only of events that are starting or started, so one that is waiting or over can't
    /// enter the merge.
    /// </summary>
    protected override void OnDataUpdated(TData liveOpData)
    {
        assetService.OnAssetUpdate(liveOpData.EventId, liveOpData.Theme?.ClientAssets);
        if (State is LiveOpEventState.Starting or LiveOpEventState.Started)
            controller.OnDataUpdated(liveOpData, State);
    }

    /// <summary>
    /// Activation comes first because its reply fills in the data that the controller merges. The
    /// explicit update afterwards is needed since data that came before the start was kept from the
    /// controller.
    /// </summary>
    protected override async Task StartAsync()
    {
        await TryActivateLiveOp();
        // It may have been ended during the wait.
        if (State == LiveOpEventState.Starting)
            OnDataUpdated(Data);
    }

    protected override ILiveOpAssetDownloadHandler GetAssetDownloadHandler() => assetService.GetAssetDownloadHandler(Data.EventId, Data.Theme?.ClientAssets);

    /// <summary>
    /// An implementation stores the reply in Data before it calls KeepActivated, and does nothing
    /// when Activate gives null.
    /// </summary>
    protected abstract Task TryActivateLiveOp();

    /// <summary>None for an event that is active already.</summary>
    protected async Task<TReply?> Activate<TReply>() where TReply : class => Data.Status is InviteFriendsConst.ELIGIBLE or InviteFriendsConst.FUTURE
        ? await activationService.ActivateOrThrow<TReply>(Data.EventId, parentId: null, $"{Kind} invite friends")
        : null;

    /// <summary>
    /// The new status makes a later Activate return null instead of activating again. Data is
    /// passed to the cache as it is now, so the reply has to be in it already.
    /// </summary>
    protected void KeepActivated()
    {
        Data.Status = InviteFriendsConst.ACTIVE;
        activationService.UpdateCachedLiveOpDataAfterActivation(Id, Data.EventType, Data);
    }
}

/// <summary>The event that carries the feature. The backend's state of the invitations replaces its definition.</summary>
public sealed class PermanentInviteFriendsLiveOp(
    IInviteFriendsController inviteFriendsController, ILogger logger, IAssetManager assetManager, IMetricsReporter metricsReporter,
    ILiveOpsActivationService liveOpsActivationService, IInviteFriendsAssetService inviteFriendsAssetService)
    : InviteFriendsLiveOpBase<PermanentInviteFriendsLiveOpData>(
        inviteFriendsController, logger, assetManager, metricsReporter, liveOpsActivationService, inviteFriendsAssetService)
{
    private readonly Subscriptions _subscriptions = new();

    protected override string Kind => "permanent";

    /// <summary>
    /// The permanent pop-up is the last fallback: without it the controller has none to show.
    /// </summary>
    protected override bool ShouldWaitForAssetDownload() => true;

    /// <summary>
    /// Subscribes before the start, so a state that arrives early is already stored in Data and
    /// goes to the controller with the start.
    /// </summary>
    protected override Task<bool> InitializeAsync()
    {
        _subscriptions.On(SignalBus.Get<InviteFriendsServerStateDataUpdateSignal>(), OnServerState);
        return base.InitializeAsync();
    }

    /// <summary>
    /// Unsubscribes first, so that no later backend state can bring the ended event back into the
    /// controller.
    /// </summary>
    protected override Task EndAsync()
    {
        _subscriptions.Clear();
        Controller.EndSingleEvent(Data);
        return Task.CompletedTask;
    }

    protected override async Task TryActivateLiveOp()
    {
        if (await Activate<PermanentInviteFriendsLiveOpActivationData>() is not { } reply)
            return;
        Data.InviteFriendsInfo = reply.InviteFriendsInfo;
        KeepActivated();
    }

    /// <summary>
    /// Replaces the whole information and then takes the path of an ordinary update, including the
    /// check of the event's state.
    /// </summary>
    private void OnServerState(InviteFriendsServerStateData state)
    {
        Data.InviteFriendsInfo = state.InviteFriendsInfo;
        OnDataUpdated(Data);
    }
}

/// <summary>The event that adds rewards for a while.</summary>
public sealed class InviteFriendsBonusLiveOp(
    ILogger logger, IAssetManager assetManager, IMetricsReporter metricsReporter, IInviteFriendsAssetService inviteFriendsAssetService,
    IInviteFriendsController inviteFriendsController, ILiveOpsActivationService liveOpsActivationService, ITimeProvider timeProvider)
    : InviteFriendsLiveOpBase<InviteFriendsLiveOpData>(
        inviteFriendsController, logger, assetManager, metricsReporter, liveOpsActivationService, inviteFriendsAssetService)
{
    // At its end the state is another one already.
    private bool _wasStarted;

    protected override string Kind => "bonus";

    /// <summary>
    /// The start needn't wait, as the controller shows the permanent pop-up until the bonus one is
    /// cached.
    /// </summary>
    protected override bool ShouldWaitForAssetDownload() => false;

    protected override async Task StartAsync()
    {
        await base.StartAsync();
        // Stays false if the event was ended while the activation was awaited, and EndAsync then
        // reports no end.
        _wasStarted = State == LiveOpEventState.Starting;
    }

    protected override Task EndAsync()
    {
        // Only a bonus that started and has reached its end date by server time is reported and
        // deactivated as completed. One that is withdrawn earlier just leaves the controller.
        if (_wasStarted && timeProvider.ServerTimeInMilliseconds >= Data.EndDate)
        {
            // Before the controller forgets the event that is reported.
            SignalBus.Get<InviteFriendsSpecialEventEndedSignal>().Invoke();
            ActivationService.DeactivateLiveOps(Id, parentId: null, completed: true);
        }

        Controller.EndSingleEvent(Data);
        return Task.CompletedTask;
    }

    protected override async Task TryActivateLiveOp()
    {
        if (await Activate<InviteFriendsBonusLiveOpActivationData>() is not { } reply)
            return;
        Data.BonusInviteFriendsInfo = reply.BonusInviteFriendsInfo;
        KeepActivated();
        // Raised only after a fresh activation, not when an active bonus is resumed. It comes
        // before StartAsync hands the new Data to the controller.
        SignalBus.Get<InviteFriendsSpecialEventActivatedSignal>().Invoke();
    }
}
