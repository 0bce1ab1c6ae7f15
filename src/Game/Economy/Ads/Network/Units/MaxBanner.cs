using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front.Utilities;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Ads.Network.Units;

/// <summary>The mediation's banner, at the foot of the display.</summary>
public sealed class MaxBanner : BannerAd
{
    private const float Height = 50;

    private readonly IAdSdk _sdk;

    public MaxBanner(IAdSdk sdk, string adUnit, string? configName) : base(adUnit, configName)
    {
        _sdk = sdk;
        RegisterEvents();
        sdk.Banner.Create(adUnit);
    }

    /// <summary>Creates one at a place that the game works out itself.</summary>
    public void CreateCustomBanner(string adUnit)
    {
        var (halfWidth, height) = _sdk.IsTablet ? (364, 90) : (160, Height);
        _sdk.Banner.Create(adUnit, new Vector2(Display.PixelWidth * 0.5f - halfWidth, Display.PixelHeight - height) / _sdk.ScreenDensity);
    }

    public override void Show()
    {
        base.Show();
        _sdk.Banner.SetBackgroundColor(AdUnit, Settings.Instance.BannerBackgroundColor);
        _sdk.Banner.Show(AdUnit);
    }

    public override void Hide(bool fromOnLoad)
    {
        if (fromOnLoad || IsShowing)
            _sdk.Banner.Hide(AdUnit);
        base.Hide(fromOnLoad);
    }

    public override void Destroy()
    {
        if (IsShowing)
            _sdk.Banner.Destroy(AdUnit);
        base.Destroy();
    }

    protected override void RegisterEvents()
    {
        var events = _sdk.Banner.Events;
        Hear(events.Loaded, _ => OnLoaded());
        Hear(events.LoadFailed, _ => TellFailure());
        Hear(events.Clicked, adInfo => AppCycleAnalyticsService.Instance.SendAdClicked(adInfo, ""));
    }

    private void OnLoaded()
    {
        OnAdShown?.Invoke(Height);
        OnAdShown = null;
        EventManager.InvokeOnBannerLoaded();
    }
}
