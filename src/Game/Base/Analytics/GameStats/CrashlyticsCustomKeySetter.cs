using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Localization;
using Oravine.Game.Base.Network;
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Base.Analytics.GameStats;

/// <summary>The part of a crash-reporting service that says whose game a report comes from.</summary>
public interface ICrashReportKeys
{
    void SetUserId(string? userId);

    void SetCustomKey(string key, string? value);
}

/// <summary>Keeps the keys in memory: no crash report leaves this machine.</summary>
public sealed class StandInCrashReportKeys : ICrashReportKeys
{
    private readonly Dictionary<string, string?> _keys = [];

    public string? UserId { get; private set; }

    public IReadOnlyDictionary<string, string?> Keys => _keys;

    public void SetUserId(string? userId) => UserId = userId;

    public void SetCustomKey(string key, string? value) => _keys[key] = value;
}

/// <summary>Tells the crash reports who is playing, and on what.</summary>
public static class CrashlyticsCustomKeySetter
{
    private static ICrashReportKeys Reports => QiroApplication.RootContainer.Resolve<ICrashReportKeys>();

    public static void TrySetUserProperty()
    {
        try
        {
            var user = QiroApplication.RootContainer.Resolve<IUserInfo>();
            Reports.SetUserId(user.UserId);
            Reports.SetCustomKey("country", user.CountryCode);
            Reports.SetCustomKey("language", $"{GameLanguages.OfDevice}");
            Reports.SetCustomKey("internetConnection", Internet.Current.Reachability switch
            {
                Reachability.None => "NotReachable",
                Reachability.Carrier => "ReachableViaCarrierDataNetwork",
                _ => "ReachableViaLocalAreaNetwork",
            });
        }
        catch (Exception error)
        {
            // The start must not depend on it.
            CoreLogger.LogWarning($"The crash reports lack the player's keys: {error.Message}", ErrorTags.Analytics);
        }
    }

    public static void SetUserPropertyThatDependsData() => Reports.SetCustomKey("previousVersion", Player.PreviousVersion);

    public static void SetUserProfileGroup(string? profileGroup) => Reports.SetCustomKey("profileGroup", profileGroup);
}
