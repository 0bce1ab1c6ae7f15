using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.Interface.Widgets.Remote;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Economy.Promotions.Presentation;

/// <summary>Turns a promotion's theme into its pop-up, badge and pictures, and shows them.</summary>
public interface IPromotionPresentationHandlingStrategy
{
    void UpdateAssets(LiveOpThemeData theme, IRemoteBundlesService remoteBundlesService);

    /// <summary>Whether the promotion can be shown at all.</summary>
    bool AreAssetsValid();

    /// <summary>None when there is nothing to download.</summary>
    ILiveOpAssetDownloadHandler? GetRequiredAssets();

    /// <summary>No task at all where there are no badges.</summary>
    Task<IconView?>? ShowBadge(IIconService iconService, IIconData iconData, IconContainerType side);

    Task<TView?> ShowPopup<TView, TData>(IPopupService popupService, TData liveOpsViewData) where TView : class;

    IReadOnlyDictionary<string, IAsset>? GetSprites();

    IAsset? GetInfoPopupAsset();

    IAsset? GetBannerAsset();

    bool TryGetTutorialAssets([NotNullWhen(true)] out RemoteBundleHandle? remoteBundleHandle);
}

/// <summary>The streamed pictures of promotions, such as the icons of missions.</summary>
public sealed class PromotionsRemoteSpriteConfig : IRemoteSpriteConfig
{
    public string UniqueId => "Promotion";

    public bool UseAtlas => false;

    public bool UseSpriteAllocator => true;

    public int AtlasCellWidth => 320;

    public int AtlasCellHeight => 320;
}
