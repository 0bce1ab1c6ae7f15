using System.Runtime.CompilerServices;

namespace Oravine.Game.Interface.Tutorials;

/// <summary>Writes a line about a tutorial, with the file that it comes from.</summary>
public static class TutorialLog
{
    public static void Log(string? message, [CallerFilePath] string callerFilePath = "")
    {
        if (!string.IsNullOrEmpty(message))
            Engine.Log.Info($"[TutorialLog/{Path.GetFileName(callerFilePath)}] {message}");
    }
}
