namespace Oravine.Game.Base.Analytics;

/// <summary>Where an event goes.</summary>
[Flags]
public enum AnalyticsSdkIdFlags
{
    None = 0,
    AppsFlyer = 1,
    FB = 2,
    Firebase = 4,
    EngineVendorAnalytics = 8,

    /// <summary>The game's own log of events.</summary>
    VelmAnalytics = 16,

    /// <summary>The backend.</summary>
    WebSocketAnalytics = 32,

    AppLovin = 64,

    Default = VelmAnalytics | WebSocketAnalytics,
    VRAppsFlyer = Default | AppsFlyer,
    All = 63,
    Purchasing = Default | AppsFlyer | FB,
}
