using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads.Network;

namespace Oravine.Game.Economy.Ads;

/// <summary>
/// Through this the game asks for adverts. What the player chooses to watch is always shown; what interrupts or stands
/// beside the game depends on the player, who may have paid for having none.
/// </summary>
public sealed class AdsManager(VLMAds ads, IAdSdk sdk, IUserAdsInfoService userAdsInfo, IBannerService bannerService) : IListener
{
    private bool _showBanner;

    /// <summary>A rewarded advert was loaded (true), or has been watched (false).</summary>
    public event Action<bool>? OnAdAvailable;

    public bool IsRewardedReady { get; private set; }

    /// <summary>How often <see cref="ShowInter"/> was asked for a player who may see interstitials.</summary>
    public int InterRequestCount { get; private set; }

    /// <inheritdoc cref="VLMAds.MayInterrupt"/>
    public bool MayInterrupt => ads.MayInterrupt;

    public void Listen(Subscriptions signals) => signals
        .On(add => EventManager.OnBannerLoaded += add, remove => EventManager.OnBannerLoaded -= remove, OnBannerLoaded)
        .On(sdk.Rewarded.Events.Loaded, OnRewardedLoaded)
        .On(sdk.Rewarded.Events.Hidden, OnRewardedExpired);

    public bool IsRewardedAdLoaded() => ads.IsRewardedAdLoaded();

    public bool IsInterstitialAdLoaded() => ads.IsInterstitialAdLoaded();

    public Task<(bool IsSuccessful, AdError? Error)> ShowRewardedVideo(string rewardedPlace) => ads.ShowRewardedVideo(rewardedPlace);

    public void ShowRewardedVideo(Action<bool>? onComplete, string rewardedPlace) => ads.ShowRewardedVideo(onComplete, rewardedPlace);

    public Task<(bool IsSuccessful, AdError? Error)> ShowInterstitialAd(string trigger) => ads.ShowInterstitialWithResult(trigger);

    /// <summary>An advert after a button that leaves a level, for every so many requests and not before the player knows the game.</summary>
    /// <param name="ignoreConditions">Also shortly after another advert.</param>
    /// <returns>Whether one was asked for.</returns>
    public bool ShowInter(bool ignoreConditions)
    {
        if (!userAdsInfo.ShouldRequestInter() || PlayerData.NoAdsPurchased)
            return false;

        InterRequestCount++;
        var interval = GameSettingsData.InterLevelInterval;
        if (PlayerData.Progress < GameSettingsData.FirstInterLevel || interval == 0 || InterRequestCount % interval != 0 || !HasPlayedEnoughThisSession())
            return false;

        ads.ShowInterstitial(onComplete: null, trigger: "", ignoreConditions);
        return true;
    }

    public void ShowBanner(GameState targetGameState)
    {
        if (!bannerService.GetIsBannerOpenByGameState(targetGameState) || !userAdsInfo.ShouldRequestBanner() || PlayerData.NoAdsPurchased)
            return;
        _showBanner = true;
        ads.ShowBanner(onBannerDisplayed: null);
    }

    public void HideBanner(bool fromOnLoaded = false)
    {
        _showBanner = false;
        ads.HideBanner(fromOnLoaded);
    }

    private static bool HasPlayedEnoughThisSession()
    {
        var levels = InterstitialData.Config.doNotShowInterUntilPlayNLevelBySessions;
        return levels.Length == 0
            || PlayerData.Progress - PlayerData.ProgressAtSessionStart > levels[Math.Clamp(PlayerData.SessionCount - 1, 0, levels.Length - 1)];
    }

    private void OnBannerLoaded()
    {
        if (!_showBanner)
            HideBanner(fromOnLoaded: true);
    }

    private void OnRewardedLoaded(string adUnitId, AdInfo adInfo) => SetRewardedReady(true);

    private void OnRewardedExpired(string adUnitId, AdInfo adInfo) => SetRewardedReady(false);

    private void SetRewardedReady(bool isReady)
    {
        IsRewardedReady = isReady;
        OnAdAvailable?.Invoke(isReady);
    }
}
