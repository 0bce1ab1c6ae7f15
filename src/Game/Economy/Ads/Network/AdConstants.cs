/*
 * Loads the unit ids once, when the object is created, and offers them by platform and format. The
 * key doesn't come from that settings file but from AccountKeys.
 */
using Oravine.Game.Base.Analytics.Front.Utilities;

namespace Oravine.Game.Economy.Ads.Network;

/// <summary>The default ad units of the account at the mediation, from <c>content/settings/ad-units.json</c>, and its key.</summary>
public sealed class AdConstants
{
    /// <summary>
    /// Loaded during construction, so a failure to load shows up there and not at the first request
    /// for an id.
    /// </summary>
    private readonly Account _account = SettingsFile.Load<Account>("ad-units");

    public string MaxAndroidBannerAdUnitID => _account.Android.Banner;

    public string MaxAndroidInterstitialADUnitID => _account.Android.Interstitial;

    public string MaxAndroidRewardedADUnitID => _account.Android.Rewarded;

    public string MaxIOSBannerADUnitID => _account.Ios.Banner;

    public string MaxIOSInterstitialADUnitID => _account.Ios.Interstitial;

    public string MaxIOSRewardedADUnitID => _account.Ios.Rewarded;

    public string MaxSDKKey { get; } = AccountKeys.Mediation;

    /// <summary>
    /// A value outside the three formats throws instead of giving an empty id, so a new format
    /// needs its own arm here.
    /// </summary>
    public string GetAdUnitId(AdUnitType unit) => unit switch
    {
        AdUnitType.Banner => MaxAndroidBannerAdUnitID,
        AdUnitType.Interstitial => MaxAndroidInterstitialADUnitID,
        AdUnitType.Rewarded => MaxAndroidRewardedADUnitID,
        _ => throw new InvalidOperationException("Invalid Ad Unit"),
    };

    /// <summary>
    /// The members are required, so no initializer can leave out a platform, and the properties
    /// above read through both without a null check.
    /// </summary>
    private sealed record Account
    {
        public required Units Android { get; init; }

        public required Units Ios { get; init; }
    }

    private sealed record Units
    {
        public required string Banner { get; init; }

        public required string Interstitial { get; init; }

        public required string Rewarded { get; init; }
    }
}
