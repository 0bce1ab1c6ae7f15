using Oravine.Game.Base.PlayerData.Currencies;

namespace Oravine.Game.Economy.Ads.Interstitials;

/// <summary>The fixed names of the adverts between levels.</summary>
public static class InterstitialAdsConst
{
    public const string Tag = "interstitial_ads";

    /// <summary>In the trigger's signal and in this feature's own events; all other signals say "interstitial".</summary>
    public const string Type = "interstitial_ad";

    /// <summary>Any balance of this currency switches interstitial adverts off.</summary>
    public const string NoInterstitialAdsDynamicCurrencyName = "no_interstitial_ads";
    public const string TransitionPopUpName = "InterstitialAdsTransitionPopup";
    public const long InfiniteTtl = DynamicCurrencyBalanceData.LongestTtl;
}
