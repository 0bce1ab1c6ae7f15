/*
 * Writes announcement lines to the core logger, plain or as errors, after dropping null and empty
 * messages and letting Line put a tag and the caller's file name in front.
 */
using System.Diagnostics;
using System.Runtime.CompilerServices;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.LiveOps.GenericPopup;

/// <summary>Lines about announcements that only a build for testers writes.</summary>
public static class GenericPopupLiveOpLog
{
    /// <summary>
    /// A caller compiled without CHEATS loses the whole call, arguments included, so no argument
    /// may have an effect that the game needs.
    /// </summary>
    [Conditional("CHEATS")]
    public static void Log(string? message, [CallerFilePath] string callerFilePath = "")
    {
        if (!string.IsNullOrEmpty(message))
            CoreLogger.Log(Line(message, callerFilePath));
    }

    [Conditional("CHEATS")]
    public static void LogError(string? message, [CallerFilePath] string callerFilePath = "")
    {
        if (!string.IsNullOrEmpty(message))
            CoreLogger.LogError(Line(message, callerFilePath));
    }

    private static string Line(string message, string callerFilePath) => $"[GenericPopupLiveOpLog/{Path.GetFileName(callerFilePath)}] {message}";
}
