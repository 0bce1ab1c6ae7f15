namespace Oravine.Game.Base.Common;

public interface IAdsManager
{
    bool IsRewardedAdLoaded { get; }

    bool IsInterstitialAdLoaded { get; }

    bool NoAdsPurchased { get; }

    void HideBanner();

    void ShowBanner();

    Task<(bool IsSuccessful, string? Error)> ShowRewardedVideo(string rewardedPlace);

    Task<(bool IsSuccessful, string? Error)> ShowInterstitialAd(string trigger);
}
