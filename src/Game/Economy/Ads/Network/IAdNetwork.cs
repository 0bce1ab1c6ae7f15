using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Ads.Network;

public enum AdUnitType
{
    Banner = 0,
    Interstitial = 1,
    Rewarded = 2,
}

/// <summary>What is known of an advert.</summary>
/// <param name="Network">Who brought it.</param>
public sealed record AdInfo(string Network, AdUnitType Format)
{
    /// <summary>In US dollars.</summary>
    public float Revenue { get; init; }

    public string? CreativeIdentifier { get; init; }

    /// <summary>The network's own name for the place.</summary>
    public string? Placement { get; init; }

    public string FormatName => $"{Format}".ToUpperInvariant();
}

/// <summary>The source of adverts. A build with an advertiser binds its own; without one, <see cref="OwnAds"/> stand in.</summary>
public interface IAdNetwork
{
    string Name { get; }

    bool HasBanners { get; }

    bool IsLoaded(AdUnitType type);

    /// <summary>Ends when the advert is out of sight, with what went wrong if it was never seen.</summary>
    /// <param name="onRewardEarned">Called in the moment from which on the player deserves the reward.</param>
    Task<AdError?> Show(AdUnitType type, string placement, Action onRewardEarned);

    void ShowBanner();

    void HideBanner();
}
