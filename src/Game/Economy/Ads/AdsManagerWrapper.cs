/*
 * Hands advert requests on to AdsManager and calms the banner's changes through a throttler. A
 * wish to show waits there until Tick lets it through, so this object has to be ticked, while a
 * wish to hide also acts at once.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Ads;

/// <summary>The adverts as screens and features see them.</summary>
public sealed class AdsManagerWrapper(
    AdsManager ads, IUserAdsInfoService userAdsInfo, IGameStateManager gameState, IReadOnlyConfigurationResolver configuration) : IAdsManager, ITickable
{
    public bool IsRewardedAdLoaded => ads.IsRewardedAdLoaded();

    public bool IsInterstitialAdLoaded => ads.IsInterstitialAdLoaded();

    public bool MayInterrupt => ads.MayInterrupt;

    public bool NoAdsPurchased => PlayerData.NoAdsPurchased;

    /// <summary>
    /// One of the three is enough. A missing admin configuration or interstitial section counts as
    /// not enabled.
    /// </summary>
    public bool HasRemovableAds =>
        userAdsInfo.ShouldRequestBanner()
        || (userAdsInfo.ShouldRequestInter() && GameSettingsData.InterLevelInterval > 0)
        || configuration.AdminConfiguration?.InterstitialAdsConfig is { Enabled: true };

    // The screens between two levels hide and show it in quick succession; only what they settle on is shown.
    private Throttler<bool> Banner => field ??= new(SetBanner);

    public Task<(bool IsSuccessful, AdError? Error)> ShowRewardedVideo(string rewardedPlace) => ads.ShowRewardedVideo(rewardedPlace);

    public Task<(bool IsSuccessful, AdError? Error)> ShowInterstitialAd(string trigger) => ads.ShowInterstitialAd(trigger);

    public void ShowBanner() => Banner.Throttle(true);

    public void HideBanner()
    {
        // Hides now, then gives the throttler the same wish, so that an earlier show still waiting
        // there cannot bring the banner back.
        SetBanner(false);
        Banner.Throttle(false);
    }

    public void Tick() => Banner.Tick();

    private void SetBanner(bool isWanted)
    {
        // The game state is read when the wish is carried out, so it may differ from the one in
        // which ShowBanner was called.
        if (isWanted)
            ads.ShowBanner(gameState.GameState);
        else
            ads.HideBanner();
    }
}
