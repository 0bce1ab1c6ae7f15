using System.Runtime.CompilerServices;

namespace Oravine.Game.Base.Kits.Actions;

/// <summary>Lines of the action sequencer that name the file they come from.</summary>
public static class ActionSequencerLog
{
    public static void Log(string? message, [CallerFilePath] string callerFilePath = "")
    {
        if (!string.IsNullOrEmpty(message))
            Engine.Log.Info(Line(message, callerFilePath));
    }

    public static void LogError(string? message, [CallerFilePath] string callerFilePath = "")
    {
        if (!string.IsNullOrEmpty(message))
            Engine.Log.Error(Line(message, callerFilePath));
    }

    private static string Line(string message, string callerFilePath) => $"[ActionSequencerLog/{Path.GetFileName(callerFilePath)}] {message}";
}
