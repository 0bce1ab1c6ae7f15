using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Sinks.Outside;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Ads.Interstitials;
using Oravine.Game.Economy.Ads.Rewarded;

namespace Oravine.Game.Economy.Ads.Network;

/// <summary>Shows the network's adverts, one at a time, and tells the game what becomes of each.</summary>
public sealed class VLMAds(IAdNetwork network, IAdMediationSdk mediation, AdConditions conditions, IAppCycleAnalyticsService analytics)
{
    private bool _isShowing;

    /// <summary>An advert covers the game.</summary>
    public event Action? AdStarted;

    public event Action? AdFinished;

    /// <summary>An interstitial was really seen.</summary>
    public event Action? InterstitialDisplayed;

    public bool HasBanners => network.HasBanners;

    /// <summary>The last advert is long enough ago for one that nobody asked for.</summary>
    public bool MayInterrupt => conditions.AreConditionsMet();

    public Task InitAsync(CancellationToken token) => mediation.Start().WaitAsync(token);

    public bool IsRewardedAdLoaded() => IsLoaded(AdUnitType.Rewarded);

    public bool IsInterstitialAdLoaded() => IsLoaded(AdUnitType.Interstitial);

    /// <summary>Answers as soon as the reward is earned, or when the advert has closed without one.</summary>
    public Task<(bool IsSuccessful, AdError? Error)> ShowRewardedVideo(string rewardedPlace)
    {
        if (!IsRewardedAdLoaded())
            return Task.FromResult(Miss(AdUnitType.Rewarded));

        var answer = new TaskCompletionSource<(bool, AdError?)>();
        ShowRewarded(rewardedPlace, answer).Forget();
        return answer.Task;
    }

    /// <param name="ignoreConditions">Also shortly after another advert.</param>
    public async Task<(bool IsSuccessful, AdError? Error)> ShowInterstitial(string trigger, bool ignoreConditions = false)
    {
        if (!ignoreConditions && !MayInterrupt)
            return (false, new(-1, "Too soon after the last advert"));
        if (!IsInterstitialAdLoaded())
            return Miss(AdUnitType.Interstitial);

        var info = new AdInfo(network.Name, AdUnitType.Interstitial);
        SignalBus.Get<InterstitialAdsStartSignal>().Invoke(info, trigger);
        var error = await Cover(() => network.Show(AdUnitType.Interstitial, trigger, static () => { }));
        if (error == null)
        {
            conditions.InterstitialDisplayed();
            InterstitialDisplayed?.Invoke();
        }

        SignalBus.Get<InterstitialAdsEndSignal>().Invoke(info, trigger);
        return (error == null, error);
    }

    public void ShowBanner() => network.ShowBanner();

    public void HideBanner() => network.HideBanner();

    private (bool IsSuccessful, AdError? Error) Miss(AdUnitType type)
    {
        analytics.SendMissedOpportunity(type);
        return (false, AdError.NotReady);
    }

    private bool IsLoaded(AdUnitType type) => !_isShowing && network.IsLoaded(type);

    private async Task ShowRewarded(string placement, TaskCompletionSource<(bool, AdError?)> answer)
    {
        var info = new AdInfo(network.Name, AdUnitType.Rewarded);
        var isEarned = false;
        AdError? error = null;
        SignalBus.Get<RewardedAdsStartedSignal>().Invoke(info, placement);
        try
        {
            error = await Cover(() => network.Show(AdUnitType.Rewarded, placement, OnEarned));
        }
        finally
        {
            answer.TrySetResult((isEarned, error));
            SignalBus.Get<RewardedAdsHiddenSignal>().Invoke(new(isEarned, info, placement));
        }

        void OnEarned()
        {
            if (isEarned)
                return;
            isEarned = true;
            conditions.RewardedVideoDisplayed();
            // Those who wait for the answer go on inside this call. So the reward and its count reach the disk together, in
            // the moment in which it is earned, and whoever closes the window now has either both or none.
            answer.TrySetResult((true, null));
            SignalBus.Get<RewardedAdFinishedSignal>().Invoke(info, placement);
        }
    }

    private async Task<AdError?> Cover(Func<Task<AdError?>> show)
    {
        _isShowing = true;
        AdStarted?.Invoke();
        try
        {
            return await show();
        }
        finally
        {
            _isShowing = false;
            AdFinished?.Invoke();
        }
    }
}
