using System.Runtime.CompilerServices;

namespace Oravine.Game.Base.PlayerData;

/// <summary>Log lines of the golden tile quest, each with the file that wrote it.</summary>
public static class GoldenTileLog
{
    public static void Log(string? message, [CallerFilePath] string callerFilePath = "")
    {
        if (!string.IsNullOrEmpty(message))
            Engine.Log.Info(Sign(message, callerFilePath));
    }

    public static void LogError(string? message, [CallerFilePath] string callerFilePath = "")
    {
        if (!string.IsNullOrEmpty(message))
            Engine.Log.Error(Sign(message, callerFilePath));
    }

    private static string Sign(string message, string callerFilePath) => $"[GoldenTileLog/{Path.GetFileName(callerFilePath)}] {message}";
}
