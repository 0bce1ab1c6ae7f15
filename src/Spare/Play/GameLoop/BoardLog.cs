/*
 * Gives the board, the seeds and the level tutorials a log class each, all of which write through
 * CallerLog. The compiler fills in the caller's path at the call to the public method, which must
 * hand it on, or the lines would not name the file that spoke.
 */
using System.Runtime.CompilerServices;

namespace Oravine.Game.Play.GameLoop;

/// <summary>Lines about the board, each with the file that wrote it.</summary>
public static class BoardLog
{
    public static void Log(string message, [CallerFilePath] string callerFilePath = "") => CallerLog.Info(nameof(BoardLog), message, callerFilePath);

    public static void LogError(string message, [CallerFilePath] string callerFilePath = "") => CallerLog.Error(nameof(BoardLog), message, callerFilePath);
}

/// <summary>The same about seeds.</summary>
public static class RandomizersLog
{
    public static void Log(string message, [CallerFilePath] string callerFilePath = "") => CallerLog.Info(nameof(RandomizersLog), message, callerFilePath);
}

/// <summary>The same about the tutorials in a level.</summary>
public static class InLevelTutorialLog
{
    public static void Log(string message, [CallerFilePath] string callerFilePath = "") =>
        CallerLog.Info(nameof(InLevelTutorialLog), message, callerFilePath);

    public static void LogError(string message, [CallerFilePath] string callerFilePath = "") =>
        CallerLog.Error(nameof(InLevelTutorialLog), message, callerFilePath);
}

file static class CallerLog
{
    /// <summary>
    /// The message must not be null, since its length is read directly; an empty one writes
    /// nothing.
    /// </summary>
    public static void Info(string log, string message, string file)
    {
        if (message.Length > 0)
            Log.Info(Line(log, message, file));
    }

    public static void Error(string log, string message, string file)
    {
        if (message.Length > 0)
            Log.Error(Line(log, message, file));
    }

    /// <summary>
    /// The message "ready" sent to BoardLog from Play/Grid.cs becomes "[BoardLog/Grid.cs] ready".
    /// </summary>
    private static string Line(string log, string message, string file) => $"[{log}/{Path.GetFileName(file)}] {message}";
}
