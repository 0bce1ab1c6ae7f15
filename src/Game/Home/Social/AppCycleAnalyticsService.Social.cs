using Oravine.Game.Home.Social;

namespace Oravine.Game.Base.Analytics;

// Accounts that the player signs in with.
public partial interface IAppCycleAnalyticsService
{
    /// <param name="stage">"click", "facebook" or "backend".</param>
    /// <param name="result">"success", "error" or "cancel".</param>
    void SendFacebookLogin(string stage, string result, string? error);

    void SendGameCenterAuthStat(bool success);

    void SendSocialIdStat();

    /// <param name="providerName">In lower case.</param>
    void SendSocialIdStat(string providerName, string? userId);
}

public sealed partial class AppCycleAnalyticsService
{
    public void SendFacebookLogin(string stage, string result, string? error) =>
        CreateEvent("facebook_login").AddParam("request_name", stage).AddParam("error_message", error).AddParam("reason", result).Send();

    public void SendGameCenterAuthStat(bool success) => CreateEvent("game_center_auth").AddParam("success", success).Send();

    public void SendSocialIdStat() => SendSocialIdStat("apple", SocialLoginData.AppleId);

    public void SendSocialIdStat(string providerName, string? userId) =>
        CreateEvent("social_id").AddParam($"{providerName}_id", userId).Send(flushImmediately: true);
}
