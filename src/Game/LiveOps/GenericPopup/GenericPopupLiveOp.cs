/*
 * Runs one announcement through its life. InitializeAsync loads its saved model, finds its assets
 * and fills the view data; StartAsync activates it at the backend, then subscribes to signals and
 * triggers; EndAsync undoes this and closes an open pop-up. One _viewData object is handed to the
 * icon, the pop-up and the signals, so a change to it shows in all of them. New data may arrive in
 * between and goes through UpdateData, which ends the event if its pop-up asset can't be found.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.LiveOps.Fetching;

namespace Oravine.Game.LiveOps.GenericPopup;

/// <summary>
/// One announcement: a pop-up out of a bundle, which its triggers, a push or its icon in the lobby open, with a countdown
/// to its end.
/// </summary>
public sealed partial class GenericPopupLiveOp(
    ILogger logger,
    IAssetManager assetManager,
    HttpProxyFactory httpProxyFactory,
    ITimeProvider timeProvider,
    IRemoteBundlesService remoteBundlesService,
    IIconService iconService,
    IActionSequencerService actionSequencerService,
    ILiveOpModelProvider<GenericPopupLiveOpModel> modelProvider,
    IPopupService popupService,
    ITriggersBus triggersBus,
    IUserInfo userInfo,
    IBackendConfiguration backendConfiguration,
    IMetricsReporter metricsReporter) : ScheduledLiveOp<GenericPopupLiveOpData>(logger, assetManager, metricsReporter), ITriggerListener
{
    private readonly Subscriptions _subscriptions = new();
    private readonly GenericPopupViewData _viewData = new();
    private GenericPopupLiveOpModel _model = null!;
    /// <summary>
    /// Null when the theme lists no pop-up asset; the event can't run without it, while the icon is
    /// optional.
    /// </summary>
    private IAsset? _popupAsset;
    private IAsset? _iconAsset;
    /// <summary>
    /// Tells EndAsync whether there is anything to undo.
    /// </summary>
    private bool _isInitialized;

    public override long StartTime => Data.StartDate;

    /// <summary>
    /// An event without an end date counts as endless, so code that compares timestamps needs no
    /// case for null.
    /// </summary>
    public override long EndTime => Data.EndDate ?? LiveOpsUtility.EndlessTimeStamp;

    protected override LiveOpDataUpdateMode DataUpdateMode => LiveOpDataUpdateMode.Override;

    private LiveOpThemeData Theme => Data.Theme ?? throw new InvalidDataException($"The generic popup {Id} has no theme");

    private List<LiveOpTriggerData> DisplayTriggers => Data.DisplayTriggers ?? throw new InvalidDataException($"The generic popup {Id} has no displayTriggers");

    public override void Tick() => _viewData.TimeLeft.ShowSeconds(LiveOpsUtility.TimeLeft(EndTime, timeProvider.ServerTimeInMilliseconds));

    /// <summary>
    /// A theme that names a local path doesn't hold up the event for a download.
    /// </summary>
    protected override bool ShouldWaitForAssetDownload() => string.IsNullOrEmpty(Theme.localPath);

    protected override ILiveOpAssetDownloadHandler? GetAssetDownloadHandler()
    {
        // Looks the assets up again so that the handler gets those of the current data. Without a
        // pop-up there is no handler; an icon, if there is one, is required as well.
        UpdateAssets();
        return _popupAsset == null ? null : new RequiredAssetDownloadHandler(Id, _assetManager, _iconAsset == null ? [_popupAsset] : [_popupAsset, _iconAsset], Logger);
    }

    protected override Task<bool> InitializeAsync()
    {
        _viewData.Id = Id;
        _model = modelProvider.Load(Id);
        UpdateData();
        // UpdateData may have called End for want of a pop-up asset. Only if the state is still
        // untouched does the event count as initialized.
        _isInitialized = State == LiveOpEventState.NotInitialized;
        return Task.FromResult(true);
    }

    protected override void OnDataUpdated(GenericPopupLiveOpData liveOpData)
    {
        // An ended event has dropped its subscriptions and icon, and late data must not bring them
        // back.
        if (State == LiveOpEventState.Ended)
            return;
        UpdateData();
        // Checked after UpdateData, which may end the event. Before the start there is nothing to
        // renew, since StartAsync registers the triggers itself.
        if (State != LiveOpEventState.Started)
            return;
        // The new data may list other triggers, so the old registration is removed before the new
        // one is made.
        triggersBus.UnListen(this);
        ListenToTriggers();
    }

    protected override async Task StartAsync()
    {
        await ActivateAsync();
        // The event may have ended during the request. Subscribing now would come after EndAsync's
        // cleanup and leave handlers that nothing removes.
        if (State != LiveOpEventState.Starting)
            return;
        _subscriptions
            .On(SignalBus.Get<IconClickedSignal>(), OnIconClick)
            .On(SignalBus.Get<IconShowSignal>(), OnIconShow)
            .On(SignalBus.Get<GenericPopupCtaClickedSignal>(), OnCtaClicked)
            .On(SignalBus.Get<GenericPopupCloseClickedSignal>(), OnCloseClicked)
            .On(SignalBus.Get<GenericPopupClosedSignal>(), OnGenericPopupClosed)
            .On(SignalBus.Get<PushedLiveOpShowDataFetchedSignal>(), Id, OnPushedShowEvent);
        ListenToTriggers();
        // Brings the icon back at the start for an event that has triggered before. For others it
        // waits for a later UpdateViewData, such as the one in ShowGenericPopup.
        if (_model.HasTriggered && Data.DisplayIcon)
            ShowIcon();
    }

    protected override Task EndAsync()
    {
        // Nothing was subscribed, queued or shown yet, so the cleanup is skipped.
        if (!_isInitialized)
            return Task.CompletedTask;
        _subscriptions.Clear();
        HideIcon();
        triggersBus.UnListen(this);
        // Queued shows are cancelled before the open pop-up is closed, so that none of them can
        // open it again once the screen is free.
        CancelAndClearTriggerActions();
        CloseActivePopup();
        return Task.CompletedTask;
    }

    private Task ActivateAsync()
    {
        // Only the statuses Eligible and Future need the request; with another one the event
        // starts without a call to the backend.
        if (Data.Status is not (LiveOpConst.Eligible or LiveOpConst.Future))
            return Task.CompletedTask;
        var address = backendConfiguration.Address($"api/v1/users/{userInfo.UserId}/liveops/activate");
        return httpProxyFactory.Create().Post(address, new GenericPopupLiveOpActivateRequest(Id));
    }

    /// <summary>
    /// Several entries may share a trigger, so names are passed once each: A, A and a missing name
    /// give A and an empty string. Throws when the event has no trigger list.
    /// </summary>
    private void ListenToTriggers() => triggersBus.Listen(this, DisplayTriggers.Select(trigger => trigger.Trigger ?? "").Distinct());

    private void UpdateData()
    {
        UpdateAssets();
        if (_popupAsset != null)
        {
            _viewData.TimeLeft.Value = LiveOpsUtility.TimeLeft(EndTime, timeProvider.ServerTimeInMilliseconds);
            _viewData.DynamicLocalizationList = Data.DynamicLocalizationList;
            UpdateViewData();
            return;
        }

        // Reached only without a pop-up asset. The names of the assets that did come go into the
        // log, to show what the theme lacks.
        var assets = Theme.ClientAssets ?? throw new InvalidDataException($"The theme of the generic popup {Id} has no clientAssets");
        Logger.Error($"Theme asset of popup is missing for generic popup {Id}. Ending generic popup.\n{string.Join(",", assets.Select(asset => asset.Name))}");
        End();
    }

    private void UpdateAssets()
    {
        _popupAsset = FindAsset(LiveOpConst.Popup);
        // New data without an icon keep the earlier one, but a missing pop-up clears both.
        _iconAsset = _popupAsset == null ? null : FindAsset(LiveOpConst.Icon) ?? _iconAsset;
    }

    /// <summary>
    /// The name serves twice: it picks the theme's entry, whose URL names the bundle, and then the
    /// asset inside that bundle. Gives null without a theme, a list or a matching entry.
    /// </summary>
    private RemoteAsset? FindAsset(string name) =>
        Data.Theme?.ClientAssets?.Find(asset => asset.Name == name) is { } found ? remoteBundlesService.Register(found.Url ?? "").GetAsset(name) : null;

    private void UpdateViewData()
    {
        _viewData.Priority = Data.Priority ?? 0;
        // Outside the started state only the priority is updated; the icon is left to StartAsync
        // and EndAsync.
        if (State != LiveOpEventState.Started)
            return;

        if (Data.DisplayIcon)
            ShowIcon();
        else
            HideIcon();
    }

    private void ShowIcon()
    {
        // Without an icon asset this does nothing, even if the data ask for an icon. The call
        // isn't awaited, so showing the icon doesn't delay the caller.
        if (_iconAsset != null)
            iconService.ShowIcon(_iconAsset, _viewData, IconContainerType.LobbyRight).Forget(LiveOpsUtility.LogTag);
    }

    private void HideIcon() => iconService.HideIcon(Id, IconContainerType.LobbyRight).Forget(LiveOpsUtility.LogTag);

    private void OnIconShow(string id)
    {
        if (id == Id)
            SignalBus.Get<GenericPopupIconShownSignal>().Invoke(new(Data, _viewData));
    }
}
