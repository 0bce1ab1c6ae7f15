using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.Interface.Widgets.Remote;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Economy.Promotions.Presentation;

/// <summary>What a promotion takes from its theme.</summary>
[Flags]
public enum RemoteAssetsHandlerType { None = 0, Popup = 2, Badge = 4, Sprites = 8, InfoPopup = 16, Ftue = 32 }

/// <summary>Everything comes from the theme's bundles and sprites.</summary>
public sealed class RemoteAssetsHandler(
    string id, RemoteAssetsHandlerType handlerType, IAssetManager assetManager, ILogger logger, IRemoteSpriteConfig? remoteSpriteConfig, bool isSpritesRequired)
    : IPromotionPresentationHandlingStrategy
{
    private IAsset? _popupAsset;
    private IAsset? _iconAsset;
    private IAsset? _infoAsset;
    private IAsset? _bannerAsset;
    private RemoteBundleHandle? _tutorialAsset;
    private Dictionary<string, IAsset>? _sprites;

    public bool IsHandlerPopup => handlerType.HasFlag(RemoteAssetsHandlerType.Popup);

    public bool IsHandlerBadge => handlerType.HasFlag(RemoteAssetsHandlerType.Badge);

    public bool IsHandlerSprites => handlerType.HasFlag(RemoteAssetsHandlerType.Sprites);

    public bool IsHandlerInfoPopup => handlerType.HasFlag(RemoteAssetsHandlerType.InfoPopup);

    public static bool IsSprite(LiveOpThemeAssetData asset) => RemoteContentUtilities.GetRemoteAssetType(asset.Url ?? "") == RemoteAssetType.Sprite;

    public void UpdateAssets(LiveOpThemeData theme, IRemoteBundlesService remoteBundlesService)
    {
        var assets = theme.ClientAssets ?? [];
        _infoAsset = FindAsset("info");
        _tutorialAsset = FindBundle("ftue") ?? _tutorialAsset;
        _bannerAsset = FindAsset("banner");
        if (IsHandlerPopup && (_popupAsset = FindAsset(LiveOpConst.Popup)) == null)
            return;
        if (IsHandlerBadge && (_iconAsset = FindAsset(LiveOpConst.Icon)) == null)
            return;
        if (IsHandlerSprites)
            UpdateSpriteAsset(assets);

        RemoteBundleHandle? FindBundle(string name) => assets.Find(asset => asset.Name == name) is { } found ? remoteBundlesService.Register(found.Url ?? "") : null;

        RemoteAsset? FindAsset(string name) => FindBundle(name)?.GetAsset(name);
    }

    public bool AreAssetsValid() => (!IsHandlerPopup || _popupAsset != null) && (!IsHandlerBadge || _iconAsset != null) && (!IsHandlerSprites || _sprites != null);

    public ILiveOpAssetDownloadHandler? GetRequiredAssets()
    {
        if (!AreAssetsValid())
            return null;

        IAsset[] sprites = _sprites == null ? [] : [.. _sprites.Values];
        IAsset?[] required = [_popupAsset, _iconAsset, .. isSpritesRequired ? sprites : []];
        IAsset?[] optional = [.. isSpritesRequired ? [] : sprites, IsHandlerInfoPopup ? _infoAsset : null, _bannerAsset];
        return new RequiredAndOptionalAssetDownloadHandler(id, assetManager, [.. required.OfType<IAsset>()], [.. optional.OfType<IAsset>()], logger);
    }

    public async Task<IconView?> ShowBadge(IIconService iconService, IIconData iconData, IconContainerType side)
    {
        if (_iconAsset == null)
            return null;

        var view = await iconService.ShowIcon(_iconAsset, iconData, side);
        if (view == null)
            logger.Warning($"Icon was not shown for promotion id: {iconData.Id}", ErrorTags.PromotionLiveOp);
        else if (_popupAsset != null && view.Owner.Get<PopupWarmth>() == null)
            view.Owner.Add(new PopupWarmth(assetManager, _popupAsset));
        return view;
    }

    public async Task<TView?> ShowPopup<TView, TData>(IPopupService popupService, TData liveOpsViewData) where TView : class =>
        _popupAsset == null ? null : await popupService.ShowAsync(_popupAsset, liveOpsViewData) as TView;

    public IAsset? GetPopupAsset() => _popupAsset;

    public IReadOnlyDictionary<string, IAsset>? GetSprites() => _sprites;

    public IAsset? GetInfoPopupAsset() => _infoAsset;

    public IAsset? GetBannerAsset() => _bannerAsset;

    public bool TryGetTutorialAssets([NotNullWhen(true)] out RemoteBundleHandle? remoteBundleHandle) => (remoteBundleHandle = _tutorialAsset) != null;

    private void UpdateSpriteAsset(List<LiveOpThemeAssetData> assets)
    {
        if (remoteSpriteConfig == null)
        {
            logger.Error("UpdateSpriteAssets: Remote sprite config is not set", ErrorTags.PromotionLiveOp);
            return;
        }

        _sprites = [];
        foreach (var sprite in assets.Where(IsSprite))
            _sprites.TryAdd(sprite.Name ?? "", new RemoteSpriteAsset(sprite.Url!, remoteSpriteConfig.UniqueId));
    }
}
