using Oravine.Game.Base.Analytics.Front.Utilities;
using Oravine.Game.Base.Analytics.Sinks.Outside;

namespace Oravine.Game.Economy.Ads.Network.StandIn;

/// <summary>Stands in for the mediation. Its adverts are the game's own card and strip, which advertise nothing; nothing leaves the machine.</summary>
/// <param name="tracking">The same service's side that takes analytics events, which starts with it.</param>
public sealed class StandInAdSdk(IAdMediationSdk tracking, OwnAdDisplay display) : IAdSdk
{
    public const string NetworkName = "own";

    private readonly Dictionary<string, string> _extraParameters = [];

    public event Action<AdSdkConfiguration>? Initialized;

    public StandInFullScreenAds Interstitial { get; } = new(AdUnitType.Interstitial, display);

    public StandInFullScreenAds Rewarded { get; } = new(AdUnitType.Rewarded, display);

    public StandInBannerAds Banner { get; } = new(display);

    IFullScreenAds IAdSdk.Interstitial => Interstitial;

    IFullScreenAds IAdSdk.Rewarded => Rewarded;

    IBannerAds IAdSdk.Banner => Banner;

    public bool IsCreativeDebuggerEnabled { get; set; } = true;

    public bool? HasUserConsent { get; set; }

    public bool? DoNotSell { get; set; }

    public bool IsMuted { get; set; }

    /// <summary>It needs none, and keeps none.</summary>
    public string SdkKey { set { } }

    public string? UserId { get; set; }

    public bool IsTablet => DeviceUtils.IsTablet();

    public float ScreenDensity => 1;

    public IReadOnlyDictionary<string, string> ExtraParameters => _extraParameters;

    public void SetExtraParameter(string key, string value) => _extraParameters[key] = value;

    public void Start(string[] adUnitIds) => AnswerAfter(tracking.Start()).Forget();

    private async Task AnswerAfter(Task start)
    {
        await start;
        Initialized?.Invoke(new(IsSuccessfullyInitialized: true));
    }
}
