using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.GameStats;

namespace Oravine.Game.Home.Social;

/// <summary>Reports each step of a sign-in with the social network: the press, the network's answer, the backend's.</summary>
public sealed class FacebookLoginFunnel(IAppCycleAnalyticsService analytics, VLMAnalytics front, IMetricsReporter metrics)
{
    public const string EVENT = "facebook_login";
    public const string STAGE_CLICK = "click";
    public const string STAGE_FACEBOOK = "facebook";
    public const string STAGE_BACKEND = "backend";
    public const int SUCCESS = 1;
    public const int ERROR = 0;
    public const int CANCEL = -1;

    public void LogClickSignIn() => Log(STAGE_CLICK, SUCCESS);

    public void LogFacebookError(string errorMessage) => Log(STAGE_FACEBOOK, ERROR, errorMessage, "facebook_error");

    public void LogFacebookCancel() => Log(STAGE_FACEBOOK, CANCEL, metricReason: "cancel");

    public void LogFacebookSuccess() => Log(STAGE_FACEBOOK, SUCCESS, metricReason: "success");

    public void LogBackendSuccess() => Log(STAGE_BACKEND, SUCCESS);

    public void LogBackendError(string errorMessage) => Log(STAGE_BACKEND, ERROR, errorMessage, "backend_error");

    private void Log(string stage, int result, string errorMessage = "", string? metricReason = null)
    {
        var reporter = new FacebookLoginReporter(stage, result, errorMessage);
        new StatSender(EVENT, reporter, front).Send();
        analytics.SendFacebookLogin(stage, result switch { SUCCESS => "success", CANCEL => "cancel", _ => "error" }, errorMessage);
        if (metricReason != null)
            reporter.SendLoginMetric(metrics, metricReason);
    }
}

public sealed class FacebookLoginReporter(string stage, int result, string error) : IStatReporter
{
    public const string Metric = "client_social_login";

    public string Stage => stage;

    public void AddStat(Dictionary<string, object?> dictionary)
    {
        Base.PlayerData.PlayerData.AddProgressStat(dictionary);
        Base.PlayerData.PlayerData.Instance.AddStat(dictionary);
        dictionary["result"] = result;
        dictionary["error_message"] = error;
    }

    public void SendLoginMetric(IMetricsReporter metrics, string reason) =>
        metrics.Send(Metric, [new("source", "facebook"), new("status", result == FacebookLoginFunnel.SUCCESS ? "OK" : "ERROR"), new("reason", reason)]);
}
