using Oravine.Game.Base.Analytics.Front.Utilities;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Analytics.Sinks.Outside;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.Remote;
using Oravine.Game.Base.Foundation;
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Base.Analytics.Front;

/// <summary>Hands stats to the mobile analytics service. What comes before the service is ready, or is on its blacklist, is dropped.</summary>
public sealed partial class FirebaseHandler(
    IMobileAnalyticsSdk sdk,
    FirebaseAnalyticsWrapper sink,
    IFirebaseBlacklistService blacklist,
    IAttributionSdk attribution,
    FrontEventLog log,
    Lazy<IFirebaseInstanceProvider> instances,
    Lazy<VLMAnalytics> front) : IDisposable
{
    private readonly Subscriptions _subscriptions = new();
    private string _fcmToken = PlayerPrefsUtil.GetString(Constants.FCMToken);
    private string? _instanceId;

    /// <summary>Follows the push token from now on, and asks for the installation's id.</summary>
    public void Init()
    {
        _subscriptions.Clear();
        _subscriptions.On<string>(add => sdk.PushTokenReceived += add, remove => sdk.PushTokenReceived -= remove, OnTokenReceived);
        FetchInstanceId(instances.Value.FirebaseInstallations).Forget(ErrorTags.Analytics);
    }

    public void Dispose() => _subscriptions.Clear();

    public string GetFCMToken() => _fcmToken;

    /// <summary>Empty until it is known.</summary>
    public string GetInstanceID() => _instanceId ?? "";

    public void LogGenericEvent(string key) => LogFirebaseEvent(key, []);

    public void LogGenericEventWithParams(string key, IReadOnlyDictionary<string, object?>? extraParams) =>
        LogFirebaseEvent(key, extraParams?.AsEnumerable() ?? []);

    public void LogLevelEvent(int progress, int level, LevelStatus status, float duration, IReadOnlyDictionary<string, object?>? extraParams) =>
        LogLevel(progress, level, status, duration, extraParams);

    public void LogLevelEvent(int progress, string? level, LevelStatus status, float duration, IReadOnlyDictionary<string, object?>? extraParams) =>
        LogLevel(progress, level, status, duration, extraParams);

    public void LogFirstPurchaseEvent(InAppPurchaseEvent purchase)
    {
        if (!purchase.IsFirstPurchase)
            return;
        new StatSender("fbase_ftd", front.Value)
            .AddExtraStat("fbase_currency", Constants.RevenueCurrency)
            .AddExtraStat("fbase_revenue", (float)purchase.DollarEquivalent)
            .AddExtraStat("fbase_currency_local", purchase.Currency)
            .AddExtraStat("fbase_revenue_local", (float)purchase.Price)
            .Send();
    }

    public void LogInAppPurchase(InAppPurchaseEvent purchase)
    {
        var stats = new Dictionary<string, object?>();
        GameStatsManager.Instance.AddStat(stats);
        Player.AddProgressStat(stats);
        LogFirebaseEvent("iap",
        [
            new("product", purchase.ProductId),
            new("currency", purchase.Currency),
            new("price", purchase.Price),
            new("valid", purchase.Validated),
            new("dollarEquivalent", purchase.DollarEquivalent),
            new("PayingUser", $"{Player.PayingUser}"),
            // This event alone has always told its counts as fractions.
            .. from stat in stats
               where stat.Value is double or float or int or long or string
               select KeyValuePair.Create<string, object?>(stat.Key, stat.Value is int count ? (double)count : stat.Value),
        ]);
    }

    public void LogRealtimeRevenue(double revenue) => LogRevenue("realtime_revenue", revenue);

    public void LogRealtimeRevenueGross(double revenue) => LogRevenue("realtime_revenue_gross", revenue);

    public void LogRateUsChoice(int session, int level, int rate, bool choice) =>
        LogFirebaseEvent("rate_us_choice", [new("showed_session", session), new("showed_level", level), new("rate", rate), new("choice", choice ? 1 : 0)]);

    /// <summary>Never fails.</summary>
    public void LogFirebaseEvent(string key, IEnumerable<KeyValuePair<string, object?>> parameters)
    {
        if (!sink.Initialized || blacklist.IsIncludedInBlacklist(key))
            return;
        try
        {
            var converted = parameters.Select(FirebaseAnalyticsWrapper.ConvertToFirebaseParameter).ToList();
            sdk.LogEvent(key, converted);
            log.Keep(key, converted);
        }
        catch (Exception error)
        {
            CoreLogger.LogException(error, ErrorTags.Global);
        }
    }

    private void LogLevel(int progress, object? level, LevelStatus status, float duration, IReadOnlyDictionary<string, object?>? extraParams) =>
        LogFirebaseEvent(
            "level_event",
            [new("progress", progress), new("level", level), new("status", (int)status), new("duration", duration), .. extraParams?.AsEnumerable() ?? []]);

    private void LogRevenue(string key, double revenue) => LogFirebaseEvent(key, [new("currency", Constants.RevenueCurrency), new("value", revenue)]);

    private async Task FetchInstanceId(FirebaseInstallations installations) => _instanceId = await installations.GetIdAsync();

    private void OnTokenReceived(string token)
    {
        _fcmToken = token;
        PlayerPrefsUtil.SetString(Constants.FCMToken, token);
        LogFirebaseEvent("fcm_token_received", [new("token", token)]);
        AppCycleAnalyticsService.Instance.SendFcmTokenReceivedStat(token);
        attribution.UpdateUninstallToken(token);
    }
}
