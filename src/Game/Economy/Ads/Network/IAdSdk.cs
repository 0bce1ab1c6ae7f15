using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Ads.Network;

/// <summary>The outside service that finds adverts and shows them. It answers a load in a later frame, never inside the call.</summary>
public interface IAdSdk
{
    event Action<AdSdkConfiguration>? Initialized;

    IFullScreenAds Interstitial { get; }

    IFullScreenAds Rewarded { get; }

    IBannerAds Banner { get; }

    bool IsCreativeDebuggerEnabled { set; }

    bool? HasUserConsent { set; }

    bool? DoNotSell { set; }

    bool IsMuted { set; }

    string SdkKey { set; }

    string? UserId { set; }

    bool IsTablet { get; }

    /// <summary>Pixels to one of the points in which a banner is placed.</summary>
    float ScreenDensity { get; }

    void SetExtraParameter(string key, string value);

    void Start(string[] adUnitIds);
}

/// <summary>How the service's start has ended.</summary>
public sealed record AdSdkConfiguration(bool IsSuccessfullyInitialized);

/// <summary>The adverts of one kind that fill the display, by the ids of their units.</summary>
public interface IFullScreenAds
{
    AdEvents Events { get; }

    void SetExtraParameter(string adUnitId, string key, string value);

    void Load(string adUnitId);

    bool IsReady(string adUnitId);

    /// <summary>Ends with "display failed", or with "displayed", "revenue paid", perhaps "reward received", and "hidden".</summary>
    void Show(string adUnitId, string placement);
}

/// <summary>The strips beside the game, which load by themselves.</summary>
public interface IBannerAds
{
    AdEvents Events { get; }

    /// <param name="position">In points from the upper left corner; none for the middle of the lower edge.</param>
    void Create(string adUnitId, Vector2? position = null);

    void SetBackgroundColor(string adUnitId, Color color);

    void Show(string adUnitId);

    void Hide(string adUnitId);

    void Destroy(string adUnitId);
}

/// <summary>What becomes of the adverts of one kind. Each event begins with the unit's id, and everybody hears those of all units.</summary>
public sealed class AdEvents
{
    public Signal<string, AdInfo> Loaded { get; } = new AdEvent();

    public Signal<string, AdError> LoadFailed { get; } = new LoadFailure();

    public Signal<string, AdInfo> Displayed { get; } = new AdEvent();

    public Signal<string, AdError, AdInfo?> DisplayFailed { get; } = new DisplayFailure();

    public Signal<string, AdInfo> Hidden { get; } = new AdEvent();

    public Signal<string, AdInfo> Clicked { get; } = new AdEvent();

    /// <summary>The only one that may come on another thread.</summary>
    public Signal<string, AdInfo> RevenuePaid { get; } = new AdEvent();

    public Signal<string, AdInfo> RewardReceived { get; } = new AdEvent();

    /// <summary>The advert that has waited too long, and the one in its place.</summary>
    public Signal<string, AdInfo, AdInfo> ExpiredAdReloaded { get; } = new Expiry();

    private sealed class AdEvent : Signal<string, AdInfo>;

    private sealed class LoadFailure : Signal<string, AdError>;

    private sealed class DisplayFailure : Signal<string, AdError, AdInfo?>;

    private sealed class Expiry : Signal<string, AdInfo, AdInfo>;
}
