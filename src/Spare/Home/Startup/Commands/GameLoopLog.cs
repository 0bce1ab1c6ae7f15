using System.Runtime.CompilerServices;

namespace Oravine.Game.Home.Startup.Commands;

/// <summary>Lines about the game's loop, each with the name of the file that wrote it.</summary>
public static class GameLoopLog
{
    public static void Log(string? message, [CallerFilePath] string callerFilePath = "")
    {
        if (!string.IsNullOrEmpty(message))
            Engine.Log.Info($"[GameLoop/{Path.GetFileName(callerFilePath)}] {message}");
    }
}
