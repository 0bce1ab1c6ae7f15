using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Events.Progress.Views;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Progress;
using Oravine.Game.LiveOps.Progress.Steps;

namespace Oravine.Game.Events.Progress.Flow;

/// <summary>Finds what a track's theme brings, and shows its badge and its pop-ups. No pop-up opens twice at a time.</summary>
public sealed class GenericProgressLiveOpViewController(
    IRemoteBundlesService remoteBundlesService, IPopupService popupService, IIconService iconService, IAssetManager assetManager, ILogger logger)
{
    private const string IconView = "icon";
    private const string PopupView = "popup";

    private GenericProgressIconView? _iconView;
    private IAsset? _popupAsset;
    private IAsset? _infoAsset;
    private IAsset? _iconAsset;
    private IAsset? _areYouSureAsset;
    private bool _isPopupDisplayed;
    private bool _isInfoPopupDisplayed;

    public string Id { get; set; } = "";

    /// <summary>What must be there before the event can show anything; none when the theme lacks the badge or the pop-up.</summary>
    public IReadOnlyList<IAsset>? Assets { get; private set; }

    public IAsset? AreYouSureV2Asset { get; private set; }

    private GenericProgressIconView? Icon => _iconView.Exists() ? _iconView : null;

    public bool TryUpdateAsset(List<LiveOpThemeAssetData>? clientAssets)
    {
        (_popupAsset, _iconAsset) = (GetAsset(clientAssets, LiveOpConst.Popup), GetAsset(clientAssets, LiveOpConst.Icon));
        if (_popupAsset == null || _iconAsset == null)
        {
            (_popupAsset, _iconAsset, _infoAsset, Assets) = (null, null, null, null);
            LogError($"theme assets are missing for gpe {Id}. Ending event.\n{string.Join(",", clientAssets?.Select(asset => asset?.Name) ?? [])}");
            return false;
        }

        _infoAsset = GetAsset(clientAssets, LiveOpConst.Info);
        _areYouSureAsset = GetAsset(clientAssets, LiveOpConst.AreYouSure);
        AreYouSureV2Asset = GetAsset(clientAssets, LiveOpConst.ARE_YOU_SURE_V2);
        Assets = [.. new[] { _popupAsset, _iconAsset, _infoAsset, _areYouSureAsset, AreYouSureV2Asset }.OfType<IAsset>()];
        return true;
    }

    /// <summary>What the next theme will need.</summary>
    public IReadOnlyList<IAsset>? GetOptionalAssets(List<LiveOpThemeAssetData>? clientAssets) => clientAssets is { Count: > 0 }
        ? [.. clientAssets.Where(asset => asset is { Url.Length: > 0, Name.Length: > 0 }).Select(asset => (IAsset)remoteBundlesService.Register(asset.Url!).GetAsset(asset.Name!))]
        : null;

    public IAsset? GetAsset(List<LiveOpThemeAssetData>? clientAssets, string assetKey) =>
        clientAssets?.Find(asset => asset?.Name == assetKey)?.Url is { Length: > 0 } url ? remoteBundlesService.Register(url).GetAsset(assetKey) : null;

    /// <summary>Waits for the lobby.</summary>
    public async Task<GenericProgressIconView?> ShowIcon(GenericProgressLiveOpViewData viewData, IconContainerType containerType)
    {
        _iconView = await iconService.ShowIcon(_iconAsset!, viewData, containerType) as GenericProgressIconView;
        _iconView?.Owner.Add(new PopupWarmth(assetManager, _popupAsset!));
        return _iconView;
    }

    public Task HideIcon(IconContainerType containerType)
    {
        _iconView = null;
        return iconService.HideIcon(Id, containerType);
    }

    public bool CanShowIconProgress(GenericProgressViewData? viewData) => Icon?.CanShowProgress(viewData) == true;

    public async Task HandleIconProgress(GenericProgressViewData? viewData)
    {
        if (!CanShowIconProgress(viewData))
            return;
        await Icon!.ShowProgress(viewData);
        SignalBus.Get<GenericProgressShownSignal>().Invoke(Id, IconView);
    }

    /// <summary>Shows again what the badge showed last, for one that has come back into sight.</summary>
    public void ShowIconIdleProgress(GenericProgressViewData? viewData)
    {
        if (viewData?.ProgressSteps is not { Count: > 0 } steps)
            return;
        steps.RemoveRange(1, steps.Count - 1);
        Icon?.ShowProgress(viewData).Forget(GenericProgressConst.GPE);
    }

    /// <summary>Ends when the player has closed it.</summary>
    public async Task ShowGenericProgressPopup(
        string source, GenericProgressLiveOpViewData liveOpViewData, GenericProgressViewData? progressViewData, CancellationToken token)
    {
        if (_isPopupDisplayed)
        {
            logger.Warning($"Popup is already displayed, Source {source}.", GenericProgressConst.GPE);
            return;
        }

        liveOpViewData.ImpressionSource = source;
        if (await popupService.ShowAsync(_popupAsset!, liveOpViewData, token) is not GenericProgressPopupView view)
        {
            if (!token.IsCancellationRequested)
                LogError($"Can't open popup, {_popupAsset}");
            return;
        }

        _isPopupDisplayed = true;
        var closed = view.WhenClosed();
        view.ShowProgress(progressViewData).Forget(GenericProgressConst.GPE);
        SignalBus.Get<GenericProgressShownSignal>().Invoke(Id, PopupView);
        await closed;
        _isPopupDisplayed = false;
    }

    /// <summary>Ends when the player has closed it.</summary>
    public async Task ShowGenericProgressInfoPopup(string impressionSource, GenericProgressLiveOpViewData viewData)
    {
        if (_isInfoPopupDisplayed)
        {
            logger.Warning($"Info popup is already displayed, Source {impressionSource}.", GenericProgressConst.GPE);
            return;
        }

        if (_infoAsset == null)
        {
            LogError($"Can't open info popup since info asset is null, {Id}");
            return;
        }

        _isInfoPopupDisplayed = true;
        viewData.ImpressionSource = impressionSource;
        if (await popupService.ShowAsync(_infoAsset, viewData) is { } view)
            await view.WhenClosed();
        else
            LogError($"Can't open info popup, {_infoAsset}, {Id}");
        _isInfoPopupDisplayed = false;
    }

    public Task<AreYouSureAssets?> GetAreYouSureAssets() => ThemeWarning.LoadAsync(assetManager, _areYouSureAsset, nameof(GenericProgressLiveOpViewController));

    private void LogError(string message) => logger.Error(message, GenericProgressConst.GPE);
}
