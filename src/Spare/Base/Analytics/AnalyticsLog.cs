namespace Oravine.Game.Base.Analytics;

/// <summary>Lines about analytics for a developer's console.</summary>
public static class AnalyticsLog
{
    public static void Log(string message) => Engine.Log.Info($"[Analytics] {message}");

    public static void LogError(string message) => Engine.Log.Error($"[Analytics] {message}");
}

/// <summary>Lines about the game's own log of events for a developer's console.</summary>
public static class VRDebugLog
{
    public static void Log(string message) => Engine.Log.Info($"[VRLog] {message}");

    public static void LogError(string message) => Engine.Log.Error($"[VRLog] {message}");
}
