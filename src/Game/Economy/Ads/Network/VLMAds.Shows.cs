using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Ads.Network.Units;

namespace Oravine.Game.Economy.Ads.Network;

// Showing what the live units have loaded.
public sealed partial class VLMAds
{
    private static readonly TimeSpan BetweenRewardedRequests = TimeSpan.FromSeconds(5);

    private DateTime _lastRewardedCalledFromClient;
    private bool _bannerShouldShow;
    private bool _bannerShown;
    private Action<float>? _bannerCallback;

    /// <summary>The last advert is long enough ago for one that nobody asked for.</summary>
    public bool MayInterrupt => _adConditions.AreConditionsMet();

    // A clock that was put back must not refuse videos until it has caught up.
    private bool IsTooSoonForRewarded
    {
        get
        {
            var passed = Stage.Clock.UtcNow - _lastRewardedCalledFromClient;
            return passed >= TimeSpan.Zero && passed < BetweenRewardedRequests;
        }
    }

    public bool IsRewardedAdLoaded() => RewardedAd?.IsLoaded() == true;

    public bool IsInterstitialAdLoaded() => InterstitialAd?.IsLoaded() == true;

    /// <param name="onComplete">True when it was seen and closed, false when none is tried; not called when its display fails.</param>
    /// <param name="ignoreConditions">Also shortly after another advert.</param>
    public void ShowInterstitial(Action<bool>? onComplete, string trigger, bool ignoreConditions)
    {
        if (InterstitialAd is not { } unit || !(ignoreConditions || MayInterrupt) || !HasAd(unit, AdUnitType.Interstitial))
        {
            onComplete?.Invoke(false);
            return;
        }

        unit.OnComplete += () =>
        {
            _adConditions.InterstitialDisplayed();
            onComplete?.Invoke(true);
        };
        unit.Show(trigger);
    }

    public async Task<(bool IsSuccessful, AdError? Error)> ShowInterstitialWithResult(string trigger)
    {
        if (InterstitialAd is not { } unit)
            return (false, null);

        var result = new TaskCompletionSource<(bool, AdError?)>();
        unit.OnFailed += OnFailed;
        ShowInterstitial(isShown => result.TrySetResult((isShown, isShown ? null : AdError.Refused)), trigger, ignoreConditions: false);
        var outcome = await result.Task;
        unit.OnFailed -= OnFailed;
        return outcome;

        void OnFailed(AdError error) => result.TrySetResult((false, error));
    }

    /// <param name="onComplete">True in the moment in which the reward is earned, while the advert still covers the game.</param>
    public void ShowRewardedVideo(Action<bool>? onComplete, string rewardedPlace)
    {
        if (RewardedAd is not { } unit || !TryTakeRewardedTurn() || !HasAd(unit, AdUnitType.Rewarded))
        {
            onComplete?.Invoke(false);
            return;
        }

        unit.OnComplete += isEarned =>
        {
            _adConditions.RewardedVideoDisplayed(isEarned);
            onComplete?.Invoke(isEarned);
        };
        unit.Show(rewardedPlace);
    }

    public async Task<(bool IsSuccessful, AdError? Error)> ShowRewardedVideo(string rewardedPlace)
    {
        var result = new TaskCompletionSource<bool>();
        ShowRewardedVideo(isEarned => result.TrySetResult(isEarned), rewardedPlace);
        return (await result.Task, RewardedAd?.RewardedAdsError);
    }

    /// <summary>An advert that is shown now goes when it is closed.</summary>
    public void DestroyInterstitial()
    {
        if (InterstitialAd is { IsShowPending: true } shown)
            shown.OnReloadNeeded = DestroyInterstitial;
        else
            DestroyUnit(AdUnitType.Interstitial);
    }

    /// <summary>Before the mediation is ready, the wish is remembered. The unit is made for the first banner, since most players never see one.</summary>
    public void ShowBanner(Action<float>? onBannerDisplayed)
    {
        if (!_initComplete)
        {
            (_bannerShouldShow, _bannerCallback) = (true, onBannerDisplayed);
            return;
        }

        if (BannerAd == null)
            UpdateBannerAdUnit(AdConstants.GetAdUnitId(AdUnitType.Banner));
        if (BannerAd is not { } banner || _bannerShown)
            return;
        _bannerShown = true;
        banner.OnAdShown = onBannerDisplayed;
        banner.Show();
    }

    /// <param name="fromOnLoad">An advert has arrived that nobody wants any more.</param>
    public void HideBanner(bool fromOnLoad)
    {
        (_bannerShouldShow, _bannerCallback) = (false, null);
        if (BannerAd is not { } banner || !(_bannerShown || fromOnLoad))
            return;
        _bannerShown = false;
        banner.Hide(fromOnLoad);
    }

    public void UpdateBannerAdUnit(string? adUnit)
    {
        DestroyBanner();
        if (!string.IsNullOrEmpty(adUnit))
            BannerAd = new MaxBanner(sdk, adUnit, "banner");
    }

    public void DestroyBanner()
    {
        BannerAd?.Destroy();
        (BannerAd, _bannerShown) = (null, false);
    }

    private void ShowBannerThatWaits()
    {
        if (_bannerShouldShow)
            ShowBanner(_bannerCallback);
        (_bannerShouldShow, _bannerCallback) = (false, null);
    }

    private bool HasAd(AdBase unit, AdUnitType type)
    {
        if (unit.IsLoaded())
            return true;
        analytics.LogMissedOpportunity(type);
        return false;
    }

    private bool TryTakeRewardedTurn()
    {
        if (IsTooSoonForRewarded)
            return false;
        _lastRewardedCalledFromClient = Stage.Clock.UtcNow;
        return true;
    }
}
