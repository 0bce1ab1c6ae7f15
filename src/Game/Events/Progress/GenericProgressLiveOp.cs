/*
 * Runs one progress track on the client, from activation until it is taken down. StartAsync
 * activates the event, builds the warning parts, the two controllers, the model and the view data,
 * and only then shows the badge, because the badge is drawn from them. Later data comes in through
 * OnDataUpdated, which refreshes progress, assets and clock. EndAsync undoes what the start built,
 * and drops the stored model only once the event has really ended. Almost every wait can outlast
 * the event, so the state is checked again after it.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.Progress.Flow;
using Oravine.Game.Events.Progress.Stakes;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Activation;
using Oravine.Game.LiveOps.Progress;
using Oravine.Game.LiveOps.Progress.Steps;
using Oravine.Game.Play.AreYouSure;

namespace Oravine.Game.Events.Progress;

/// <summary>One track: activates it, builds its parts, watches its clock and ends it. The backend alone counts points and lives.</summary>
public sealed partial class GenericProgressLiveOp(
    ILogger logger, IAssetManager assetManager, IMetricsReporter metrics, Container container, ITimeProvider timeProvider, IActionSequencerService actionSequencer,
    ITriggersBus triggersBus, ILiveOpModelProvider<GenericProgressLiveOpModel> models, IOfflineService offlineService, IGenericProgressService progressService,
    IGenericProgressRewardsService progressRewards, ILiveOpsActivationService activation, ILiveOpsRewardsService liveOpsRewards, IAreYouSureService areYouSureService)
    : ProgressLiveOp<GenericProgressLiveOpData, GenericProgressData>(logger, assetManager, metrics, timeProvider, progressService, activation)
{
    private const string IconView = "icon";
    private const string PopupView = "popup";

    private readonly GenericProgressLiveOpViewController _viewController = container.Create<GenericProgressLiveOpViewController>();
    private readonly Subscriptions _subscriptions = new();

    /// <summary>
    /// Null until InitializeLiveOp has run. EndAsync reads that, together with missing assets, as a
    /// sign that there is nothing to take down.
    /// </summary>
    private GenericProgressLiveOpViewData? _viewData;
    private GenericProgressLiveOpModel? _model;
    private GenericProgressController? _popupController;
    private GenericProgressController? _badgeController;
    private GenericProgressAreYouSureController? _areYouSureController;
    private GenericProgressAreYouSureAchievement? _areYouSureAchievement;

    /// <summary>
    /// The popup expiration rather than the end date. With an end date of 1000 and an expiration of
    /// 1500, points stop at 1000 and the event stays 500 ms longer to show its result.
    /// </summary>
    public override long EndTime => Settings.PopupExpiration;

    public int Priority => Data.Priority ?? GenericProgressLiveOpRegistry.GENERIC_PROGRESS_PRIORITY_MIN;

    protected override GenericProgressData Progress
    {
        // Each read wraps the same State and Config objects in a new GenericProgressData, so
        // replacing either one needs the setter. Reading also refreshes the default entries in
        // Data.Analytics when that map exists; otherwise they go into a new map that Data does not
        // keep.
        get => new() { State = Data.State, Config = Data.Config, Analytics = GenericProgressAnalyticsUtility.GetDefaultLiveOpsAnalytics(Data) };
        // Analytics in the given value are not stored, since the getter derives them from Data
        // each time.
        set => (Data.State, Data.Config) = (value.State, value.Config);
    }

    protected override string EventType => Data.EventType ?? GenericProgressLiveOpRegistry.GENERIC_PROGRESS_TYPE_NAME;

    /// <summary>
    /// When the backend sends no settings, the defaults are stored at the first read, so later
    /// reads share one object. EndTime then equals the end date as it stood at that read.
    /// </summary>
    private GenericProgressLiveOpSettings Settings => Data.Settings ??= new() { PopupExpiration = Data.EndDate };

    /// <summary>
    /// Asked again after waits in StartAsync and TryShowGenericProgressIcon, as the event can end
    /// while they are pending.
    /// </summary>
    private bool IsOver => State is LiveOpEventState.Ending or LiveOpEventState.Ended;

    /// <summary>The player has never seen the event, and has no points yet.</summary>
    private bool FirstAppearance =>
        State is LiveOpEventState.Starting or LiveOpEventState.Started && _model is { HasFirstAppearance: true } && Data.State is { CurrentAmount: 0 };

    public override void Tick() => UpdateTimeLeft();

    protected override void OnTrigger(string triggerName) => HandleGameActions(triggerName);

    protected override void OnActivated() => SignalBus.Get<GenericProgressActivatedSignal>().Invoke(Id);

    protected override void OnActivationFailed(string? error) => SignalBus.Get<GenericProgressActivatedFailedSignal>().Invoke(new(Id, error));

    protected override bool ShouldWaitForAssetDownload() => true;

    protected override ILiveOpAssetDownloadHandler GetAssetDownloadHandler()
    {
        // The handler below is built from the view controller's Assets, so the current theme has
        // to be applied first.
        UpdateAssets();
        return new RequiredAndOptionalAssetDownloadHandler(
            Id, _assetManager, _viewController.Assets, _viewController.GetOptionalAssets(Data.NextSubEventTheme?.ClientAssets), Logger);
    }

    protected override Task<bool> InitializeAsync()
    {
        UpdateData();
        // UpdateData has just applied the theme, so this is false when the theme left no assets,
        // whether the set is null or empty.
        return Task.FromResult(_viewController.Assets is { Count: > 0 });
    }

    protected override void OnDataUpdated(GenericProgressLiveOpData liveOpData)
    {
        base.OnDataUpdated(liveOpData);
        UpdateData();
    }

    protected override async Task StartAsync()
    {
        await Activate();
        if (IsOver)
            return;
        // Has to come before the subscriptions and the badge: ShowIcon is given _viewData, which
        // is null until this has run.
        InitializeLiveOp();
        // The badge can be pressed as soon as it stands, also while it still shows what was won.
        _subscriptions
            .On(SignalBus.Get<IconClickedSignal>(), OnIconClick)
            .On(SignalBus.Get<GenericProgressInfoButtonClickedSignal>(), OnInfoClick)
            .On(SignalBus.Get<GenericProgressPopupShownSignal>(), OnPopupShown);
        if (!await TryShowGenericProgressIcon())
        {
            // An event that has ended meanwhile has taken its badge back.
            if (IsOver)
                return;
            Logger.Error($"Can't show icon for GPE event, id: {Id}, status : {Data.Status}", GenericProgressConst.GPE);
            End();
            return;
        }

        if (IsOver)
            return;
        // Comes after the badge is up and the event is known to be still running, so the
        // explanation never opens for a track without a badge.
        if (FirstAppearance)
            ShowGenericProgressFtuePopup();
        SignalBus.Get<GenericProgressIconShownSignal>().Invoke(Id);
        _subscriptions.On(SignalBus.Get<GenericProgressIconViewEnableSignal>(), OnUpdateIconViewSignal);
        // A missing trigger list counts as empty, and OfType drops entries whose name is null.
        triggersBus.Listen(this, (Data.DisplayTriggers ?? []).Select(trigger => trigger.Trigger).OfType<string>());
        _areYouSureController?.LoadAsset();
    }

    protected override Task EndAsync()
    {
        // Without its assets the event was never there for the player.
        if (_viewController.Assets == null && _viewData == null)
            return Task.CompletedTask;

        // Signals and triggers are cut off first, so that a click or trigger can't reach the
        // controllers while they are being taken down.
        _subscriptions.Clear();
        triggersBus.UnListen(this);
        CancelWaitingPopup();
        // Not awaited: the rest of the teardown goes on while the badge is still being hidden.
        _viewController.HideIcon(Settings.IconContainerType).Forget(GenericProgressConst.GPE);
        _popupController?.Deinitialize();
        _badgeController?.Deinitialize();
        StopWarning();
        // Everything above runs at each stop of a started event. The stored model is deleted and
        // the deactivation reported only when the event has ended for good, so a mere stop keeps
        // what the player has already seen.
        if (!HasEventEnded)
            return Task.CompletedTask;

        models.Load(Id).Delete(Id);
        Deactivate();
        SignalBus.Get<GenericProgressDeactivatedSignal>().Invoke(Id);
        return Task.CompletedTask;
    }

    private void UpdateData()
    {
        TellProgress();
        UpdateAssets();
        UpdateTimeLeft();
    }

    private void UpdateAssets()
    {
        _viewController.Id = Id;
        // A theme that can't be applied ends the event. This runs at initialisation, at each data
        // update and when the download handler is made, so any of them can end it.
        if (!_viewController.TryUpdateAsset(Data.Theme?.ClientAssets))
            End();
    }

    /// <summary>
    /// Needs Data.State to be set, as it is sent out and compared below. Must run once per start,
    /// since each run makes new controllers and registers the warning again.
    /// </summary>
    private void InitializeLiveOp()
    {
        if (Settings.UseAreYouSure)
        {
            // The screen of a lost level asks the container for all of them; one whose event is over stays silent.
            _areYouSureController = new(Id, Data.Config, _viewController);
            container.Instance<IGenericProgressAreYouSureController>(_areYouSureController);
        }

        // The second form of the warning also needs its own asset. Without one, only the
        // controller above is made, and StopWarning copes with either being null.
        if (Settings.UseAreYouSure && _viewController.AreYouSureV2Asset is { } asset)
        {
            _areYouSureAchievement = new(Id, Data.EventType ?? "", Data.EventSubType ?? "", asset, ProgressService, offlineService);
            areYouSureService.RegisterToContentFlow(_areYouSureAchievement);
        }

        var controllers = new GenericProgressControllerFactory(Id, Data.Config, progressRewards, Logger);
        _popupController = controllers.Create(PopupView, Settings.PopupControllerType);
        _badgeController = controllers.Create(IconView, Settings.IconControllerType);
        // Loaded before the view data is made: the badge indicator depends on FirstAppearance,
        // which is false as long as _model is null.
        _model = models.Load(Id);
        _viewData = new()
        {
            Id = Id, BadgeIndicatorEnabled = { Value = !_model.HasShownBadgeIndicator && FirstAppearance }, DynamicLocalizationList = Data.DynamicLocalizationList,
            Priority = Data.Priority ?? 0,
        };
        UpdateTimeLeft();
        // The listed state goes out first, and the service's state follows only if it is strictly
        // newer, such as an update time of 200 against 100. With equal times, or one of them
        // missing, the comparison is false and this stays the only signal.
        SignalBus.Get<GenericProgressDataUpdatedSignal>().Invoke(Data.State!);

        // The backend may have told of a win between its list and this start.
        if (ProgressService.GetData(Id)?.State is { } newest && newest.MetaData?.LastTimeUpdate > Data.State!.MetaData?.LastTimeUpdate)
            SignalBus.Get<GenericProgressDataUpdatedSignal>().Invoke(newest);
    }

    private void StopWarning()
    {
        // Both fields are cleared at the end, so a second call finds nothing to release.
        _areYouSureController?.Deinitialize();
        if (_areYouSureAchievement != null)
            areYouSureService.UnRegisterToContentFlow(_areYouSureAchievement);
        (_areYouSureController, _areYouSureAchievement) = (null, null);
    }

    private async Task<bool> TryShowGenericProgressIcon()
    {
        var view = await _viewController.ShowIcon(_viewData!, Settings.IconContainerType);
        if (!IsOver)
            await _viewController.HandleIconProgress(GetBadgeViewData());
        // Tells only whether a view was made. It can be true for an event that ended during the
        // wait, which is why StartAsync checks IsOver again.
        return view != null;
    }
}
