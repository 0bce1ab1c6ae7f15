using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Marketing;

namespace Oravine.Game.Home.Startup;

/// <summary>Reports, once for an installation, that it belongs to a player who has played before and so is no new one.</summary>
public sealed class UserLoginEventHandler(IAppCycleAnalyticsService analytics)
{
    private const string InstalledKey = "player_has_installed";
    private const string FreshDownloadKey = "fresh_download_flag";
    private const string FreshUserKey = "fresh_download_user_flag";

    public void ProcessAfterLogin(string remoteUserID, int progress)
    {
        var stored = Preferences.Current;
        var isFirstLogin = !stored.Has(InstalledKey);
        if (isFirstLogin && progress < 1)
        {
            stored.Set(FreshDownloadKey, true);
            stored.Set(FreshUserKey, remoteUserID);
        }
        else if (isFirstLogin || (stored.GetBool(FreshDownloadKey) && progress > 0 && remoteUserID != stored.GetText(FreshUserKey)))
        {
            analytics.SendLoginToExistingUserStat();
            MarketingAnalyticsService.Instance.SendLoginToExistingUser();
            stored.Delete(FreshDownloadKey);
            stored.Delete(FreshUserKey);
        }

        stored.Set(InstalledKey, true);
        stored.Flush();
    }
}
