using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Home.Consent.KId;

/// <summary>Reports the steps of the age verification.</summary>
public interface IKIdAgeVerificationAnalyticsService
{
    void ReportBlockedPopupOpened();

    void ReportAgeRequestStarted(string requestId, string source);

    void ReportAgeRequestEnded(string requestId, string source, AgeStatus ageCategory, AgeVerificationError? error, string? kIdStatus, string? kIdMethod);
}

/// <summary>Its events carry no common parameters: the player may be a child.</summary>
public sealed class KIdAgeVerificationAnalyticsService(IAnalyticsWrapperSender sender, IUserInfo userInfo)
    : AnalyticsServiceBase(sender, new EmptyAnalyticsDecorator()), IKIdAgeVerificationAnalyticsService
{
    public void ReportBlockedPopupOpened() => CreateBaseEvent("user_blocked_popup_opened").Send();

    public void ReportAgeRequestStarted(string requestId, string source) => CreateBaseEvent("age_request_started")
        .AddParam("request_id", requestId)
        .AddParam("source", source)
        .AddParam("connecting_provider_id", ToConnectingProviderId(source))
        .Send();

    public void ReportAgeRequestEnded(
        string requestId, string source, AgeStatus ageCategory, AgeVerificationError? error, string? kIdStatus, string? kIdMethod) =>
        CreateBaseEvent("age_request_ended")
            .AddParam("request_id", requestId)
            .AddParam("source", source)
            .AddParam("result", string.IsNullOrEmpty(error?.Message) ? 1 : 0)
            .AddParam("age_category", ageCategory.ToText())
            .AddParam("error_code", error?.RawErrorCode ?? 0)
            .AddParam("error", error?.Message ?? "")
            .AddParam("kIDStatus", kIdStatus)
            .AddParam("kIDMethod", kIdMethod)
            .Send();

    private static string ToConnectingProviderId(string source) => source switch
    {
        "android" => "google_play_verification",
        "ios" => "app_store",
        "kid" => "server_validation",
        _ => source,
    };

    private IAnalyticsEvent CreateBaseEvent(string name) =>
        CreateEvent(name).AddParam("app_name", GameConfiguration.AppName).AddParam("user_id", userInfo.UserId);
}
