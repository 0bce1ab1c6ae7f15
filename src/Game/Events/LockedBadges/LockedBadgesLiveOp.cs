using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Activation;

namespace Oravine.Game.Events.LockedBadges;

/// <summary>Shows a padlocked icon until the player reaches its level, or the feature for which it stands has come.</summary>
public sealed class LockedBadgesLiveOp(
    ILogger logger,
    IAssetManager assetManager,
    IMetricsReporter metrics,
    ILiveOpsActivationService activation,
    ILiveOpsIdentifierLookupService knownEvents,
    IRemoteBundlesService bundles,
    IIconService icons,
    IPlayerProgress progress,
    IOfflineService offline) : ScheduledLiveOp<LockedBadgesLiveOpData>(logger, assetManager, metrics)
{
    private readonly LockedBadgeIconData _iconData = new();
    private readonly Subscriptions _subscriptions = new();
    private IAsset? _iconAsset;
    private IconContainerType? _shownIn;

    public override long StartTime => Data.StartDate;

    public override long EndTime => Data.EndDate;

    protected override LiveOpDataUpdateMode DataUpdateMode => LiveOpDataUpdateMode.Override;

    private LockedBadgeInfo Info => Data.LockedBadgeInfo;

    private bool IsOver => State is LiveOpEventState.Ending or LiveOpEventState.Ended;

    private bool IsUnlocked =>
        progress.GetProgress() >= Info.UnlockLevel || knownEvents.IsEventTypeAndSubTypeRegistered(Info.LockedType, Info.LockedSubType, Info.MatchTarget);

    public override void Tick() { }

    protected override Task<bool> InitializeAsync()
    {
        (_iconData.Id, _iconData.Priority) = (Id, Data.Priority);
        UpdateIconData();
        _subscriptions.On<LiveOpsTypeInfoRegisteredSignal>(EndIfUnlocked).On<ProgressIncreasedSignal>(EndIfUnlocked);
        return Task.FromResult(true);
    }

    protected override void OnDataUpdated(LockedBadgesLiveOpData liveOpData)
    {
        UpdateAssets();
        UpdateIconData();
    }

    protected override async Task StartAsync()
    {
        EndIfUnlocked();
        if (!IsOver && !offline.IsOffline)
            await TryActivateLiveOp();
        // The player may have got there during the activation.
        if (IsOver)
            return;
        _shownIn = Info.IconContainerType;
        await icons.ShowIcon(_iconAsset ?? new ResourceAsset(LockedBadgeIconView.Template), _iconData, Info.IconContainerType);
    }

    protected override Task EndAsync()
    {
        activation.DeactivateLiveOps(Id, null, completed: true);
        if (_shownIn is { } container)
            icons.HideIcon(Id, container).Forget(LockedBadgesConst.LogTag);
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    protected override ILiveOpAssetDownloadHandler? GetAssetDownloadHandler()
    {
        UpdateAssets();
        return _iconAsset == null ? null : new RequiredAssetDownloadHandler(Id, _assetManager, [_iconAsset], Logger);
    }

    protected override bool ShouldWaitForAssetDownload() => true;

    private void EndIfUnlocked()
    {
        if (!IsOver && IsUnlocked)
            End();
    }

    private void UpdateIconData() => (_iconData.LiveOpData, _iconData.UnlockLevel.Value) = (Data, Info.UnlockLevel);

    private void UpdateAssets() => _iconAsset = Data.Theme?.ClientAssets?.Find(asset => asset?.Name == LockedBadgesConst.IconAsset)?.Url is { } url
        ? bundles.Register(url).GetAsset(LockedBadgesConst.IconAsset)
        : null;

    private async Task TryActivateLiveOp()
    {
        Data.Status = (await activation.ActivateOrThrow<LockedBadgesLiveOpData>(Id, null, "locked badge")).Status;
        activation.UpdateCachedLiveOpDataAfterActivation(Id, Data.EventType, Data);
    }
}
