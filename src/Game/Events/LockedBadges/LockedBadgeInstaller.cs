using System.Runtime.CompilerServices;
using Oravine.Game.Base.Foundation.Logging;

namespace Oravine.Game.Events.LockedBadges;

[RootInstaller]
public sealed class LockedBadgeInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<LockedBadgesLiveOpRegistry>().AsInterfaces();
        bind.Single<LockedBadgesAnalyticsService>().AsInterfaces();
        bind.Single<LockedBadgesMetricsService>().AsInterfaces();
    }
}

public static class LockedBadgesConst
{
    public const string LockedBadgesFeatureToggle = "locked_lobby_badges";

    internal const string EventType = "genericPopup";
    internal const string EventSubType = "locked_badge";
    internal const string IconAsset = "icon_locked";
    internal const string LogTag = "locked_badge";
}

/// <summary>Writes to the engine's log, with the caller's file before each line.</summary>
public static class LockedBadgesLog
{
    public static void Log(string message, [CallerFilePath] string callerFilePath = "") => SignedLog.Info(nameof(LockedBadgesLog), message, callerFilePath);

    public static void LogError(string message, [CallerFilePath] string callerFilePath = "") => SignedLog.Error(nameof(LockedBadgesLog), message, callerFilePath);
}
