using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.SocialLogin;

namespace Oravine.Game.Home.Social;

/// <summary>Tells analytics, after a login, which accounts belong to the player.</summary>
public sealed class SocialIdReport(IUserInfo userInfo, VLMAnalytics front, IAppCycleAnalyticsService analytics)
{
    /// <param name="tokenBased">The account's own service has vouched for the login.</param>
    public void SendSocialAnalytics(bool tokenBased)
    {
        new StatSender("social_id", front)
            .AddExtraStat("facebook_id", SocialLoginData.FacebookId)
            .AddExtraStat("apple_id", SocialLoginData.AppleId)
            .AddExtraStat("qiro_id", userInfo.QiroId)
            .AddExtraStat("user_id", userInfo.UserId)
            .Send();

        var account = AuthStateData.Instance.model;
        if (tokenBased)
            analytics.SendSocialIdStat($"{account.Provider}".ToLowerInvariant(), account.UserId);
        else
            analytics.SendSocialIdStat();
    }
}
