using System.Runtime.CompilerServices;
using Oravine.Game.Base.Foundation.Logging;

namespace Oravine.Game.Base.PlayerData;

/// <summary>Log lines of the golden tile quest, each with the file that wrote it.</summary>
public static class GoldenTileLog
{
    public static void Log(string? message, [CallerFilePath] string callerFilePath = "") => SignedLog.Info(nameof(GoldenTileLog), message, callerFilePath);

    public static void LogError(string? message, [CallerFilePath] string callerFilePath = "") => SignedLog.Error(nameof(GoldenTileLog), message, callerFilePath);
}
