namespace Oravine.Game.Base.Analytics.InHouse;

/// <summary>Reads the settings of the game's own log of events.</summary>
public static class VRLogConfig
{
    public const int DEFAULT_ANALYTICS_SEND_COUNT_LIMIT = 100;
    public const int DEFAULT_ANALYTICS_KEEP_COUNT_LIMIT = 1000;

    public static bool UseVRLog => Model.UseVRLog;

    public static int AnalyticsSendCountLimit => Model.AnalyticsSendCountLimit;

    public static int AnalyticsKeepCountLimit => Model.AnalyticsKeepCountLimit;

    public static IReadOnlyList<string> BlackListAnalytics => Model.BlackListAnalytics;

    private static VRLogConfigDataModel Model => VRLogConfigData.Instance.model;

    public static bool IsIncludedInBlacklist(string eventName) => Model.BlackListAnalytics.Contains(eventName);
}
