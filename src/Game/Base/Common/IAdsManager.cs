namespace Oravine.Game.Base.Common;

/// <summary>Why an advert could not be shown; the numbers are those that advertisers' networks use.</summary>
public sealed record AdError(int Code, string Message)
{
    public static readonly AdError Refused = new(-1, "It is too soon after the last advert, or none is ready");
    public static readonly AdError AlreadyShowing = new(-23, "Another advert is on the display");
    public static readonly AdError NotReady = new(-24, "No advert is ready");
    public static readonly AdError NoFill = new(204, "No advert was found");
}

/// <summary>Shows adverts to those who may see them.</summary>
public interface IAdsManager
{
    bool IsRewardedAdLoaded { get; }

    bool IsInterstitialAdLoaded { get; }

    /// <summary>The last advert is long enough ago for one that nobody asked for.</summary>
    bool MayInterrupt => true;

    bool NoAdsPurchased { get; }

    /// <summary>Whether the game shows adverts that nobody asked for, now or later. Only these go away for money.</summary>
    bool HasRemovableAds { get; }

    void HideBanner();

    void ShowBanner();

    /// <summary>Tells, from the moment in which the player has deserved it, whether the reward is due.</summary>
    Task<(bool IsSuccessful, AdError? Error)> ShowRewardedVideo(string rewardedPlace);

    Task<(bool IsSuccessful, AdError? Error)> ShowInterstitialAd(string trigger);
}
