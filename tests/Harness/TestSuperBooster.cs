using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Economy.Promotions.Presentation;
using Oravine.Game.Events.LiveOps;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.Interface.Widgets.Remote;
using Oravine.Game.Interface.Tutorials.Flow;
using Oravine.Game.Play.Boosters.SuperBooster.Lobby;
using Oravine.Game.Play.Boosters.Tutorials;

namespace Oravine.Harness;

public sealed partial class TestGame
{
    /// <summary>Whether won levels charge the super booster.</summary>
    public bool HasSuperBooster { get; set; }

    /// <summary>For a test or a picture of what the super booster's lesson would cover.</summary>
    public void MarkSuperBoosterLessonSeen() => Get<SuperBoosterTutorialFlowService>().SaveTutorialAsShown(TutorialIdMap.SuperBoosterInfo);

    /// <summary>Shows the super booster's badge in the lobby, as a downloaded theme would.</summary>
    public SuperBoosterIconView ShowSuperBoosterBadge()
    {
        var assets = Get<SuperBoosterAssetService>();
        assets.UseTheme(new SuperBoosterTheme());
        return (SuperBoosterIconView)Finish(assets.ShowBadgeAsync("AppLoad")).SuccessValue!;
    }

    /// <summary>The game's own templates in place of downloaded ones.</summary>
    private sealed class SuperBoosterTheme : IPromotionPresentationHandlingStrategy
    {
        public void UpdateAssets(LiveOpThemeData theme, IRemoteBundlesService remoteBundlesService) { }

        public bool AreAssetsValid() => true;

        public ILiveOpAssetDownloadHandler? GetRequiredAssets() => null;

        public Task<IconView?>? ShowBadge(IIconService iconService, IIconData iconData, IconContainerType side) =>
            iconService.ShowIcon(new AddressableAsset(SuperBoosterIconView.Template), iconData, side);

        public async Task<TView?> ShowPopup<TView, TData>(IPopupService popupService, TData liveOpsViewData) where TView : class =>
            await popupService.ShowAsync(new AddressableAsset(SuperBoosterFeaturePopup.Template), liveOpsViewData) as TView;

        public IReadOnlyDictionary<string, IAsset>? GetSprites() => null;

        public IAsset? GetInfoPopupAsset() => null;

        public IAsset? GetBannerAsset() => null;

        public bool TryGetTutorialAssets([NotNullWhen(true)] out RemoteBundleHandle? remoteBundleHandle) => (remoteBundleHandle = null) != null;
    }
}
