using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads.Network;

namespace Oravine.Game.Economy.Ads;

/// <summary>
/// Through this the game asks for adverts. What the player chooses to watch is always shown; what interrupts or stands
/// beside the game depends on the player, who may have paid for having none.
/// </summary>
public sealed class AdsManager : IAdsManager, ITickable
{
    private readonly VLMAds _ads;
    private readonly IUserAdsInfoService _userAdsInfo;
    private readonly IBannerService _banners;
    private readonly IGameStateManager _gameState;
    private readonly IReadOnlyConfigurationResolver _configuration;
    private readonly Throttler<bool> _banner;

    private int _interRequestCount;

    public AdsManager(
        VLMAds ads, IUserAdsInfoService userAdsInfo, IBannerService banners, IGameStateManager gameState, IReadOnlyConfigurationResolver configuration)
    {
        (_ads, _userAdsInfo, _banners, _gameState, _configuration) = (ads, userAdsInfo, banners, gameState, configuration);
        _banner = new(SetBanner);
    }

    public bool IsRewardedAdLoaded => _ads.IsRewardedAdLoaded();

    public bool IsInterstitialAdLoaded => _ads.IsInterstitialAdLoaded();

    public bool MayInterrupt => _ads.MayInterrupt;

    public bool NoAdsPurchased => PlayerData.NoAdsPurchased;

    public bool HasRemovableAds =>
        (_ads.HasBanners && _userAdsInfo.ShouldRequestBanner())
        || (_userAdsInfo.ShouldRequestInter() && GameSettingsData.InterLevelInterval > 0)
        || _configuration.AdminConfiguration?.InterstitialAdsConfig is { Enabled: true };

    public Task<(bool IsSuccessful, AdError? Error)> ShowRewardedVideo(string rewardedPlace) => _ads.ShowRewardedVideo(rewardedPlace);

    public Task<(bool IsSuccessful, AdError? Error)> ShowInterstitialAd(string trigger) => _ads.ShowInterstitial(trigger);

    /// <summary>An advert after a button that leaves a level, for every so many requests and not before the player knows the game.</summary>
    /// <param name="ignoreConditions">Also shortly after another advert.</param>
    /// <returns>Whether one was asked for.</returns>
    public bool ShowInter(bool ignoreConditions)
    {
        if (!_userAdsInfo.ShouldRequestInter() || NoAdsPurchased)
            return false;

        _interRequestCount++;
        var interval = GameSettingsData.InterLevelInterval;
        if (PlayerData.Progress < GameSettingsData.FirstInterLevel || interval == 0 || _interRequestCount % interval != 0 || !HasPlayedEnoughThisSession())
            return false;

        _ads.ShowInterstitial("", ignoreConditions).Forget();
        return true;
    }

    // The screens between two levels hide and show it in quick succession; only what they settle on is shown.
    public void ShowBanner() => _banner.Throttle(true);

    public void HideBanner()
    {
        SetBanner(false);
        _banner.Throttle(false);
    }

    public void Tick() => _banner.Tick();

    private static bool HasPlayedEnoughThisSession()
    {
        var levels = InterstitialData.Config.doNotShowInterUntilPlayNLevelBySessions;
        return levels.Length == 0
            || PlayerData.Progress - PlayerData.ProgressAtSessionStart > levels[Math.Clamp(PlayerData.SessionCount - 1, 0, levels.Length - 1)];
    }

    private void SetBanner(bool isWanted)
    {
        if (!isWanted)
            _ads.HideBanner();
        else if (_banners.GetIsBannerOpenByGameState(_gameState.GameState) && _userAdsInfo.ShouldRequestBanner() && !NoAdsPurchased)
            _ads.ShowBanner();
    }
}
