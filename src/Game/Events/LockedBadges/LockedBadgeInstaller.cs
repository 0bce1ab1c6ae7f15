using System.Runtime.CompilerServices;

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
    public static void Log(string message, [CallerFilePath] string callerFilePath = "")
    {
        if (!string.IsNullOrEmpty(message))
            Engine.Log.Info(Line(message, callerFilePath));
    }

    public static void LogError(string message, [CallerFilePath] string callerFilePath = "")
    {
        if (!string.IsNullOrEmpty(message))
            Engine.Log.Error(Line(message, callerFilePath));
    }

    private static string Line(string message, string file) => $"[LockedBadgesLog/{Path.GetFileName(file)}] {message}";
}
