using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Home.Banners.Sources;

namespace Oravine.Game.Home.Banners.Views;

/// <summary>Offers the season pass below a level that was lost, where there is no carousel.</summary>
public sealed class BundleBannerController() : Element("Pass banner")
{
    private QiroPassBannerSource _passes = null!;
    private IGameStateManager _gameState = null!;
    private IAssetManager _assetManager = null!;

    [Inject]
    public void Inject(QiroPassBannerSource passes, IGameStateManager gameState, IAssetManager assetManager) =>
        (_passes, _gameState, _assetManager) = (passes, gameState, assetManager);

    /// <summary>False when there is no pass to offer, or the player gives up of their own accord.</summary>
    public bool TryShow()
    {
        this.DestroyChildren();
        if (_gameState.GameState == GameState.DAILYQUEST || _gameState.FailReason is not ("out_of_space" or "bomb_went_off" or "out_of_time"))
            return false;
        if (_passes.GetBanners(BannerContext.AreYouSure) is not [var banner])
            return false;
        ShowBanner(banner).Forget(BannerConst.LogTag);
        return true;
    }

    private async Task ShowBanner(BannerData banner)
    {
        if ((await _assetManager.InstantiateAsync(banner.Visual, new(nameof(BundleBannerController)), this)).Result is { } shown)
            banner.OnInstantiate?.Invoke(shown);
    }
}
