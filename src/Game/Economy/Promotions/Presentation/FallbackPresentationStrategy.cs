using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Economy.Promotions.Presentation;

/// <summary>Only a pop-up, which is one of the game's own templates.</summary>
public sealed class LocalPopupOnlyAssetsHandler : IPromotionPresentationHandlingStrategy
{
    private IAsset? _localPopupAsset;

    public void UpdateAssets(LiveOpThemeData theme, IRemoteBundlesService remoteBundlesService)
    {
        // The backend's text is a key among the templates, and never a path.
        if (!string.IsNullOrEmpty(theme.localPath) && Templates.Has(theme.localPath))
            _localPopupAsset = new ResourceAsset(theme.localPath);
    }

    public bool AreAssetsValid() => _localPopupAsset != null;

    public ILiveOpAssetDownloadHandler? GetRequiredAssets() => null;

    public Task<IconView?>? ShowBadge(IIconService iconService, IIconData iconData, IconContainerType side) => null;

    public async Task<TView?> ShowPopup<TView, TData>(IPopupService popupService, TData liveOpsViewData) where TView : class =>
        _localPopupAsset == null ? null : await popupService.ShowAsync(_localPopupAsset, liveOpsViewData) as TView;

    public IReadOnlyDictionary<string, IAsset>? GetSprites() => null;

    public IAsset? GetInfoPopupAsset() => null;

    public IAsset? GetBannerAsset() => null;

    public bool TryGetTutorialAssets([NotNullWhen(true)] out RemoteBundleHandle? remoteBundleHandle)
    {
        remoteBundleHandle = null;
        return false;
    }
}

/// <summary>The theme's pop-up once it is on the device, and the built-in one until then.</summary>
public sealed class FallbackPresentationStrategy(
    RemoteAssetsHandler remoteStrategy, LocalPopupOnlyAssetsHandler localStrategy, IAssetManager assetManager, IMetricsReporter metricsReporter)
    : IPromotionPresentationHandlingStrategy
{
    public bool IsRemoteReady() => assetManager.IsCached(remoteStrategy.GetPopupAsset());

    public void UpdateAssets(LiveOpThemeData theme, IRemoteBundlesService remoteBundlesService)
    {
        remoteStrategy.UpdateAssets(theme, remoteBundlesService);
        localStrategy.UpdateAssets(theme, remoteBundlesService);
    }

    public bool AreAssetsValid() => remoteStrategy.AreAssetsValid() || localStrategy.AreAssetsValid();

    public ILiveOpAssetDownloadHandler? GetRequiredAssets() => remoteStrategy.GetRequiredAssets();

    public Task<IconView?>? ShowBadge(IIconService iconService, IIconData iconData, IconContainerType side) => null;

    public Task<TView?> ShowPopup<TView, TData>(IPopupService popupService, TData liveOpsViewData) where TView : class
    {
        if (IsRemoteReady())
            return remoteStrategy.ShowPopup<TView, TData>(popupService, liveOpsViewData);

        metricsReporter.Send("client_prebooster_promotion_asset_fallback", []);
        return localStrategy.ShowPopup<TView, TData>(popupService, liveOpsViewData);
    }

    public IReadOnlyDictionary<string, IAsset>? GetSprites() => remoteStrategy.GetSprites();

    public IAsset? GetInfoPopupAsset() => remoteStrategy.GetInfoPopupAsset();

    public IAsset? GetBannerAsset() => remoteStrategy.GetBannerAsset();

    public bool TryGetTutorialAssets([NotNullWhen(true)] out RemoteBundleHandle? remoteBundleHandle) => remoteStrategy.TryGetTutorialAssets(out remoteBundleHandle);
}
