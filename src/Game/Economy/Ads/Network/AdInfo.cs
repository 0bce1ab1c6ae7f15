namespace Oravine.Game.Economy.Ads.Network;

public enum AdUnitType
{
    Banner = 0,
    Interstitial = 1,
    Rewarded = 2,
}

/// <summary>What the mediation knows of one advert.</summary>
/// <param name="AdFormat">Such as "REWARDED".</param>
/// <param name="NetworkName">Who brought it.</param>
public sealed record AdInfo(string AdUnitIdentifier, string AdFormat, string NetworkName)
{
    /// <summary>In US dollars.</summary>
    public double Revenue { get; init; }

    public string? CreativeIdentifier { get; init; }

    /// <summary>The game's name for the place; none until it is shown.</summary>
    public string? Placement { get; init; }

    /// <summary>The network's own name for the place.</summary>
    public string? NetworkPlacement { get; init; }
}

/// <summary>The two kinds of adverts that fill the display, as signals and reports write them.</summary>
public static class AdUnitTypeHelper
{
    public const string Interstitial = "interstitial";
    public const string Rewarded = "rewarded";

    public static AdUnitType FromString(string? adType) => adType switch
    {
        Interstitial => AdUnitType.Interstitial,
        Rewarded => AdUnitType.Rewarded,
        _ => throw new ArgumentException($"Unknown ad type: {adType}", nameof(adType)),
    };

    public static string? AdUnitTypeToString(AdUnitType adUnitType) => adUnitType switch
    {
        AdUnitType.Interstitial => Interstitial,
        AdUnitType.Rewarded => Rewarded,
        _ => null,
    };
}
