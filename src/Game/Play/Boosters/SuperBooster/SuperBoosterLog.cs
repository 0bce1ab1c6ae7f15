using System.Runtime.CompilerServices;

namespace Oravine.Game.Play.Boosters.SuperBooster;

/// <summary>Log lines of the super booster, each with the file that wrote it.</summary>
public static class SuperBoosterLog
{
    public static void Log(string? message, [CallerFilePath] string callerFilePath = "")
    {
        if (!string.IsNullOrEmpty(message))
            Engine.Log.Info(Sign(message, callerFilePath));
    }

    public static void LogWarning(string? message, [CallerFilePath] string callerFilePath = "")
    {
        if (!string.IsNullOrEmpty(message))
            Engine.Log.Warning(Sign(message, callerFilePath));
    }

    private static string Sign(string message, string callerFilePath) => $"[SuperBoosterLog/{Path.GetFileName(callerFilePath)}] {message}";
}
