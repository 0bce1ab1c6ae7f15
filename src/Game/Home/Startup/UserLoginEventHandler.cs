using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Marketing;

namespace Oravine.Game.Home.Startup;

/// <summary>Reports, once for an installation, that it belongs to a player who has played before and so is no new one.</summary>
public sealed class UserLoginEventHandler(IAppCycleAnalyticsService analytics)
{
    private const string PlayerInstalledPrefsKey = "player_has_installed";
    private const string FreshDownloadPrefsKey = "fresh_download_flag";
    private const string FreshDownloadUserPrefsKey = "fresh_download_user_flag";

    private static IPreferences Stored => Preferences.Current;

    public static bool IsFreshDownload() => Stored.GetInt(FreshDownloadPrefsKey) == 1;

    public static void ClearCache()
    {
        Stored.Delete(FreshDownloadPrefsKey);
        Stored.Delete(FreshDownloadUserPrefsKey);
        Stored.Flush();
    }

    public void ProcessAfterLogin(string remoteUserID, long progress)
    {
        if (!Stored.Has(PlayerInstalledPrefsKey))
        {
            ProcessFirstLogin(remoteUserID, progress);
        }
        else if (IsFreshDownload() && progress > 0 && remoteUserID != Stored.GetText(FreshDownloadUserPrefsKey))
        {
            ReportLoginToExistingUser();
            ClearCache();
        }
    }

    public void ReportLoginToExistingUser()
    {
        analytics.SendLoginToExistingUserStat();
        MarketingAnalyticsService.Instance.SendLoginToExistingUser();
    }

    private void ProcessFirstLogin(string remoteUserID, long progress)
    {
        if (progress < 1)
        {
            Stored.Set(FreshDownloadPrefsKey, 1);
            Stored.Set(FreshDownloadUserPrefsKey, remoteUserID);
        }
        else
        {
            ReportLoginToExistingUser();
        }

        Stored.Set(PlayerInstalledPrefsKey, 1);
        Stored.Flush();
    }
}
