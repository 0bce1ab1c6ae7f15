namespace Oravine.Game.Economy.Ads.Network;

/// <summary>Keeps adverts that nobody asked for apart from one another, and from those that the player has just watched.</summary>
public sealed class AdConditions(IUserAdsInfoService userAdsInfo)
{
    private const double SecondsAfterRewarded = 5;

    private double _lastInterstitialShownTime;
    private double _lastRewardedShownTime;

    public bool AreConditionsMet()
    {
        var now = Stage.Clock.UnscaledTime;
        return now >= _lastRewardedShownTime + SecondsAfterRewarded
            && now > _lastInterstitialShownTime + GetCurrentAdInterval();
    }

    public void InterstitialDisplayed() => _lastInterstitialShownTime = Stage.Clock.UnscaledTime;

    /// <summary>A rewarded advert delays the next interstitial only if it was seen to its end.</summary>
    public void RewardedVideoDisplayed(bool rewarded)
    {
        if (rewarded)
            _lastRewardedShownTime = Stage.Clock.UnscaledTime;
    }

    private int GetCurrentAdInterval() => userAdsInfo.GetInterstitialIntervalSeconds();
}
